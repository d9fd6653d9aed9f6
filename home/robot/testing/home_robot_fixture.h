#pragma once

#include "core/state/global_params.h"
#include "engine/animation/animator.h"
#include "engine/scene/stage.h"
#include "engine3d/space/camera_3d.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "home/robot/ozle_controller_home.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/texts/text_manager.h"

// The home robot "Mivo" and its camera "Rig" in an empty room, for the stand-in's owner and first robot. Nothing has
// been told to it yet.
class HomeRobotTest : public SignedInTest {
protected:
    using Emotion = RobotInfo::eEmotion;
    static constexpr double coarseFrame = 0.1;

    void SetUp() override
    {
        quor00_TextManager::setSystemLanguage(quor00_TextManager::eLanguage::English);
        params().setCuid(Cloud::ownerId);
        params().InitRobotInfoList();
        params().RegisterRobot({.cdid = "mivo-1",
                                .name = "Mochi",
                                .userSetupCompleted = true,
                                .personality = RobotInfo::ePersonality::Shy});
        params().setCdid("mivo-1");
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

    static GlobalParams &params() { return GlobalParams::GetInstance(); }
    template <class T> T &part() { return component<T>("Mivo"); }
    ozleController_home &robot() { return part<ozleController_home>(); }
    Transform3D &transform(const QString &name) { return *Transform3D::of(object(name)); }

    QString state(int layer = 0) { return robot().animator->state(layer).name; }
    [[nodiscard]] bool reaches(const QString &wanted, double limitSeconds = 30)
    {
        for (double waited = 0; waited < limitSeconds && state() != wanted; waited += coarseFrame)
            step(1, coarseFrame);
        return state() == wanted;
    }

    void tapRobot()
    {
        const QVector3D head = transform("Bone_head").position();
        const QVector3D onScreen = component<Camera3D>("Camera_3D_default").worldToScreenPoint(head);
        tapAt(world().stage().flipped(onScreen.toPointF()).toPoint());
    }

    TavlinDataManager &loadDances()
    {
        auto *dances = world().add<TavlinDataManager>(world().newObject("TavlinDataManager"));
        EXPECT_TRUE(await(dances->LoadMaster()));
        await(dances->LoadTavlinDataAssetAll());
        robot().setTavlinDataManager(dances);
        return *dances;
    }
};
