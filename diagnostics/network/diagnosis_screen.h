#pragma once

#include "core/json/json.h"
#include "ui/widgets/robot_setting_header.h"

// Shows, row by row, what the phone can reach. Each run reports the rows that finished as one usage event.
class quor_1300_network_diagnostic_tool_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1300NetworkDiagnosticToolSM)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    // Of { caption, rows }, where a row is { title, index }.
    VIEW_STATE(QVariantList, sections, {})
    // An eNetworkState and its words for each index.
    VIEW_STATE(QList<int>, states, {})
    VIEW_STATE(QStringList, stateTexts, {})
    VIEW_STATE(bool, isRunning, false)

public:
    enum class eNetworkState { None, Waiting, Processing, Success, Failed };
    Q_ENUM(eNetworkState)

    Q_INVOKABLE void OnClickStartButton();
    Q_INVOKABLE void OnClickCancelButton() { EndDiagnosticProc(); }

protected:
    void start() override { Initialize(); }
    void removed() override { EndDiagnosticProc(); }

private:
    void Initialize();
    void SetState(qsizetype row, eNetworkState state);
    void setAllStates(eNetworkState state);
    Task<> DiagnosticProc();
    void EndDiagnosticProc();

    Json::Object m_dictResult;
    TaskHandle m_run;
};
