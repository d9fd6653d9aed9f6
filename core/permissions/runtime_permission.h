#pragma once

#include <QString>

#include <functional>

enum class AndroidPermission {
    ACCESS_COARSE_LOCATION,
    ACCESS_FINE_LOCATION,
    ADD_VOICEMAIL,
    BODY_SENSORS,
    CALL_PHONE,
    CAMERA,
    GET_ACCOUNTS,
    PROCESS_OUTGOING_CALLS,
    READ_CALENDAR,
    READ_CALL_LOG,
    READ_CONTACTS,
    READ_EXTERNAL_STORAGE,
    READ_PHONE_STATE,
    READ_SMS,
    RECEIVE_MMS,
    RECEIVE_SMS,
    RECEIVE_WAP_PUSH,
    RECORD_AUDIO,
    SEND_SMS,
    USE_SIP,
    WRITE_CALENDAR,
    WRITE_CALL_LOG,
    WRITE_CONTACTS,
    WRITE_EXTERNAL_STORAGE,
    READ_MEDIA_IMAGES,
    READ_MEDIA_AUDIO,
    READ_MEDIA_VIDEO,
};

// Asks the phone for permissions. One request is pending at a time.
namespace RuntimePermission {

QString GetPermittionStr(AndroidPermission permission);
bool IsPermitted(AndroidPermission permission);

// The callbacks replace those of an earlier request. One of them runs when the owner has answered, which may be at
// once.
void RequestPremission(AndroidPermission permission, std::function<void()> onPermit = {},
                       std::function<void()> notPermit = {});
bool isRequestPending();

// The ways in which a request ends.
void OnPermit();
void NotPermit();
void ResetCallBacks();

} // namespace RuntimePermission
