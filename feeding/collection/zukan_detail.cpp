/*
 * Fills the popup that tells a food's story, and lets a finger turn the dish beside it. Setup()
 * puts all texts into view state before Show() reveals them, and Hide() signals the owner of the
 * dish so that it can be emptied. For a food not yet obtained, Setup() works on a blank detail, so
 * the fallback texts below do the hiding.
 */
#include "feeding/collection/zukan_detail.h"

#include "core/time/date_utility.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine3d/space/transform_3d.h"
#include "feeding/ar/simple_ar_view.h"
#include "server/shop/feed_utility.h"
#include "server/shop/purchase_feed_define.h"

using enum eStringID;

namespace {

// For a unit of the stage, so that the dish turns alike in a window of any size.
constexpr qreal degreesPerUnit = 0.1 * 1080 / 810;

QString orElse(const QString &words, eStringID instead)
{
    return words.isEmpty() ? textOf(instead) : words;
}

QString dayText(const QString &stamp)
{
    // A stamp that can't be read, as for a food that hasn't been eaten, gives the "no data" text
    // instead of a date.
    const auto time = Util::DateUtility::ZukanToDateTime(stamp);
    return time ? Util::DateUtility::ToYYYYMMDDhhmm(*time) : textOf(QUOR_STR_VAL_FOOD_BOOK_NO_DATA);
}

QString countText(eStringID unit, int count)
{
    // The unit text holds the place for the number, so each language can put it before or after
    // its word. Trimming drops a space left at either end.
    return textOf(unit).replace("[NUMBER]", QString::number(count)).trimmed();
}

} // namespace

void ZukanItemViewPopupController::Setup(const ZukanItemFoodDetail &detail, int polygonCount)
{
    // Nothing is given away about a food that the robot has never had.
    const ZukanItemFoodDetail food = detail.hasObtained ? detail : ZukanItemFoodDetail();
    // The dish is shared by all foods, so the turn that a finger gave it for the last one has to
    // be undone.
    Transform3D::of(dishTransform)->setLocalRotation({});
    hasObtained = food.hasObtained;
    if (hasFrame(food.eatenLevel))
        rank = food.eatenLevel;
    // Has to come before the rows are built, since the category row of an unobtained food repeats
    // this name.
    name = orElse(FeedUtility::GetItemNameRemovedNewLine(food.itemName), QUOR_STR_VAL_FOOD_BOOK_UNOPENED);
    description = orElse(food.itemDescription, QUOR_STR_VAL_FOOD_BOOK_UNOPENED);

    const QString places = food.obtainedPlaces.join(quor00_TextManager::IsSystemLaungageToJp() ? "、" : ", ");
    const std::pair<eStringID, QString> story[] = {
        {QUOR_STR_LBL_FOOD_BOOK_CATEGORY,
         food.hasObtained ? GetItemTypeName(PurchaseFeedDefine::ItemType(food.itemType)) : *name},
        {QUOR_STR_LBL_FOOD_BOOK_ACQUIRED_DATE, dayText(food.obtainedFirst)},
        {QUOR_STR_LBL_FOOD_BOOK_FIRST_EAT_DATE, dayText(food.eatenFirst)},
        {QUOR_STR_LBL_FOOD_BOOK_LAST_EAT_DATE, dayText(food.eatenLatest)},
        {QUOR_STR_LBL_FOOD_BOOK_EAT_COUNT, countText(QUOR_STR_FOOD_BOOK_COUNT_TIMES, food.eatenCount)},
        {QUOR_STR_LBL_FOOD_BOOK_NUMBER_OWNED, countText(QUOR_STR_FOOD_BOOK_COUNT_PIECES, food.obtainedCurrent)},
        {QUOR_STR_LBL_FOOD_BOOK_ACQUIRED_NUMBER, countText(QUOR_STR_FOOD_BOOK_COUNT_PIECES, food.obtainedTotal)},
        {QUOR_STR_LBL_FOOD_BOOK_ACQUIRED_SPOT, orElse(places, QUOR_STR_VAL_FOOD_BOOK_NO_DATA)},
        {QUOR_STR_LBL_FOOD_BOOK_POLYGON_COUNT,
         food.hasObtained ? QString::number(polygonCount) : textOf(QUOR_STR_VAL_FOOD_BOOK_NO_DATA)},
    };
    QVariantList rows;
    // The rows keep the order of the table above, which is also the order that the view receives
    // them in.
    for (const auto &[caption, value] : story)
        rows.append(QVariantMap{{"caption", textOf(caption)}, {"value", value}});
    facts = rows;
}

void ZukanItemViewPopupController::Hide()
{
    isShown = false;
    // ZukanManager clears the dish and the flat item on this signal.
    emit hidden();
}

void ZukanItemViewPopupController::lateUpdate()
{
    // Dividing by the stage's scale turns pixels into stage units, each worth 0.1333 degrees. A
    // drag of 150 pixels at scale 2 is 75 units, so 10 degrees.
    if (dragHandler->IsDragging())
        SimpleArViewController::turnByFinger(dishTransform,
                                             dragHandler->DragDelta() / world().stage().scale() * degreesPerUnit);
}

#include "moc_zukan_detail.cpp"
