#include "core/prefs/player_pref_manager.h"
#include "server/rest/robot_requests.h"
#include "server/testing/request_fixture.h"
#include "server/tokens/token_manager.h"
#include "ui/loading/loading_icon.h"

using enum quorAPITokenManager::QUOR_TOKEN_STATE;

namespace {

class Token : public RequestTest {
public:
    static quorAPITokenManager &manager() { return quorAPITokenManager::Instance(); }
    static quorAPIParam &session() { return shared<quorAPIParam>(); }
    ApiProc askStatus()
    {
        return queue().Request(quorAPIRequest_GetRobotsSystemStatus(cdid), quorAPIController::MIDDLE, true, false);
    }
    Secret signInToken(bool needsActivation)
    {
        return Secret(cloud.tokens().signInToken("session-1", needsActivation));
    }

    const QStringList refused{"re-sign-in popup", "sign-out for good"}, unreachable{"network popup", "sign-out"};
    const Response invalidToken = Response::failure(400, "AUTH_INVALID_TOKEN", "");
    const Response needsActivation = Response::failure(400, "ACCOUNT_NEED_ACTIVATION", "");
};

TEST_F(Token, SignsInAlsoByWayOfAnActivation)
{
    for (const bool needsActivation : {false, true}) {
        session() = {.ssid = Secret("session-1")};
        const Secret token = signInToken(needsActivation);
        EXPECT_TRUE(await(manager().updateToken(token)));

        EXPECT_EQ(received("/activation"), needsActivation);
        EXPECT_EQ(session().cuid, cuid);
        EXPECT_EQ(manager().sub, cuid);
        EXPECT_TRUE(manager().IsEnableRefreshToken());
        EXPECT_EQ(PlayerPref_Manager::GetString("SIGNIN"), session().refreshToken.reveal());
        EXPECT_EQ(PlayerPref_Manager::GetString("SIGNIN_SSID"), "session-1");
        EXPECT_TRUE(authorizedWith == session().idToken);
        EXPECT_TRUE(exchange(quorAPIRequest_GetRobotsSystemStatus(cdid))->IsSuccess());
        for (const Secret &secret : {token, session().idToken, session().refreshToken, session().ssid})
            EXPECT_FALSE(hasLogged(secret.reveal()));
    }
}

TEST_F(Token, TwoRefusalsInOneFrameStartOneRefreshAndOthersWaitForIt)
{
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.delay("/federated_token", 2);
    const ApiProc first = askStatus(), second = askStatus();
    advance(1);
    const ApiProc third = askStatus();
    advance(1.2);

    EXPECT_TRUE(first->IsSuccess() && second->IsSuccess() && third->IsSuccess());
    EXPECT_EQ(received("/federated_token"), 1);
    EXPECT_EQ(received("/systemStatus"), 5);
}

TEST_F(Token, ALongWaitForANewOneIsShownWithoutHoldingTheOwnerUp)
{
    using Util::Utility::IsShowLoadingIcon;
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.fail("/federated_token", 503);
    loadScreen();
    askStatus();
    advance(2.5);
    EXPECT_FALSE(IsShowLoadingIcon());
    advance(1);
    EXPECT_TRUE(IsShowLoadingIcon());
    loadScreen();
    advance(0.1);
    EXPECT_TRUE(IsShowLoadingIcon() && !UIDisabledManager::Enable());

    cloud.switches.clear();
    EXPECT_TRUE(runUntil([] { return !IsShowLoadingIcon(); }));
    EXPECT_EQ(manager().tokenState(), STABLE);
}

TEST_F(Token, ARefusalOfAnOlderTokenStartsNoFurtherRefresh)
{
    cloud.tokens().expire(Tokens::Id);
    cloud.switches.delay("/systemStatus", 2, 1);
    const ApiProc slow = askStatus();
    step(2);
    askStatus();
    ASSERT_TRUE(runUntilDone(slow));
    EXPECT_TRUE(slow->IsSuccess());
    EXPECT_EQ(received("/federated_token"), 1);
}

TEST_F(Token, ARequestThatStaysRefusedIsSentOnceASecondUntilItsTimeIsUp)
{
    cloud.switches.fail("/systemStatus", 401);
    const ApiProc proc = askStatus();
    advance(0.9);
    EXPECT_EQ(received("/systemStatus"), 2);
    ASSERT_TRUE(runUntilDone(proc));
    EXPECT_TRUE(proc->IsTimeout());
    EXPECT_NEAR(received("/systemStatus"), 21, 1);

    const ApiProc paused = askStatus();
    advance(0.5);
    paused->Cancel();
    step();
    EXPECT_TRUE(paused->IsDone());
}

TEST_F(Token, AnInvalidTokenIsOfferedOnceASecondForThirtySeconds)
{
    cloud.switches.answer("/federated_token", invalidToken, 10);
    EXPECT_TRUE(await(manager().updateToken()));
    EXPECT_NEAR(clock.real(), 10.5, 0.5);
    EXPECT_EQ(events, QStringList());

    cloud.tokens().expire(Tokens::Refresh);
    manager().RequestUpdateToken();
    advance(29.9);
    EXPECT_EQ(events, QStringList());
    advance(2.5);
    EXPECT_EQ(events, refused);
    EXPECT_EQ(manager().tokenState(), ERROR);
}

TEST_F(Token, ARefusalFromBeforeAStayInTheBackgroundDoesNotEndTheSession)
{
    cloud.switches.answer("/federated_token", invalidToken, 1);
    manager().RequestUpdateToken();
    clock.skip(60);
    advance(3);
    EXPECT_EQ(events, QStringList());
    EXPECT_EQ(manager().tokenState(), STABLE);
}

TEST_F(Token, AMissingTokenIsNotOfferedAgain)
{
    session() = {};
    EXPECT_FALSE(await(manager().updateToken()));
    EXPECT_EQ(received("/federated_token"), 1);
}

TEST_F(Token, OnlyARefusalForgetsTheRefreshTokenAndIsToldAtOnce)
{
    const struct {
        std::function<void()> mishap;
        QStringList ending;
    } cases[] = {
        {[&] { cloud.switches.fail("/federated_token", 400); }, refused},
        {[&] { cloud.switches.fail("/federated_token", 401); }, refused},
        {[&] { cloud.switches.answer("/federated_token", needsActivation); }, refused},
        {[&] { cloud.switches.fail("/federated_token", 503); }, unreachable},
        {[&] { cloud.switches.drop("/federated_token"); }, unreachable},
        {[&] { cloud.switches.hold("/federated_token"); }, unreachable},
        {[&] { cloud.switches.answer("/federated_token", Response(QJsonObject())); }, unreachable},
        {[&] { fakePhone.state.network = Phone::Network::None; }, unreachable},
    };
    for (const auto &[mishap, ending] : cases) {
        SCOPED_TRACE(&ending - &cases[0].ending);
        cloud.switches.clear();
        events.clear();
        mishap();
        const double began = clock.now();
        manager().RequestUpdateToken();
        ASSERT_TRUE(runUntil([&] { return !events.isEmpty(); }));
        EXPECT_EQ(clock.now() - began < 1, ending == refused);
        EXPECT_EQ(events.size(), 1);
        EXPECT_FALSE(await(manager().updateToken()));
        EXPECT_EQ(events, ending);
    }
}

TEST_F(Token, APassingFaultOfEitherExchangeCostsOnlyTime)
{
    for (const char *path : {"/federated_token", "/activation"}) {
        const std::function<void()> mishaps[] = {
            [&] { cloud.switches.fail(path, 502, 2); },
            [&] { cloud.switches.drop(path, 2); },
            [&] { cloud.switches.hold(path, 1); },
            [&] { cloud.switches.answer(path, Response(QJsonObject()), 2); },
        };
        for (const auto &mishap : mishaps) {
            SCOPED_TRACE(path);
            mishap();
            EXPECT_TRUE(await(manager().updateToken(signInToken(true), Secret("session-1"))));
        }
    }
    EXPECT_EQ(events, QStringList());
}

TEST_F(Token, ARefreshWithoutANewRefreshTokenKeepsTheOldOne)
{
    const Secret before = session().refreshToken;
    cloud.switches.answer("/federated_token", Response(QJsonObject{{"id_token", "new"}}));
    EXPECT_TRUE(await(manager().updateToken()));
    EXPECT_EQ(session().idToken.reveal(), "new");
    EXPECT_TRUE(session().refreshToken == before);
    EXPECT_EQ(PlayerPref_Manager::GetString("SIGNIN"), before.reveal());
}

TEST_F(Token, ASignOutAtAnyMomentOfAnUpdateIsNotUndone)
{
    for (int framesBefore = 0; framesBefore < 80; ++framesBefore) {
        SCOPED_TRACE(framesBefore);
        cloud.switches.clear();
        cloud.switches.answer("/federated_token", invalidToken, 1);
        manager().RequestUpdateToken(signInToken(true), Secret("session-1"));
        step(framesBefore, 0.25);
        if (!manager().isTokenUpdating())
            return;

        queue().CancelAll();
        session() = {};
        authorizedWith = Secret("untouched");
        step(2);
        EXPECT_EQ(manager().tokenState(), STABLE);
        EXPECT_TRUE(session().refreshToken.isEmpty());
        EXPECT_EQ(authorizedWith.reveal(), "untouched");
        EXPECT_EQ(events, QStringList());
    }
    FAIL() << "The update never ended";
}

TEST_F(Token, RefreshesWhenTheUsageEventsAskForIt)
{
    int asked = 0;
    shared<SessionHooks>().takeUsageEventsWishForToken = [&] { return ++asked == 2; };
    queue();
    advance(3.5);
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(received("/federated_token"), 1);
}

TEST_F(Token, ReadsUnpaddedPayloadsInTheUrlAlphabet)
{
    const auto claims = quorAPITokenManager::GetTokenPayload(Secret("head.eyJzdWIiOiI_Pz8-Pj4ifQ.signature"));
    ASSERT_TRUE(claims);
    EXPECT_EQ((*claims)["sub"].toString(), R"(???>>>)");
    EXPECT_FALSE(quorAPITokenManager::GetTokenPayload(Secret("no token")));
}

} // namespace
