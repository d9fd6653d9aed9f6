#pragma once

#include "engine/scene/component.h"

#include <QPointer>

// Takes the screen reader to the heading of every page that opens. Otherwise it would stay silent until the next Tab.
class HeadingReader : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;

private:
    Task<> follow();
    void readNewHeading();

    QPointer<QObject> m_heading;
    QString m_words;
};
