import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Playroom

// A bar each for taps, strokes, ball and bone. They are never shown: see RewardGaugeBarManager.
Item {
    id: gauges

    required property OZLEReward ozleReward

    component Bar: ProgressBar {
        id: bar

        property alias type: logic.type
        required property OZLEReward reward

        value: logic.value

        RewardGaugeBar { id: logic; ozleReward: bar.reward }
    }

    RewardGaugeBarManager { ozleReward: gauges.ozleReward }
    Column {
        objectName: "GaugeBars"
        anchors.centerIn: parent
        spacing: Theme.gapSmall
        SceneObject.active: false

        Bar { type: 1; reward: gauges.ozleReward }
        Bar { type: 2; reward: gauges.ozleReward }
        Bar { type: 3; reward: gauges.ozleReward }
        Bar { type: 4; reward: gauges.ozleReward }
    }
}
