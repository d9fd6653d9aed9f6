/*
 * Wraps four calls of the legacy processor as coroutines with typed answers. Each public method
 * fills in the arguments its operation needs and hands them to perform(), which awaits the
 * processor, maps the outcome and reads the answer. The options decide, through the error hooks,
 * whether the processor handles a failure itself.
 */
#include "server/legacy/api_helper.h"

#include "core/util/app_debug.h"
#include "server/legacy/quor_processor.h"

namespace {

using ErrorInfo = quorProcessor_ErrorHandler::ErrorInfo;

bool IgnoreWithWarning(const QString &text)
{
    AppDebug::LogWarning("Ignoring API error : " + text);
    // False tells the processor to skip its own handling, so the log line is the only trace.
    return false;
}

bool ignoreResponse(const ErrorInfo &info)
{
    return IgnoreWithWarning("ResponseError:" + QString::number(info.responseCode));
}

apiHelper_Result resultOf(LegacyResult::Outcome outcome)
{
    switch (outcome) {
    case LegacyResult::Answered: return apiHelper_Result::Success;
    case LegacyResult::NotFound:
    case LegacyResult::Error: return apiHelper_Result::ResponseError;
    case LegacyResult::TimedOut: return apiHelper_Result::RequestTimeout;
    case LegacyResult::NoNetwork: return apiHelper_Result::NoConnections;
    case LegacyResult::Stopped: break;
    }
    // Reached for Stopped: the call neither succeeded nor failed, and callers see Null.
    return apiHelper_Result::Null;
}

// The parameters are taken by value because they must live in the coroutine's frame across the
// wait.
template <class T>
APIHelper::Operation<T> perform(quorProcessor::eRESTAPI_Method method, LegacyArguments arguments,
                                apiHelper_Options options)
{
    quorProcessor &processor = quorProcessor::GetInstance();
    // The hooks come from the options alone and replace any already in the arguments.
    arguments.ErrorHandler = options.ErrorHandler;
    const LegacyResult result = co_await processor.call(method, arguments);
    processor.lowerPassFlag(method);
    // A failed call, or an answer that can't be read as T, leaves Response as a default T.
    co_return apiHelper_Operation<T>{resultOf(result.outcome), result.read<T>().value_or(T())};
}

} // namespace

apiHelper_Options apiHelper_Options::IgnoreError()
{
    // Starts from the fully quiet set, so the connection and time-out hooks stay quiet and only
    // the response hook is replaced.
    apiHelper_Options options = IgnoreErrorAll();
    options.ErrorHandler.OnResponseError = [](const ErrorInfo &info) {
        const qint64 status = info.responseCode;
        // A first 401 returns true and gets its refresh. If the repeated call gives 401 again,
        // isAfterRefresh is set, and ignoreResponse() logs it and returns false. A 502 works the
        // same way with isAfterRepeat, while a 503 is always passed on.
        return (status == 401 && !info.isAfterRefresh) || (status == 502 && !info.isAfterRepeat) || status == 503
               || ignoreResponse(info);
    };
    return options;
}

apiHelper_Options apiHelper_Options::IgnoreErrorAll()
{
    return {{.OnNoConnections = [] { return IgnoreWithWarning("NoConnection"); },
             .OnRequestTimeout = [] { return IgnoreWithWarning("RequestTimeout"); },
             .OnResponseError = ignoreResponse}};
}

auto APIHelper::GetRobotsSystemSetting(QString cdid, apiHelper_Options options)
    -> Operation<get_robots_systemSetting_Data_response>
{
    return perform<get_robots_systemSetting_Data_response>(quorProcessor::get_robots_systemSetting, {.cdid = cdid},
                                                           options);
}

auto APIHelper::GetRobotsBrain(QString cdid, apiHelper_Options options) -> Operation<get_robots_brain_Data_response>
{
    return perform<get_robots_brain_Data_response>(quorProcessor::get_robots_brain, {.cdid = cdid}, options);
}

auto APIHelper::PostDevicesMessageData(QString deviceId, QString msg, QString attr, apiHelper_Options options)
    -> Operation<post_devices_message_Data_response>
{
    return perform<post_devices_message_Data_response>(
        quorProcessor::post_devices_message,
        {.cdid = deviceId, .devices_message_msg = msg, .devices_message_attr = attr}, options);
}

auto APIHelper::PostUsersRobotsDesiredContents(QString cuid, QString cdid, QString cmid, QString,
                                               apiHelper_Options options)
    -> Operation<post_users_robots_desired_contents_Data_response>
{
    // The body carries only the cmid; the unnamed parameter is the unsent version.
    const QString body = Json::write(Json::Object{{"cmid", cmid}});
    return perform<post_users_robots_desired_contents_Data_response>(
        quorProcessor::post_users_robots_desired_contents, {.cuid = cuid, .cdid = cdid, .body_json = body}, options);
}

#include "moc_api_helper.cpp"
