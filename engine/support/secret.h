#pragma once

#include <QString>

// A token, key or password. It converts to nothing, so it reaches a log or a screen only through a visible reveal().
class Secret {
public:
    Secret() = default;
    explicit Secret(QString text) : m_text(std::move(text)) {}

    const QString &reveal() const { return m_text; }
    bool isEmpty() const { return m_text.isEmpty(); }
    bool operator==(const Secret &) const = default;

private:
    QString m_text;
};
