/*
 * Turns a stamp card from the server into the list of slots that the view draws. Both kinds of
 * card go through the same loop; a selected card is first rewritten as an active one without new
 * stamps, so none of its slots has a newIndex.
 */
#include "feeding/stamps/stamp_card.h"

namespace {

constexpr int mostSlots = 300; // Whatever a server says.

} // namespace

QVariantList StampCardStamp::slotsOf(const Cards::SelectedStampCard &card)
{
    return slotsOf(Cards::ActiveStamp{
        .stampPossibleMax = card.stampPossibleMax, .stamps = card.stamps, .stampInfo = card.stampInfo});
}

QVariantList StampCardStamp::slotsOf(const Cards::ActiveStamp &card)
{
    const int before = int(card.stamps.size()), stamped = before + int(card.nowStamps.size());
    const int places = card.stampPossibleMax.value_or(0);
    QVariantList list;
    // With 10 places, 8 old stamps and 2 new ones, slots 9 and 10 get newIndex 0 and 1, and slot
    // 10 is final. More stamps than places lengthen the list.
    for (int index = 0; index < std::min(std::max(places, stamped), mostSlots); ++index) {
        // value() gives a default entry when the server sent fewer infos than stamps.
        const auto info = index < before ? card.stampInfo.value(index) : card.nowStampInfo.value(index - before);
        list.append(QVariant::fromValue(StampCardStamp{
            .number = index + 1,
            .isFinal = index + 1 == places,
            .isStamped = index < stamped,
            .isFriend = index < stamped && info.type == Cards::StampInfo::TYPE_FRIEND,
            .newIndex = index >= before && index < stamped ? index - before : -1,
        }));
    }
    return list;
}

#include "moc_stamp_card.cpp"
