/*
 * Measures a dancing puppy twice, first its logic and then its drawing. The room is QML text,
 * written to a temporary file, registered as a resource and loaded by its base name. The window is
 * shown after the logic has been timed, so the two numbers stay apart.
 */
#include "benchmarks/benchmark.h"
#include "engine/support/resources.h"
#include "robot3d/motions/motion.h"
#include "robot3d/motions/puppy_animator.h"

#include <QTemporaryDir>

namespace {

// Every pixel is lit and shadowed, as in a furnished room.
constexpr const char *roomScene = R"(
import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

Item {
    SceneView {
        SceneCamera { y: 35; z: -75; eulerRotation: Qt.vector3d(-15, 180, 0) }
        DirectionalLight { eulerRotation: Qt.vector3d(-55, 160, 0); ambientColor: "#888"; castsShadow: true }
        Model { source: "#Rectangle"; eulerRotation.x: -90; scale: Qt.vector3d(5, 5, 1); materials: Surface {} }
        Model { source: "#Cube"; y: 100; z: 160; scale: Qt.vector3d(5, 2, 0.1); materials: Surface {} }
        Repeater3D {
            model: 12
            Model {
                source: "#Cube"
                position: Qt.vector3d(index * 25 - 140, 15, 70 + index % 3 * 25)
                scale: Qt.vector3d(0.2, 0.3, 0.2)
                materials: Surface { _Color: "tan" }
            }
        }
        PuppyModel { graph: "graphs/home_robot" }
    }
})";

} // namespace

BENCHMARK(puppy)
{
    // Deletes the folder when it goes out of scope, so it is held for the whole benchmark.
    const QTemporaryDir folder;
    QFile scene(folder.filePath("BenchmarkRoom.qml"));
    scene.open(QIODevice::WriteOnly);
    scene.write(roomScene);
    // Closing flushes the text; before that the loader could find an empty or partial file.
    scene.close();
    Resources::add(scene.fileName());
    world().loadScene("BenchmarkRoom");
    bench.step();

    auto *animator = world().findByType<PuppyAnimator>();
    // The clip goes into the "Variable" state before that state is played, so the dance is what
    // gets timed.
    animator->replaceClip("Variable", Motion::named("Appearance_Cute"));
    animator->play("Variable");
    const auto step = [&] { bench.step(); };
    bench.report("A dancing puppy's logic, a frame", bench.time(step, 501), 0.1, "ms");

    bench.window.show();
    // Lets the window handle being shown before the first timed drawing.
    QCoreApplication::processEvents();
    bench.report("The puppy in a room with shadows, drawn at 405 x 720", bench.time([&] { bench.draw(); }), 40, "ms");
}
