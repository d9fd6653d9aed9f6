import QtQuick
import Mivo.Ui
import Mivo.Setup
import Mivo.Security

// The daily patrol: its pages, of which one shows at a time, and their popups.
AppScene {
    Quor1063HontaiSecuritySM { id: patrol; objectName: "quor_1063_hontai_security_SM" }

    PatrolHome {
        id: home

        service: patrol
        m_menuObj: settings.logic
        m_editorObj: editor.logic
        m_reportObj: reports
        summary: recentDays
        m_explainObj: welcome.manager
        m_cautionObj: caution.manager
        m_helpObj: help.manager
        streamCheck: mobileData.check
    }
    PatrolReportSummary { id: recentDays; service: patrol }
    PatrolHomePage { logic: home; summary: recentDays }
    Dialog {
        id: welcome

        hasNo: false
        title: Texts.get("QUOR_STR_LBL_SECURITY_HELP_HELP_INTRO")
        note: Texts.get("QUOR_STR_GUD_SECURITY_HELP_HELP_01")
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_NEXT")

        PatrolPortrait { anchors.horizontalCenter: parent.horizontalCenter }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_HELP_INTRO") }
    }
    SecurityCaution { id: caution; isInUS: home.isInUS; isAboutRemoteDrive: !home.isFirstVisit }
    PatrolHelp { id: help; service: patrol }
    StreamCaution { id: mobileData; settingsKey: "EmergencyStreamCautionCheck" }

    PatrolReportPage { id: reports; service: patrol; m_missionDetailPopup: dayPopup.manager; detail: day }
    PatrolReportDetail { id: day; service: patrol }
    ReportPage { logic: reports }
    ReportDayPopup { id: dayPopup; page: reports; detail: day }

    PatrolSettings { id: settings; service: patrol; persons: persons.logic; editor: editor.logic; isInUS: home.isInUS }
    PersonPages { id: persons; service: patrol; namePage: naming.page }
    MapEditor { id: editor; service: patrol; namePage: naming.page }
    RobotNamePage { id: naming }
}
