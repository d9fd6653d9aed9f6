/*
 * Runs both sides of the exchange. The showing side takes its key from FriendCaches or the server,
 * draws the code and notes the friends of that moment; when the panel closes, it compares them
 * with the friends of now to find a newcomer. The scanning side reads a text from the camera,
 * decodes it, fetches the profile behind it and registers the friendship once the owner agrees.
 * Both sides end in the same completion popup.
 */
#include "friends/code/code_exchange.h"

#include "core/permissions/permission_utility.h"
#include "core/state/global_params.h"
#include "friends/panels/open_question.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_names.h"
#include "server/graphql/friend_conversions.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"
#include "ui/popups/scene_popup.h"

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

QString ownCdid()
{
    return app().cdid();
}

// None means that the request failed, while an empty list is a real answer. The comparison on
// closing depends on the difference.
Task<std::optional<QStringList>> GetFriendCdids()
{
    const auto data = dataOf(co_await send(quorAPIRequest_AppSyncFriendQueryRobotFriendIds(ownCdid())));
    co_return data ? std::optional(bodyOf(data->robotFriendIds).cdids) : std::nullopt;
}

// A failed request counts as "not a friend".
Task<bool> isFriendNow(QString cdid)
{
    const LoadingGuard loading;
    co_return (co_await GetFriendCdids()).value_or(QStringList()).contains(cdid);
}

} // namespace

Task<> FriendCodeExchange::ShowDisplayQRCodeCoroutine()
{
    // A cached key spares the request. Without any key there is nothing to draw, so the panel
    // stays closed.
    if (FriendCaches::get().m_qrCodeKeyCache.key.isEmpty() && !co_await readOrMakeKey())
        co_return;
    m_DisplayQRCodeText =
        textOf(QUOR_STR_GUD_MY_QRCODE_INTRO_01).replace("[MIVO_NAME]", app().GetCurrentRobotInfo().name);
    RefreshQRCodeController();
    co_await m_DisplayQRCodeCanvas->Show([this] { run(HideDisplayQRCodeCoroutine()); });
}

// A robot has no key until somebody has made one.
Task<bool> FriendCodeExchange::readOrMakeKey()
{
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotQRCodeKey(ownCdid()),
                                                           {.permit404 = true});
    if (!data)
        co_return false;
    const auto &answer = data->robotQRCodeKey;
    // An answer that came through but reports no success is taken to mean that there is no key
    // yet.
    if (answer && answer->response && answer->response->result != "SUCCESS")
        co_return co_await makeKey();
    // The cache is overwritten even by an empty key. The next opening then finds it empty and asks
    // again.
    FriendCaches::get().m_qrCodeKeyCache = bodyOf(answer);
    const bool isKnown = !FriendCaches::get().m_qrCodeKeyCache.key.isEmpty();
    if (!isKnown)
        co_await tellOfUselessAnswer();
    co_return isKnown;
}

// False once the owner has been told why.
Task<bool> FriendCodeExchange::makeKey()
{
    const auto data =
        co_await RequestFriendMutationCoroutine(quorAPIRequest_AppSyncFriendMutationUpdateRobotQRCodeKey(ownCdid()));
    if (!data)
        co_return false;
    const auto key = bodyOf(data->updateRobotQRCodeKey);
    // An empty answer leaves the cached key alone, so a code already on show stays as it was.
    if (key.key.isEmpty())
        co_await tellOfUselessAnswer();
    else
        FriendCaches::get().m_qrCodeKeyCache = key;
    co_return !key.key.isEmpty();
}

void FriendCodeExchange::RefreshQRCodeController()
{
    // The code is made from the cached key, so this must run after each change of that key.
    code = QRCodeBody{ownCdid(), FriendCaches::get().m_qrCodeKeyCache.key}.toCode();
    // An earlier reading could otherwise finish late and overwrite the new list. The list is
    // emptied too, so that closing before the answer arrives finds none instead of an outdated
    // one.
    m_readingFriends.stop();
    m_friendCdids.reset();
    m_readingFriends = run([this]() -> Task<> { m_friendCdids = co_await GetFriendCdids(); });
}

Task<> FriendCodeExchange::RequestUpdateQRCodeCoroutine()
{
    OpenQuestion confirmation(m_UpdateQRCodeConfirmPopup, BackKeyId_Popup3);
    // A failed renewal leaves the question open, and the next round waits for another answer. Only
    // a refusal leaves the loop.
    while (co_await confirmation.answer()) {
        reportView("FriendSceneAddDisplayQRCodeUpdate");
        if (!co_await makeKey()) {
            co_await rereadKey();
            continue;
        }
        RefreshQRCodeController();
        confirmation.closeAtOnce();
        co_return MessagePopupManager::Instance().TellDone(textOf(QUOR_STR_GUD_MY_QRCODE_FINISH));
    }
    confirmation.close();
}

// It may have been renewed although the answer was lost, and nobody could scan the old code.
Task<> FriendCodeExchange::rereadKey()
{
    // Errors stay silent here because makeKey has already told the owner of the failure.
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotQRCodeKey(ownCdid()),
                                                           {.ignoreError = true});
    const auto key = data ? bodyOf(data->robotQRCodeKey) : AppSync::Friend::RobotQRCodeKey();
    // Stores the key just read and compares it with the one it replaces. If "a" was cached and the
    // server says "b", the code is redrawn; if it says "a" again, nothing changes on the screen.
    if (!key.key.isEmpty() && std::exchange(FriendCaches::get().m_qrCodeKeyCache, key).key != key.key)
        RefreshQRCodeController();
}

// Somebody may have scanned the code meanwhile.
Task<> FriendCodeExchange::HideDisplayQRCodeCoroutine()
{
    m_DisplayQRCodeCanvas->Hide();
    std::optional<Profile> newcomer;
    {
        // The inner block ends the loading sign before the completion popup opens.
        const LoadingGuard loading;
        // Without the earlier list every friend would look like a newcomer, so the search is
        // skipped. The exchange also empties the list, so it serves for one closing only.
        if (co_await lists->RequestTwoFriendListCoroutine() && m_friendCdids)
            newcomer = co_await findNewcomer(*std::exchange(m_friendCdids, {}));
    }
    if (newcomer)
        co_await ShowAddFriendCompletePopupCoroutine(*newcomer);
}

// Asks for the profile of each unknown friend in turn and returns the first that the server marks
// as new. With A and B known and A, B, C and D now, C is asked first; if C is new, D is never
// asked. A failed list or profile request is passed over.
Task<std::optional<FriendCodeExchange::Profile>> FriendCodeExchange::findNewcomer(QStringList knownIds)
{
    const QStringList ids = (co_await GetFriendCdids()).value_or(QStringList());
    for (const QString &cdid : ids) {
        if (knownIds.contains(cdid))
            continue;
        // The caller already holds the loading sign.
        const auto data = co_await RequestFriendQueryCoroutine(
            quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(ownCdid(), cdid), {.showLoadingIcon = false});
        if (data && bodyOf(data->robotFriendProfile).isNew)
            co_return bodyOf(data->robotFriendProfile);
    }
    co_return std::nullopt;
}

Task<> FriendCodeExchange::ShowScanQRCodeCoroutine()
{
    reportView("FriendSceneAddScanQRCodeShow");
    // Permission and camera come before the panel, so a refusal never shows an empty scanner.
    if (!co_await openCamera())
        co_return;
    // The callback only closes the camera. The panel is hidden further down, once scan() has
    // returned.
    co_await m_ScanQRCodeCanvas->Show([this] { camera->close(); });
    // A null text means that no code was read. Whether the camera failed is asked separately at
    // the end, so an owner who merely closed the panel sees no error.
    const QString text = co_await camera->scan();
    camera->close();
    if (!text.isNull())
        reportView("FriendSceneAddScanQRCodeComplete");
    reportView("FriendSceneAddScanQRCodeHide");
    co_await m_ScanQRCodeCanvas->Hide();
    if (!text.isNull())
        co_await ConfirmAddFriendCoroutine(text);
    else if (camera->hasFailed())
        co_await tellError(QUOR_STR_ERR_GENERAL_CAMERA);
}

Task<bool> FriendCodeExchange::openCamera()
{
    const LoadingGuard loading;
    const bool isPermitted = co_await Util::PermissionUtility::CheckCameraPermission();
    // The camera is opened only with permission. The error below then tells a refused permission
    // from a camera that didn't open.
    if (isPermitted && co_await camera->open())
        co_return true;
    co_await tellError(isPermitted ? QUOR_STR_ERR_GENERAL_CAMERA : QUOR_STR_ERR_REGST_AND_PERMISSION_CAMERA);
    co_return false;
}

Task<> FriendCodeExchange::ConfirmAddFriendCoroutine(QString text)
{
    // The local checks come first: a text that is no code, or a robot that is already a friend,
    // costs no request.
    const auto body = QRCodeBody::fromCode(text);
    if (!body)
        co_return co_await tellError(QUOR_STR_ERR_ADD_FRIEND_QR_ADD_FRIEND);
    if (lists->isFriend(body->cdid))
        co_return co_await tellError(QUOR_STR_ERR_ADD_FRIEND_QR_FRIEND_NOW);
    const auto data = co_await RequestFriendQueryCoroutine(
        quorAPIRequest_AppSyncFriendQueryRobotProfileByQRCode(body->cdid, body->key));
    if (!data)
        co_return;
    if (bodyOf(data->robotProfileByQRCode).cdid.isEmpty())
        co_return co_await tellOfUselessAnswer();
    // The scanned body goes along because the registration sends its id and key again.
    co_await RequestAddFriendCoroutine(Util::Utility::ToRobotFriendProfile(bodyOf(data->robotProfileByQRCode)), *body);
}

Task<> FriendCodeExchange::RequestAddFriendCoroutine(Profile profile, QRCodeBody body)
{
    m_AddFriendConfirmText =
        textOf(QUOR_STR_GUD_ADD_FRIEND_QR_CONFIRM_ADD).replace("[FRIEND_NAME]", GetMivoName(profile, true));
    OpenQuestion confirmation(m_AddFriendConfirmPopup, BackKeyId_Popup3);
    // If the registration succeeds but the lists can't be read, the question stays open, and the
    // next OK sends the registration again. Should that one fail, the branch below checks whether
    // the two are friends already.
    while (co_await confirmation.answer()) {
        const quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByQRCode wish(app().cuid(), ownCdid(), body.cdid,
                                                                                 body.key);
        if (!co_await RequestFriendMutationCoroutine(wish)) {
            confirmation.closeAtOnce();
            if (co_await isFriendNow(body.cdid)) // The other owner was quicker, or the answer got lost.
                co_await lists->RequestTwoFriendListCoroutine();
            co_return;
        }
        if (co_await lists->RequestTwoFriendListCoroutine()) {
            confirmation.closeAtOnce();
            // Awaited, so the completion popup opens after the panel has gone.
            co_await m_AddFriendCanvas->Hide();
            co_return co_await ShowAddFriendCompletePopupCoroutine(profile);
        }
    }
    confirmation.close();
}

Task<> FriendCodeExchange::ShowAddFriendCompletePopupCoroutine(Profile profile)
{
    {
        const auto close = [this] { m_ScanQRCodeFriendProfilePopup->Hide(); };
        // The back key and the OK button share one way to close. The block ends this entry before
        // the souvenir question takes the same back key id.
        const BackEntry back(BackKeyId_Popup3, close);
        m_ScanQRCodeFriendProfilePopup->Show(profile, FriendProfilePopupManager::QRCode, {}, close);
        co_await untilClosed(m_ScanQRCodeFriendProfilePopup.data());
    }
    OpenQuestion souvenir(m_FriendSouvenirPopup, BackKeyId_Popup3, "1072/FriendSouvenirPopup/");
    // Either answer just closes the souvenir popup.
    co_await souvenir.answer();
    co_await souvenir.close();
}

#include "moc_code_exchange.cpp"
