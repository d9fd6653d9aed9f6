#pragma once

#include <QByteArray>

#include <optional>

namespace Util::CompressFunction {

// One gzip member at the default level.
QByteArray Compress(const QByteArray &bytes);

// Nothing for what isn't a whole gzip stream, or would grow beyond 16 MB.
std::optional<QByteArray> Decompress(const QByteArray &gzip);

} // namespace Util::CompressFunction
