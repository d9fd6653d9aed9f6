#pragma once

#include "core/texts/string_id.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "ui/navigation/back_key_manager.h"

// Where every failed request ends: one text, one OK button, and what follows when the popup has closed by OK.
// Closed by the back key, nothing follows.
//
// A second error takes the place of the first, unless that one restarts the app or has been confirmed already.
// One that another popup of the scene is showing isn't shown again: it ends with that popup.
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
    enum class Ending { NothingShown, Ok, BackKey };
    static constexpr int SCREEN_ID = 9999;

    // For a popup of the caller's own. A state that shows the caller's text has none.
    static eStringID textOf(ErrorState errorState);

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

    // Call it right after a show. A popup that goes with its scene counts as closed by the back key.
    Task<Ending> ending();

    bool IsShowPopup() const { return m_isShown; }
    bool IsHideCompletePopup() const { return !m_isShown && !m_isHiding && !m_next; }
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
    struct Error {
        ErrorState state = eRetry;
        QString text;
        bool autoHides = true;
        int sortOrder = 0;
    };
    struct Confirmed {
        ErrorState state;
        std::function<void()> retry, timeOut;
    };

    void show(const Error &error);
    bool staysFor(ErrorState newcomer) const;
    ErrorPopup_Manager *otherPopupShowing(const Error &error) const;
    Task<> endWith(ErrorPopup_Manager *other);
    void confirm();
    void begin(Task<> process);
    Task<> playBlocked(QString clip);
    Task<> hideThenFollowUp();
    void followUp();
    static Task<> refreshTokenThen(std::function<void()> retry);

    QPointer<QQuickItem> m_view;
    TaskHandle m_process;
    std::optional<BackEntry> m_backEntry;
    std::function<void()> m_RetryAction, m_TimeOutAction;
    Error m_error;
    std::optional<Confirmed> m_confirmed;
    std::optional<Error> m_next; // It waits for the follow-up of the confirmed one.
    bool m_isShown = false;
    bool m_isHiding = false;
    bool m_coversWebView = false;
};

namespace Util::Utility {

// The scene's own; none in a scene that isn't an AppScene.
ErrorPopup_Manager *GetErrorPopupManager();

} // namespace Util::Utility
