#pragma once

#include "engine/scene/component.h"
#include "server/device/device_messages.h"
#include "server/legacy/legacy_call.h"
#include "server/rest/robot_records.h"

enum class apiHelper_Result { Null, Success, NoConnections, RequestTimeout, ResponseError };

template <class T> struct apiHelper_Operation {
    apiHelper_Result Result = apiHelper_Result::Null; // Stays so when the call is stopped.
    T Response;

    bool IsSuccess() const { return Result == apiHelper_Result::Success; }
};

// Whether a failure shows the processor's popup or ends the operation quietly.
struct apiHelper_Options {
    quorProcessor_ErrorHandler ErrorHandler;

    static apiHelper_Options Default() { return {}; }
    // Quiet, but a 401 is still refreshed, a 502 repeated and a maintenance announced.
    static apiHelper_Options IgnoreError();
    static apiHelper_Options IgnoreErrorAll();
};

// Four operations of the legacy processor, with typed answers:
//
//     const auto brain = co_await APIHelper::GetRobotsBrain(cdid, apiHelper_Options::IgnoreError());
//     if (brain.IsSuccess()) ... brain.Response ...
class APIHelper : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    template <class T> using Operation = Task<apiHelper_Operation<T>>;

    static Operation<get_robots_systemSetting_Data_response> GetRobotsSystemSetting(QString cdid,
                                                                                    apiHelper_Options options = {});
    static Operation<get_robots_brain_Data_response> GetRobotsBrain(QString cdid, apiHelper_Options options = {});
    static Operation<post_devices_message_Data_response>
    PostDevicesMessageData(QString deviceId, QString msg, QString attr, apiHelper_Options options = {});
    // The version isn't sent: the robot gets the latest.
    static Operation<post_users_robots_desired_contents_Data_response>
    PostUsersRobotsDesiredContents(QString cuid, QString cdid, QString cmid, QString version,
                                   apiHelper_Options options = {});
};
