/*
 * Reads a user's treasure hunt, digs, and allows another dig, with GET, POST and PUT on the same
 * path. GET and PUT are both answered with a TreasureHuntState, so the state after a change is
 * read like the state before it; POST is answered with the present. Both answer records are read
 * through readUnlessRefused().
 */
#pragma once

#include "server/queue/declared_request.h"
#include "server/shop/refused_answer.h"

// The shop server calls the treasure hunt "digdig".

struct TreasureHuntState {
    struct LocationInfo {
        int locationId = 0, locationRarity = 0;
        JSON_RECORD(locationId, locationRarity)
    };

    QString cuid;
    bool canDigdig = false;
    QList<LocationInfo> locationInfos;
    JSON_RECORD(cuid, canDigdig, locationInfos)

    static std::optional<TreasureHuntState> fromAnswer(const QByteArray &text)
    {
        return readUnlessRefused<TreasureHuntState>(text);
    }
};

API_REQUEST(
    quorAPIRequest_GetUsersTreasureHunt, TreasureHuntState, (QString cuid, int locationNum),
    Get(QUOR_PURCHASE_SERVER, "/users/{cuid}/digdig", {cuid}).query("locationNumber", locationNum).withApiKey());

struct quorAPIRequest_PostUsersTreasureHunt : DeclaredRequest {
    // The shape of the JSON text in `presentedDesc`. Both languages come together, and
    // description() takes one.
    struct ResponseBodyDesc {
        QString ja, en;
        JSON_RECORD(ja, en)
    };
    struct ResponseBody {
        QString cuid;
        bool justPresented = false;
        QString presentedId, presentedDesc, presentedImage;
        int presentedRarity = 0, maxRarity = 0;
        JSON_RECORD(cuid, justPresented, presentedId, presentedDesc, presentedImage, presentedRarity, maxRarity)

        // From `presentedDesc`, in the app's language; empty when that can't be read.
        QString description() const;
        static std::optional<ResponseBody> fromAnswer(const QByteArray &text)
        {
            return readUnlessRefused<ResponseBody>(text);
        }
    };

    // A rarity of 2 gives the body {"digdigRarity": 2}. Its range isn't checked here.
    quorAPIRequest_PostUsersTreasureHunt(QString cuid, int rarity)
        : DeclaredRequest(Post(QUOR_PURCHASE_SERVER, "/users/{cuid}/digdig", {cuid}).json({{"digdigRarity", rarity}}))
    {}
};

// Allows another dig. It carries the token of a quorAPIRequest_PostS2SToken in place of the user's.
class quorAPIRequest_PutUsersTreasureHunt : public DeclaredRequest {
public:
    using ResponseBody = TreasureHuntState;

    quorAPIRequest_PutUsersTreasureHunt(QString cuid, bool canDo, Secret s2sToken)
        : DeclaredRequest(Put(QUOR_PURCHASE_SERVER, "/users/{cuid}/digdig", {cuid}).json({{"canDigdig", canDo}})),
          m_s2sToken(std::move(s2sToken))
    {}
    // Works only on the finished object: while the base is under construction, the token isn't set
    // and this override isn't in force. A copy made as a plain DeclaredRequest would lose both.
    HeaderMap Header() const override { return quorAPIUtility::CreateHeader(true, false, m_s2sToken); }

private:
    Secret m_s2sToken;
};
