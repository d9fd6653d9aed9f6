#pragma once

#include "core/texts/string_id.h"

#include <QObject>
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

class QJSEngine;
class QQmlEngine;

// The member of that name, or of that decimal number. ErrorId when there is none.
eStringID stringIdFromName(const QString &name);

// What Texts.qml stands on.
class TextLookup : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool japanese READ isJapanese NOTIFY textsChanged)

public:
    static TextLookup *create(QQmlEngine *, QJSEngine *);

    Q_INVOKABLE QString text(const QString &name, const QVariantMap &values) const;

signals:
    void textsChanged();

private:
    explicit TextLookup(QObject *parent) : QObject(parent) {}
    bool isJapanese() const;
};
