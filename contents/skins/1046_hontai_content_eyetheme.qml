import Mivo.Contents
import Mivo.Ui

SkinScene {
    title: Texts.get("QUOR_STR_LBL_EYE_SCRN_NAME")
    detailTitle: Texts.get("QUOR_STR_LBL_EYE_DETAIL_SCRN_NAME")
    inUseCaption: Texts.get("QUOR_STR_LBL_EYE_APPLY_EYE")
    listCaption: Texts.get("QUOR_STR_LBL_EYE_EYE_LIST")
    defaultPicture: "contents_eyes"
}
