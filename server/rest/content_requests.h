#pragma once

#include "server/queue/declared_request.h"
#include "server/rest/content_records.h"

API_REQUEST(quorAPIRequest_GetContent, void, (QString cmid, QString versionContents),
            Get(QUOR_SERVER, "/contents/{cmid}", {cmid}).query("version", versionContents));

API_REQUEST(quorAPIRequest_GetContentsSearch, QList<get_contents_Data_response>,
            (QString cmid, QString cdid, bool applyOwnersExtension),
            Get(QUOR_SERVER, "/contents/search?version=latest&idType=cmid")
                .query("idValue", cmid)
                .queryIf(applyOwnersExtension, "applyOwnersExtension", true)
                .queryIf(!applyOwnersExtension && !cdid.isEmpty(), "extensionTargetCdid", cdid)
                .cdid(cdid));

API_REQUEST(quorAPIRequest_GetContentsPremium, QStringList, (QString cdid, QString modelNumber),
            Get(QUOR_SERVER, "/contents/premium").query("cdid", cdid).query("modelNumber", modelNumber).cdid(cdid));

API_REQUEST(quorAPIRequest_GetRobotsContentList, get_robots_contentList_Data_response,
            (QString cdid, bool filterHidden),
            Get(QUOR_SERVER, "/robots/{cdid}/contentList", {cdid}).query("filterHidden", filterHidden));

API_REQUEST(quorAPIRequest_GetRobotsInstallableContents, get_robots_installableContents_Data_response,
            (QString cdid, get_contents_Data_response::eFilter filter, bool filterHidden),
            Get(QUOR_SERVER, "/robots/{cdid}/installableContents", {cdid})
                .query("filter", get_contents_Data_response::FilterName(filter))
                .query("filterHidden", filterHidden));

// A 404 says that there is none yet.
API_REQUEST(quorAPIRequest_GetContentExtension, RobotContentExtension, (QString cdid, QString cmid),
            Get(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/extension", {cdid, cmid}).withApiKey());

struct quorAPIRequest_PutContentExtension : DeclaredRequest {
    using ResponseBody = void;
    using DataBody = get_contents_extension_Data_response;

    quorAPIRequest_PutContentExtension(QString cdid, QString cmid, const DataBody &dataBody)
        : DeclaredRequest(Put(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/extension/desired", {cdid, cmid})
                              .withApiKey()
                              .json({{"extension", dataBody}})
                              .mayComeTwice())
    {}
};

API_REQUEST(quorAPIRequest_GetContentFeedback, ContentFeedback, (QString cmid),
            Get(QUOR_SERVER, "/contents/{cmid}/feedback", {cmid}));

namespace quorAPIRequest_UserContentFeedback {
inline constexpr auto ActionLike = "like";
}

API_REQUEST(quorAPIRequest_GetUserContentFeedback, UserContentFeedback, (QString cuid, QString cmid, QString type),
            Get(QUOR_SERVER, "/users/{cuid}/feedback/contents/{cmid}", {cuid, cmid}).query("type", type));

API_REQUEST(
    quorAPIRequest_PostUserContentFeedback, void, (QString cuid, QString cmid, QString type),
    Post(QUOR_SERVER, "/users/{cuid}/feedback/contents/{cmid}", {cuid, cmid}).query("type", type).mayComeTwice());

API_REQUEST(quorAPIRequest_DeleteUserContentFeedback, void, (QString cuid, QString cmid, QString type),
            Delete(QUOR_SERVER, "/users/{cuid}/feedback/contents/{cmid}", {cuid, cmid}).query("type", type));

namespace quorAPIRequest_ContentPermission {
inline constexpr auto ActionInstallSharedLearned = "install_shared_learned";
}

struct quorAPIRequest_GetContentPermission : DeclaredRequest {
    using ResponseBody = ContentPermission;
    static constexpr auto ActionPublicShare = "public_share";

    quorAPIRequest_GetContentPermission(QString cdid, QString cmid, QString action)
        : DeclaredRequest(Get(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/permission/{action}", {cdid, cmid, action}))
    {}
};

API_REQUEST(quorAPIRequest_PutContentPermission, ContentPermission,
            (QString cdid, QString cmid, QString action, bool permit),
            Put(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/permission", {cdid, cmid})
                .json({{"action", action}, {"permit", permit}})
                .mayComeTwice());

API_REQUEST(quorAPIRequest_PostContentPublicShare, ContentShare, (QString cdid, QString cmid),
            Post(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/publicShare", {cdid, cmid})
                .json({{"region", UserRegion::GetCurrRegionForApiParam()}}));

API_REQUEST(quorAPIRequest_DeleteContentPublicShare, void, (QString cdid, QString cmid),
            Delete(QUOR_SERVER, "/robots/{cdid}/contents/{cmid}/publicShare", {cdid, cmid}));

API_REQUEST(quorAPIRequest_PostDesiredContent, void, (QString cuid, QString cdid, QString cmid),
            Post(QUOR_SERVER, "/users/{cuid}/robots/{cdid}/desiredContents", {cuid, cdid})
                .json({{"cmid", cmid}})
                .mayComeTwice());

API_REQUEST(quorAPIRequest_DeleteDesiredContent, void, (QString cuid, QString cdid, QString cmid),
            Delete(QUOR_SERVER, "/users/{cuid}/robots/{cdid}/desiredContents", {cuid, cdid}).json({{"cmid", cmid}}));

API_REQUEST(quorAPIRequest_PostContentDownloadCount, void, (QString cdid, QString cmid),
            Post(QUOR_SERVER, "/contents/{cmid}/downloadCount", {cmid}).json({{"cdid", cdid}}).cdid(cdid));
