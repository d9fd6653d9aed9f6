#pragma once

#include "server/queue/declared_request.h"

// A kind of slot: one text that the gateway keeps for the app under a key, for each user or for each robot.
struct MobileDataConfig {
    enum class Owner { User, Robot };
    // The text doesn't say which it is in.
    enum class Encoding { Compressed, WithHeader };

    const char *MobileKey;
    Owner owner;
    Encoding encoding;

    // Between the JSON of a MobileDataContent and the slot's text. What can't be decoded is logged.
    QString EncodeToMobileDataText(const QByteArray &json) const;
    std::optional<QByteArray> DecodeFromMobileDataText(const QString &text) const;
};

template <class Record> struct MobileDataContent {
    std::shared_ptr<Record> data;
    JSON_RECORD(data)
};

// The answer to reading and to writing, with the one id or the other.
struct MobileDataResponse {
    QString cuid;
    QString cdid;
    QString mobileData;
    double updatedAt = 0;
    JSON_RECORD(cuid, cdid, mobileData, updatedAt)
};

class MobileDataRequest : public DeclaredRequest {
public:
    // Gives the JSON of the content, and is asked at every send.
    using Content = std::function<QByteArray()>;

    MobileDataRequest(quorAPIConst::QUOR_API_TYPE type, const MobileDataConfig &config, const QString &ownerId,
                      Content content = {});
    std::optional<QByteArray> Body() const override;

private:
    MobileDataConfig m_config;
    Content m_content;
};
