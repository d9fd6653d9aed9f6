#pragma once

#include "engine/scene/component.h"

// The smallest exchange there is: one GET to the stand-in, past queue and tokens, written to the log.
class TEST_ServerAccess : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isConnecting, false)

public:
    Q_INVOKABLE void getInitParams();

private:
    Task<> ApiGetInitParams();
};
