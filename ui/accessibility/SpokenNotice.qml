import QtQuick

// Words for a screen reader alone, which reads them out as this comes up.
Item {
    property string text

    Accessible.role: Accessible.Notification
    Accessible.name: text
}
