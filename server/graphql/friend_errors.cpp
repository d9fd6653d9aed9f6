/*
 * Finds the failed operation inside an accepted answer and turns it into a popup.
 * GetErrorFriendOperation() hands the members of the root record to firstFailure(), which gets the
 * result of each through resultOf(). ShowFriendOperationError() takes that result, and textOf()
 * chooses the words.
 */
#include "server/graphql/friend_errors.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "server/queue/api_popup_manager.h"
#include "server/shop/purchase_messages.h"

namespace Util::APIUtility {
namespace {

using namespace AppSync::Friend;
using enum eStringID;

// Searched from the top by error code. The texts serve only while the operators have no message
// for the failure.
constexpr std::pair<const char *, eStringID> textsByErrorCode[] = {
    {"ZRCF-E40000", QUOR_STR_ERR_FRIEND_LIMIT},
    {"ZRCRG-E0409003", QUOR_STR_ERR_FRIEND_FEED_EAT},
    {"ZRCRG-E0409001", QUOR_STR_ERR_ADD_FRIEND_QR_FRIEND_NOW},
    {"ZRCF-E50001", QUOR_STR_ERR_FRIEND_503_ERR},
    {"ZRC-E040100", QUOR_STR_ERR_ADD_FRIEND_QR_EXPIRED},
    {"ZRC-E042900", QUOR_STR_ERR_FRIEND_DAY_LIMIT},
    {"ZRCRG-E0404002", QUOR_STR_ERR_FRIEND_FEED_SHORTAGE},
};

FriendError resultOf(const auto &field)
{
    return field ? field->response : std::nullopt;
}

// A plain JSON member has no typed response, so its part is written out and read again as a
// record. This overload wins over the template because it is no template itself.
FriendError resultOf(const Json::Value &field)
{
    return Json::read<OperationResponse>(Json::write(field["response"]));
}

FriendError firstFailure(bool permit404, const auto &...fields)
{
    // Members that the answer didn't fill give no result and are passed over. Anything but
    // "SUCCESS" fails, even an empty text. With permit404, a FAILURE with code "404" is skipped,
    // so the answer counts as a success; without it, the same record is returned.
    for (const FriendError &result : {resultOf(fields)...}) {
        const bool isExcused =
            result && permit404 && (result->errorCode == "404" || result->errorCode == "ZRC-E040400");
        if (result && result->result != "SUCCESS" && !isExcused)
            return result;
    }
    return std::nullopt;
}

// The operators' own words come first.
QString textOf(const OperationResponse &error, const QString &targetMivoName)
{
    const auto &messages = PurchaseStaticMessageManager::Instance();
    for (const auto &[code, text] : textsByErrorCode) {
        // The name is filled in only here; a text from the operators is returned as it is.
        if (error.errorCode == code && !messages.HasMessage(error.messageCode))
            return textOf(text).replace("[MIVO_NAME]", targetMivoName);
    }
    return messages.GetMessage(error.messageCode);
}

} // namespace

FriendError GetErrorFriendOperation(const QueryResponse &res, bool permit404)
{
    if (!res.isAccepted())
        return std::nullopt;
    const Query &data = *res.data;
    return firstFailure(permit404, data.robotLinkageSetting, data.robotFriends, data.candidateRobotFriends,
                        data.tutorialRobotFriends, data.tutorialStatus, data.robotProfile, data.robotProfileByQRCode,
                        data.robotFriendProfile, data.robotFriendIds, data.homeArea, data.robotFriendProfilePhoto,
                        data.robotEncounterLatest, data.robotFrinedUnreadIds, data.robotQRCodeKey, data.userRobots,
                        data.robot, data.robotAbilityContentProgress, data.robotFriendAbilityContentProgress,
                        data.homeAreaAndRegion, data.userItems);
}

FriendError GetErrorFriendOperation(const MutationResponse &res)
{
    if (!res.isAccepted())
        return std::nullopt;
    const Mutation &data = *res.data;
    return firstFailure(false, data.registRobotFriend, data.registRobotFriendByQRCode, data.registRobotFriendByTutorial,
                        data.updateRobotQRCodeKey, data.hideOrShowRobotFriend, data.readRobotFriendProfile,
                        data.updateRobotProfile, data.updateRobotLinkageSetting, data.useUserItem,
                        data.registerUserRobot, data.checkAbilityContentUpdate);
}

bool IsFriendOperationSuccess(const QueryResponse &res, bool permit404)
{
    return res.isAccepted() && !GetErrorFriendOperation(res, permit404);
}

bool IsFriendOperationSuccess(const MutationResponse &res)
{
    return res.isAccepted() && !GetErrorFriendOperation(res);
}

Task<> ShowFriendOperationError(const QueryResponse &res, const QString &targetMivoName)
{
    // Asks without permit404, so "not found" gets its own text here even if the caller had excused
    // it.
    return ShowFriendOperationError(GetErrorFriendOperation(res), targetMivoName);
}

Task<> ShowFriendOperationError(const MutationResponse &res, const QString &targetMivoName)
{
    return ShowFriendOperationError(GetErrorFriendOperation(res), targetMivoName);
}

// Takes both arguments by value, because a coroutine keeps its own copies while the popup is open
// and references could dangle. Without an error it still shows a popup, the unknown one, so call
// it only after a failure.
Task<> ShowFriendOperationError(FriendError error, QString targetMivoName)
{
    ActionLogController::Instance().SendAction_FriendTransition({"FriendOperationError"});
    if (error)
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eGeneric, {}, {},
                                                                         textOf(*error, targetMivoName));
    else
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eUnknown);
}

} // namespace Util::APIUtility
