#include "ui/controls/input_field.h"

#include <QGuiApplication>
#include <QInputMethod>

QString InputField::text() const
{
    return isComponentComplete() ? m_editor->property("text").toString() : m_firstText;
}

void InputField::setText(const QString &text)
{
    if (!isComponentComplete()) {
        m_firstText = text;
        return;
    }
    m_filter->allow(text);
    m_editor->setProperty("text", text);
}

void InputField::select()
{
    m_editor->forceActiveFocus();
}

void InputField::deselect()
{
    if (m_editor->hasActiveFocus())
        QGuiApplication::inputMethod()->commit();
    m_editor->setFocus(false);
}

void InputField::componentComplete()
{
    QQuickItem::componentComplete();
    // The editor's own limit would cut a pasted text before the validator has dropped anything from it.
    m_filter->setRule([this](const QString &text, int position, QChar added) {
        if (characterLimit > 0 && text.size() >= characterLimit)
            return QChar();
        return onValidateInput ? onValidateInput(text, position, added) : added;
    });
    setText(m_firstText);
}

#include "moc_input_field.cpp"
