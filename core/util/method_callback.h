#pragma once

#include <QByteArray>
#include <QObject>
#include <QPointer>

#include <functional>

// A method of an object, written `{this, &Screen::onMessage}`. Unlike a lambda it can be recognised again, to take it
// off a list, and it does nothing once its object has gone.
template <class... Args> class MethodCallback {
public:
    template <class Object, class Method>
    MethodCallback(Object *object, Method method)
        : m_object(object),
          m_method(reinterpret_cast<const char *>(&method), sizeof method),
          m_call(std::bind_front(method, object))
    {}

    bool isAlive() const { return m_object; }

    void operator()(Args... args) const
    {
        if (m_object)
            m_call(args...);
    }

    bool operator==(const MethodCallback &other) const
    {
        return m_object == other.m_object && m_method == other.m_method;
    }

private:
    QPointer<QObject> m_object;
    QByteArray m_method;
    std::function<void(Args...)> m_call;
};
