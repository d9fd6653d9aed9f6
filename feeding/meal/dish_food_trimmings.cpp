/*
 * Decorates the food in sight with a flat picture, a message card and effects for the robot's
 * liking. While the dish has food and a record is there, update() tries all three in each frame.
 * Picture and card are made once, guarded by a flag that their Clear method resets, so clearing is
 * all it takes to have them made again; effects repeat by the clock. foodsInSight() decides
 * whether the dish's food or the camera view's foods are meant. Parts for the screen hang under
 * named anchors, and whether the overlay holds any decides if it is drawn.
 */
#include "engine3d/effects/particle_effect.h"
#include "feeding/meal/dish_food.h"
#include "feeding/scene/feed_mode_manager.h"
#include "shop/tags/name_tag.h"

using AppSync::Norvale::PerformPattern;

namespace {

// A new effect starts each second and stays for three, so about three overlap on a food.
constexpr double PREFERENCE_EFFECT_FEED_TIME = 1;
constexpr double effectSeconds = 3;

void destroyAll(QList<QPointer<QObject>> &objects)
{
    // The pointers turn null when something else has destroyed the object, for instance the food
    // that a card part hung on. Those are just dropped.
    while (!objects.isEmpty()) {
        if (QObject *object = objects.takeLast())
            world().destroy(object);
    }
}

QObject *anchor(const QObject *root, const QString &name)
{
    const QObjectList anchors = SceneTree::children(root);
    const auto named = std::ranges::find(anchors, name, &QObject::objectName);
    // An unknown name falls back to "center". Each root must have that anchor, because the
    // fallback searches for it in the same way.
    return named != anchors.end() ? *named : anchor(root, "center");
}

} // namespace

void DishFood::update()
{
    // The methods below read the record without asking whether it is there.
    if (FeedState::hasFood(screen->nowDishState) && screen->dishDataResponse) {
        UpdateFeedObject2D();
        UpdatePreferenceEffectFeed();
        UpdatePreferenceMessageCard();
    }
    // Effects that have run out leave null pointers, which would pile up here.
    m_effects.removeAll(nullptr);
    // Checked without food too, so that the overlay is switched off after its last part has gone.
    hasOverlay = std::ranges::any_of(SceneTree::children(overlayRoot),
                                     [](const QObject *anchor) { return !SceneTree::children(anchor).isEmpty(); });
}

QObjectList DishFood::foodsInSight() const
{
    // Without a callback the list is empty. The dish's food isn't used instead, as it isn't what
    // the camera view shows.
    if (screen->IsARModeActive())
        return foodsInARView ? foodsInARView() : QObjectList();
    QObject *food = screen->dogBowlController->GetPutFeedObj();
    return food ? QObjectList{food} : QObjectList();
}

void DishFood::UpdateFeedObject2D()
{
    // The flag stays unset until item and food are both there, so the next frame tries again.
    if (m_isCreateFeedItem2D || screen->putItemId.isEmpty() || foodsInSight().isEmpty())
        return;
    // Set even if the item turns out to have no flat picture, which saves looking for it in each
    // frame.
    m_isCreateFeedItem2D = true;
    SetFeedItem2D(screen->IsARModeActive());
}

void DishFood::SetFeedItem2D(bool isAR)
{
    const FeedUtility::BaseData data = screen->baseDataOf(screen->putItemId);
    const Prefab flat = isAR ? FeedUtility::GetItemARModelObject2D(data) : FeedUtility::GetItemModelObject2D(data);
    if (!flat)
        return;
    // An empty node name means that the picture isn't placed at all, while an unknown one puts it
    // at the center.
    const QString place = (isAR ? data->arModelAssetInfo : data->modelAssetInfo).asset2D->attachNodeName;
    if (!place.isEmpty())
        m_feedItem2DList.append(flat.instantiate(anchor(flatRoot, place)));
}

void DishFood::ClearFeedItem2D()
{
    destroyAll(m_feedItem2DList);
    m_isCreateFeedItem2D = false;
}

void DishFood::UpdatePreferenceMessageCard()
{
    const QString cardId = screen->givenCardId();
    if (m_isCreateMessageCard || cardId.isEmpty())
        return;
    turnForCard();
    // When this says no, the card counts as made although it has no parts, and later frames leave
    // it alone.
    if (!screen->IsLoadMessageCardAssetBundle()) {
        m_isCreateMessageCard = true;
    } else if (screen->m_messageCardDataManager->GetMessageCard(cardId)) {
        // With no food in sight, nothing sets the flag, and the card is tried again in the next
        // frame.
        for (QObject *food : foodsInSight())
            SetMessageCard(cardId, food);
    }
}

void DishFood::SetMessageCard(const QString &cardId, QObject *food)
{
    const MessageCardDataManager &cards = *screen->m_messageCardDataManager;
    // The caller has made sure that the card is known, so the pointer is used unchecked.
    const MessageCardDataManager::Card *card = cards.GetMessageCard(cardId);
    const auto [red, green, blue, opacity] = card->messageColor;
    for (const auto &[place, part, messageRoot] : cards.InstMessageCard(cardId)) {
        const bool isOnFood = place == "food";
        m_messageCardList.append(part);
        // Parts for "food" move with the food. All others go to the overlay, and their text is set
        // up with the camera for messages.
        SceneTree::reparent(part, isOnFood ? food : anchor(overlayRoot, place));
        if (messageRoot) {
            cards.InstUIMessage(isOnFood ? default3DCamera : messageCamera, cards.GetMessageCardText(card),
                                QColor::fromRgbF(red, green, blue, opacity), messageRoot);
        }
    }
    m_isCreateMessageCard = true;
}

void DishFood::ClearMessageCard()
{
    destroyAll(m_messageCardList);
    m_isCreateMessageCard = false;
}

void DishFood::UpdatePreferenceEffectFeed()
{
    const double now = world().clock().real();
    // After an effect at 10.0, a frame at 10.5 returns here and one at 11.0 goes on.
    if (now - m_preferenceEffectFeedTime < PREFERENCE_EFFECT_FEED_TIME)
        return;
    m_preferenceEffectFeedTime = now;
    if (const auto pattern = enumFromName<PerformPattern>(screen->dishDataResponse->performPattern)) {
        for (QObject *food : foodsInSight())
            PreferenceEffectFeedCore(*pattern, food);
    }
}

void DishFood::PreferenceEffectFeedCore(PerformPattern pattern, QObject *food)
{
    using enum PerformPattern;
    // The camera view draws a scene of its own.
    QObject *parent = screen->IsARModeActive() ? SceneTree::parent(food) : effectRoot.data();
    // Taken from the food anew for each effect, so a food that has moved gets the next one at its
    // new place.
    const QVector3D position = Transform3D::of(food)->position() + preferenceEffectOffset;
    switch (pattern) {
    case PerformPatternAloneLike:
    case PerformPatternTogetherLike: return playEffect("ef_food_like", parent, position);
    // Glee shows two effects: its own in the middle of the overlay and, by falling through, the
    // one for love at the food.
    case PerformPatternTogetherGlee: playEffect("ef_food_glee", anchor(overlayRoot, "center")); [[fallthrough]];
    case PerformPatternAloneLove:
    case PerformPatternTogetherLove: return playEffect("ef_food_love", parent, position);
    default: return;
    }
}

void DishFood::playEffect(const QString &name, QObject *parent, std::optional<QVector3D> position)
{
    auto *effect = world().spawn<ParticleEffect>(name, parent);
    if (position)
        effect->transform()->setPosition(*position);
    effect->destroyAfter(effectSeconds);
    m_effects.append(effect->object());
}

void DishFood::PreferenceEffectFeedStop()
{
    // The time of the last effect is kept, so if the dish still has food, new ones begin when that
    // second is over.
    destroyAll(m_effects);
}
