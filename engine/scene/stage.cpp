/*
 * Fits the units of the layout to the window and turns positions over between QML's y down and the
 * logic's y up. fit() works out scale, size and safe area in one go, and the conversions use the
 * screen size it stored. It runs when the window's size changes and near the start of each
 * World::step(), which is how changed margins are noticed.
 */
#include "engine/scene/stage.h"

#include "engine/scene/world.h"

#include <QOpenGLContext>
#include <QOpenGLFunctions>
#include <QQmlEngine>
#include <QQuickWindow>

Stage::Stage(QQuickWindow &window, const PhoneFacts &phone) : m_phone(phone)
{
    setParentItem(window.contentItem());
    setTransformOrigin(TopLeft);
    // World holds this in a unique_ptr; without this line the engine would own what create()
    // returns and delete it too.
    QQmlEngine::setObjectOwnership(this, QQmlEngine::CppOwnership);
    connect(&window, &QWindow::widthChanged, this, &Stage::fit);
    connect(&window, &QWindow::heightChanged, this, &Stage::fit);
    connect(&window, &QQuickWindow::beforeRendering, this, &Stage::askPainter, Qt::SingleShotConnection);
    fit();
}

Stage *Stage::create(QQmlEngine *, QJSEngine *)
{
    return &world().stage();
}

qreal Stage::pixelsPerUnit() const
{
    return scale() * window()->devicePixelRatio();
}

QRectF Stage::screenSafeArea() const
{
    const QRectF area = QRectF({}, m_screenSize) - m_margins;
    return {flipped(area.bottomLeft()), area.size()};
}

QPointF Stage::toScreen(const QQuickItem *item, QPointF point) const
{
    return flipped(item->mapToScene(point));
}

QPointF Stage::fromScreen(const QQuickItem *item, QPointF position) const
{
    return item->mapFromScene(flipped(position));
}

QPointF Stage::localPosition(const QQuickItem *item)
{
    // Half the room is where a centred item has its corner: 20 wide in 100 leaves 80, so x = 50
    // gives 10.
    const QSizeF room = item->parentItem()->size() - item->size();
    return {item->x() - room.width() / 2, room.height() / 2 - item->y()};
}

void Stage::setLocalPosition(QQuickItem *item, QPointF position)
{
    const QSizeF room = item->parentItem()->size() - item->size();
    item->setPosition({room.width() / 2 + position.x(), room.height() / 2 - position.y()});
}

// It answers only while it draws.
void Stage::askPainter()
{
    const QOpenGLContext *context = QOpenGLContext::currentContext();
    const char *name = context ? reinterpret_cast<const char *>(context->functions()->glGetString(GL_RENDERER)) : "";
    m_isDrawnBySoftware = std::ranges::any_of(std::array{"llvmpipe", "softpipe", "SwiftShader"},
                                              [=](const char *one) { return QByteArrayView(name).contains(one); });
    emit painterKnown();
}

void Stage::fit()
{
    const QSizeF screen = window()->size();
    const QMarginsF margins = m_phone.safeAreaMargins();
    const QRectF safe = QRectF({}, screen) - margins;
    // An empty safe area would make the factor zero or negative, and the size is divided by it
    // below.
    if (safe.isEmpty() || (screen == m_screenSize && margins == m_margins))
        return;
    m_screenSize = screen;
    m_margins = margins;

    // 1000 by 1600 without margins: min(1.23, 1.11) = 1.11, so the stage is 900 by 1440 units.
    const qreal factor = std::min(safe.width() / designSize.width(), safe.height() / designSize.height());
    setScale(factor);
    setSize(screen / factor);
    m_safeArea = {safe.topLeft() / factor, safe.size() / factor};
    emit fitted();
}

#include "moc_stage.cpp"
