#pragma once

#include "engine/scene/component.h"

#include <QPointer>

// Takes the screen reader to every popup that opens, to the heading of every page and step, and back to it when what
// the reader was at has gone. Otherwise it would stay silent until the next Tab.
class HeadingReader : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    void update() override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    struct Told {
        QPointer<QObject> heading;
        QString words;
        QString rest;
        int look = 0; // At which it was there last.
    };

    Task<> follow();
    void tellPlace();
    void tellWhatCanBeUsed();
    bool isInShortWait();
    bool isComingFromWait();
    bool isComingBack();
    QObject *freshHeading();
    bool isNews(const Told &now);

    QList<Told> m_told;
    QList<Told> m_toldInPopup;
    quint64 m_popup = 0; // Its turn.
    int m_look = 0;      // At the pages themselves.
    int m_looksWhileBlocked = 0;
    QPointer<QObject> m_notice;
    QPointer<QQuickItem> m_waitedAt; // The control whose action takes so long.
    double m_frameAt = 0;
    bool m_isComingBack = false;
};
