#pragma once

#include "engine/scene/component.h"

// Shows an image for a while, then lets it fade.
class ImageTimer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, targetImage)
    SCENE_FIELD(double, timerSec, 0)
    SCENE_FIELD(double, fadeTimerSec, 0)

public:
    Q_INVOKABLE void Show();
    Q_INVOKABLE void Hide() { m_timer = m_fadeTimer = 0; }

    // The image's centre, from its parent's centre with y up.
    void SetRectTransform(qreal x, qreal y);
    void AddRectTransform(qreal x, qreal y);
    QQuickItem *GetRectTransform() const { return targetImage; }

protected:
    void update() override;

private:
    double m_timer = 0;
    double m_fadeTimer = 0;
};

// A flip book. The scene binds a Picture or a Texture to `texture`, the name that is due.
class gifAnim : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(GifAnim)
    SCENE_FIELD(QStringList, playerTexture, {})
    SCENE_FIELD(double, fps, 24)
    VIEW_STATE(QString, texture, {})

protected:
    void update() override;
};
