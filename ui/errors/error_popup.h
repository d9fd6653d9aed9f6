#pragma once

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "ui/navigation/back_key_manager.h"

// Where every failed request ends: one text, one OK button, and what follows when the popup has closed by OK.
// Closed by the back key, nothing follows.
class ErrorPopup_Manager : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Hidden when the popup shows.
    SCENE_OPTIONAL_REF(QQuickItem, webViewObject)
    VIEW_STATE(QString, message, {})
    VIEW_STATE(bool, asksToCheckPower, false)

public:
    enum ErrorState {
        eRetry,
        eRefreshToken,
        eMaintenance,
        eNotReachable,
        eTimeoutServer,
        eReSignin,
        eGeneric,
        ePatrolling,
        eResponseZero,
        eUnknown,
    };
    Q_ENUM(ErrorState)
    static constexpr int SCREEN_ID = 9999;

    // Each callback is called once at most. It is dropped with the scene, so it may capture the screen's manager.
    void SetParam(std::function<void()> retry) { m_RetryAction = std::move(retry); }
    void SetTimeOutCallback(std::function<void()> timeOut) { m_TimeOutAction = std::move(timeOut); }

    // Without auto-hide the popup stays after OK, until HidePopup().
    void ShowPopup(ErrorState errorState, const QString &genericText = {}, bool autoHidePopup = true,
                   int sortOrder = 0);
    void ShowPopup(ErrorState errorState, bool autoHidePopup, int sortOrder = 0);
    void ShowPopup(ErrorState, const char *, bool = true, int = 0) = delete; // It would be taken for the flag.
    void ShowGenericPopup(const QString &genericText, bool autoHidePopup = true, int sortOrder = 0);
    void HidePopup();
    // Shows it without callbacks and ends when it has closed or gone: true by OK, false by the back key.
    Task<bool> Tell(ErrorState errorState, QString genericText = {});

    bool IsShowPopup() const { return m_isShown; }
    bool IsHideCompletePopup() const { return !m_isShown && !m_isHiding; }
    bool IsHideComplete() const { return IsHideCompletePopup(); }

    Q_INVOKABLE void OnClick_OkButton();

    template <class T> static T *GetObjectComponent(const QString &name)
    {
        T *component = world().find<T>(name);
        if (!component)
            Log::error(name + "が見つかりません");
        return component;
    }

signals:
    void confirmed();

private:
    void begin(Task<> process);
    Task<> playBlocked(QString clip);
    Task<> hideThenFollowUp();
    static Task<bool> refreshToken();
    static void callOnce(std::function<void()> &callback, const QString &name);

    QPointer<QObject> m_view;
    TaskHandle m_process;
    std::optional<BackEntry> m_backEntry;
    std::function<void()> m_RetryAction, m_TimeOutAction;
    ErrorState m_state = eRetry;
    bool m_autoHides = true;
    bool m_isShown = false;
    bool m_isHiding = false;
    bool m_isConfirmed = false;
    bool m_coversWebView = false;
};

namespace Util::Utility {

// The scene's own; none in a scene that isn't an AppScene.
ErrorPopup_Manager *GetErrorPopupManager();

} // namespace Util::Utility
