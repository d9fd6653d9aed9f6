/*
 * Sorts the cached contents that are behaviours into tabs, with one record for each cmid. A
 * rebuild passes the cache's listed cmids through append, which also takes a single detail that
 * has just come. The lookups and sectionsOf read the same map, so they show whatever was appended
 * last.
 */
#include "contents/tricks/trick_lists.h"

#include "core/util/enum_name.h"

using Cache = quor_1022_installable_read;
using enum get_robots_installableContents_Data_response::eFilter;

namespace {

// Stands in the order of eBehaviorList, because listNamed casts an index to the enum and nameOf
// goes the other way: "learn" is at 3, and so is TrickLists::learn.
const QStringList listNames{"all", "basic", "buy", "learn", "limited", "friend"};

TrickLists::eBehaviorList listOf(ContentCategory category, const get_contents_Data_response &detail)
{
    if (Cache::IsLearnedType(category))
        return TrickLists::learn;
    // Display attributes are what lifts a preinstalled trick out of the basic tab.
    if (category == Limited || (category == Preinstall && !detail.displayAttributes.isEmpty()))
        return TrickLists::limited;
    return category == Friend ? TrickLists::friend_ : TrickLists::basic;
}

} // namespace

auto TrickLists::listNamed(const QString &name) -> std::optional<eBehaviorList>
{
    return listNames.contains(name) ? std::optional(eBehaviorList(listNames.indexOf(name))) : std::nullopt;
}

QString TrickLists::nameOf(eBehaviorList list)
{
    return listNames.value(list);
}

void TrickLists::rebuild()
{
    m_tricks.clear();
    for (const QString &cmid : contentCache().listedCmids())
        append(contentCache().GetContentsDetail(cmid));
}

void TrickLists::append(const ContentDetail &detail)
{
    if (!Cache::IsTargetContent(detail, Cache::eContentTargetType::Behavior))
        return;
    const Cache::ListEntry entry = contentCache().GetContentListData(detail->cmid).value_or(Cache::ListEntry());
    const ContentCategory category = contentCache().GetFilter(*detail);
    const auto status = entry.status == entry.INSTALLED ? eInstallStatus::Latest : eInstallStatus::UnKnown;

    Listed &listed = m_tricks[detail->cmid];
    // A known cmid keeps its record and has it filled again, so whoever holds the pointer sees the
    // new values.
    if (!listed.record) {
        Log::debug(QString("CreateBtnData(%1, %2, %3)").arg(detail->cmid, enumName(category), enumName(status)));
        listed.record = std::make_shared<behaviorDetails>();
    }
    listed.record->SetInf(*detail, detail->behaviors.size() - 1, category, status);
    listed.record->updatedAt = entry.updatedAt.value_or(-1);
    listed.list = listOf(category, *detail);
}

Trick TrickLists::GetTargetBehaviorDetails(const QString &cmid, const QString &behaviourId) const
{
    // An unknown cmid yields a default entry, whose record is null, so the result is null too.
    const Trick trick = m_tricks.value(cmid).record;
    return trick && (behaviourId.isEmpty() || trick->behaviorId == behaviourId) ? trick : nullptr;
}

Trick TrickLists::GetTargetBehaviorDetailsForLearn(const QString &cmid, const QString &behaviourId) const
{
    return m_tricks.value(cmid).list == learn && !behaviourId.isEmpty() ? GetTargetBehaviorDetails(cmid, behaviourId)
                                                                        : nullptr;
}

auto TrickLists::sectionsOf(eBehaviorList list) const -> Sections
{
    QList<Trick> upper, lower;
    for (const Listed &listed : m_tricks) {
        const Trick &trick = listed.record;
        const bool isUpper = list == learn ? Cache::IsOwnedLearnedType(trick->BehaviorType) : trick->isInstalled();
        if (list == all || list == listed.list)
            (isUpper ? upper : lower).append(trick);
    }
    // One section goes by time, newest first, and the other keeps the map's cmid order. Equal
    // times stay in cmid order: a, b, c with 0, 5, 5 become b, c, a.
    std::ranges::stable_sort(list == learn ? lower : upper, std::greater(), &behaviorDetails::updatedAt);
    return {upper, lower};
}
