/*
 * Walks "status/updateProgress" through the check, the download and the installation of firmware.
 * Each step of a download or an update first compares the current state with the one it expects,
 * so a message that comes out of turn ends at its first step.
 */
#include "standin/cloud.h"

namespace standin {
namespace {

// Long enough for an app that reads the status every few seconds to see the state.
constexpr int stepsOfWork = 4;

} // namespace

void ScriptedRobot::checkForUpdate(const Object &) const
{
    later([](const ScriptedRobot &robot) {
        const bool isNews =
            robot.data("firmwareOnOffer").exists() && robot.data("status/updateProgress").text() == "Latest";
        robot.reportStatus(isNews ? Object{{"updateProgress", "WaitingApprovalForDL"}} : Object());
    });
}

void ScriptedRobot::download(const Object &) const
{
    QList<Step> steps{updateProgress("WaitingApprovalForDL", "Downloading")};
    // Going from a state to itself holds it for four steps while the status time is renewed.
    steps += QList<Step>(stepsOfWork, updateProgress("Downloading", "Downloading"));
    play(steps << updateProgress("Downloading", "WaitingApprovalForExec"));
}

void ScriptedRobot::update(const Object &) const
{
    const auto restart = [](const ScriptedRobot &robot) {
        const Data offer = robot.data("firmwareOnOffer"), nextStage = robot.data("firmwareAfterThat");
        // The version is read from the offer before the next stage takes its place. With a second
        // stage waiting, the first restart asks for another download and the second ends in
        // "Latest".
        robot.reportStatus({{"updateProgress", nextStage.exists() ? "WaitingApprovalForDL" : "Latest"},
                            {"firmwareVersion", offer.value()}});
        offer.set(nextStage.value());
        nextStage.remove();
        return true;
    };
    QList<Step> steps{updateProgress("WaitingApprovalForExec", "Preparing"), updateProgress("Preparing", "Executing")};
    steps += QList<Step>(stepsOfWork, updateProgress("Executing", "Executing"));
    play(steps << restart);
}

ScriptedRobot::Step ScriptedRobot::updateProgress(const QString &from, const QString &to)
{
    return [from, to](const ScriptedRobot &robot) {
        const bool goesOn = robot.data("status/updateProgress").text() == from && !robot.isStubborn();
        // A refused step still renews the status time, but changes nothing.
        robot.reportStatus(goesOn ? Object{{"updateProgress", to}} : Object());
        return goesOn;
    };
}

} // namespace standin
