/*
 * Gives tests a home robot with camera rig, lights and touch layer, and the means to wait for its
 * animation states, tap it and load its dances. SetUp loads the scene; the helpers look up their
 * objects in it by name, so they can be used only afterwards.
 */
#pragma once

#include "engine/animation/animator.h"
#include "engine/scene/stage.h"
#include "engine3d/space/camera_3d.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "home/robot/ozle_controller_home.h"
#include "home/testing/home_part_fixture.h"

// The home robot "Mivo" and its camera "Rig" in an empty room, for the stand-in's owner and first robot. Nothing has
// been told to it yet.
class HomeRobotTest : public HomePartTest {
protected:
    using Emotion = RobotInfo::eEmotion;
    static constexpr double coarseFrame = 0.1;

    HomeRobotTest() : HomePartTest(RobotInfo::ePersonality::Shy) {}

    void SetUp() override
    {
        loadQml(R"(import Mivo.Engine3d; import Mivo.Home; import Mivo.Robot3d; import Mivo.Ui
            AppScene {
                TouchLayer { anchors.fill: parent; camera: rig.camera }
                SceneView {
                    RoomLights {}
                    HomeCameraRig { id: rig; objectName: "Rig"; ozle: robot }
                    HomeRobot { id: robot; rig: rig; eulerRotation.y: 196 }
                }
            })");
    }

    template <class T> T &part() { return component<T>("Mivo"); }
    ozleController_home &robot() { return part<ozleController_home>(); }
    Transform3D &transform(const QString &name) { return *Transform3D::of(object(name)); }

    QString state(int layer = 0) { return robot().animator->state(layer).name; }
    [[nodiscard]] bool reaches(const QString &wanted, double limitSeconds = 30)
    {
        // The state is looked at before a step, so one that is already there costs no time. With
        // the default limit of 30 seconds and frames of 0.1 it gives up after about 300 steps.
        for (double waited = 0; waited < limitSeconds && state() != wanted; waited += coarseFrame)
            step(1, coarseFrame);
        return state() == wanted;
    }

    void tapRobot()
    {
        // Aims at where the head is now, since animations may move it.
        const QVector3D head = transform("Bone_head").position();
        const QVector3D onScreen = component<Camera3D>("Camera_3D_default").worldToScreenPoint(head);
        tapAt(world().stage().flipped(onScreen.toPointF()).toPoint());
    }

    TavlinDataManager &loadDances()
    {
        auto *dances = world().add<TavlinDataManager>(world().newObject("TavlinDataManager"));
        // A failed master is reported but doesn't end the test, as EXPECT goes on where ASSERT
        // would return.
        EXPECT_TRUE(await(dances->LoadMaster()));
        await(dances->LoadTavlinDataAssetAll());
        robot().setTavlinDataManager(dances);
        return *dances;
    }
};
