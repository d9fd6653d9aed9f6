#pragma once

#include "engine/scene/world.h"

// A kind of component that a package's template may hold, and those of its properties that the data may set.
struct TemplateComponentKind {
    const QMetaObject *type = nullptr;
    QStringList fields;
    Component *(*add)(QObject *object) = nullptr;

    static const TemplateComponentKind *named(const QString &name);

protected:
    void enrol(const QString &name) const;
};

// Adds T to that list, which is complete before main() begins. One line in T's own .cpp:
//     const TemplateComponent<FeedModel> inTemplates("FeedModel", {"modelObjects", "shadowMeshRenderers"});
// A field is a bool, a number, a text, a colour, a vector, an object, or a list of texts or of objects.
template <class T> struct TemplateComponent : TemplateComponentKind {
    TemplateComponent(const QString &name, const QStringList &settable = {})
    {
        type = &T::staticMetaObject;
        fields = settable;
        add = [](QObject *object) -> Component * { return world().add<T>(object); };
        enrol(name);
    }
};
