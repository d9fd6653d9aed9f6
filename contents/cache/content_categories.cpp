/*
 * Sorts contents into categories and builds the lists that screens show, from the answers that the
 * cache holds. GetOriginInstallableList() takes a category's ids from the server's lists,
 * GetDisplayTargetInstallableList() drops what shows only while installed, and the methods that
 * give details look up those ids in the map. These are worked out anew on each call, but
 * displayTargetCmidList and applyOwnersExtensionTargetList are stored, so UpdateDisplayTarget()
 * must run after a change to the content list, the installable contents or the premium list.
 */
#include "contents/cache/content_cache.h"
#include "core/util/enum_name.h"
#include "server/behaviours/shared_behavior_util.h"

using Cache = quor_1022_installable_read;
using enum get_robots_installableContents_Data_response::eFilter;

namespace {

// Keeps the order of what is left: {"a", "b", "c"} without {"b"} is {"a", "c"}.
QStringList without(QStringList cmids, const QStringList &others)
{
    cmids.removeIf([&](const QString &cmid) { return others.contains(cmid); });
    return cmids;
}

} // namespace

std::optional<Cache::ListEntry> Cache::GetContentListData(const QString &cmid) const
{
    return contentList_response ? SharedBehaviorUtil::GetContent(*contentList_response, cmid) : std::nullopt;
}

QStringList Cache::installedCmids() const
{
    QStringList cmids;
    for (const ListEntry &entry : contentList_response ? contentList_response->contentList : QList<ListEntry>()) {
        // An entry in another state, such as one still being installed, doesn't count.
        if (entry.status == ListEntry::INSTALLED)
            cmids.append(entry.contentInfo.cmid);
    }
    return cmids;
}

QStringList Cache::listedCmids() const
{
    // Installed contents come first, and one in both lists keeps that first place: {"b", "a"} and
    // {"a", "c"} give {"b", "a", "c"}.
    QStringList cmids = installedCmids() + displayTargetCmidList;
    cmids.removeDuplicates();
    return cmids;
}

QStringList Cache::GetOriginInstallableList(ContentCategory category) const
{
    if (!instalableContents_response)
        return {};
    const auto &contents = instalableContents_response->contents;
    switch (category) {
    case Preinstall: return contents.preinstall;
    // The learned list may hold the shared ones too. Taking them out keeps each in one category:
    // learned {"a", "b"} with shared {"b"} leaves {"a"} here.
    case PrivateOwnedLearned: return without(contents.learned, contents.sharedOwnedLearned);
    case SharedOwnedLearned: return contents.sharedOwnedLearned;
    case SharedReceivedLearned: return contents.sharedReceivedLearned;
    // The same for public contents that are also in the premium list, which has its own category
    // and comes from a request of its own.
    case Public: return without(contents.public_, premium_response);
    case Limited: return premium_response;
    case Friend: return contents.friend_;
    // These have no list of their own, which is no error. Only an unknown category goes on to the
    // log.
    case Purchased:
    case Achievement: return {};
    case Unknown: break;
    }
    Log::error("Unknown type: " + enumName(category));
    return {};
}

// What came with the robot, or was learnt by it, shows only while it is on the robot.
QStringList Cache::GetDisplayTargetInstallableList(ContentCategory category) const
{
    QStringList cmids = GetOriginInstallableList(category);
    // The installed ids are gathered once, when the lambda is made, and not again for each id.
    if (category == Preinstall || IsLearnedType(category))
        cmids.removeIf([installed = installedCmids()](const QString &cmid) { return !installed.contains(cmid); });
    return cmids;
}

bool Cache::IsContainInstallableList(const QString &cmid, ContentCategory category) const
{
    return GetDisplayTargetInstallableList(category).contains(cmid);
}

void Cache::UpdateDisplayTarget()
{
    // Built from nothing each time, so it is also right after ClearBasicData(), when both lists
    // become empty. The categories left out have no ids to add, and asking for Unknown would log
    // an error.
    displayTargetCmidList.clear();
    for (const ContentCategory category :
         {Preinstall, Public, PrivateOwnedLearned, SharedOwnedLearned, SharedReceivedLearned, Limited, Friend})
        displayTargetCmidList += GetDisplayTargetInstallableList(category);
    applyOwnersExtensionTargetList = GetDisplayTargetInstallableList(SharedReceivedLearned);
}

ContentCategory Cache::GetFilter(const get_contents_Data_response &detail) const
{
    using Kind = get_contents_Data_response::eFilter;
    const auto isIn = [&](ContentCategory category) {
        // Looks in the full lists, not in those for display, so a learned content that was taken
        // off the robot still gets its right category.
        return GetOriginInstallableList(category).contains(detail.cmid);
    };
    switch (detail.GetKind()) {
    case Kind::Learned:
        // Received comes before owned. A learned content in neither shared list counts as private,
        // even if the learned list lacks it.
        return isIn(SharedReceivedLearned) ? SharedReceivedLearned
               : isIn(SharedOwnedLearned)  ? SharedOwnedLearned
                                           : PrivateOwnedLearned;
    case Kind::Public: return isIn(Limited) ? Limited : Public;
    default: return get_robots_installableContents_Data_response::GetContetsDataFilterType(detail.GetKind());
    }
}

QList<ContentDetail> Cache::GetContentsDetailList(ContentCategory category) const
{
    QList<ContentDetail> details;
    for (const QString &cmid : GetDisplayTargetInstallableList(category)) {
        // A detail that hasn't come yet is left out, so the result may be shorter than the list of
        // ids.
        if (const ContentDetail detail = GetContentsDetail(cmid))
            details.append(detail);
    }
    return details;
}

QMap<eInstallStatus, QList<ContentDetail>> Cache::CreateContentsList(ContentCategory category,
                                                                     eContentTargetType type) const
{
    QList<ContentDetail> others = GetContentsDetailList(category), installed;
    // Filtered before the split below, so hidden contents and those of another type get into
    // neither part.
    others.removeIf([type](const ContentDetail &detail) { return !IsTargetContent(detail, type); });
    for (const QString &cmid : installedCmids()) {
        // removeOne() compares pointers, which works because both sides come from the same map. It
        // finds nothing for a content of another category or one without a detail. With {"a", "b",
        // "c"} in the category and {"c", "a"} installed, `installed` becomes {"c", "a"}, in the
        // robot's order, and {"b"} remains.
        if (const ContentDetail detail = GetContentsDetail(cmid); others.removeOne(detail))
            installed.append(detail);
    }
    // The entry for updates is there but empty, so all three keys exist.
    return {{eInstallStatus::UnKnown, others}, {eInstallStatus::Update, {}}, {eInstallStatus::Latest, installed}};
}

bool Cache::IsTargetContent(const ContentDetail &detail, eContentTargetType type)
{
    // Only an explicit true hides a content; a missing value doesn't.
    if (!detail || detail->hidden == true)
        return false;
    return type == eContentTargetType::Behavior  ? !detail->behaviors.isEmpty()
           : type == eContentTargetType::EyeSkin ? !detail->eyeSkins.isEmpty()
                                                 : !detail->soundSkins.isEmpty();
}

bool Cache::IsOwnedLearnedType(ContentCategory category)
{
    return category == PrivateOwnedLearned || category == SharedOwnedLearned;
}

bool Cache::IsLearnedType(ContentCategory category)
{
    return IsOwnedLearnedType(category) || category == SharedReceivedLearned;
}

bool Cache::IsSharedType(ContentCategory category)
{
    return category == SharedOwnedLearned || category == SharedReceivedLearned;
}

QString Cache::RobotLanguage() const
{
    const auto general = systemSetting_response ? systemSetting_response->systemSetting.general : std::nullopt;
    // The answer, its general part or the language itself may be missing. In each case the
    // language of the current region is used.
    const bool isKnown = general && !general->cognitiveLanguage.isEmpty();
    return isKnown ? general->cognitiveLanguage : UserRegion::UserRegionToBCP47(UserRegion::GetCurrRegion());
}

QString Cache::GetContentLanguage(const behaviorDetails &details) const
{
    // With the app in English and the robot set to "ja-JP", a learned behaviour gives "ja-JP" and
    // a public one the app's language.
    return IsLearnedType(details.BehaviorType) ? RobotLanguage() : quor00_TextManager::GetSystemLanguageBCP47();
}
