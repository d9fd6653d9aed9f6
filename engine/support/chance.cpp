/*
 * Draws from scripted values while there are some, then from a generator that is seeded at random
 * unless seed() is called.
 */
#include "engine/support/chance.h"

#include "engine/scene/world.h"

#include <QRandomGenerator>

namespace Chance {
namespace {
struct Source {
    QRandomGenerator generator = QRandomGenerator::securelySeeded();
    QList<double> scripted;
};
} // namespace

double value()
{
    auto &source = shared<Source>();
    return source.scripted.isEmpty() ? source.generator.generateDouble() : source.scripted.takeFirst();
}

int range(int first, int end)
{
    // Rounds down, so `end` is never reached: from 2 to 5, a draw of 0.5 gives 2 + int(1.5) = 3.
    return end <= first ? first : first + int(value() * (end - first));
}

double range(double low, double high)
{
    return low + value() * (high - low);
}

void seed(quint32 seed)
{
    shared<Source>().generator.seed(seed);
}

void script(const QList<double> &values)
{
    shared<Source>().scripted = values;
}

} // namespace Chance
