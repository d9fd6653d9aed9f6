#pragma once

#include <QValidator>
#include <QtQml/qqmlregistration.h>

#include <functional>

// A text field's validator that asks about each new character, whether typed, pasted or from an input method.
class CharFilter : public QValidator {
    Q_OBJECT
    QML_ELEMENT

public:
    // `text` is the field's text without the selection being replaced. The answer goes in at `position`;
    // QChar() drops the character.
    using Rule = std::function<QChar(const QString &text, int position, QChar added)>;

    using QValidator::QValidator;

    void setRule(Rule rule) { m_rule = std::move(rule); }
    // Call before code puts a text into the field, so that it passes as it is.
    Q_INVOKABLE void allow(const QString &text) { m_accepted = text; }

    State validate(QString &text, int &cursor) const override;

private:
    Rule m_rule;
    mutable QString m_accepted;
};
