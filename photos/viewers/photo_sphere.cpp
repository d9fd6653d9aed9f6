/*
 * Shows a panorama photo through a camera that turns and zooms. The metadata in the image file
 * tells which part of the full panorama the photo covers; that becomes a rectangle in fractions,
 * and then in degrees. Showing a photo, dragging and pinching all end in look, which limits gaze
 * and zoom to what is allowed and sets the camera. It reads coveredArea, so that has to be set
 * first.
 */
#include "photos/viewers/photo_sphere.h"

#include "engine/scene/scene_object.h"
#include "engine/support/log.h"
#include "engine3d/space/material_3d.h"

#include <QXmlStreamReader>

using quor_06_play::BackgroundGestureHandler;

namespace {

constexpr QByteArrayView MetaDataPatternStart = "<x:xmpmeta ", MetaDataPatternEnd = "</x:xmpmeta>";
constexpr QStringView MetaDataNSRDF = u"http://www.w3.org/1999/02/22-rdf-syntax-ns#";
constexpr QStringView MetaDataNSGPano = u"http://ns.google.com/photos/1.0/panorama/";

// Skips whole siblings until the named RDF element is found. On success the reader stands inside
// it, so the next call searches among its children.
bool enterChild(QXmlStreamReader &xml, QStringView name)
{
    for (; xml.readNextStartElement(); xml.skipCurrentElement()) {
        if (xml.namespaceUri() == MetaDataNSRDF && xml.name() == name)
            return true;
    }
    return false;
}

// Only those that are child elements; attributes don't count.
QHash<QString, int> numbersIn(const QByteArray &packet)
{
    QXmlStreamReader xml(packet);
    QHash<QString, int> numbers;
    if (!xml.readNextStartElement() || !enterChild(xml, u"RDF") || !enterChild(xml, u"Description"))
        return {};
    while (xml.readNextStartElement()) {
        // An element of another namespace gets an empty name, which nobody asks for, but it still
        // has to be read to get past it.
        const QString name = xml.namespaceUri() == MetaDataNSGPano ? xml.name().toString() : QString();
        bool isNumber = false;
        // This also moves the reader to the end of the element, so the loop stays on one level;
        // nested elements are skipped instead of raising an error.
        if (const int number = xml.readElementText(QXmlStreamReader::SkipChildElements).toInt(&isNumber); isNumber)
            numbers.insert(name, number);
    }
    return numbers;
}

QRectF inDegrees(const QRectF &area)
{
    return {area.x() * 360 - 180, area.y() * 180 - 90, area.width() * 360, area.height() * 180};
}

} // namespace

PhotoSphereXmp PhotoSphereXmp::of(const QByteArray &imageFile)
{
    const qsizetype start = imageFile.indexOf(MetaDataPatternStart);
    const qsizetype end = start < 0 ? -1 : imageFile.indexOf(MetaDataPatternEnd, start);
    if (end < 0)
        return {};

    const QHash<QString, int> numbers = numbersIn(imageFile.mid(start, end + MetaDataPatternEnd.size() - start));
    bool isWhole = true;
    // One number that is missing or too small spoils the whole set. Sizes must be at least 1,
    // which keeps GetNormalizedRect from dividing by 0, while offsets may be negative.
    const auto take = [&](const char *name, int least) {
        isWhole = isWhole && numbers.contains(name) && numbers[name] >= least;
        return numbers[name];
    };
    // Filled by position, so the order must be that of the fields.
    const PhotoSphereXmp read{take("CroppedAreaImageWidthPixels", 1), take("CroppedAreaImageHeightPixels", 1),
                              take("FullPanoWidthPixels", 1),         take("FullPanoHeightPixels", 1),
                              take("CroppedAreaLeftPixels", INT_MIN), take("CroppedAreaTopPixels", INT_MIN)};
    if (!isWhole)
        Log::debug("Xmp parse error.");
    return isWhole ? read : PhotoSphereXmp();
}

QRectF PhotoSphereXmp::GetNormalizedRect() const
{
    const qreal width = FullPanoWidthPixels, height = FullPanoHeightPixels;
    // The metadata counts from the top and the result from the bottom, so the defaults give (2658
    // - 1920 - 369) / 2658 = 0.139.
    return {CroppedAreaLeftPixels / width, (height - CroppedAreaImageHeightPixels - CroppedAreaTopPixels) / height,
            CroppedAreaImageWidthPixels / width, CroppedAreaImageHeightPixels / height};
}

void PhotoSphereManager::start()
{
    // So that the picture keeps pace with the finger.
    constexpr float rotationFactor = cameraFovDefault / BackgroundGestureHandler::screenBaseHeight;
    bgGestureHandler->Init();
    connect(bgGestureHandler, &BackgroundGestureHandler::OnTapped, this, &PhotoSphereManager::tapped);
    connect(bgGestureHandler, &BackgroundGestureHandler::OnTranslate, this, [this](float right, float up) {
        // Subtracted, because the gaze turns against the drag for the picture to follow the
        // finger. At zoom 2 the view spans half the angle, so the same drag turns it half as far.
        look(m_gaze - QPointF(right, up) * rotationFactor / zoomScale, zoomScale);
    });
    connect(bgGestureHandler, &BackgroundGestureHandler::OnScale, this,
            [this](float change) { look(m_gaze, zoomScale * change); });
}

void PhotoSphereManager::ShowPhotoSphere(const QImage &picture, const QByteArray &imageFile)
{
    Material3D(material).setTexture(Material3D::mainTexture, picture);
    coveredArea = PhotoSphereXmp::of(imageFile).GetNormalizedRect();
    SceneObject::setShown(object(), true);
    // Begins at the middle of the covered part, which need not be the panorama's middle.
    look(inDegrees(coveredArea).center(), ScaleMin);
}

void PhotoSphereManager::HidePhotoSphere()
{
    SceneObject::setShown(object(), false);
}

void PhotoSphereManager::look(QPointF gaze, float zoom)
{
    const QRectF limit = inDegrees(coveredArea);
    // This limits the middle of the view, not its edges.
    m_gaze = {std::clamp(gaze.x(), limit.left(), limit.right()), std::clamp(gaze.y(), limit.top(), limit.bottom())};
    zoomScale = std::clamp(zoom, ScaleMin, ScaleMax);
    targetCamera->transform()->setLocalEulerAngles({float(-m_gaze.y()), float(m_gaze.x()), 0});
    // A narrower field of view enlarges: zoom 2 gives 40 degrees.
    targetCamera->setFieldOfView(cameraFovDefault / zoomScale);
}

#include "moc_photo_sphere.cpp"
