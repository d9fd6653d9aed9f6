#pragma once

#include <QObject>
#include <QtQml/qqml.h>

// What kind of thing an object is:  Tag.name: "Item"
// An object without a tag of its own has that of the nearest object around it, so one line tags a whole robot.
class Tag : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Tag is attached")
    QML_ATTACHED(Tag)
    Q_PROPERTY(QString name MEMBER m_name NOTIFY changed)
public:
    using QObject::QObject;
    static Tag *qmlAttachedProperties(QObject *object) { return new Tag(object); }

    // "Untagged" when there is none.
    static QString of(QObject *object);
    static void set(QObject *object, const QString &name);

signals:
    void changed();

private:
    QString m_name;
};
