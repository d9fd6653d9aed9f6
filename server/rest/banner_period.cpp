#include "server/rest/banner_period.h"

namespace {

// An offset is honoured, but a time that ends in "Z" is held against the local clock as it stands.
std::optional<QDateTime> periodTime(const QString &text)
{
    if (text.isEmpty())
        return std::nullopt;
    return QDateTime::fromString(text.endsWith('Z') ? text.chopped(1) : text, Qt::ISODateWithMs);
}

} // namespace

std::optional<BannerPeriod> BannerPeriod::of(const QStringList &times)
{
    const BannerPeriod period{periodTime(times.value(0)), periodTime(times.value(1))};
    if ((period.open && !period.open->isValid()) || (period.close && !period.close->isValid()))
        return std::nullopt;
    return period;
}
