/*
 * Lets a scene hand objects and values to a component, and lets the component publish values back.
 * What the scene sets goes straight into the member, and those properties have no change signal,
 * so a binding that reads them isn't told when the logic changes them. VIEW_STATE goes the other
 * way: its property has no setter, and an assignment in C++ passes through ViewState, which
 * compares, stores and then emits the signal that bindings listen to. Each macro ends in a private
 * section, so what follows it in a class needs its own access label.
 */
#pragma once

#include <QPointer>

#include <functional>

// The members through which a component and its scene file meet. Each line makes a public member and the
// QML property of the same name; they stand right below Q_OBJECT.

// An object that the scene must name. It reads as none once that object has gone.
#define SCENE_REF(Type, name)                                                                                          \
    Q_PROPERTY(Type *name MEMBER name REQUIRED)                                                                        \
public:                                                                                                                \
    QPointer<Type> name;                                                                                               \
                                                                                                                       \
private:

// Without REQUIRED the scene may leave this out, so code that uses it must expect null from the
// start, not just after the object has gone.
#define SCENE_OPTIONAL_REF(Type, name)                                                                                 \
    Q_PROPERTY(Type *name MEMBER name)                                                                                 \
public:                                                                                                                \
    QPointer<Type> name;                                                                                               \
                                                                                                                       \
private:

// A value that the scene may set.
#define SCENE_FIELD(Type, name, initial)                                                                               \
    Q_PROPERTY(Type name MEMBER name)                                                                                  \
public:                                                                                                                \
    Type name = initial;                                                                                               \
                                                                                                                       \
private:

// A value that the logic assigns and the scene binds to.
#define VIEW_STATE(Type, name, initial)                                                                                \
    Q_PROPERTY(Type name READ name##ForQml NOTIFY name##Changed)                                                       \
public:                                                                                                                \
    Q_SIGNAL void name##Changed();                                                                                     \
    ViewState<Type> name{initial, [this] { emit name##Changed(); }};                                                   \
                                                                                                                       \
private:                                                                                                               \
    Type name##ForQml() const                                                                                          \
    {                                                                                                                  \
        return name;                                                                                                   \
    }

// A value that calls back when an assignment really changes it. Readers get const access, so they
// can't change it past the callback.
template <class T> class ViewState {
public:
    // The first value is stored without a call, so nothing is emitted while the owner is still
    // being built.
    ViewState(T initial, std::function<void()> changed) : m_value(std::move(initial)), m_changed(std::move(changed)) {}
    // The callback holds the owner's `this`; a copy constructed from it would go on emitting the
    // first owner's signal.
    ViewState(const ViewState &) = delete;

    ViewState &operator=(const T &value)
    {
        // Going from 3 to 3 stays silent, from 3 to 4 calls back once. T needs only an operator==.
        if (!(m_value == value)) {
            // Stored before the call, so that a binding which reads the property during the signal
            // gets the new value.
            m_value = value;
            m_changed();
        }
        return *this;
    }

    // The getter that VIEW_STATE makes for QML relies on this conversion.
    operator const T &() const { return m_value; }
    // For places where the conversion doesn't happen by itself, such as template arguments or a
    // call on a member of T.
    const T &operator*() const { return m_value; }
    const T *operator->() const { return &m_value; }

private:
    T m_value;
    std::function<void()> m_changed;
};
