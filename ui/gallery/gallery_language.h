#pragma once

#include "engine/scene/component.h"

// The app has no choice of language; the gallery needs one.
class GalleryLanguage : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void flip();
};
