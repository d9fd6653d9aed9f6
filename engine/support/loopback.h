#pragma once

#include <QHostAddress>
#include <QUrl>

// Whether the address is one of this machine's own.
inline bool isLoopback(const QUrl &url)
{
    return url.host() == "localhost" || QHostAddress(url.host()).isLoopback();
}
