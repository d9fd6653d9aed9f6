#pragma once

#include "core/state/session_hooks.h"
#include "server/queue/api_controller.h"
#include "server/testing/dropped_members.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/language.h"

// For tests of the requests themselves. What they set off in the rest of the app is noted in `events` instead.
class RequestTest : public SignedInTest {
public:
    RequestTest()
    {
        SessionHooks &hooks = shared<SessionHooks>();
        hooks.markPatrolling = [this](const QString &cdid) { events << "patrolling " + cdid; };
        hooks.authorizeUsageEvents = [this](const Secret &token) { authorizedWith = token; };
        hooks.showLostSessionPopup = [this](bool isRefused) {
            return showPopup(isRefused ? "re-sign-in popup" : "network popup");
        };
        hooks.signOut = [this](bool forgetsToken) { events << (forgetsToken ? "sign-out for good" : "sign-out"); };
    }

    static quorAPIController &queue() { return quorAPIController::Instance(); }
    ApiProc exchange(AnyRequest request) { return await(send(std::move(request))); }
    [[nodiscard]] bool runUntilDone(const ApiProc &proc)
    {
        return runUntil([&] { return proc->IsDone(); });
    }
    qsizetype received(const QString &pattern = {}) const { return cloud.requests(pattern).size(); }

    // A bare screen, in English, for the popups.
    void loadScreen()
    {
        speakEnglish();
        emptyScreens(*this, {Screens::Home, Screens::BootLogo});
        loadQml("import Mivo.Ui; AppScene {}");
    }
    // The states of the error popups shown since the last time this was asked: "eRetry".
    QString popupsShown()
    {
        QStringList states = logLines().filter("show error_popup:");
        states.replaceInStrings(QRegularExpression(".*:"), "");
        return states.mid(std::exchange(m_popupsSeen, states.size())).join(' ');
    }
    void confirmPopup()
    {
        advance(1);
        tapText("OK");
        advance(1);
    }

    // What the cloud got last: method, address, [token] and [key] for those headers, and the body.
    QString lastReceived() const
    {
        const standin::Request request = cloud.requests().value(received() - 1);
        const QString query = request.query.isEmpty() ? "" : '?' + request.query.toString(QUrl::FullyEncoded);
        const bool hasToken = request.headers["authorization"].startsWith("Bearer ");
        QStringList words{request.method, request.path + query, hasToken ? "[token]" : "",
                          request.headers.contains("x-api-key") ? "[key]" : "", QString::fromLatin1(request.body)};
        words.removeAll("");
        return words.join(' ');
    }

    // The request arrives as written, the cloud accepts it, and the answer can be read as the class says:
    // the record keeps every member of it but the `unread` ones.
    template <class Request>
    void expectExchange(const Request &request, const QString &onTheWire, const QString &unread = {})
    {
        SCOPED_TRACE(qPrintable(onTheWire));
        const ApiProc proc = exchange(request);
        EXPECT_EQ(lastReceived(), onTheWire);
        EXPECT_EQ(proc->status(), 200);
        if constexpr (!std::is_void_v<typename Request::ResponseBody>) {
            const auto record = proc->read<typename Request::ResponseBody>();
            ASSERT_TRUE(record);
            const auto sent = Json::read(proc->IAPI().GetResponseBytes());
            EXPECT_EQ(droppedMembers(sent.value_or(Json::Value()), Json::Value(*record)).join(' '), unread);
        }
    }

    const QString cuid = Cloud::ownerId, cdid = Cloud::robotId;
    QStringList events;
    Secret authorizedWith;

private:
    Task<> showPopup(QString popup)
    {
        events << popup;
        co_await seconds(1);
    }

    qsizetype m_popupsSeen = 0;
};
