pragma Singleton
import QtQuick
import Mivo.Ui

// The app's texts by name, for bindings. They follow the language and the server's replacements.
//
//     text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
//     text: Texts.get(name, { "[MIVO_NAME]": manager.robotName })
QtObject {
    readonly property bool japanese: TextLookup.japanese

    function get(name, values) {
        void TextLookup.japanese // Reading it ties the caller's binding to every change of the texts.
        return TextLookup.text(name, values ?? {})
    }
}
