/*
 * Paints pictures from shape lists in a JSON file and encodes them. A motif is split into a figure
 * and an optional place; the sky is painted over the whole picture, then the place's shapes, then
 * the figure on top. All shapes share a square of 100 that is scaled to fit.
 */
#include "standin/services/cloud_pictures.h"

#include "standin/cloud.h"

#include <QBuffer>
#include <QPainter>

namespace standin {
namespace {

// A shape is [kind, colour, x, y, width, height, corner radius or turn], placed by its centre in a square of 100.
void drawShape(QPainter &painter, const List &shape, const QString &coat)
{
    const QString kind = shape[0].toString();
    const QString colour = shape[1].toString();
    const QSizeF size(shape[4].toDouble(), shape[5].toDouble());
    const QRectF box(QPointF(-size.width() / 2, -size.height() / 2), size);
    // An oval takes this as degrees, any other shape as its corner radius; without a seventh entry
    // it is 0.
    const double detail = shape.at(6).toDouble();

    painter.save();
    painter.setBrush(QColor(colour == "coat" ? coat : colour));
    painter.translate(shape[2].toDouble(), shape[3].toDouble());
    if (kind == "oval") {
        painter.rotate(detail);
        painter.drawEllipse(box);
    } else {
        painter.drawRoundedRect(box, detail, detail);
    }
    painter.restore();
}

} // namespace

QImage drawPicture(const QString &motif, QSize size)
{
    const QJsonValue motifs = fromText(builtInFile("files/motifs.json").value_or(""));
    // "puppy-c0a080@garden" gives the subject "puppy-c0a080" and the place "garden"; the figure is
    // then looked up as "puppy".
    const QString subject = motif.section('@', 0, 0), place = motif.section('@', 1);
    const QJsonValue figure = motifs[subject.section('-', 0, 0)];
    const QJsonValue drawing = place.isEmpty() ? figure : motifs[place];
    if (!drawing.isObject() || !figure.isObject())
        return {};

    QImage picture(size, QImage::Format_RGB32);
    QPainter painter(&picture);
    QLinearGradient sky(0, 0, 0, size.height());
    sky.setColorAt(0, QColor(drawing["sky"][0].toString()));
    sky.setColorAt(1, QColor(drawing["sky"][1].toString()));
    painter.fillRect(picture.rect(), sky);

    // The shorter side decides: at 300 by 200 the scale is 2, and the square lies 50 from the
    // left, with sky on both sides.
    const double scale = std::min(size.width(), size.height()) / 100.0;
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.translate(size.width() / 2.0 - 50 * scale, size.height() / 2.0 - 50 * scale);
    painter.scale(scale, scale);
    const QString coat = subject.contains('-') ? '#' + subject.section('-', 1) : "#fffaf2";
    if (!place.isEmpty()) {
        for (const QJsonValue shape : drawing["shapes"].toArray())
            drawShape(painter, shape.toArray(), coat);
        // Smaller, so that the place shows, and with its head to one side.
        painter.translate(50, 100);
        // The turn is -8, -4, 0, 4 or 8 degrees: a hash of 7 leaves 2, and 2 * 4 - 8 is 0. It
        // pivots on the bottom centre of the square, so the figure keeps its footing.
        painter.rotate(int(qHash(motif) % 5) * 4 - 8);
        painter.scale(0.84, 0.84);
        painter.translate(-50, -100);
    }
    for (const QJsonValue shape : figure["shapes"].toArray())
        drawShape(painter, shape.toArray(), coat);
    return picture;
}

QByteArray encoded(const QImage &picture, const QString &format)
{
    QBuffer buffer;
    // Any format but "png" becomes a JPEG of quality 90. A null picture can't be saved and gives
    // empty bytes.
    picture.save(&buffer, format == "png" ? "PNG" : "JPEG", format == "png" ? -1 : 90);
    return buffer.data();
}

} // namespace standin
