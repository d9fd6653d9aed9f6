#include "diagnostics/network/diagnosis_screen.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "diagnostics/network/diagnostic_probes.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"

using enum eStringID;
using Diagnosis = quor_1300_network_diagnostic_tool_SM;

namespace {

constexpr double pauseBetweenRows = 0.5;

constexpr eStringID stateWords[] = {
    QUOR_STR_LBL_NETWORK_DIAGNOSTIC_STATE_NONE,       QUOR_STR_LBL_NETWORK_DIAGNOSTIC_STATE_WAITING,
    QUOR_STR_LBL_NETWORK_DIAGNOSTIC_STATE_PROCESSING, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_STATE_SUCCESS,
    QUOR_STR_LBL_NETWORK_DIAGNOSTIC_STATE_FAILED,
};

QString titleOf(const NetworkDiagnosticData &row)
{
    return textOf(row.TitleTextKey);
}

bool isShown(const NetworkDiagnosticData &row)
{
    return !row.showOnlyWhenSigningIn || GlobalParams::IsSignIn();
}

// A spacer ends a section, and a heading names the next.
QVariantList sectionsOfRows()
{
    QVariantList sections, rows;
    QString caption;
    const auto endSection = [&] {
        sections.append(QVariantMap{{"caption", caption}, {"rows", std::exchange(rows, {})}});
    };
    for (int index = 0; const NetworkDiagnosticData &row : NetworkDiagnosticData::all()) {
        if (row.dispType == NetworkDiagnosticData::Space)
            endSection();
        else if (row.dispType == NetworkDiagnosticData::Title)
            caption = titleOf(row);
        else if (isShown(row))
            rows.append(QVariantMap{{"title", titleOf(row)}, {"index", index}});
        ++index;
    }
    endSection();
    return sections;
}

std::function<void()> leaveFor(int screen)
{
    return [screen] {
        Util::Utility::Play_SE(SE::No);
        Util::Utility::GoToScene(screen);
    };
}

} // namespace

void Diagnosis::Initialize()
{
    header->setHomeButton(leaveFor(Screens::Home));
    header->setCloseButton(Hontai_setting_menu_header_Canvas::E_RIGHT_BUTTON_KIND::Close,
                           leaveFor(Screens::AppSettings));
    BackKeyManager::BackKeySet(Screens::NetworkDiagnosis, Screens::AppSettings);
    setAllStates(eNetworkState::None);
    sections = sectionsOfRows();
}

void Diagnosis::setAllStates(eNetworkState state)
{
    const qsizetype count = std::ssize(NetworkDiagnosticData::all());
    states = QList<int>(count, int(state));
    stateTexts = QStringList(count, textOf(stateWords[int(state)]));
}

void Diagnosis::SetState(qsizetype row, eNetworkState state)
{
    QList<int> numbers = states;
    QStringList words = stateTexts;
    numbers[row] = int(state);
    words[row] = textOf(stateWords[int(state)]);
    states = numbers;
    stateTexts = words;
}

void Diagnosis::OnClickStartButton()
{
    if (phone().network() == Phone::Network::None) {
        const QString offline = textOf(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR);
        run(SimplePopupNormalManager::Instance().Tell({.descCenter = offline}));
    } else if (!isRunning) {
        isRunning = true;
        setAllStates(eNetworkState::Waiting);
        m_run = run(DiagnosticProc());
    }
}

Task<> Diagnosis::DiagnosticProc()
{
    for (qsizetype index = 0; const NetworkDiagnosticData &row : NetworkDiagnosticData::all()) {
        if (row.DiagnosticProc && isShown(row)) {
            SetState(index, eNetworkState::Processing);
            SetState(index, co_await row.DiagnosticProc() ? eNetworkState::Success : eNetworkState::Failed);
            m_dictResult.set(titleOf(row), stateTexts->at(index));
        }
        co_await seconds(pauseBetweenRows);
        ++index;
    }
    EndDiagnosticProc();
}

void Diagnosis::EndDiagnosticProc()
{
    isRunning = false;
    m_run.stop();
    if (const Json::Object result = std::exchange(m_dictResult, {}); !result.isEmpty())
        ActionLogController::Instance().SendAction_NetworkTestResult(app().cuid(), Util::ShrinkJson::ToJson(result));
}

#include "moc_diagnosis_screen.cpp"
