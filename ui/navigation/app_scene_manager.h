#pragma once

#include "engine/scene/component.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

class HomeOverlays;

// The router: turns a screen id into a scene, an overlay of the home screen, a web page or a page of a screen.
// Screens don't call it; they ask Util::Utility::GoToScene().
class appSceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(AppSceneManager)

public:
    // A screen has four digits; one of its pages has seven, of which the first four are the screen's.
    // clang-format off
    enum SceneId {
        unknown = 0,
        // Start-up
        s_1001101 = 1001101, s_1001102 = 1001102, s_1001103 = 1001103, s_1001104 = 1001104, s_1001105 = 1001105,
        s_1001106 = 1001106, s_1001107 = 1001107, s_1001116 = 1001116, s_1001117 = 1001117, s_1002101 = 1002101,
        s_1002120 = 1002120,
        // Home and its overlays
        s_1004 = 1004, s_1004000 = 1004000, s_1009101 = 1009101, s_1009102 = 1009102, s_1009103 = 1009103,
        s_1034 = 1034,
        // Main screens
        s_1005 = 1005, s_1006 = 1006, s_1007 = 1007, s_1010 = 1010, s_1011 = 1011, s_1012 = 1012, s_1013 = 1013,
        s_1014 = 1014, s_1015 = 1015, s_1016 = 1016, s_1017 = 1017, s_1018 = 1018, s_1019 = 1019, s_1020 = 1020,
        s_1021 = 1021, s_1022 = 1022, s_1023 = 1023, s_1024 = 1024, s_1025 = 1025, s_1026 = 1026, s_1027 = 1027,
        s_1028 = 1028, s_1029 = 1029, s_1030 = 1030, s_1031 = 1031, s_1032 = 1032, s_1033 = 1033, s_1036 = 1036,
        s_1037 = 1037, s_1038 = 1038, s_1039 = 1039, s_1040 = 1040, s_1041 = 1041, s_1042 = 1042, s_1043 = 1043,
        s_1044 = 1044, s_1045 = 1045, s_1046 = 1046, s_1047 = 1047, s_1048 = 1048, s_1049 = 1049, s_1050 = 1050,
        s_1051 = 1051, s_1052 = 1052, s_1053 = 1053, s_1054 = 1054, s_1055 = 1055, s_1056 = 1056, s_1057 = 1057,
        s_1058 = 1058, s_1059 = 1059, s_1060 = 1060, s_1061 = 1061, s_1062 = 1062, s_1063 = 1063, s_1064 = 1064,
        s_1065 = 1065, s_1066 = 1066, s_1067 = 1067, s_1068 = 1068, s_1069 = 1069, s_1070 = 1070, s_1071 = 1071,
        s_1072 = 1072, s_1073 = 1073, s_1074 = 1074, s_1076 = 1076, s_1077 = 1077, s_1079 = 1079, s_1080 = 1080,
        s_1081 = 1081, s_1082 = 1082, s_1207 = 1207, s_1090 = 1090, s_1300 = 1300,
        // Wi-Fi setting pages
        s_1018001 = 1018001, s_1018002 = 1018002, s_1018003 = 1018003, s_1018004 = 1018004, s_1018005 = 1018005,
        s_1018006 = 1018006, s_1018007 = 1018007, s_1018008 = 1018008, s_1018009 = 1018009, s_1018010 = 1018010,
        s_1018011 = 1018011, s_1018012 = 1018012, s_1018013 = 1018013, s_1018014 = 1018014, s_1018015 = 1018015,
        s_1018016 = 1018016, s_1018017 = 1018017, s_1018018 = 1018018, s_1018019 = 1018019, s_1018020 = 1018020,
        s_1018100 = 1018100, s_1018200 = 1018200,
        // System-update start commands
        s_1031001 = 1031001, s_1031006 = 1031006, s_1031007 = 1031007,
        // Help menu entries
        s_1035101 = 1035101, s_1035102 = 1035102, s_1035103 = 1035103, s_1035104 = 1035104, s_1035105 = 1035105,
        // First-registration pages
        s_1055001 = 1055001, s_1055002 = 1055002, s_1055003 = 1055003, s_1055004 = 1055004, s_1055005 = 1055005,
        s_1055006 = 1055006, s_1055007 = 1055007, s_1055008 = 1055008, s_1055997 = 1055997, s_1055998 = 1055998,
        s_1055999 = 1055999,
    };
    // clang-format on
    Q_ENUM(SceneId)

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
