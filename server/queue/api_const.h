#pragma once

#include "engine/support/secret.h"

namespace quorAPIConst {

enum class QUOR_API_TYPE { POST, GET, DELETE, PUT, PATCH, NUM };
using enum QUOR_API_TYPE;

// Empty for what is no method.
QString REQUEST_METHOD_NAME(QUOR_API_TYPE type);

// The settings of these names under "servers" in the configuration.
enum Server {
    QUOR_AUTH_SERVER,
    QUOR_AUTH_YUX_SERVER,
    QUOR_ACCOUNTS_YUX_SERVER,
    QUOR_AWSIOT_YUX_SERVER,
    QUOR_SERVIC_LINK_YUX_SERVER,
    QUOR_SERVER,
    QUOR_INITIALIZATION_SERVER,
    QUOR_CONTRACT_SERVER,
    QUOR_PHOTO_SERVER,
    QUOR_VIDEO_SERVER,
    QUOR_APP_VERSION_SERVER,
    QUOR_STATIC_SERVER,
    QUOR_COMMUNITY_SERVER,
    QUOR_VORLITH_SERVER,
    QUOR_NORVALE_SERVER,
    QUOR_HELMSPIRE_SERVER,
    QUOR_FRIEND_SERVER,
    QUOR_PURCHASE_SERVER,
    S2S_TOKEN_URL,
};

// Origin and base path.
QString addressOf(Server server);

Secret QUOR_API_KEY();
Secret AccountsYUXAuthorization();
// These two are empty except in a developer build whose own configuration file gives them.
Secret S2SCredential();
Secret S2SApiKey();

inline constexpr auto FEDERATED_GRANT_TYPE_SIGNIN = "signin_token";
inline constexpr auto FEDERATED_GRANT_TYPE_REFRESH = "refresh_token";
inline constexpr auto FEDERATED_ISSURE = "yux-auth";

inline constexpr auto ERROR_ACCOUNT_NEED_ACTIVATION = "ACCOUNT_NEED_ACTIVATION";
inline constexpr auto ERROR_AUTH_INVALID_TOKEN = "AUTH_INVALID_TOKEN";
inline constexpr auto FORBIDDEN_ERROR_CODE_PATROLLING = "patrolling";

inline constexpr double GENERAL_PROC_TIME_OUT = 20;
inline constexpr double GENERAL_REQUEST_TIME_OUT = 20;
// Keeps a server that goes on refusing a token from being asked every frame.
inline constexpr double REFUSED_TOKEN_PAUSE = 1;
inline constexpr int QUOR_API_PARALLEL_MAX = 16;

} // namespace quorAPIConst
