/*
 * Matches the phone's push topics to region, language and user, and passes opened messages on as
 * news. SetSignIn and SetEnable just record what is wanted; the topics move when SetEnableCore
 * runs, either straight from ApplySettings or once a token has arrived. The user's id, the switch
 * and the language are kept in the preferences, while the sign-in flag and the token that
 * ApplySettings looks at last for this run.
 */
#include "owner/push/fcm_controller.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "owner/links/deep_link_manager.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"

namespace {

constexpr auto enableKey = "FCMTokenEnable";
constexpr auto tokenKey = "FCMTokenId";
constexpr auto languageKey = "FCMLanguage";
constexpr auto userKey = "FCMcuid";

// The audience is a user's id, or a region as "JP-all".
QString topicOf(const QString &audience, const QString &languageTag)
{
    // The audience "JP-all" with the tag "ja-JP" gives kelvo_zr_JP-all_ja-JP.
    return "kelvo_zr_" + audience + '_' + languageTag;
}

// The news record of an opened message; empty when it has none.
QString newsOf(const QMap<QString, QString> &data)
{
    // A ready record under "message" wins over the separate fields. As the map is const, a missing
    // cdid reads as an empty text and adds no entry.
    if (data.contains("message"))
        return data["message"];
    if (data.contains("messageId"))
        return Util::ShrinkJson::ToJson(DeepLinkManager::NewsData{data["messageId"], data["cdid"]});
    return {};
}

} // namespace

void FCMController::registerHandlers()
{
    PushClient::Instance().listen(std::bind_front(&FCMController::OnTokenReceived, this),
                                  std::bind_front(&FCMController::OnMessageReceived, this));
}

void FCMController::OnTokenReceived(const Secret &token)
{
    // ApplySettings looks at this member and not at the stored copy, so from here on it can set
    // the topics without a renewal.
    OnTokenReceivedToken = token;
    PlayerPref_Manager::SetSecret(tokenKey, token);
    SetEnableCore();
}

void FCMController::OnMessageReceived(const PushMessage &message)
{
    if (!message.opened)
        shared<PushServices>().showNotification(message);
    OnPushNotificationReceived(message.opened, message.data);
}

void FCMController::OnPushNotificationReceived(bool opened, const QMap<QString, QString> &data)
{
    // A message that has merely arrived stops here; its notification is shown by
    // OnMessageReceived. Launch extras come in from DeepLinkManager already marked as opened.
    if (!opened)
        return;
    const QString news = newsOf(data);
    DeepLinkManager::Instance().ReceiveNews(news);
    // The opening is logged even when ReceiveNews has dropped the news in favour of a pending
    // link, but not without a message id.
    if (const auto record = Json::read<DeepLinkManager::NewsData>(news); record && !record->messageId.isEmpty())
        ActionLogController::Instance().SendAction_PushOpenNews(record->messageId);
}

bool FCMController::IsGoogleServiceAvailable() const
{
    return shared<PushServices>().status() == PushServices::available;
}

void FCMController::CheckGoogleServiceAvailable()
{
    if (IsGoogleServiceAvailable())
        return;
    // Forgets an earlier cancel, so that the flag speaks for the dialog shown now.
    m_isDialogCanceled = false;
    shared<PushServices>().showErrorDialog(shared<PushServices>().status(), [this] { m_isDialogCanceled = true; });
}

void FCMController::SetSignIn(bool enable, const QString &cuid)
{
    // The flag starts as false in each run, so until this is called with true, SetEnableCore
    // leaves the topics of the stored user.
    m_isSignIn = enable;
    PlayerPref_Manager::SetString(userKey, cuid);
    PlayerPref_Manager::Save();
}

void FCMController::SetEnable(bool enable)
{
    PlayerPref_Manager::SetBool(enableKey, enable);
    PlayerPref_Manager::Save();
}

bool FCMController::IsEnable() const
{
    // Notifications count as wanted until SetEnable has stored something else.
    return PlayerPref_Manager::GetBool(enableKey, true);
}

bool FCMController::IsChangeLanguage() const
{
    // Reads as -1 while no language is stored; SetEnableCore writes the value that is compared
    // here.
    return PlayerPref_Manager::GetInt(languageKey, -1) != int(quor00_TextManager::GetSystemLanguage());
}

bool FCMController::ApplySettings(bool withToken)
{
    // True can also mean that a renewal has just begun: the topics then change later, when
    // OnTokenReceived calls SetEnableCore.
    if (!withToken || !OnTokenReceivedToken.isEmpty())
        SetEnableCore();
    else if (IsApplySettings())
        return false;
    else
        m_renewal = run(ApplySettingsCoroutine());
    return true;
}

Task<> FCMController::ApplySettingsCoroutine()
{
    // The delete has to be over before the request starts, or it could take away the new token.
    co_await PushClient::Instance().deleteToken();
    co_await PushClient::Instance().requestToken();
}

void FCMController::SetEnableCore()
{
    PlayerPref_Manager::SetInt(languageKey, int(quor00_TextManager::GetSystemLanguage()));
    PlayerPref_Manager::Save();

    // The server words the owner's personal messages in this language.
    if (GlobalParams::IsSignIn()) {
        const QString tag = quor00_TextManager::GetSystemLanguageBCP47();
        // The request carries the language tag and leaves the other settings empty. With en-US
        // stored and the phone in Japanese it sends ja-JP; an empty stored locale sends nothing.
        if (!app().userSetting.locale.isEmpty() && app().userSetting.locale != tag)
            quorAPIController::Instance().Request(quorAPIRequest_PutUsersSettings(app().cuid(), {}, {}, {}, {}, tag));
    }

    // In the US with a Japanese phone this joins kelvo_zr_US-all_ja-JP and leaves the other three
    // region topics. When notifications are off, the empty audience matches none, and all four are
    // left.
    joinOnly(IsEnable() ? enumName(UserRegion::GetCurrRegion()) + "-all" : QString(), {"JP-all", "US-all"});
    // The id comes from the preferences and not from the session, so the topics of a user who has
    // signed out can still be named and left.
    if (const QString cuid = PlayerPref_Manager::GetString(userKey); !cuid.isEmpty())
        joinOnly(IsEnable() && m_isSignIn ? cuid : QString(), {cuid});
}

// Of the topics of `audiences`, joins that of `audience` in the app's language, if there is one, and leaves the rest.
void FCMController::joinOnly(const QString &audience, const QStringList &audiences)
{
    QStringList topics;
    for (const QString &each : audiences)
        topics << topicOf(each, "ja-JP") << topicOf(each, "en-US");
    // removeOne finds the topic and takes it off the list in one step, so that the loop below
    // doesn't leave what was just joined. An empty audience isn't on the list, and nothing is
    // joined.
    if (const QString own = topicOf(audience, quor00_TextManager::GetSystemLanguageBCP47()); topics.removeOne(own))
        Subscribe(own);
    for (const QString &topic : std::as_const(topics))
        Unsubscribe(topic);
}

void FCMController::CheckAndPutNotificationEnable()
{
    if (GlobalParams::IsSignIn() && app().userSetting.notificationEnable != true)
        run(PutNotificationEnableCoroutine());
}

Task<> FCMController::PutNotificationEnableCoroutine()
{
    // The id is kept from before the wait: if another user is signed in by the time the answer
    // comes, their settings must not be changed by it.
    const QString cuid = app().cuid();
    const ApiProc proc = co_await send(quorAPIRequest_PutUsersSettings(cuid, {}, {}, {}, true, {}));
    if (proc->IsSuccess() && app().cuid() == cuid)
        app().SetUserNotificationEnable(true);
}

void FCMController::Subscribe(const QString &topic)
{
    Log::debug("[FCMController] Subscribe " + topic);
    PushClient::Instance().subscribe(topic);
}

void FCMController::Unsubscribe(const QString &topic)
{
    Log::debug("[FCMController] Unsubscribe " + topic);
    PushClient::Instance().unsubscribe(topic);
}
