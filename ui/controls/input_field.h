#pragma once

#include "engine/scene/char_filter.h"

#include <QPointer>
#include <QQuickItem>

// What logic sees of a TextField. The limit and the validator hold for whatever the owner enters: typed, pasted or
// from an input method. A text set from code stands as it is.
class InputField : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    Q_PROPERTY(int characterLimit MEMBER characterLimit) // 0 is none.
    Q_PROPERTY(QQuickItem *editor MEMBER m_editor)
    Q_PROPERTY(CharFilter *filter MEMBER m_filter)

public:
    using QQuickItem::QQuickItem;

    QString text() const;
    void setText(const QString &text);
    // The owner has changed nothing since.
    bool isUntouched() const { return text() == m_givenText; }
    // Takes the focus, which opens the phone's keyboard. What is typed next replaces a text that was given.
    Q_INVOKABLE void select();
    // Gives it up, first taking over what an input method is still composing.
    Q_INVOKABLE void deselect();

    int characterLimit = 0;
    CharFilter::Rule onValidateInput;

signals:
    void textChanged();
    void submitted(); // The enter key. A field that only loses the focus may still be half typed.

protected:
    void componentComplete() override;
    bool eventFilter(QObject *editor, QEvent *event) override;

private:
    QPointer<QQuickItem> m_editor;
    QPointer<CharFilter> m_filter;
    QString m_givenText;
    bool m_isTakingOver = false;
};
