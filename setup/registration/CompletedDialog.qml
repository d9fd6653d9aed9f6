import Mivo.Ui

Dialog {
    picture: "puppy_sitting"
    title: Texts.get("QUOR_STR_GUD_REGST_FINISH_REG")
    yesText: Texts.get("QUOR_STR_BTN_REGST_TO_HOME")
    hasNo: false
}
