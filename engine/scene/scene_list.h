#pragma once

#include <QQmlListProperty>

// Like the members of fields.h: objects that the scene lists, `name: [a, b]`. They must last as long as the component.
#define SCENE_LIST(Type, name)                                                                                         \
    Q_PROPERTY(QQmlListProperty<Type> name READ name##ForQml CONSTANT)                                                 \
public:                                                                                                                \
    QList<Type *> name;                                                                                                \
                                                                                                                       \
private:                                                                                                               \
    QQmlListProperty<Type> name##ForQml()                                                                              \
    {                                                                                                                  \
        return {this, &name};                                                                                          \
    }
