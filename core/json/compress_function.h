#pragma once

#include <QByteArray>

#include <optional>

namespace Util::CompressFunction {

// One gzip member at the default level.
QByteArray Compress(const QByteArray &bytes);

// Nothing for what isn't a whole gzip stream, or would grow beyond `mostBytes`.
std::optional<QByteArray> Decompress(const QByteArray &gzip, qint64 mostBytes = 16 << 20);

} // namespace Util::CompressFunction
