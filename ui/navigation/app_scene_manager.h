#pragma once

#include "engine/scene/component.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "ui/navigation/screens.h"

class HomeOverlays;

// The router: turns a screen id into a scene, an overlay of the home screen, a web page or a page of a screen.
// Screens don't call it; they ask Util::Utility::GoToScene().
class appSceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(AppSceneManager)

public:
    using SceneId = Screens::Id;

    static bool IsValidSceneId(int sceneId);
    // The scene in which the last screen was asked for.
    static QString PrevSceneName();

    // `force` reloads the home screen even when it is the current one.
    void LoadScreen(int screenToLoad, bool force = false);

    // In a scene that holds a WebviewPopup_Canvas.
    static void ShowWebviewPopup(const QString &url, const QString &title, bool targetsNet);
    static void HideWebviewPopup();

    // None outside the home screen.
    HomeOverlays *overlays() const { return m_overlays; }

    template <class T> static T *GetComponentByObjName(const QString &name)
    {
        T *component = world().find<T>(name);
        if (!component)
            Log::warning(name + "からコンポーネント取得失敗");
        return component;
    }

protected:
    void start() override;

private:
    static void openContentStore();
    void goHome(bool force);
    void toggleOverlay(int screen);

    HomeOverlays *m_overlays = nullptr;
};
