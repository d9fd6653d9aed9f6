import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1070PushNotificationNewsSM {
        id: manager
        objectName: "quor_1070_push_notification_news_SM"
        m_NewsDetailManager: detail.manager
    }

    Picture { anchors.centerIn: parent; width: 320; height: 320; name: "mivo_face"; opacity: 0.3 }
    NewsDetail { id: detail; SceneObject.shown: false; onBackClicked: manager.OnClick_Close() }
}
