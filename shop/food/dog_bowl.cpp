/*
 * Runs the dish: which of its shapes is shown, whether it blinks, and what food lies in it. The
 * controller picks the shown shape by its type and passes the blinking on to it; the shape then
 * sets its own glow in each update until it is stopped. Food is replaced as a whole, and a shared
 * cake gets its colours as it is placed.
 */
#include "shop/food/dog_bowl.h"

#include "engine/scene/world.h"
#include "engine3d/space/material_3d.h"
#include "shop/catalogue/feed_marks.h"
#include "shop/food/shared_cake.h"

#include <numbers>

namespace {

constexpr double emissionIntensityCoe = 0.4;

} // namespace

void DogBowl::SetMaterialWithTutorial()
{
    isHighlighted = FeedUtility::IsTutorial();
}

// A second call while it blinks keeps the first start, so the rhythm doesn't jump.
void DogBowl::StartEmission()
{
    if (!m_blinkingSince)
        m_blinkingSince = world().clock().now();
}

void DogBowl::StopEmission()
{
    m_blinkingSince.reset();
    // Once the start is forgotten update() no longer sets the glow, so the last brightness would
    // stay.
    glow(0);
}

void DogBowl::update()
{
    // One pulse a second: 0.4 at the start, 0 after half a second, 0.4 again after a whole one.
    if (m_blinkingSince)
        glow(std::abs(std::cos((world().clock().now() - *m_blinkingSince) * std::numbers::pi)) * emissionIntensityCoe);
}

void DogBowl::glow(double brightness)
{
    const auto shade = float(brightness);
    Material3D(dogBowEmissionMatrial).setColor("_EmissionColor", QColor::fromRgbF(shade, shade, shade));
}

void DogBowlController::awake()
{
    connect(m_tapGesture, &TapGesture::tapped, this, [this] {
        if (isEnabled() && !IsHide())
            emit tapped();
    });
}

void DogBowlController::SetDogBowlType(DogBowType type, bool forceNormal)
{
    // shownBowl() goes by this type, so it must be set first. The list of bowls has to be in the
    // order of DogBowType.
    m_nowDogBowlType = type;
    for (DogBowl *bowl : std::as_const(dogBowls))
        SceneObject::setActive(bowl, bowl == &shownBowl());
    if (forceNormal)
        shownBowl().SetMaterialNormal();
    else
        shownBowl().SetMaterialWithTutorial();
}

void DogBowlController::StopEmission()
{
    // The type may have changed since the blinking began, so the hidden bowls are stopped too.
    for (DogBowl *bowl : std::as_const(dogBowls))
        bowl->StopEmission();
}

QObject *DogBowlController::PutFeed(const Prefab &feedPrefab, const QDateTime &currentTime, int &cakeRandomSeed)
{
    ClearFeed();
    m_putFeed = feedPrefab.instantiate(m_feedRoot);
    if (m_putFeed)
        FeedCakeForSharingColor::TestAndChangeMiniOzleColor(m_putFeed, currentTime, cakeRandomSeed);
    ChangeFeed(0);
    return m_putFeed;
}

void DogBowlController::ClearFeed()
{
    // The pointer is emptied before the food is destroyed, so IsPutFeed() is false from here on.
    if (QObject *food = std::exchange(m_putFeed, nullptr))
        world().destroy(food);
}

void DogBowlController::ChangeFeed(int modelIndex)
{
    if (auto *food = SceneTree::get<FeedModel>(m_putFeed))
        food->ShowObject(modelIndex);
}

QVector3D DogBowlController::GetPutFeedPos() const
{
    // Without food this is the origin, which can't be told from food that lies there; IsPutFeed()
    // tells the two apart.
    return m_putFeed ? Transform3D::of(m_putFeed)->position() : QVector3D();
}

void DogBowlController::Show()
{
    if (animator->state().name != "Appeared")
        animator->play("Appear");
}

void DogBowlController::Hide()
{
    if (!IsHide())
        animator->play("Disappear");
}

#include "moc_dog_bowl.cpp"
