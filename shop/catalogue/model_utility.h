#pragma once

class QObject;

// The component on a food's model, as far as it tells the food from its trimmings: the stages of being eaten.
class FeedModelStages {
public:
    virtual int GetModelObjectNum() const = 0;
    virtual QObject *getGameObject(int index) const = 0;

protected:
    ~FeedModelStages() = default;
};

namespace Util::ModelUtility {

// The triangles of all that is active in the model.
int CountPolygons(QObject *model);

// Leaves the food's stages, its "PartsOfFood..." and the collection's bowl.
void HideNonfoodParts(QObject *model);

} // namespace Util::ModelUtility
