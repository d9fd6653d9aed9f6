/*
 * Packs bytes into gzip and unpacks them through zlib's streaming calls. Both directions share
 * drain, which calls deflate or inflate block by block and collects the output, while the z_stream
 * remembers how much input is left.
 */
#include "core/json/compress_function.h"

#include <QScopeGuard>

#include <limits>

#define ZLIB_CONST
#include <zlib.h>

namespace Util::CompressFunction {

namespace {

// In zlib, 16 on top of the window bits selects the gzip wrapper, so inflate refuses raw or zlib
// data.
constexpr int gzipWindowBits = MAX_WBITS + 16;
constexpr int defaultMemoryLevel = 8;

z_stream streamReading(const QByteArray &bytes)
{
    z_stream stream{};
    // The stream points into `bytes` without copying, so they must outlive it.
    stream.next_in = reinterpret_cast<const Bytef *>(bytes.constData());
    stream.avail_in = uInt(bytes.size());
    return stream;
}

// Runs `step` until the stream ends or fails, and answers with zlib's last status.
int drain(z_stream &stream, int (*step)(z_stream *, int), int flush, QByteArray &output, qint64 mostBytes)
{
    int status = Z_OK;
    // Z_OK means that there is more to do. Truncated input ends the loop too, because inflate
    // reports Z_BUF_ERROR once it can't get any further.
    while (status == Z_OK) {
        if (output.size() > mostBytes)
            return Z_MEM_ERROR;
        char block[4096];
        stream.next_out = reinterpret_cast<Bytef *>(block);
        stream.avail_out = sizeof block;
        status = step(&stream, flush);
        output.append(block, qsizetype(sizeof block - stream.avail_out));
    }
    return status;
}

} // namespace

QByteArray Compress(const QByteArray &bytes)
{
    z_stream stream = streamReading(bytes);
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindowBits, defaultMemoryLevel, Z_DEFAULT_STRATEGY);
    QByteArray gzip;
    drain(stream, deflate, Z_FINISH, gzip, std::numeric_limits<qint64>::max());
    deflateEnd(&stream);
    return gzip;
}

std::optional<QByteArray> Decompress(const QByteArray &gzip, qint64 mostBytes)
{
    z_stream stream = streamReading(gzip);
    inflateInit2(&stream, gzipWindowBits);
    const auto release = qScopeGuard([&] { inflateEnd(&stream); });
    QByteArray bytes;
    // A stream may hold several members, one after the other.
    while (drain(stream, inflate, Z_NO_FLUSH, bytes, mostBytes) == Z_STREAM_END) {
        if (stream.avail_in == 0)
            return bytes;
        // Keeps next_in and avail_in, so the next member starts right after the last one.
        inflateReset(&stream);
    }
    return std::nullopt;
}

} // namespace Util::CompressFunction
