#pragma once

#include "engine/scene/component.h"

// The smallest exchange there is: one GET to the stand-in, past queue and tokens, written to the log.
class TEST_ServerAccess : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    enum eServer { DEV_1, DEV_2, DEV_3, DEV_QA, SERVICE_CBT, SERVICE_REVIEW, SERVICE_STAGE, SERVICE_GAME, NUM };
    Q_ENUM(eServer)
    enum class SessionPhase {
        error_check,
        get_init_params,
        wait,
        create_native_token,
        gateway_native_session_create,
        create_user,
        start,
        success,
    };

    SCENE_FIELD(int, svr, DEV_1)
    VIEW_STATE(bool, isConnecting, false)

public:
    static qint64 GetUtcEpochTime();
    Q_INVOKABLE void getInitParams() { phase = SessionPhase::get_init_params; }

    SessionPhase phase = SessionPhase::wait;
    QString serverAddress;
    // In seconds since 1970.
    qint64 startTime = 0;

protected:
    void awake() override { startTime = GetUtcEpochTime() / 1000; }
    void start() override;
    void update() override;

private:
    Task<> ApiGetInitParams();
};

// The shape of a client for a game server. It sends nothing.
class TEST_ServerRequest : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, domainName, {})
    SCENE_FIELD(double, fTimeOut, 0)
    VIEW_STATE(bool, isConnecting, false)

public:
    struct SvrReqLogin {
        QString result;
    };
    using SvrReqRegist = SvrReqLogin;
    struct SvrReqFriendList {
        QString player_id, player_name;
    };

    void SetConnecting(bool connecting) { isConnecting = connecting; }
};
