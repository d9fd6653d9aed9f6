#include "security/stream/robot_senses.h"

#include "core/state/global_params.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "server/rest/brain_memory.h"
#include "server/rest/robot_requests.h"

using Security::currentRobot;

int RobotSenses::barsOf(int percent)
{
    return percent < 0 || percent > 100 ? 0 : percent >= 95 ? 4 : percent >= 50 ? 3 : percent >= 25 ? 2 : 1;
}

void RobotSenses::followBrain()
{
    if (!m_brainPoll.isRunning())
        m_brainPoll = run(GetRobotsBrainCoroutine());
}

void RobotSenses::stop()
{
    stopTasks();
    batteryBars = -1;
    for (auto *sense : {&isFindPerson, &isFindFriend, &isFindHobby, &isSleepy})
        *sense = false;
    feel(RobotInfo::eEmotion::None);
}

Task<> RobotSenses::UpdateEnergyCoroutine()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsSystemStatus(currentRobot()));
    const auto status = proc->read<get_robots_systemStatus_Data_response>();
    const bool hasReported = status && status->systemStatus != SystemStatus();
    batteryBars = hasReported ? barsOf(status->systemStatus.batteryPercentage) : 0;
}

Task<> RobotSenses::GetRobotsBrainCoroutine()
{
    constexpr double interval = 10;
    for (const Clock &clock = world().clock();;) {
        const double askedAt = clock.real();
        const ApiProc proc = co_await send(quorAPIRequest_GetRobotsBrain(currentRobot()));
        const auto answer = proc->read<get_robots_brain_Data_response>();
        if (const auto memory = answer ? Json::read<blain_memory>(answer->brain.memory) : std::nullopt)
            take(*memory);
        else
            Log::debug(answer ? "[VideoPlayer] parse brain error" : "[VideoPlayer] GET brain error");
        co_await realSeconds(askedAt + interval - clock.real());
    }
}

void RobotSenses::take(const blain_memory &memory)
{
    using Brain = blain_memory;
    const auto sees = [&](const QStringList &names) {
        const auto isNamed = [&](const Brain::Object &object) { return names.contains(object.name); };
        return memory.objects && std::ranges::any_of(*memory.objects, isNamed);
    };
    isFindPerson = sees({Brain::BRAIN_OBJ_PERSON, Brain::BRAIN_OBJ_FACE, Brain::BRAIN_OBJ_TORSO});
    isFindFriend = sees({Brain::BRAIN_OBJ_MIVO, Brain::BRAIN_OBJ_DOG, Brain::BRAIN_OBJ_CAT});
    isFindHobby = sees({Brain::BRAIN_OBJ_PINKBALL, Brain::BRAIN_OBJ_TROKEL, Brain::BRAIN_OBJ_DICE});
    isSleepy = !memory.status.isEmpty() && memory.status != Brain::BRAIN_STATUS_NO_SLEEPY;
    if (!memory.emotion)
        return;
    const auto strongest = RobotInfo::GetStrongestEmotion(*memory.emotion);
    app().LastEmotion = strongest;
    feel(strongest);
}

void RobotSenses::feel(RobotInfo::eEmotion feeling)
{
    emotion = int(feeling);
    emotionColor = RobotInfo::GetEmotionColor(feeling);
}

#include "moc_robot_senses.cpp"
