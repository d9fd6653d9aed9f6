#pragma once

#include "engine/scene/component.h"

// Who is signed in and with which robots, and the way out and in again.
class OwnerSummary : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isSignedIn, false)
    VIEW_STATE(QString, ownerName, {})
    VIEW_STATE(QString, robotNames, {})

public:
    Q_INVOKABLE void signInOrOut();

protected:
    void update() override;
};
