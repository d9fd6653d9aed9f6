#include "ui/controls/input_field.h"

#include "ui/screen/input_block.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodEvent>
#include <QScopedValueRollback>

QString InputField::text() const
{
    return isComponentComplete() ? m_editor->property("text").toString() : m_givenText;
}

void InputField::setText(const QString &text)
{
    m_givenText = text;
    if (!isComponentComplete())
        return;
    m_filter->allow(text);
    m_editor->setProperty("text", text);
}

void InputField::select()
{
    m_editor->forceActiveFocus();
    if (isUntouched())
        QMetaObject::invokeMethod(m_editor, "selectAll");
}

void InputField::deselect()
{
    const QScopedValueRollback takingOver(m_isTakingOver, true);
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
    setText(m_givenText);
    m_editor->installEventFilter(this);
}

// Unlike keys, what an input method gives comes past the input block. The words may be under way in a save.
bool InputField::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::InputMethod && !m_isTakingOver && UIDisabledManager::Instance().swallowsInput())
        static_cast<QInputMethodEvent *>(event)->setCommitString({});
    return false;
}

#include "moc_input_field.cpp"
