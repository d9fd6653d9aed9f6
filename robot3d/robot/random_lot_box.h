/*
 * Random choices built on Chance: a weighted draw, a yes or no by probability, and an even pick
 * from a list.
 */
#pragma once

#include "engine/support/chance.h"
#include "engine/support/log.h"

#include <QList>

#include <optional>

template <class T> struct RandomLotCandidate {
    RandomLotCandidate(float weight, T value) : Weight(weight), Value(std::move(value)) {}
    RandomLotCandidate(T value) : RandomLotCandidate(1, std::move(value)) {}

    float Weight;
    T Value;
};

// Draws one value, each as often as its share of all the weights.
template <class T> class RandomLotBox {
public:
    explicit RandomLotBox(QList<RandomLotCandidate<T>> all) : candidates(std::move(all))
    {
        // The box stays usable when empty; Lot() then returns a default-made value.
        if (candidates.isEmpty())
            Log::error("No candidates");
    }

    QList<RandomLotCandidate<T>> candidates;

    float WeightSum() const
    {
        float sum = 0;
        for (const auto &candidate : candidates)
            sum += candidate.Weight;
        return sum;
    }

    T Lot() const
    {
        const float drawn = float(Chance::value()) * WeightSum();
        float sum = 0;
        for (const auto &candidate : candidates) {
            sum += candidate.Weight;
            // With weights 1 and 3, a chance of 0.24 draws 0.96 and takes the first, while 0.25
            // draws 1 and takes the second. Being strict, the test passes over a weight of 0. A
            // chance of 1, or weights that are all 0, match nothing and end at the first candidate
            // below.
            if (drawn < sum)
                return candidate.Value;
        }
        return candidates.isEmpty() ? T() : candidates.first().Value;
    }
};

namespace RandomUtility {

inline bool LotProbability(float probability)
{
    // A probability of 1 succeeds even when the chance is 1.
    return probability >= Chance::value();
}

// Each as likely as the others; none of an empty list.
template <class T> std::optional<T> anyOf(const QList<T> &values)
{
    return values.isEmpty() ? std::nullopt : std::optional(values[Chance::range(0, int(values.size()))]);
}

} // namespace RandomUtility
