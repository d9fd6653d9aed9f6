#pragma once

#include <QDateTime>
#include <QStringList>

#include <optional>

// When a banner is shown. Either end may be open.
struct BannerPeriod {
    // From a banner's "open_period". None when one of its dates can't be read.
    static std::optional<BannerPeriod> of(const QStringList &times);

    bool contains(const QDateTime &time) const { return (!open || *open <= time) && (!close || time <= *close); }

    std::optional<QDateTime> open, close;
};
