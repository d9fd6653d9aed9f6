#pragma once

#include "security/map/map_view.h"
#include "security/service/map_source.h"
#include "security/stream/live_picture.h"
#include "security/stream/video_stream_controller.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// Driving the robot from afar: its live picture, and under it either the buttons or the map. However the screen ends,
// the stream's controller stops the stream and the robot's remote mode.
class quor_1065_hontai_emergency_SM : public MapSource {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1065HontaiEmergencySM)
    SCENE_REF(LivePicture, picture)
    SCENE_REF(quor_1063_hontai_security_map, m_map)
    SCENE_REF(SimplePopup_Manager, m_explainObj)
    SCENE_REF(SimplePopup_Manager, m_cautionObj)
    SCENE_REF(SimplePopup_Manager, m_helpObj)
    SCENE_REF(SimplePopup_Manager, behaviourMenu)
    VIEW_STATE(bool, isInUS, false)
    VIEW_STATE(bool, isMapMode, false)
    VIEW_STATE(bool, hasNoMap, false)

public:
    static constexpr double VIDEO_REALTIME_RETRY = 5.5, VIDEO_FRAMERATE_SLOW_TIMEOUT = 10;
    static constexpr double WAIT_STOP_STREAM_DELAY_SEC = 1, WAIT_STOP_STREAM_TIMEOUT_SEC = 30;

    Q_INVOKABLE void OnClick_Start();
    Q_INVOKABLE void OnClick_Stop();
    Q_INVOKABLE void OnClick_Close();
    Q_INVOKABLE void OnClick_Help();
    Q_INVOKABLE void OnClick_Behaviour();
    Q_INVOKABLE void OnClick_ToggleConsole() { run(ToggleConsoleCoroutine()); }

protected:
    void start() override;
    void suspended(bool inBackground) override;
    void mapApplied() override;

private:
    using Stream = quorVideoStreamController::Stream;

    Task<> SetupCoroutine();
    Task<> StartStreamCoroutine(bool isLow);
    Task<> GetStreamErrorResultCoroutine(double frameRate);
    Task<> StreamErrorFpsCoroutine(std::optional<Stream> stream);
    Task<bool> stopForGood(std::optional<Stream> &lastState);

    Task<> ToggleConsoleCoroutine();
    Task<ApiProc> startMap();
    Task<bool> SetupMapCoroutine();
    void OnClick_Map(QPointF screenPoint);

    std::optional<BackEntry> m_backEntry;
    bool m_lacksMap = false; // And the owner hasn't heard of it.
    TaskHandle m_flow, m_walk;
};
