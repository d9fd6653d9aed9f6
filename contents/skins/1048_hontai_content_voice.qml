import Mivo.Contents
import Mivo.Ui

SkinScene {
    showsVoices: true
    title: Texts.get("QUOR_STR_LBL_VOICE_SCRN_NAME")
    detailTitle: Texts.get("QUOR_STR_LBL_VOICE_DETAIL_SCRN_NAME")
    inUseCaption: Texts.get("QUOR_STR_LBL_VOICE_APPLY_VOICE")
    listCaption: Texts.get("QUOR_STR_LBL_VOICE_VOICE_LIST")
    defaultPicture: "contents_voice"
}
