#pragma once

#include "server/queue/api_transport.h"
#include "server/rest/content_records.h"

// What goes into one call of the legacy processor, and what comes out of it.

// Each hook says whether the processor's own handling (popup, repeat, refresh) runs. A missing one says yes.
struct quorProcessor_ErrorHandler {
    struct ErrorInfo {
        qint64 responseCode = 0;
        QString error;
        int code = 0;
        QString description;
        bool isAfterRefresh = false; // The call has had its one token refresh.
        bool isAfterRepeat = false;  // And the one repeat that a 502 gets.
    };

    std::function<bool()> OnNoConnections;
    std::function<bool()> OnRequestTimeout;
    std::function<bool(const ErrorInfo &)> OnResponseError;
};

struct quorProcessor_RequestContext {
    int RetryCount_502 = 0;
};

enum class ePhotoOriginalProjectionType { Equirectangular, FishEye };

// Each operation reads the few that it needs.
struct LegacyArguments {
    QString cuid, cdid, cmid, caid, cpid;
    bool getLatest = false;
    QString nodeName;
    bool applyOwnersExtension = false;
    QString body_json;
    QString role;
    QStringList fields;
    int pageNumber = 0, pageSize = 0;
    QStringList sort;
    Secret federated_token;
    QString federated_grant_type;
    QString devices_message_msg = "", devices_message_attr = "";
    QString SystemUpdateVersion;
    QString mode = "";
    int limit = 0, offset = 0;
    QString format = "jpeg";
    int size = 1024;
    bool deleteAll = false;
    QString item; // The photos to delete, as a JSON list of ids.
    ePhotoOriginalProjectionType photoOriginalProjectionType = ePhotoOriginalProjectionType::Equirectangular;
    std::function<void()> Retry_Function;   // What the error popup runs when it is closed.
    std::function<void()> TimeOut_Function; // The same for the time-out popup.
    get_contents_Data_response::eFilter filter = get_contents_Data_response::eFilter::Non;
    bool forceUpdate = false;
    QString version_contents, targetCdid;
    bool filterHidden = false;
    quorProcessor_ErrorHandler ErrorHandler;
    quorProcessor_RequestContext RequestContext;
};

struct LegacyResult {
    enum Outcome {
        Answered,
        NotFound, // A 404 that the operation expects.
        Error,
        TimedOut,
        NoNetwork,
        Stopped,
    };

    Outcome outcome = Stopped;
    // The owner has been told of the failure and has closed the popup.
    bool popupClosed = false;
    qint64 responseCode = 0;
    quorAPIResponse_Error error;
    QString errorCode;
    QByteArray answer;

    bool isAnswered() const { return outcome == Answered; }
    // Nothing when the call failed or its answer can't be read as T.
    template <class T> std::optional<T> read() const { return isAnswered() ? readAnswer<T>(answer) : std::nullopt; }
    // For the photo operations, whose answer is Base64.
    QByteArray picture() const { return isAnswered() ? QByteArray::fromBase64(answer) : QByteArray(); }
};
