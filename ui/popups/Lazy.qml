import QtQuick

// What an owner seldom opens, such as the inside of a popup. It is made inside `place` when it is first wanted, and stays.
QtObject {
    default property Component content
    required property Item place
    required property bool wanted
    property Item item: null

    onWantedChanged: item = item ?? content.createObject(place)
}
