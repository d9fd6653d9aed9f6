#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// The screens by name, for logic and scenes alike: GoToScene(Screens::Home), Screens.go(Screens.Home).
class Screens : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    // A screen has four digits; one of its pages has seven, of which the first four are the screen's.
    enum Id : int {
        unknown = 0,

        // Start-up
        BootLogo = 1001101,
        BootUserCheck = 1001102,
        SignIn = 1001103,
        FirstAgreement = 1001104,
        AppInstructions = 1001105,
        FirstOwnerSettings = 1001106,
        LoginCheck = 1001107,
        UpdatedAgreement = 1001116,
        FirstRegion = 1001117,
        RegistrationStart = 1002101,
        RegistrationEnd = 1002120,

        // Home, its overlays and its menu
        Home = 1004,
        HomeAnew = 1004000,
        NewsList = 1009101,
        NewsDetail = 1009102,
        CloseNewsDetail = 1009103,
        PushedNews = 1070,
        ChangeRobot = 1032,
        SideMenu = 1034,
        FirstRegistrationHelp = 1035103,
        Tutorial = 1035104,

        // Web pages
        FanPage = 1007,
        SupportPage = 1019,
        ContactPage = 1020,
        ContentStore = 1025,
        RobotStore = 1042,
        RobotAndPeripheralsStore = 1043,
        MenuHelpPage = 1035101,
        MenuSupportPage = 1035102,
        LinkedAppsPage = 1035105,
        WebView = 1090,

        // Play, food and friends
        PlayRoom = 1006,
        Feeding = 1071,
        Friends = 1072,
        Shop = 1077,
        Purchasing = 1064,
        FoodCollection = 1081,
        LifeLog = 1207,

        // The robot's page and its settings
        RobotState = 1005,
        RobotPage = 1010,
        RobotAi = 1013,
        BodyCondition = 1014,
        UserEngagement = 1021,
        AutoDiagnostic = 1050,
        RobotSettings = 1026,
        Volume = 1015,
        RobotLanguage = 1016,
        PhotoSetting = 1027,
        FactoryReset = 1028,
        Contract = 1029,
        EquipmentInfo = 1030,
        RobotName = 1056,
        TimeZone = 1059,
        AutoWakeUp = 1067,
        AutoWakeUpOnce = 1068,
        RobotLink = 1073,
        QuietMode = 1074,
        MapReset = 1079,
        BioInfoBackup = 1080,
        BiteStrength = 1082,

        // System update, and the commands that it starts with
        SystemUpdate = 1031,
        SystemUpdateStart = 1031001,
        SystemUpdateCheckWifi = 1031006,
        SystemUpdateCheckExecUpdate = 1031007,

        // Wi-Fi. The spare pages have an id but nothing to show.
        WifiStatus = 1017,
        WifiSetting = 1018,
        WifiMenu = 1018001,
        WifiConnectingWps = 1018004,
        WifiQrPhrase = 1018005,
        WifiQrAnnouncement = 1018007,
        WifiQrCode = 1018008,
        WifiNetworkList = 1018009,
        WifiPassword = 1018010,
        WifiNameAndPassword = 1018011,
        WifiPin = 1018012,
        WifiSuccess = 1018018,
        WifiConnecting = 1018019,
        WifiQrHelp = 1018020,
        WifiWpsHandOver = 1018100,
        WifiDeleteAll = 1018200,
        WifiSpare2 = 1018002,
        WifiSpare3 = 1018003,
        WifiSpare6 = 1018006,
        WifiSpare13 = 1018013,
        WifiSpare14 = 1018014,
        WifiSpare15 = 1018015,
        WifiSpare16 = 1018016,
        WifiSpare17 = 1018017,

        // A new robot
        AddRobot = 1033,
        AddRobotGuidance = 1060,
        FirstSetup = 1055,
        FirstSetupGuidance = 1055001,
        FirstSetupWifi = 1055002,
        FirstSetupLanguage = 1055003,
        FirstSetupName = 1055004,
        FirstSetupVolume = 1055005,
        FirstSetupCamera = 1055006,
        FirstSetupWifiOrHome = 1055007,
        FirstSetupTimeZone = 1055008,
        FirstSetupSpare = 1055997,
        FirstSetupWifiConnected = 1055998,
        FirstSetupUnsigned = 1055999,

        // Contents
        Contents = 1022,
        ActionList = 1023,
        ActionInstall = 1024,
        Tricks = 1044,
        TrickDetail = 1045,
        Eyes = 1046,
        EyeDetail = 1047,
        Voices = 1048,
        VoiceDetail = 1049,
        OrganizeContents = 1057,
        SharedTrick = 1062,
        PictureBook = 1076,

        // Photos, live video and patrol
        PhotoList = 1011,
        PhotoViewer = 1012,
        LiveVideo = 1061,
        Patrol = 1063,
        RemoteConsole = 1065,
        ChooseWatchRobot = 1066,
        HomeMap = 1069,

        // The app and its owner
        AppSettings = 1036,
        Eula = 1037,
        PrivacyPolicy = 1038,
        IntellectualProperty = 1039,
        OpenSourceLicenses = 1040,
        TermsOfService = 1041,
        UserAdmin = 1051,
        AccountSetting = 1052,
        AboutApp = 1053,
        OwnerProfile = 1054,
        Region = 1058,
        NetworkDiagnosis = 1300,
    };
    Q_ENUM(Id)

    // For scenes. Logic calls Util::Utility::GoToScene().
    Q_INVOKABLE void go(int screen) const;
};
