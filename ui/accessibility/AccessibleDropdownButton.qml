import QtQuick
import Mivo.Ui

// For a button that opens a list, and whose present value stands in labels of their own.
AccessibleElement {
    property Pressable button: parent as Pressable
    property list<Text> additionalNameLabels

    labelChild: "Text"
    enabled: button?.enabled ?? false
    visible: button?.visible ?? true
    currentValueAsText: {
        let words = ""
        for (let i = 0; i < additionalNameLabels.length; ++i)
            words = `${words} ${additionalNameLabels[i].text}`.trim()
        return words
    }
    Accessible.role: Accessible.Button
    onInteract: button.activate()
}
