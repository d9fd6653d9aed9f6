import QtQuick
import Mivo.Ui

// A card with the legal documents of the owner's region.
Card {
    implicitHeight: rows.height

    component Link: ListRow {
        sound: SE.Yes
        spokenRole: Accessible.Link
    }

    EulaLinkManager { id: links; m_SoftwareUseRoot: software; m_MivoUserAgreementLink: agreement; m_CAPrivacyNoticeLink: notice }

    Column {
        id: rows

        width: parent.width

        Link { id: software; text: Texts.get("SOFTWARE_USE"); onClicked: links.OnClick_SoftwareUseLink() }
        Link { id: agreement; text: Texts.get("MIVO_USER_AGREEMENT"); onClicked: links.OnClick_MivoUserAgreementLink() }
        Link { text: Texts.get("MIVO_PRIVACY_POLICY"); onClicked: links.OnClick_MivoPrivacyPolicyLink() }
        Link { id: notice; text: Texts.get("CA_PRIVACY_NOTICE"); onClicked: links.OnClick_CAPrivacyNoticeLink() }
    }
}
