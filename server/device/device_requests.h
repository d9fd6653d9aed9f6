/*
 * Reads a robot's state from the device cloud and lets the cloud execute a capability on it, such
 * as a change of mode. A change takes three requests: SetMode() posts it and the answer brings an
 * executionId, quorAPIRequest_GetExecutions asks with that id how it went, and
 * quorAPIRequest_DeviceShadowState reads the mode that the robot then has. The mode texts are
 * shared by the first and the last of these.
 */
#pragma once

#include "server/queue/declared_request.h"
#include "server/rest/read_with.h"

// What the device cloud itself knows of a robot, and what it can make it do.

struct quorAPIRequest_DeviceShadowState : DeclaredRequest {
    static constexpr auto MODE_NORMAL = "NORMAL";
    static constexpr auto MODE_DEVELOPMENT = "DEVELOPMENT";
    static constexpr auto MODE_BROVAN = "BROVAN_HOME_SECURITY";
    // The constant's name and the text on the wire differ, so compare a mode that was read with
    // these constants and not with their names.
    static constexpr auto MODE_QUIET = "ZURA";

    struct ResponseBody {
        struct Custom {
            QString mode;
            JSON_RECORD(mode)
        };
        struct State {
            // Optional, so that a robot whose state is not given can be told from one that is
            // offline.
            std::optional<bool> online;
            std::optional<Custom> custom;
            JSON_RECORD(online, custom)
        };

        QString deviceId;
        std::optional<State> state;
        std::optional<double> timestamp, version;
        JSON_RECORD(deviceId, state, timestamp, version)

        static std::optional<ResponseBody> fromAnswer(const QByteArray &answer)
        {
            return readWith<ResponseBody>("state", answer);
        }
    };

    explicit quorAPIRequest_DeviceShadowState(QString cdid)
        : DeclaredRequest(Get(QUOR_AWSIOT_YUX_SERVER, "/devices/{deviceId}/shadow/state", {cdid}).withApiKey())
    {}
};

class quorAPIRequest_PostDeviceCapabilitiesExecute : public DeclaredRequest {
public:
    struct ResponseBody {
        QString executionId;
        JSON_RECORD(executionId)

        static std::optional<ResponseBody> fromAnswer(const QByteArray &answer)
        {
            return readWith<ResponseBody>("executionId", answer);
        }
    };

    // Choose the capability with SetMode() before sending.
    explicit quorAPIRequest_PostDeviceCapabilitiesExecute(QString cdid) : DeclaredRequest(execute(cdid, "")) {}

    // One of the shadow's modes.
    quorAPIRequest_PostDeviceCapabilitiesExecute &SetMode(const QString &mode)
    {
        // The capability is part of the path, so the whole form is built anew. Anything set on the
        // old form is lost; only the device's id is carried over.
        m_form = execute(Cdid(), "set_mode").json({{"arguments", Json::Object{{"ModeName", mode}}}});
        // Returns the same object, so that Execute(cdid).SetMode(mode) can be passed on at once.
        // Do not keep the reference from such a call, as the temporary behind it ends with the
        // statement.
        return *this;
    }

private:
    static RequestForm execute(const QString &cdid, const QString &capabilityId)
    {
        return Post(QUOR_SERVIC_LINK_YUX_SERVER, "/devices/{cdid}/capabilities/{capabilityId}/execute",
                    {cdid, capabilityId})
            .withApiKey();
    }
};

struct CapabilityExecution {
    struct Result {
        QString currentMode;
        JSON_RECORD(currentMode)
    };

    QString executionId, status;
    Result result;
    JSON_RECORD(executionId, status, result)

    // With any other status it is still running.
    bool IsSucceeded() const { return status == "SUCCEEDED"; }
    // A timeout is a status of its own and not a failure here, so whoever waits for the end has to
    // check all three.
    bool IsFailed() const { return status == "FAILED"; }
    bool IsTimeout() const { return status == "TIMEOUT"; }
};

API_REQUEST(quorAPIRequest_GetExecutions, CapabilityExecution, (QString executionId),
            Get(QUOR_SERVIC_LINK_YUX_SERVER, "/executions/{executionId}", {executionId}).withApiKey());

// An application as it is registered with the device cloud.
struct post_applications_Data_response {
    QString deviceId, applicationId, applicationName, applicationDescription, applicationPlatform, applicationPublisher,
        applicationVersion, serviceId, installedAt;
    // A number, apart from applicationVersion, which is text.
    int version = 0;
    JSON_RECORD(deviceId, applicationId, applicationName, applicationDescription, applicationPlatform,
                applicationPublisher, applicationVersion, serviceId, installedAt, version)
};
