#pragma once

#include "core/util/enum_name.h"

// Where downloadable content lies on the static server.
namespace ServerDataUtility {

enum class ServerDirectory {
    seasonality,
    purchase_divided,
    books,
    photoframes,
    fashions,
    currency,
    messagecards,
    tavlin
};
enum class ServerDataAccessMode { Server, StreamingAssets, DebugServer, DirectAccess };

inline const QString ServerDataEnvPath = "public/mobileapp/baseline_assetbundle";

constexpr ServerDataAccessMode AccessMode()
{
    return ServerDataAccessMode::Server;
}

constexpr bool IsDirectAccessMode()
{
    return AccessMode() == ServerDataAccessMode::DirectAccess;
}

inline QString GetServerDirName(ServerDirectory directory)
{
    return enumName(directory) + "_v2022";
}

// `path` begins with a slash, and so does the result.
inline QString GetFixPathByServerDirectory(ServerDirectory directory, const QString &path)
{
    return '/' + GetServerDirName(directory) + path;
}

} // namespace ServerDataUtility

using ServerDataUtility::ServerDirectory;
