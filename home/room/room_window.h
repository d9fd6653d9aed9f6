#pragma once

#include "engine/scene/component.h"

// What is seen through home's windows: the hour and the weather that the play room has.
class RoomWindowView : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, picture, pictureOfNow())

protected:
    void start() override;

private:
    static QString pictureOfNow();
};
