#pragma once

#include <QMarginsF>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

class PhoneFacts;

// The item that all scenes stand on, and the one place where units meet pixels.
//
// Layout is in units: a 9:16 screen is 810 by 1440, and any other shape gets more of one of the two.
// Logic that speaks of "screen" positions means window pixels with the origin at the lower left, y up
// and angles counter-clockwise; QML has them the other way round.
class Stage : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(qreal pixelsPerUnit READ pixelsPerUnit NOTIFY fitted)
    Q_PROPERTY(QRectF safeArea READ safeArea NOTIFY fitted)
    Q_PROPERTY(bool isDrawnBySoftware READ isDrawnBySoftware NOTIFY painterKnown)

public:
    static constexpr QSizeF designSize{810, 1440};

    Stage(QQuickWindow &window, const PhoneFacts &phone);
    static Stage *create(QQmlEngine *, QJSEngine *);

    // Of the display, for pictures that are to be sharp.
    qreal pixelsPerUnit() const;
    // In units, as QML counts.
    QRectF safeArea() const { return m_safeArea; }

    // For want of a graphics card.
    bool isDrawnBySoftware() const { return m_isDrawnBySoftware; }

    QSizeF screenSize() const { return m_screenSize; }
    QRectF screenSafeArea() const;
    // Between a screen position and a point of any item.
    QPointF toScreen(const QQuickItem *item, QPointF point) const;
    QPointF fromScreen(const QQuickItem *item, QPointF position) const;
    // Between a window's position and a screen position, either way.
    QPointF flipped(QPointF position) const { return {position.x(), m_screenSize.height() - position.y()}; }

    // An item's centre, counted from its parent's centre with y up, and its angle counter-clockwise.
    static QPointF localPosition(const QQuickItem *item);
    static void setLocalPosition(QQuickItem *item, QPointF position);
    static qreal angle(const QQuickItem *item) { return -item->rotation(); }

    // Follows the window and the phone's safe area.
    void fit();

signals:
    void fitted();
    void painterKnown();

private:
    void askPainter();

    const PhoneFacts &m_phone;
    QSizeF m_screenSize;
    QMarginsF m_margins;
    QRectF m_safeArea;
    bool m_isDrawnBySoftware = false;
};
