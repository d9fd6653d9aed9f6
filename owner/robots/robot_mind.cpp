/*
 * Fetches a robot's brain memory from the server and files it, with the personality derived from
 * it, in the app's record of that robot. SetRobotPersonalityCroutine() awaits the answer and
 * passes its text to store(), which can also be called with a text from elsewhere.
 */
#include "owner/robots/robot_mind.h"

#include "core/json/json.h"
#include "core/state/global_params.h"
#include "server/legacy/api_helper.h"
#include "server/legacy/quor_processor.h"
#include "server/rest/brain_memory.h"

namespace {

constexpr int brainAttempts = 3;
constexpr double brainPause = 1;

// A robot whose memory isn't on the server yet is told to put it there.
Task<std::optional<get_robots_brain_Data_response>> RequestGetBrain(QString cdid)
{
    const apiHelper_Options quiet = apiHelper_Options::IgnoreError();
    for (int attempt = 0; attempt < brainAttempts; ++attempt) {
        const LegacyResult result = co_await quorProcessor::GetInstance().call(
            quorProcessor::get_robots_brain, {.cdid = cdid, .ErrorHandler = quiet.ErrorHandler});
        const bool isMissing = result.responseCode == 404;
        // Only a 404 leads to another try. After three of them, each followed by the start message
        // and a pause, the result is none.
        if (isMissing)
            co_await APIHelper::PostDevicesMessageData(cdid, RobotMind::startMessage, "", quiet);
        co_await seconds(brainPause);
        if (!isMissing)
            co_return result.read<get_robots_brain_Data_response>();
    }
    co_return std::nullopt;
}

} // namespace

std::shared_ptr<const blain_memory> RobotMind::store(const QString &cdid, const QString &memoryText)
{
    const auto robot = app().FindRobotInfo(cdid);
    auto read = Json::read<blain_memory>(memoryText);
    // Tested before anything is written, so a robot that isn't registered changes nothing either.
    if (!robot || !read)
        return nullptr;

    const auto memory = std::make_shared<const blain_memory>(std::move(*read));
    // The other fields are handed back as they were read; only the personality is new.
    app().SetRobotInfo(
        cdid, robot->name, robot->gender, robot->birthDay, robot->userSetupCompleted, robot->modelNumber,
        robot->bodyColor, robot->firmwareVersion,
        RobotInfo::GetPersonality(memory->characteristics.openness, memory->characteristics.extroversion));
    app().SetRobotBrainMemory(cdid, memory);
    return memory;
}

Task<bool> RobotMind::SetRobotPersonalityCroutine(QString cdid)
{
    const auto answer = co_await RequestGetBrain(cdid);
    co_return answer.has_value() && store(cdid, answer->brain.memory);
}
