#pragma once

#include "engine/scene/component.h"

#include <QPointer>

// Takes the screen reader to the heading of every page and step that opens, also in a popup, and back to it when what
// the reader was at has gone. Otherwise it would stay silent until the next Tab.
class HeadingReader : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;

private:
    struct Told {
        QPointer<QObject> heading;
        QString words;
        QString rest;
    };

    Task<> follow();
    void tellPlace();
    bool isNews(const Told &now);

    QList<Told> m_told;
    QList<Told> m_toldInPopup;
    const void *m_popup = nullptr;
};
