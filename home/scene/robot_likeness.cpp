/*
 * Fetches what is known of the selected robot and passes it to the controller and the appearance
 * that show it. Eyes, dances and clothes are loaded by separate tasks, while the mind goes through
 * RobotMind::store() before it sets behaviour and emotion. The mood ends in ApplyEmotionToBg(),
 * which remembers it in the app's state and fades the room, so that InitBackgroundColor() can
 * start the next visit in the same colour. dress() must have run before beginToChangeClothes() has
 * anything to work with.
 */
#include "home/scene/robot_likeness.h"

#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "owner/robots/robot_mind.h"
#include "robot3d/fashion/fashion_data_manager.h"
#include "server/legacy/api_helper.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/rest/brain_memory.h"

using Emotion = RobotInfo::eEmotion;

namespace {

constexpr double fadeSeconds = 0.5;

bool canAskRobot()
{
    return GlobalParams::IsSignIn() && app().GetCurrentRobotInfo().IsRobotSetupCompleted();
}

QColor blend(const QColor &from, const QColor &to, float share)
{
    return QColor::fromRgbF(std::lerp(from.redF(), to.redF(), share), std::lerp(from.greenF(), to.greenF(), share),
                            std::lerp(from.blueF(), to.blueF(), share));
}

} // namespace

void RobotLikeness::takeBodyColor()
{
    ozleAppearance->InitModelMaterial(app().GetCurrentRobotInfo().bodyColor);
}

Task<> RobotLikeness::FetchAndApplyRobotsSystemSetting()
{
    // Stays empty if nobody can be asked or the answer has no eyes, and is passed on even then.
    QString skinId = "";
    if (canAskRobot()) {
        const QString cdid = app().cdid();
        const auto setting = co_await APIHelper::GetRobotsSystemSetting(cdid, apiHelper_Options::IgnoreError());
        if (const auto &eyes = setting.Response.systemSetting.eyes) {
            skinId = eyes->skinId;
            app().SetRobotEyeSkinId(cdid, skinId);
        }
    }
    ozleAppearance->SetEyeColor(skinId);
}

Task<> RobotLikeness::LoadAndSetupTavlinData()
{
    tavlinDataManager = world().add<TavlinDataManager>(world().newObject("TavlinDataManager"));
    // The lambda gets the manager as a parameter and not as a capture. Captures live in the lambda
    // object, which is gone once the call is made, while the task still runs.
    co_await awaitUntilFirstFailure(ServerDirectory::tavlin, [](TavlinDataManager *dances) -> Task<> {
        if (co_await dances->LoadMaster())
            co_await dances->LoadTavlinDataAssetAll();
    }(tavlinDataManager));
}

// A list of packages is tried for 20 seconds. After its first failure that goes on behind the scenes.
Task<> RobotLikeness::awaitUntilFirstFailure(ServerDirectory directory, Task<> download)
{
    const auto failures = [=] { return quorAssetBundles::AssetBundleLoader::Instance().failedMasterTries(directory); };
    // Read before the download begins, so that older failures do not count. If there were 2, the
    // wait ends at 3, or earlier if the download finishes.
    const int failuresBefore = failures();
    const TaskHandle running = run(std::move(download));
    co_await until([&] { return !running.isRunning() || failures() > failuresBefore; });
}

void RobotLikeness::startBehavior()
{
    ozleController->setTavlinDataManager(tavlinDataManager);
    ozleController->StartBehavior();
}

Task<> RobotLikeness::dress(ErrorsToldOnce errors)
{
    m_fashionDataManager = FashionDataManager::create();
    co_await m_fashionDataManager->LoadMaster();
    co_await errors.run(*this, ozleController->SetAccessoryForFriend(m_fashionDataManager));
}

Task<TaskHandle> RobotLikeness::beginToChangeClothes()
{
    // Without dress() there is no manager, and the caller gets an empty handle.
    if (!m_fashionDataManager)
        co_return {};
    co_await awaitUntilFirstFailure(ServerDirectory::fashions, [](FashionDataManager *clothes) -> Task<> {
        co_await clothes->LoadMaster();
    }(m_fashionDataManager));
    // The wait above may have ended at a failure, with no list to dress from.
    if (!m_fashionDataManager->IsLoadedMaster())
        co_return {};
    // Begins the dressing and returns at once with its handle, so the caller decides whether to
    // wait for it.
    co_return run(ozleController->SetAccessoryForFriend(m_fashionDataManager));
}

Task<> RobotLikeness::ProcessAPIAcesses(ErrorsToldOnce errors)
{
    // Finished before the brain is read, because the message has the robot report the mind that is
    // read next.
    co_await errors.run(*this, SendBrainMemoryStartEvent());
    co_await errors.run(*this, FetchAndApplyRobotsBrain());
}

Task<> RobotLikeness::SendBrainMemoryStartEvent()
{
    if (!canAskRobot())
        co_return Log::debug("SendBrainMemoryStartEvent: there is no robot to ask");
    co_await APIHelper::PostDevicesMessageData(app().cdid(), RobotMind::startMessage, "",
                                               apiHelper_Options::IgnoreError());
}

// Without a robot to ask, a good answer or readable text, memory stays null and the default
// behaviour is set up. The answer is stored under the id it was asked for, so it is kept for that
// robot even if another has been selected since.
Task<> RobotLikeness::FetchAndApplyRobotsBrain()
{
    const QString cdid = app().cdid();
    std::shared_ptr<const blain_memory> memory;
    if (!canAskRobot())
        Log::debug("FetchAndApplyRobotsBrain: there is no robot to ask");
    else if (const auto brain = co_await APIHelper::GetRobotsBrain(cdid, apiHelper_Options::IgnoreError());
             brain.IsSuccess())
        memory = RobotMind::store(cdid, brain.Response.brain.memory);

    if (cdid != app().cdid()) // The robot that was picked meanwhile has a read of its own.
        co_return;
    if (!memory)
        co_return ozleController->Setup("default", Emotion::None);
    const Emotion emotion = memory->emotion ? RobotInfo::GetStrongestEmotion(*memory->emotion) : Emotion::None;
    // Without an emotion the room keeps its colour and LastEmotion its value, though the
    // controller gets None.
    if (memory->emotion)
        ApplyEmotionToBg(emotion);
    ozleController->Setup(memory->behavior.behavior_id.isEmpty() ? "default" : memory->behavior.behavior_id, emotion);
}

void RobotLikeness::SetupEmotionSyncManager()
{
    emotionSync->setEnabled(true);
    // Connect once per component: a second call would add a second handler.
    connect(ozleController, &ozleController_home::OnPlayEmotion, this, [this] {
        if (const auto memory = app().GetCurrentRobotInfo().brainMemory; memory && memory->emotion)
            ozleController->SetEmotion(RobotInfo::GetStrongestEmotion(*memory->emotion));
        ApplyEmotionToBg(ozleController->Emotion());
    });
}

void RobotLikeness::InitBackgroundColor()
{
    if (app().LastEmotion != Emotion::None)
        backgroundColor = RobotInfo::GetEmotionColor(app().LastEmotion);
}

void RobotLikeness::ApplyEmotionToBg(Emotion emotion)
{
    // In hospital the mood is put down as None, which InitBackgroundColor() skips on the next
    // visit.
    app().LastEmotion = ozleController->IsHospitalized() ? Emotion::None : emotion;
    // Two fades at once would write the colour in turns.
    m_fade.stop();
    m_fade = run(ChangeBgColorCoroutine(RobotInfo::GetEmotionColor(app().LastEmotion)));
}

Task<> RobotLikeness::ChangeBgColorCoroutine(QColor color)
{
    const QColor from = backgroundColor;
    // With frames of 0.2 seconds the shares are 0, 0.4 and 0.8. At 0.6 the loop ends short of 1,
    // so the colour itself is set afterwards.
    for (double time = 0; time <= fadeSeconds; time += world().clock().delta()) {
        backgroundColor = blend(from, color, float(time / fadeSeconds));
        co_await nextFrame();
    }
    backgroundColor = color;
}

#include "moc_robot_likeness.cpp"
