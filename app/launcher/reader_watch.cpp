/*
 * Catches Qt's own link to the accessibility bus while Qt builds it, and has that link ask again
 * when the bus reports changed properties.
 */
#include "app/launcher/reader_watch.h"

#include <QAccessible>
#include <QCoreApplication>
#include <QDBusConnection>
#include <QEvent>

ReaderWatch::ReaderWatch()
{
    qApp->installEventFilter(this);
    QAccessible::isActive(); // Makes Qt's link to the desktop's bus, which nothing hands out later.
    qApp->removeEventFilter(this);
    if (m_link) {
        QDBusConnection::sessionBus().connect({}, "/org/a11y/bus", "org.freedesktop.DBus.Properties",
                                              "PropertiesChanged", this, SLOT(askAgain()));
    }
}

bool ReaderWatch::eventFilter(QObject *parent, QEvent *event)
{
    // The link shows itself when it gets a child, as that event goes to the parent.
    if (event->type() == QEvent::ChildAdded && parent->metaObject()->className() == QByteArrayView("DBusConnection"))
        m_link = parent;
    return false;
}

void ReaderWatch::askAgain()
{
    // The pointer empties itself if Qt deletes the link.
    if (m_link)
        QMetaObject::invokeMethod(m_link, "serviceRegistered"); // By which Qt asks.
}

#include "moc_reader_watch.cpp"
