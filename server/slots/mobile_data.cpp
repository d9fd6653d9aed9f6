/*
 * Turns the JSON of a record into the text of a slot and back, and builds the requests that carry
 * it. The configuration alone decides the encoding, so a slot must be read with the one it was
 * written in. A request with content asks for it each time its body is built.
 */
#include "server/slots/mobile_data.h"

#include "core/json/compress_function.h"
#include "engine/support/log.h"

namespace {

constexpr auto jsonType = "json";

// The record's JSON is kept as a string in `body`, not as an object:
// {"header":{"type":"json"},"body":"{...}"}.
struct MobileDataWithHeader {
    struct Header {
        QString type;
        JSON_RECORD(type)
    };

    Header header;
    QString body;
    JSON_RECORD(header, body)
};

std::optional<QByteArray> decodeCompressed(const QString &text)
{
    // Without this flag Qt skips characters that aren't Base64 and decodes the rest, so damaged
    // text would get further.
    const auto gzip = QByteArray::fromBase64Encoding(text.toLatin1(), QByteArray::AbortOnBase64DecodingErrors);
    const auto json = gzip ? Util::CompressFunction::Decompress(*gzip) : std::nullopt;
    if (!json)
        Log::error("The MobileData is not gzip in Base64");
    return json;
}

std::optional<QByteArray> decodeWithHeader(const QString &text)
{
    const auto stored = Json::read<MobileDataWithHeader>(text);
    // Another type is refused, since its body may not be JSON.
    if (stored && stored->header.type == jsonType)
        return stored->body.toUtf8();
    Log::error(stored ? "Non supported MobileData type : " + stored->header.type : "The MobileData is not JSON");
    return std::nullopt;
}

const char *pathOf(MobileDataConfig::Owner owner)
{
    return owner == MobileDataConfig::Owner::User ? "/users/{cuid}/mobileData/{key}"
                                                  : "/robots/{cdid}/mobileData/{key}";
}

} // namespace

QString MobileDataConfig::EncodeToMobileDataText(const QByteArray &json) const
{
    return encoding == Encoding::Compressed ? Util::CompressFunction::Compress(json).toBase64()
                                            : Json::write(MobileDataWithHeader{{jsonType}, json});
}

std::optional<QByteArray> MobileDataConfig::DecodeFromMobileDataText(const QString &text) const
{
    return encoding == Encoding::Compressed ? decodeCompressed(text) : decodeWithHeader(text);
}

MobileDataRequest::MobileDataRequest(quorAPIConst::QUOR_API_TYPE type, const MobileDataConfig &config,
                                     const QString &ownerId, Content content)
    : DeclaredRequest({type, QUOR_SERVER, pathOf(config.owner), {ownerId, config.MobileKey}}),
      m_config(config),
      m_content(std::move(content))
{}

std::optional<QByteArray> MobileDataRequest::Body() const
{
    // Reading and deleting pass no content, so they are sent without a body.
    if (!m_content)
        return std::nullopt;
    return Json::write(Json::Object{{"mobileData", m_config.EncodeToMobileDataText(m_content())}});
}
