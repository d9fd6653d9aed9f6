#pragma once

#include "engine/animation/animation_clip.h"

#include <QEasingCurve>
#include <QObject>
#include <QPointer>
#include <QQmlListProperty>
#include <QQmlProperty>
#include <QtQml/qqmlregistration.h>

// Moves one property. Numbers, colours, points and vectors blend; all else keeps a key's value until the next key.
//   Track { target: panel; property: "scale"; from: 0.9; to: 1; easing: Easing.OutBack }   over the whole clip
//   Track { property: "SceneObject.shown"; to: true }                                      from its first moment
//   Track { target: dot; property: "y"; keys: [[0, 0], [0.2, -30, Easing.OutQuad], [0.5, 0]] }
// A key is [seconds, value], with the easing of the way to it where that isn't the track's.
class Track : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QObject *target MEMBER m_target) // default: the animator's object
    Q_PROPERTY(QString property MEMBER m_propertyName REQUIRED)
    Q_PROPERTY(QVariant from MEMBER m_from)
    Q_PROPERTY(QVariant to MEMBER m_to)
    Q_PROPERTY(QVariantList keys MEMBER m_keys)
    Q_PROPERTY(int easing MEMBER m_easing)

public:
    using QObject::QObject;

    const QQmlProperty &bind(QObject *defaultTarget);
    QVariant valueAt(double time, double clipLength) const;
    double lastKeyTime() const;

private:
    QVariant between(const QVariant &from, const QVariant &to, double progress, int easing) const;

    QPointer<QObject> m_target;
    QString m_propertyName;
    QVariant m_from;
    QVariant m_to;
    QVariantList m_keys;
    int m_easing = QEasingCurve::Linear;
    QQmlProperty m_property;
    QPointer<QObject> m_boundTo;
};

// A clip written in QML, inside its Animator. Without a length it lasts until its last key.
class Clip : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("DefaultProperty", "tracks")
    Q_PROPERTY(QString name MEMBER m_name REQUIRED)
    Q_PROPERTY(double length MEMBER m_length)
    Q_PROPERTY(bool loop MEMBER m_loop)
    Q_PROPERTY(QVariantList events MEMBER m_events) // [[seconds, name, argument], ...]
    Q_PROPERTY(QQmlListProperty<Track> tracks READ tracks CONSTANT)

public:
    using QObject::QObject;

    QString name() const { return m_name; }
    QQmlListProperty<Track> tracks() { return {this, &m_tracks}; }
    AnimationClipPtr build() const;

    // Writes the blend of those samples that came from a Clip.
    static void show(const std::vector<ClipSample> &layer, QObject *defaultTarget);

private:
    QString m_name;
    double m_length = 0;
    bool m_loop = false;
    QVariantList m_events;
    QList<Track *> m_tracks;
};
