#pragma once

#include "core/texts/string_id.h"
#include "engine/scene/component.h"

class FeedModeManager;

// One concern of the feeding screen. It reaches the screen's state, and its other parts, through `screen`.
class FeedPart : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(FeedModeManager, screen)
};
