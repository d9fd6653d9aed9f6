#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_list.h"
#include "shop/catalogue/model_utility.h"

// Stands on the root of every food. Its stages are what is left of it as it is eaten, the whole food first.
class FeedModel : public Component, public FeedModelStages {
    Q_OBJECT
    QML_ELEMENT
    SCENE_LIST(QObject, modelObjects)
    SCENE_LIST(QObject, shadowMeshRenderers)

public:
    // Past the last stage the food is gone.
    void ShowObject(int index);
    bool IsShowObject() const;
    int GetModelObjectNum() const override { return int(modelObjects.size()); }
    QObject *GetModelObject(int index) const { return modelObjects.value(index); }
    QObject *getGameObject(int index) const override { return GetModelObject(index); }
    void ShowShadowMeshEnable(bool enable);
};
