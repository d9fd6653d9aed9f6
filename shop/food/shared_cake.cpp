/*
 * Recolours the little robots on a shared cake. The cake is recognised by its parts; the colours
 * that no marker bars are shuffled by the seed and dealt out to the figures, leaving out the
 * host's own. Only then does the coloured body take the place of the old one, so each early return
 * leaves the cake looking as it did.
 */
#include "shop/food/shared_cake.h"

#include "core/state/global_params.h"
#include "engine/support/chance.h"
#include "engine3d/templates/template_component.h"
#include "robot3d/robot/ozle_appearance.h"

#include <QRandomGenerator>

using quor_06_play::OZLEAppearance;

namespace FeedCakeForSharingColor {
namespace {

const TemplateComponent<OZLEAppearance> figuresInTemplates("OZLEAppearance");

// The cake is known by the order of its parts.
enum Part { INDEX_PLATE_OZLE_OLD_BODY = 3, INDEX_PLATE_OZLE_NEW_BODY, INDEX_DISABLE_COLOR_LIST };
constexpr auto PATTERN_CAKE_FOR_SHARING = "cake_ozle_color";

// A marker named "gray" bars that colour, and "gray_2030_0101_0900" bars it until then.
QStringList colorsOnOffer(const QObject *markers, const QDateTime &now)
{
    QStringList colors = OZLEAppearance::GetBodyColors();
    for (const QObject *marker : SceneTree::children(markers)) {
        const QString name = marker->objectName();
        // A plain "gray" has nothing after the name, which is no valid date, so it is barred for
        // good. At the very minute of its release a colour is on offer.
        const QDateTime release = QDateTime::fromString(name.section('_', 1), "yyyy_MMdd_HHmm");
        if (!release.isValid() || release > now)
            colors.removeAll(name.section('_', 0, 0).toUpper());
    }
    return colors;
}

void shuffle(QStringList &colors, int seed)
{
    // The result hangs on the seed, on the order of the list and on the order of these draws; a
    // change to one of them recolours cakes whose seed is already known.
    QRandomGenerator generator(seed);
    for (int left = int(colors.size()); left > 1; --left)
        colors.swapItemsAt(generator.bounded(left), left - 1);
}

} // namespace

void TestAndChangeMiniOzleColor(QObject *food, const QDateTime &currentTime, int &cakeRandomSeed)
{
    const QObjectList parts = SceneTree::children(food);
    if (parts.size() <= INDEX_DISABLE_COLOR_LIST
        || !parts[INDEX_PLATE_OZLE_OLD_BODY]->objectName().startsWith(PATTERN_CAKE_FOR_SHARING))
        return;
    const QObjectList figures = SceneTree::children(parts[INDEX_PLATE_OZLE_NEW_BODY]);
    if (!SceneTree::get<OZLEAppearance>(figures.value(0)))
        return;

    // 0 stands for "not drawn yet", so the draw begins at 1.
    if (cakeRandomSeed == 0)
        cakeRandomSeed = Chance::range(1, std::numeric_limits<int>::max());
    QStringList colors = colorsOnOffer(parts[INDEX_DISABLE_COLOR_LIST], currentTime);
    if (colors.isEmpty())
        return;
    shuffle(colors, cakeRandomSeed);

    const QString ownColor = app().GetCurrentRobotInfo().bodyColor;
    qsizetype at = 0;
    // Walks backwards and round: with four colours the places are 3, 2, 1, 0 and then 3 again.
    // Adding the size keeps the remainder from going below 0.
    const auto previous = [&] { return colors[at = (at + colors.size() - 1) % colors.size()]; };
    for (QObject *figure : figures) {
        if (auto *appearance = SceneTree::get<OZLEAppearance>(figure)) {
            const QString color = previous();
            // With BLACK, WHITE, GRAY, BROWN and a white host the figures become BROWN, GRAY and
            // BLACK. If the host's colour is the only one, the extra step comes back to it.
            appearance->InitModelMaterial(color == ownColor ? previous() : color);
        }
    }
    SceneObject::setActive(parts[INDEX_PLATE_OZLE_OLD_BODY], false);
    SceneObject::setActive(parts[INDEX_PLATE_OZLE_NEW_BODY], true);
}

} // namespace FeedCakeForSharingColor
