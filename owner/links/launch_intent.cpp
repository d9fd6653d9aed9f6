/*
 * Reads the link and the extras of the phone's launch, and drops both together by setting an empty
 * launch, so a caller that wants both must read them before clearing.
 */
#include "owner/links/launch_intent.h"

#include "engine/scene/world.h"

namespace Util::Utility {

QString GetDeepLinkUrl()
{
    return phone().launch().link;
}

std::optional<QMap<QString, QString>> GetAndroidExtras()
{
    const QVariantMap extras = phone().launch().extras;
    if (extras.isEmpty())
        return std::nullopt;
    QMap<QString, QString> texts;
    for (const auto &[key, value] : extras.asKeyValueRange())
        texts[key] = value.typeId() == QMetaType::QString ? value.toString() : QString();
    return texts;
}

void ClearDeepLinkUrl()
{
    phone().setLaunch({});
}

} // namespace Util::Utility
