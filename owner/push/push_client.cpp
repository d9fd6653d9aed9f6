#include "owner/push/push_client.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/support/config.h"
#include "server/queue/plain_request.h"

namespace {

constexpr auto tokenKey = "DesktopPushToken";
constexpr auto changesKey = "DesktopPushTopicChanges";
constexpr double timeout = 10;
constexpr int collectingPause = 2;

QString server()
{
    return Config::text("servers.PUSH_SERVER");
}

Secret token()
{
    return PlayerPref_Manager::GetSecret(tokenKey);
}

void setToken(const Secret &token)
{
    PlayerPref_Manager::SetSecret(tokenKey, token);
    PlayerPref_Manager::Save();
}

// Each is "METHOD topic", with the topic as it stands in an address.
QStringList unsentChanges()
{
    return PlayerPref_Manager::GetString(changesKey).split(',', Qt::SkipEmptyParts);
}

void keepUnsent(const QStringList &changes)
{
    if (changes.isEmpty())
        PlayerPref_Manager::DeleteKey(changesKey);
    else
        PlayerPref_Manager::SetString(changesKey, changes.join(','));
}

QString tokenAddress()
{
    return server() + "/tokens/" + QUrl::toPercentEncoding(token().reveal());
}

QString messagesAddress()
{
    return tokenAddress() + "/messages";
}

// Null when it failed.
Task<Json::Value> ask(QString method, QString address)
{
    const PlainAnswer answer = co_await plainRequest(method, address, timeout);
    co_return answer.failed() ? Json::Value() : Json::read(answer.bytes()).value_or(Json::Value());
}

PushMessage messageOf(const Json::Value &json)
{
    PushMessage message{.opened = json["opened"].toBool(),
                        .title = json["notification"]["title"].toString(),
                        .text = json["notification"]["body"].toString()};
    for (const auto &[key, value] : json["data"].toObject())
        message.data.insert(key, value.isString() ? value.toString() : Json::write(value));
    return message;
}

} // namespace

PushClient::PushClient()
{
    m_backgroundBeat.callOnTimeout(this, &PushClient::collectInBackground);
}

void PushClient::listen(std::function<void(const Secret &)> onToken, std::function<void(const PushMessage &)> onMessage)
{
    m_onToken = std::move(onToken);
    m_onMessage = std::move(onMessage);
    if (!m_collecting.isRunning() && !server().isEmpty())
        m_collecting = run(collectMessages());
}

Task<> PushClient::deleteToken()
{
    if (token().isEmpty())
        co_return;
    const QString address = tokenAddress();
    setToken({});
    co_await ask("DELETE", address);
}

Task<> PushClient::requestToken()
{
    if (token().isEmpty() && !m_fetchingToken.isRunning())
        m_fetchingToken = run(fetchToken());
    co_await m_fetchingToken;
}

Task<> PushClient::fetchToken()
{
    const Json::Value answer = co_await ask("POST", server() + "/tokens");
    const Secret issued(answer["token"].toString());
    if (issued.isEmpty())
        co_return;
    setToken(issued);
    if (m_onToken)
        m_onToken(issued);
}

void PushClient::change(const QString &method, const QString &topic)
{
    const QString encoded = QUrl::toPercentEncoding(topic);
    QStringList changes = unsentChanges();
    changes.removeIf([&](const QString &older) { return older.section(' ', 1) == encoded; });
    keepUnsent(changes << method + ' ' + encoded);
    startSending();
}

void PushClient::startSending()
{
    if (!m_sendingTopics.isRunning() && !unsentChanges().isEmpty())
        m_sendingTopics = run(sendTopicChanges());
}

Task<> PushClient::sendTopicChanges()
{
    co_await nextFrame();
    PlayerPref_Manager::Save();
    co_await requestToken();
    while (!unsentChanges().isEmpty() && !token().isEmpty()) {
        const QString change = unsentChanges().first();
        const QString address = tokenAddress() + "/topics/" + change.section(' ', 1);
        const PlainAnswer answer = co_await plainRequest(change.section(' ', 0, 0), address, timeout);
        if (answer.failed() && answer.status / 100 != 4) // A refusal would only be repeated.
            break;
        QStringList rest = unsentChanges();
        rest.removeOne(change);
        keepUnsent(rest);
    }
    PlayerPref_Manager::Save();
}

Task<> PushClient::collectMessages()
{
    if (!token().isEmpty())
        m_onToken(token());
    for (;;) {
        co_await requestToken();
        if (!token().isEmpty()) {
            if (PlayerPref_Manager::HasKey(changesKey))
                startSending();
            deliver((co_await plainRequest("GET", messagesAddress(), timeout)).bytes());
        }
        co_await seconds(collectingPause);
    }
}

// No frames run in the background, but that is when the owner needs the notifications.
void PushClient::suspended(bool inBackground)
{
    m_isInBackground = inBackground;
    if (inBackground && m_collecting.isRunning() && !token().isEmpty())
        m_backgroundBeat.start(std::chrono::seconds(collectingPause));
}

// Goes on after the return until the last answer has come, as its messages aren't given again.
void PushClient::collectInBackground()
{
    const double now = world().clock().real();
    if (!m_backgroundRequest.IsDone() && now < m_backgroundDeadline)
        return;
    const HttpAnswer answer = m_backgroundRequest.answer();
    m_backgroundRequest.Dispose();
    m_backgroundDeadline = 0;
    if (m_isInBackground) {
        m_backgroundRequest.Request(messagesAddress(), "GET", {}, {});
        m_backgroundDeadline = now + timeout;
    } else {
        m_backgroundBeat.stop();
    }
    deliver(answer.body.value_or(QByteArray()));
}

void PushClient::deliver(const QByteArray &answer)
{
    const Json::Value json = Json::read(answer).value_or(Json::Value());
    for (const Json::Value &message : json["messages"].toArray())
        m_onMessage(messageOf(message));
}
