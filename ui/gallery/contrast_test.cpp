#include "engine/testing/scene_fixture.h"

namespace {

double luminance(const QColor &color)
{
    const auto linear = [](double part) {
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(color.redF()) + 0.7152 * linear(color.greenF()) + 0.0722 * linear(color.blueF());
}

using Theme = SceneTest;

TEST_F(Theme, InksCanBeReadAndEdgesSeenOnTheirGrounds)
{
    loadQml("import Mivo.Ui; Item { property QtObject theme: Theme }");
    const QObject *theme = world().sceneRoot()->property("theme").value<QObject *>();
    const auto light = [&](const QString &name) {
        return luminance(theme->property(qPrintable(name)).value<QColor>());
    };
    const std::tuple<QString, QString, double> rules[] = {
        {"ink inkSoft", "background backgroundDeep surface surfaceMuted selected accentSoft calmSoft warningSoft", 4.5},
        {"accent calm danger success warning", "background surface selected", 4.5},
        {"inkOnAccent", "accent accentPressed danger calm", 4.5},
        {"inkOnDark", "dark", 4.5},
        {"calm", "calmSoft", 4.5},
        {"success", "successSoft", 4.5},
        {"warning", "warningSoft", 4.5},
        {"outline", "background surface surfaceMuted", 3},
    };
    for (const auto &[inks, grounds, least] : rules) {
        for (const QString &ink : inks.split(' ')) {
            for (const QString &ground : grounds.split(' ')) {
                const double ratio = (light(ink) + 0.05) / (light(ground) + 0.05);
                EXPECT_GE(std::max(ratio, 1 / ratio), least) << ink << " on " << ground;
            }
        }
    }
}

} // namespace
