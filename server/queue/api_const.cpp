/*
 * Turns the enums of methods and servers into names and configured addresses, and wraps the
 * configured credentials as secrets. Each call asks the configuration anew; nothing is kept here.
 */
#include "server/queue/api_const.h"

#include "engine/support/build.h"
#include "engine/support/config.h"

namespace quorAPIConst {
namespace {

// In the order of QUOR_API_TYPE, whose value is the index; NUM is 5, past the end, and gives an
// empty name.
constexpr const char *methodNames[] = {"POST", "GET", "DELETE", "PUT", "PATCH"};

constexpr const char *serverSettings[] = {
    "servers.QUOR_AUTH_SERVER",
    "servers.QUOR_AUTH_YUX_SERVER",
    "servers.QUOR_ACCOUNTS_YUX_SERVER",
    "servers.QUOR_AWSIOT_YUX_SERVER",
    "servers.QUOR_SERVIC_LINK_YUX_SERVER",
    "servers.QUOR_SERVER",
    "servers.QUOR_INITIALIZATION_SERVER",
    "servers.QUOR_CONTRACT_SERVER",
    "servers.QUOR_PHOTO_SERVER",
    "servers.QUOR_VIDEO_SERVER",
    "servers.QUOR_APP_VERSION_SERVER",
    "servers.QUOR_STATIC_SERVER",
    "servers.QUOR_COMMUNITY_SERVER",
    "servers.QUOR_VORLITH_SERVER",
    "servers.QUOR_NORVALE_SERVER",
    "servers.QUOR_HELMSPIRE_SERVER",
    "servers.QUOR_FRIEND_SERVER",
    "servers.QUOR_PURCHASE_SERVER",
    "servers.S2S_TOKEN_URL",
};
// Catches a missing or surplus name, but not two that are swapped: the order must follow Server.
static_assert(std::size(serverSettings) == S2S_TOKEN_URL + 1);

Secret developerSecret(const QString &setting)
{
    // Outside a developer build the setting isn't even looked up.
    return isDeveloperBuild ? Secret(Config::text(setting)) : Secret();
}

} // namespace

QString REQUEST_METHOD_NAME(QUOR_API_TYPE type)
{
    return size_t(type) < std::size(methodNames) ? methodNames[size_t(type)] : "";
}

QString addressOf(Server server)
{
    return Config::text(serverSettings[server]);
}

Secret QUOR_API_KEY()
{
    return Secret(Config::text("credentials.QUOR_API_KEY"));
}

Secret AccountsYUXAuthorization()
{
    // Encoded as a whole, so the setting must already hold name and password joined by a colon.
    return Secret("Basic " + Config::text("credentials.accountsClient").toUtf8().toBase64());
}

Secret S2SCredential()
{
    return developerSecret("credentials.s2sClient");
}

Secret S2SApiKey()
{
    return developerSecret("credentials.s2sApiKey");
}

} // namespace quorAPIConst
