#pragma once

#include <QPointer>

// Lets Qt notice a screen reader that starts or ends while the app runs. By itself, Qt 6.4 asks only once, before its
// first item.
class ReaderWatch : public QObject {
    Q_OBJECT

public:
    ReaderWatch();

private:
    bool eventFilter(QObject *parent, QEvent *event) override;
    Q_SLOT void askAgain();

    QPointer<QObject> m_link;
};
