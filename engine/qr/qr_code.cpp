/*
 * Turns text into a QR code image and back with ZXing. Both functions work on their own local
 * objects only. Failure comes back as a null image or a null string, not as an exception from the
 * encoder.
 */
#include "engine/qr/qr_code.h"

#include "engine/support/log.h"

#define ZX_USE_UTF8
#include <ZXing/BitMatrix.h>
#include <ZXing/CharacterSet.h>
#include <ZXing/MultiFormatWriter.h>
#include <ZXing/ReadBarcode.h>

#if !__has_include(<ZXing/ReaderOptions.h>) // Their name before version 2.2.
namespace ZXing {
using ReaderOptions = DecodeHints;
}
#endif

QImage QrCode::write(const QString &text, int pixels)
{
    constexpr int quietZone = 4;
    constexpr int mediumCorrection = 4;
    auto writer = ZXing::MultiFormatWriter(ZXing::BarcodeFormat::QRCode);
    writer.setMargin(quietZone).setEccLevel(mediumCorrection);
    // A code that names no character set is the one that every reader understands.
    if (text.toUtf8().size() != text.size())
        writer.setEncoding(ZXing::CharacterSet::UTF8);

    // Size 0 by 0 asks for the smallest matrix, with one cell a module. A text too long for a code
    // makes encode() throw.
    ZXing::BitMatrix modules;
    try {
        modules = writer.encode(text.toStdWString(), 0, 0);
    } catch (const std::exception &error) {
        Log::error(QString("No QR code can be made: ") + error.what());
        return {};
    }

    QImage code(modules.width(), modules.height(), QImage::Format_RGB32);
    for (int y = 0; y < code.height(); ++y) {
        for (int x = 0; x < code.width(); ++x)
            code.setPixelColor(x, y, modules.get(x, y) ? Qt::black : Qt::white);
    }
    // Whole factors keep the modules equally wide: 29 cells at 600 pixels give 600 / 29 = 20, so
    // 580 pixels. Below one pixel a cell the factor stays 1, and the image is wider than asked.
    return code.scaled(code.size() * std::max(1, pixels / code.width()));
}

QString QrCode::read(const QImage &picture)
{
    if (picture.isNull())
        return {};
    const QImage grey = picture.convertToFormat(QImage::Format_Grayscale8);
    // The view only points into `grey`, which must outlive it. QImage pads its rows, so the row
    // length is passed along.
    const ZXing::ImageView view(grey.constBits(), grey.width(), grey.height(), ZXing::ImageFormat::Lum,
                                int(grey.bytesPerLine()));
    const auto result = ZXing::ReadBarcode(view, ZXing::ReaderOptions().setFormats(ZXing::BarcodeFormat::QRCode));
    return result.isValid() ? QString::fromStdString(result.text()) : QString();
}
