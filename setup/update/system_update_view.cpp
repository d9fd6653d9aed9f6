/*
 * Leads the owner through a robot's update, from the search for an offer through the terms and the
 * approval to the finish popup. Two tasks share m_status: m_step runs what the owner asked for
 * under the loading icon, and m_progress follows the robot's work until it waits again or is done.
 * The robot is moved by messages, and what it does is learned by reading its status over and over.
 * The kind of update lives in the shared SystemUpdateMemory and decides which message an approval
 * sends.
 */
#include "setup/update/system_update_view.h"

#include "core/json/json.h"
#include "owner/robots/agreement_requests.h"
#include "owner/robots/status_requests.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_popup_manager.h"
#include "ui/loading/loading_icon.h"

using namespace Setup;
using View = quor_1031_SystemUpdate_SM;
using Kind = SystemUpdateMemory::eUpdateMsgType;

namespace {

constexpr auto latest = "Latest";
constexpr auto waitingForDownload = "WaitingApprovalForDL";
constexpr auto downloading = "Downloading";
constexpr auto waitingForInstallation = "WaitingApprovalForExec";
constexpr auto preparing = "Preparing";
constexpr auto executing = "Executing";

constexpr auto reportMessage = "information/outdated";
constexpr auto downloadMessage = "firmware/download";
constexpr int helpPopupId = 1031002;

// Nothing for states in which the robot isn't at work, such as Latest or the two kinds of waiting.
std::optional<View::eCanUpdate_PageType> pageOfWork(const QString &state)
{
    if (state == downloading)
        return View::Downloading;
    if (state == preparing)
        return View::WaitUpdate;
    return state == executing ? std::optional(View::Update) : std::nullopt;
}

// Whether the robot waits again for the approval that had set its work off.
bool hasGivenUp(const QString &work, const QString &state)
{
    // The last condition rules out an earlier state that was no work. On the first round work is
    // empty, and WaitingApprovalForExec alone would otherwise look like a failed installation.
    return state == (work == downloading ? waitingForDownload : waitingForInstallation) && pageOfWork(work);
}

bool awaitsApproval(const QString &state)
{
    return state == waitingForDownload || state == waitingForInstallation;
}

Kind &kind()
{
    return shared<SystemUpdateMemory>().m_UpdateState;
}

} // namespace

void View::Show(eCanUpdate_PageType pageType)
{
    m_TargetCdid = app().SystemUpdateCdid;
    if (m_TargetCdid.isEmpty())
        return;
    isOpen = true;
    page = Start;
    robotName = app().FindRobotInfo(m_TargetCdid).value_or(RobotInfo()).name;
    m_backEntry.emplace(Screens::SystemUpdateStart, [this] { OnClickCloseButton(); });
    // The page stays at Start until the step has found out what the robot is doing.
    begin(open(pageType));
}

void View::Hide()
{
    // The polling would otherwise go on and change pages behind the closed view.
    m_progress.stop();
    m_backEntry.reset();
    isOpen = false;
}

void View::update()
{
    isOnWifi = m_status.systemStatus.activeNetwork == "Wi-Fi";
    if (awaitsApproval(state())) // Once the robot is at work, the offer that it accepted stays as it was.
        isDownloaded = state() == waitingForInstallation;
}

void View::OnClickWifiSetting()
{
    // The Wi-Fi screens are other scenes, so the robot and the scenes to return to are stored
    // before leaving.
    app().HashAdd("BeforeSceneId", int(Screens::SystemUpdateStart));
    app().HashAdd("WifiBackSceneId_SystemUpdate", int(Screens::SystemUpdateStart));
    app().HashAdd("WifiSuccessSceneId_SystemUpdate", int(Screens::SystemUpdateCheckExecUpdate));
    app().HashAdd("WifiTargetCdid_SystemUpdate", m_TargetCdid);
    Util::Utility::GoToScene(Screens::WifiMenu);
}

void View::OnClickCloseButton()
{
    // Set before the scene changes: the settings screen takes the flag when it is removed, and
    // then keeps its own way back.
    shared<SystemUpdateMemory>().reload = true;
    Util::Utility::GoToScene(Screens::SystemUpdate);
}

void View::OnClickUpdatingHelpButton()
{
    run(helpPopup->Ask(helpPopupId));
}

// One step at a time, under the loading icon.
void View::begin(Task<> step)
{
    // A second tap while a step runs is dropped, not queued.
    if (m_step.isRunning())
        return;
    // The step is passed as a parameter, since a coroutine keeps its parameters in its own frame.
    // A capture would belong to the lambda, which is gone after this statement.
    m_step = run([](Task<> inner) -> Task<> {
        const LoadingGuard loading;
        const ErrorsToldOnce errors = ErrorsToldOnce::begin();
        const ErrorsToldOnce::Cover cover(errors);
        co_await inner;
    }(std::move(step)));
}

Task<> View::open(eCanUpdate_PageType pageType)
{
    // Pages asked for directly send no report request and count as heard.
    const bool isHeard = pageType != Start || co_await send(reportMessage);
    if (co_await readStatus())
        noteUpdateKind();
    // Either of the two may be asked for; the versions of the terms decide which one is shown.
    if (pageType == CheckExecUpdate || pageType == CheckExecUpdateEulaNashi)
        co_return co_await ShowCheckExecUpdatePageByEulaAgree();
    if (pageType != Start) {
        page = pageType;
        co_return;
    }

    if (isHeard) {
        // Read again after the robot was asked to report. If this fails, the status from the first
        // read stays in use.
        const auto fresh = co_await Util::Utility::GetLatestSystemStatus(m_TargetCdid, ErrorsToldOnce::covering());
        if (fresh.succeeded) {
            m_status = fresh.status;
            noteUpdateKind();
        }
    }
    if (awaitsApproval(state()))
        co_await showApprovalPage();
    else if (pageOfWork(state()))
        co_await showPageForState();
    else if (isHeard)
        co_await checkForUpdate();
    else
        Hide(); // The owner has read why.
}

Task<> View::checkForUpdate()
{
    constexpr int mostReads = 20;
    // The owner has been told of a failure; twenty more popups would say nothing new.
    if (!co_await readStatus() || !co_await send("firmware/checkupdate"))
        co_return Hide();
    // Any later time stamp means that the robot has reported since the request. With 100 here, a
    // report of 100 is passed over and one of 101 ends the search.
    const double before = m_status.updatedAt;
    for (int read = 0; read < mostReads; ++read) {
        if (!co_await readStatus())
            co_return Hide();
        if (m_status.updatedAt > before)
            co_return co_await showPageForState();
        co_await seconds(1);
    }
    // Twenty reads, each followed by a second, have brought no newer report.
    co_await tellTimeOut();
    Hide();
}

Task<> View::checkNetworkAgain()
{
    co_await readStatus();
    if (m_status.systemStatus.activeNetwork == "Wi-Fi")
        co_await ShowCheckExecUpdatePageByEulaAgree();
}

Task<> View::showPageForState()
{
    noteUpdateKind();
    if (state() == waitingForInstallation)
        co_return co_await ShowCheckExecUpdatePageByEulaAgree();
    // Waiting for the download leads to the network page and work to its own page. What is left,
    // such as Latest, ends on the last page.
    page = state() == waitingForDownload ? CheckWifi : pageOfWork(state()).value_or(EndUpdate);
    // One follower is enough; a second would send its own reminders and show its own popups.
    if (pageOfWork(state()) && !m_progress.isRunning())
        m_progress = run(follow());
}

// Over mobile data, a download first needs the owner's word.
Task<> View::showApprovalPage()
{
    if (state() == waitingForDownload && m_status.systemStatus.activeNetwork != "Wi-Fi")
        page = CheckWifi;
    else
        co_await ShowCheckExecUpdatePageByEulaAgree();
}

Task<> View::ShowCheckExecUpdatePageByEulaAgree()
{
    const QString newest = (co_await Util::Utility::RequestGetLatestEulaVersion()).version.value_or("");
    const QString agreed = (co_await Util::Utility::RequestGetEulaAgreement()).version.value_or("");
    // Two versions that couldn't be read are both empty and thus equal. They mustn't count as an
    // agreement, so the page with the terms is shown.
    page = !newest.isEmpty() && newest == agreed ? CheckExecUpdateEulaNashi : CheckExecUpdate;
}

Task<> View::approve(bool eulaAgree)
{
    // The terms come first: unless the agreement was accepted, no message goes to the robot.
    if (eulaAgree && !co_await agreeToTerms())
        co_return;
    if (!co_await send(kind() == Kind::Update ? "firmware/update" : downloadMessage))
        co_return;
    // Aborted has no branch below: the step ends and the page stays.
    const Approval outcome = co_await waitForStart();
    if (outcome == Approval::Started)
        co_await showPageForState();
    else if (outcome == Approval::Updated)
        m_progress = run(finish());
    else if (outcome == Approval::NotStarted)
        co_await tellTimeOut();
}

Task<bool> View::agreeToTerms()
{
    const auto newest = co_await Util::Utility::RequestGetLatestEulaVersion();
    if (newest.version.value_or("").isEmpty()) {
        // A request that ran out of time gets another message than an answer without a version.
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(
            newest.timedOut ? ErrorPopup_Manager::eTimeoutServer : ErrorPopup_Manager::eResponseZero);
        co_return false;
    }
    // Json::write adds the quotation marks and escapes, so a version such as 2.0 "b" doesn't break
    // the body.
    const QString body = "{\"version\": " + Json::write(*newest.version) + '}';
    const LegacyResult result = co_await quorProcessor::GetInstance().call(quorProcessor::post_user_id_eulaAgreement,
                                                                           {.cuid = app().cuid(), .body_json = body});
    co_return result.isAnswered();
}

Task<View::Approval> View::waitForStart()
{
    constexpr int mostReads = 22;
    // Remembered before the work begins. follow and hasNewFirmware also measure against it.
    m_firmwareBefore = m_status.systemStatus.firmwareVersion;
    if (!co_await send(reportMessage))
        co_return Approval::Aborted;
    for (int read = 0; read < mostReads; ++read) {
        if (!co_await readStatus())
            co_return Approval::Aborted;
        co_await seconds(1);
        // When an installation was approved, Downloading doesn't count as its start. readStatus
        // leaves kind() alone, so it still tells which approval was given.
        if (pageOfWork(state()) && (kind() == Kind::Download || state() != downloading))
            co_return Approval::Started;
        // In the background, the app misses what lies between.
        if (kind() == Kind::Download && state() == waitingForInstallation)
            co_return Approval::Started;
        // A new version shows that an installation went by between two reads. With Latest
        // everything is over; with another state there is more to follow. An empty version from
        // before allows no comparison.
        if (m_status.systemStatus.firmwareVersion != m_firmwareBefore && !m_firmwareBefore.isEmpty())
            co_return state() == latest ? Approval::Updated : Approval::Started;
    }
    co_return Approval::NotStarted;
}

Task<> View::follow()
{
    constexpr double downloadReminderSeconds = 30;
    const auto firmware = [this] { return m_status.systemStatus.firmwareVersion; };
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    const auto ask = [&](Task<bool> request) { return errors.run(*this, askInPassing(std::move(request), errors)); };
    // Without an approval given here, the version last read is the best starting point; the robot
    // may already be running the new one.
    QString updateProgressPrev, firmwarePrev = m_firmwareBefore.isEmpty() ? firmware() : m_firmwareBefore;
    double execTime_SendDL = 0;

    co_await ask(send(reportMessage));
    for (;;) {
        co_await ask(readStatus());
        noteUpdateKind();
        // Worked out once per round and kept when firmwarePrev moves on below, so that a finished
        // stage isn't then told as a failure.
        const bool firmwareUpdated = !firmware().isEmpty() && firmware() != firmwarePrev;
        // One stage of several is over.
        if (updateProgressPrev == executing && state() != executing && state() != latest && firmwareUpdated) {
            // The next stage is measured from here: after 7.00 to 7.10, only 7.20 or another
            // version counts as new.
            firmwarePrev = firmware();
            co_await celebrate();
        }
        if (awaitsApproval(state())) {
            co_await showApprovalPage();
            // Waiting again for the same approval, with the old version still there, means that
            // the work came to nothing.
            if (!firmwareUpdated && hasGivenUp(updateProgressPrev, state()))
                co_await tellTimeOut();
            co_return;
        }

        if (state() == latest) {
            // Latest alone proves nothing, since a robot that fell back to its old system reports
            // it too.
            if (!co_await hasNewFirmware(firmwarePrev, errors)) {
                co_await tellTimeOut();
                co_return Hide();
            }
            co_return co_await finish();
        }
        // An unknown state shows the last page, but the loop goes on reading.
        page = pageOfWork(state()).value_or(EndUpdate);
        // Starts at zero, so the first reminder goes out at once and the next ones at least 30
        // seconds apart.
        if (state() == downloading && world().clock().now() > execTime_SendDL) {
            co_await ask(send(downloadMessage));
            execTime_SendDL = world().clock().now() + downloadReminderSeconds;
        }
        co_await seconds(1);
        // Has to be kept before the next read replaces m_status.
        updateProgressPrev = state();
    }
}

Task<> View::finish()
{
    page = EndUpdate;
    // An empty version would wipe out the one that the app knows.
    if (const QString firmware = m_status.systemStatus.firmwareVersion; !firmware.isEmpty())
        app().SetRobotFirmwareVersion(m_TargetCdid, firmware);
    co_await celebrate();
    // From now on Show does nothing until a robot is set again.
    app().SystemUpdateCdid = "";
}

// A robot that couldn't install it goes back to its old system. The new version may also come a report later.
Task<bool> View::hasNewFirmware(QString before, ErrorsToldOnce errors)
{
    const auto isNew = [&] { return m_status.systemStatus.firmwareVersion != before; };
    // If no approval was given here, there may be no old version to compare with, and Latest is
    // taken as success.
    if (isNew() || m_firmwareBefore.isEmpty())
        co_return true;
    if (const auto fresh = co_await Util::Utility::GetLatestSystemStatus(m_TargetCdid, errors); fresh.succeeded)
        m_status = fresh.status;
    co_return isNew();
}

// Nobody has asked for these requests: an outage is told of once, and again only after a good answer.
Task<> View::askInPassing(Task<bool> request, ErrorsToldOnce errors)
{
    if (co_await request)
        errors.forget();
}

Task<> View::celebrate()
{
    constexpr double shownSeconds = 5;
    finishPopup->Show();
    // The caller waits too, so follow doesn't read the status while the popup is up.
    co_await seconds(shownSeconds);
    co_await finishPopup->Hide();
}

Task<> View::tellTimeOut()
{
    co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_SYSUPD_FAIL_UPDATE)});
}

Task<bool> View::readStatus()
{
    const LegacyResult result =
        co_await quorProcessor::GetInstance().call(quorProcessor::get_robots_systemStatus, {.cdid = m_TargetCdid});
    // A failed read leaves the last good status in place. An answer that can't be read brings up a
    // popup only while a step of the owner's is running; in mere polling it is passed over.
    const auto status = result.read<Status>();
    if (status)
        m_status = *status;
    else if (result.isAnswered() && m_step.isRunning())
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eResponseZero);
    co_return status.has_value();
}

Task<bool> View::send(QString message)
{
    // True means that the request was answered, not that the robot has acted on it.
    co_return (co_await sendMessage(m_TargetCdid, "/zr/system/" + message)).isAnswered();
}

void View::noteUpdateKind() const
{
    // Depends on the status just read, so it has to be called after a read and before an approval
    // picks its message. Every state but the wait for a download counts as Update.
    kind() = state() == waitingForDownload ? Kind::Download : Kind::Update;
}

#include "moc_system_update_view.cpp"
