#include "ui/accessibility/heading_reader.h"

#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"

#include <QAccessible>
#include <QQuickWindow>

namespace {

QAccessibleInterface *firstHeading(const QAccessibleInterface *element)
{
    for (int index = 0, count = element->childCount(); index < count; ++index) {
        QAccessibleInterface *child = element->child(index);
        if (!child || !qobject_cast<QQuickItem *>(child->object()) || child->state().invisible)
            continue;
        if (child->role() == QAccessible::Heading && !child->text(QAccessible::Name).isEmpty())
            return child;
        if (QAccessibleInterface *below = firstHeading(child))
            return below;
    }
    return nullptr;
}

void moveReaderTo(QObject *object)
{
    QAccessibleEvent focus(object, QAccessible::Focus);
    QAccessible::updateAccessibility(&focus);
}

} // namespace

void HeadingReader::start()
{
    run(follow());
}

Task<> HeadingReader::follow()
{
    constexpr double interval = 0.2;
    for (;; co_await seconds(interval)) {
        // A popup takes the focus, and is read by that.
        if (QAccessible::isActive() && !UIDisabledManager::Instance().swallowsInput() && !OpenPopup::topmost())
            readNewHeading();
    }
}

void HeadingReader::readNewHeading()
{
    QQuickWindow *window = world().root()->window();
    const QAccessibleInterface *heading = firstHeading(QAccessible::queryAccessibleInterface(window));
    const QString words = heading ? heading->text(QAccessible::Name) : QString();
    if (!heading || (m_heading == heading->object() && m_words == words))
        return;
    const bool isReaderThere = std::exchange(m_heading, heading->object()) == heading->object();
    m_words = words;
    QQuickItem *focused = window->activeFocusItem();
    // Whoever is typing must hear what he types.
    if (focused && focused->flags().testFlag(QQuickItem::ItemAcceptsInputMethod))
        return;
    if (isReaderThere) // It would take no notice.
        moveReaderTo(focused);
    moveReaderTo(m_heading);
}

#include "moc_heading_reader.cpp"
