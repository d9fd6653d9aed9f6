/*
 * Turns contents into the skins that the eyes and voice screens list, and puts them in order. A
 * SkinKind holds pointers to members, so one piece of code reads the eyes or the sound out of
 * contents and settings alike. The day obtained and the skin in use come from the shared content
 * cache, which must be loaded first.
 */
#include "contents/skins/skin.h"

#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "ui/navigation/screens.h"

using Skin = eyesDetails::Skin;
using Detail = get_contents_Data_response;
using Reported = get_robots_systemSetting_Data_response::SystemSetting;
using Desired = put_robots_systemSetting_desired_Data;
using enum quor_1022_installable_read::eContentTargetType;

namespace {

// Takes the day of the first purchase record with this cmid. Without one, the content counts as
// the robot's from birth, and the text is empty if no birthday is known.
QString dayObtained(const QString &cmid)
{
    for (const get_users_contents_Data_response &purchase : std::as_const(contentCache().userContent_response)) {
        if (purchase.cmid == cmid)
            return Util::DateUtility::ToDateOfBirthYYYYMMDD(purchase.purchasedAt);
    }
    const auto birthday = app().GetCurrentRobotInfo().GetBirthDay();
    return birthday ? Util::DateUtility::ToYYYYMMDD(*birthday) : QString();
}

} // namespace

const SkinKind SkinKind::eyes{EyeSkin, &Detail::eyeSkins, &Reported::eyes, &Desired::eyes, Screens::EyeDetail,
                              true,    "contents.eyes"};
const SkinKind SkinKind::voices{SoundSkin, &Detail::soundSkins, &Reported::sound, &Desired::sound, Screens::VoiceDetail,
                                false,     "contents.voice"};

QString SkinKind::skinIdInUse() const
{
    // Empty if no setting is held or if it lacks this kind, so callers needn't check for either.
    const auto &held = contentCache().systemSetting_response;
    return held ? (held->systemSetting.*reported).value_or(SystemSettingGroups::Skin()).skinId : QString();
}

QList<Skin> CreateSkinDetail(const Detail &content, const SkinKind &kind)
{
    // An icon text of 64 characters is dropped in favour of the default icon, and one of 65 is
    // kept.
    constexpr int shortestIcon = 65;
    // Whatever is neither preinstalled nor purchased counts as delivered.
    const Skin::GENRE genre = content.GetKind() == Detail::eFilter::Preinstall  ? Skin::STANDARD
                              : content.GetKind() == Detail::eFilter::Purchased ? Skin::PURCHASE
                                                                                : Skin::DELIVERY;
    QList<Skin> skins;
    for (const Detail::Skin &entry : content.*kind.skins) {
        // A repeated skinId is skipped, so the first entry wins.
        if (std::ranges::count(skins, entry.skinId, &Skin::skinId))
            continue;
        const ContentNames en = namesIn("en-US", entry.skinNames), jp = namesIn("ja-JP", entry.skinNames);
        skins.append({
            .skinId = entry.skinId,
            .skinName = {en.title, jp.title},
            .iconBase64 = entry.iconBase64.size() < shortestIcon ? QString() : entry.iconBase64,
            .description = {en.description, jp.description},
            .author = content.author,
            .date = dayObtained(content.cmid),
            .version = content.version,
            .copyright = content.copyright,
            .genre = genre,
            .appId = content.id,
            .cmId = content.cmid,
            .new_version = content.version,
            .displayAttributes = content.displayAttributes,
        });
    }
    return skins;
}

// Two stable sorts: by first attribute, descending, which leaves skins without one at the end,
// then by appId over the part before them. Take b with "1", a with "1", a with "2" and c with
// none: the first sort gives a2, b1, a1, c and the second a2, a1, b1, c. The second must be stable
// to keep a2 before a1.
void sortSkins(QList<Skin> &skins)
{
    const auto attribute = [](const Skin &skin) { return skin.displayAttributes.value(0); };
    std::ranges::stable_sort(skins, std::greater(), attribute);
    std::ranges::stable_sort(skins.begin(), std::ranges::find(skins, QString(), attribute), {}, &Skin::appId);
}
