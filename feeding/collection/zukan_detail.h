#pragma once

#include "engine/scene/component.h"
#include "server/rest/encyclopedia_requests.h"
#include "ui/widgets/drag_handler_ui.h"

// One food's story, beside its dish, which a finger turns. See FoodDetail.qml.
class ZukanItemViewPopupController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, dishTransform)
    SCENE_REF(DragHandlerUI, dragHandler)
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(bool, hasObtained, false)
    VIEW_STATE(int, rank, 0)
    VIEW_STATE(QString, name, {})
    VIEW_STATE(QString, description, {})
    // Each has a `caption` and its `value`.
    VIEW_STATE(QVariantList, facts, {})

public:
    // The frames, from plain to golden. Any other level has none.
    static constexpr int rankCount = 4;
    static constexpr bool hasFrame(int eatenLevel) { return eatenLevel >= 0 && eatenLevel < rankCount; }

    void Setup(const ZukanItemFoodDetail &detail, int polygonCount);
    void Show() { isShown = true; }
    Q_INVOKABLE void Hide();

signals:
    void hidden();

protected:
    void lateUpdate() override;
};
