import QtQuick

// Speaks for a control that is made of several items. It lies over its parent, and the items below it are
// `Accessible.ignored`.
Item {
    // Without a name, the words of the parent's child `labelChild` are spoken, or else its first text, or its own name.
    property string name
    property string labelChild: "Label"
    property string currentValueAsText

    signal interact

    function firstText(item): string {
        for (let i = 0; item && i < item.children.length; ++i) {
            const child = item.children[i]
            const words = child.objectName === labelChild && child.text
            if (words)
                return words
        }
        for (let i = 0; item && i < item.children.length; ++i) {
            const words = item.children[i].text || firstText(item.children[i])
            if (words)
                return words
        }
        return ""
    }

    anchors.fill: parent
    Accessible.name: name || firstText(parent) || parent.objectName
    Accessible.description: currentValueAsText
    Accessible.onPressAction: if (enabled) interact()
}
