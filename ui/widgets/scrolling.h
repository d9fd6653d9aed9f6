#pragma once

#include "engine/scene/component.h"

// Each scrolls a Flickable to one of its items, as far as the content allows, and gives the position: 1 is the top.
// Content that fits isn't moved, and gives 0.
namespace ScrollRectExtension {

// `align` is the height, from 0 at the bottom to 1 at the top, at which item and view meet.
double ScrollToCore(QQuickItem *scrollRect, const QQuickItem *item, double align);
double ScrollToBeBottom(QQuickItem *scrollRect, const QQuickItem *item);
double ScrollToBeTop(QQuickItem *scrollRect, const QQuickItem *item);
double ScrollToCentering(QQuickItem *scrollRect, const QQuickItem *item);

// The item's lower edge, counted upwards from the top of its parent.
double GetPosY(const QQuickItem *rect);

} // namespace ScrollRectExtension

// Lets each showing of a canvas begin at the top of its scroll view.
class ResetScrollRectVerticalPos : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, m_canvas)
    SCENE_REF(QQuickItem, m_scrollRect)

protected:
    void switched(bool) override { m_isReset = false; }
    void update() override;

private:
    bool m_isReset = false;
};

// Stands in a text, and gives it the height of its lines, empty ones included, whenever the text changes.
class RichTextHeightAdjuster : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QQuickItem, scrollRectNeedToTop)

protected:
    void awake() override;
    void update() override;

private slots:
    void noteChange() { needUpdate = true; }

private:
    bool needUpdate = true;
};
