/*
 * Keeps one shared record of the request under way and connects the phone's answer to it.
 * RequestPremission fills the record; OnPermit, NotPermit and ResetCallBacks empty it, which a
 * task polling isRequestPending sees as the end.
 */
#include "core/permissions/runtime_permission.h"

#include "core/util/enum_name.h"
#include "engine/scene/world.h"

namespace RuntimePermission {

namespace {

struct Request {
    // Kept apart from the callbacks, because a request may have none and still be pending.
    bool pending = false;
    std::function<void()> permitCallBack;
    std::function<void()> notPermitCallBack;
};

// The request is over before its callback runs, so that the callback can make the next one.
void finish(std::function<void()> Request::*callback)
{
    if (const Request request = std::exchange(shared<Request>(), {}); request.*callback)
        (request.*callback)();
}

} // namespace

QString GetPermittionStr(AndroidPermission permission)
{
    return "android.permission." + enumName(permission);
}

bool IsPermitted(AndroidPermission permission)
{
    return phone().hasPermission(GetPermittionStr(permission));
}

void RequestPremission(AndroidPermission permission, std::function<void()> onPermit, std::function<void()> notPermit)
{
    // Stored before the phone is asked: an immediate answer would otherwise find the old record,
    // and the new one would stay pending.
    shared<Request>() = {true, std::move(onPermit), std::move(notPermit)};
    phone().requestPermission(GetPermittionStr(permission), [](bool granted) { granted ? OnPermit() : NotPermit(); });
}

bool isRequestPending()
{
    return shared<Request>().pending;
}

void OnPermit()
{
    finish(&Request::permitCallBack);
}

void NotPermit()
{
    finish(&Request::notPermitCallBack);
}

void ResetCallBacks()
{
    // Ends the wait too, without running either callback.
    shared<Request>() = {};
}

} // namespace RuntimePermission
