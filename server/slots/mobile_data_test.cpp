/*
 * Drives saved-data slots through fetch, push and delete against a simulated cloud. Each slot
 * joins a repository to an owner's id. The tests store a tap count in the cached record, run a
 * request, and then look at the record, its dirty flag and what the cloud received. The fixture's
 * two slots use the two text encodings, compressed and with a header, so shared steps cover both.
 */
#include "core/json/compress_function.h"
#include "server/slots/play_slots.h"
#include "server/testing/signed_in_fixture.h"

using quor_06_play::PlayLearnData;

namespace {

using Pointer = MobileDataPointer<PlayLearnData>;

const QByteArray sevenTaps =
    R"({"data":{"contacts":{"tap":{"count":7},"stroke":{"count":0},"ball":{"count":0},"bone":{"count":0}}}})";

class Slots : public SignedInTest {
public:
    static void storeTaps(const Pointer &slot, int count)
    {
        // A cached record is the base for the edit; an empty slot starts from the default, whose
        // counts are 0.
        const auto record = slot.Find() ? slot.Find() : PlayLearnData::CreateDefault();
        record->contacts.tap.count = count;
        slot.Store(record);
    }

    Pointer contacts{std::make_shared<RobotsPlayContactsRepository>(), Cloud::robotId};
    Pointer older{std::make_shared<UsersPlayLearnRepository>(), Cloud::ownerId};
};

TEST_F(Slots, AreWrittenReadAndDeleted)
{
    for (const Pointer &slot : {contacts, older, Pointer(std::make_shared<RobotsPlayLearnRepository>(), Cloud::robotId),
                                Pointer(std::make_shared<UsersPlayContactsRepository>(), Cloud::ownerId)}) {
        await(slot.Fetch());
        EXPECT_EQ(slot.LastFetchedProc()->status(), 404);
        EXPECT_FALSE(slot.Find());

        storeTaps(slot, 7);
        await(slot.Push());
        EXPECT_FALSE(slot.FindState()->IsDirty);

        // The unsent 8 is there to be overwritten: a successful fetch replaces even an edited
        // record with the server's 7.
        storeTaps(slot, 8);
        await(slot.Fetch());
        EXPECT_EQ(slot.Find()->contacts.tap.count, 7);
        await(slot.Delete());
        EXPECT_FALSE(slot.FindState());
    }

    const auto written = [&](const char *slot) {
        return cloud.requests(slot).first().json["mobileData"].toString().toUtf8();
    };
    // The compressed form is compared after unpacking, so the test doesn't depend on the exact
    // compressed bytes.
    const QByteArray compressed = written("PUT /robots/mivo-1/mobileData/playContacts$");
    EXPECT_EQ(Util::CompressFunction::Decompress(QByteArray::fromBase64(compressed)), sevenTaps);
    // Here the record's JSON is a string within JSON, so each of its quotes gets a backslash.
    EXPECT_EQ(written("PUT /users/owner-1/mobileData/vmivoPlayLearn$"),
              R"({"header":{"type":"json"},"body":")" + QByteArray(sevenTaps).replace('"', "\\\"") + "\"}");
}

TEST_F(Slots, KeepAnEditMadeDuringAPush)
{
    for (const Pointer &slot : {contacts, older}) {
        storeTaps(slot, 1);
        cloud.switches.delay("PUT", 1, 1);
        const TaskHandle push = tasks().run(slot.Push());
        // Time has to pass before the second edit. Otherwise the push would not have read its body
        // yet and would carry the 2, as in the next test.
        advance(0.5);
        storeTaps(slot, 2);
        ASSERT_TRUE(runUntil([&] { return !push.isRunning(); }));

        EXPECT_TRUE(slot.LastPushedProc()->IsSuccess());
        // The push succeeded with the 1, so the flag must stay up or the 2 would not count as
        // unsent.
        EXPECT_TRUE(slot.FindState()->IsDirty);
        EXPECT_EQ(slot.Find()->contacts.tap.count, 2);
    }
}

TEST_F(Slots, SendAnEditMadeBeforeTheBodyWasRead)
{
    storeTaps(contacts, 1);
    // The push has started but not yet read the record, so it carries the 2 stored next and may
    // clear the flag.
    tasks().run(contacts.Push());
    storeTaps(contacts, 2);
    advance(1);
    EXPECT_FALSE(contacts.FindState()->IsDirty);
    EXPECT_EQ(contacts.Find()->contacts.tap.count, 2);
}

TEST_F(Slots, LetNeitherAFailureNorAnUnreadableTextTouchTheCache)
{
    // The texts fail at different stages; the last two have a header type in the wrong letter case
    // and a body that is incomplete JSON.
    const std::pair<Pointer, const char *> cases[] = {
        {contacts, "?!"},
        {contacts, "bm90IGd6aXA="},
        {older, "nonsense"},
        {older, R"({"header":{"type":"JSON"},"body":"{\"data\":{}}"})"},
        {older, R"({"header":{"type":"json"},"body":"{"})"},
    };
    for (const auto &[slot, text] : cases) {
        storeTaps(slot, 3);
        cloud.switches.answer("GET", QJsonObject{{"mobileData", text}}, 1);
        await(slot.Fetch());
        // Two failures, one for the push and one for the delete.
        cloud.switches.fail("mobileData", 500, 2);
        await(slot.Push());
        await(slot.Delete());
        EXPECT_TRUE(slot.FindState()->IsDirty) << text;
        EXPECT_EQ(slot.Find()->contacts.tap.count, 3) << text;
    }
    EXPECT_TRUE(hasLogged("Non supported MobileData type : JSON"));
}

TEST_F(Slots, SendNothingWithoutAnIdOrARecord)
{
    // Three ways to have nothing to send: no stored record, a pointer without an id, and an empty
    // id.
    await(contacts.Push());
    await(Pointer().Fetch());
    await(contacts.Repository->Delete(""));
    EXPECT_TRUE(cloud.requests().isEmpty());
    EXPECT_FALSE(contacts.LastPushedProc());
}

} // namespace
