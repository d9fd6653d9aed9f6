pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    component Fact: ValueRow {
        required property string caption
        required property string key

        text: Texts.get(caption)
        value: manager.facts[key] ?? ""
    }

    Quor3031HontaiSettingEquipmentinfoSystemupdateSM { id: manager; header: bar.header }

    PuppyPage {
        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_HARD_INFO_ABOUT_OZLE") }

        body.visible: !manager.hasFailed
        fill: [
            FailedState { visible: manager.hasFailed; onRetry: manager.retry() },
            LoadingRing { anchors.centerIn: parent; visible: !manager.hasFailed && Object.keys(manager.facts).length === 0 }
        ]

        Section {
            Fact { caption: "QUOR_STR_LBL_RENAME_NAME"; key: "name" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_EQUIP_NAME"; key: "model" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_SERIAL_NUM"; key: "serialNumber" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_VER_INFO"; key: "version" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_FREE_SPACE"; key: "freeMemory" }
        }
        Section {
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_IP_ADRS"; key: "ipAddress" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_MAC_ADRS"; key: "macAddress" }
            Fact { caption: "QUOR_STR_LBL_HARD_INFO_IMEI"; key: "imei" }
        }
    }
}
