pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Server

Item {
    id: canvas

    readonly property alias manager: download

    function decline() {
        if (download.isAsking)
            download.OnClickConfirmCancel()
        else
            download.OnClickStopDownload()
    }

    objectName: "DownloadProgress_Canvas"
    anchors.fill: parent
    z: Layer.Progress
    SceneObject.shown: download.isShown
    Accessible.role: Accessible.Dialog
    Accessible.name: !download.isAsking
                     ? `${Texts.get("QUOR_STR_INF_ASSETDL_DOWNLOAD")}\n${Texts.get("QUOR_STR_INF_ASSETDL_DOWNLOAD_NOTE")}`
                     : `${download.title}\n${download.sizeText}\n${Texts.get("QUOR_STR_GUD_ASSETDL_REQ_DL_NOTE")}`

    DownloadConfirmProgress { id: download }
    AccessibleUIGroupRoot { enabled: canvas.visible }
    OpenPopup { enabled: canvas.visible }
    BackKeyListener { entryId: 999904; enabled: canvas.visible; onPressed: canvas.decline() }
    Scrim { visible: download.isDimmed }
    TouchShield {}
    Lazy {
        place: canvas
        wanted: download.isShown && download.isAsking

        PopupCard {
            visible: download.isAsking
            buttons: PopupButtons {
                yesText: Texts.get("QUOR_STR_BTN_ASSETDL_DOWNLOAD")
                noText: Texts.get("QUOR_STR_BTN_ASSETDL_LATER")
                onYes: { SE.play(SE.Yes); download.OnClickConfirmOK() }
                onNo: { SE.play(SE.No); canvas.decline() }
            }

            PopupEmblem { name: "guidance_download" }
            PopupText { text: download.title; bold: true }
            PopupText { text: download.sizeText }
            NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_ASSETDL_REQ_DL_NOTE") }
        }
    }
    Lazy {
        place: canvas
        wanted: download.isShown && !download.isAsking

        PopupCard {
            visible: !download.isAsking
            buttons: PopupButtons {
                hasYes: false
                onNo: { SE.play(SE.No); canvas.decline() }
            }

            PopupTitle { text: Texts.get("QUOR_STR_INF_ASSETDL_DOWNLOAD") }
            ProgressBar { width: parent.width; value: download.progress }
            PopupText { text: download.counterText }
            NoteText { centred: true; text: Texts.get("QUOR_STR_INF_ASSETDL_DOWNLOAD_NOTE") }
        }
    }
}
