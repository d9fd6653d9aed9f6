#include "ui/accessibility/spoken_words.h"

#include <QAccessible>
#include <QQuickItem>
#include <QQuickWindow>

namespace {

using Elements = QList<QAccessibleInterface *>;

bool areWords(const QAccessibleInterface *element)
{
    constexpr std::array roles{QAccessible::Heading, QAccessible::StaticText, QAccessible::Notification};
    return std::ranges::find(roles, element->role()) != roles.end() && !element->text(QAccessible::Name).isEmpty();
}

QQuickItem *itemOf(const QAccessibleInterface *element)
{
    return qobject_cast<QQuickItem *>(element->object());
}

QQuickItem *scrollerAround(QQuickItem *item)
{
    while (item && !item->inherits("QQuickFlickable"))
        item = item->parentItem();
    return item;
}

// All words, but for those in a control, which it tells itself, and the controls to which Tab leads.
void read(const QAccessibleInterface *above, Elements &found, bool isInControl = false)
{
    for (int index = 0, count = above->childCount(); index < count; ++index) {
        QAccessibleInterface *child = above->child(index);
        if (!child || !itemOf(child))
            continue;
        const bool isControl = child->state().focusable && child->role() != QAccessible::ScrollBar;
        if (isControl || (areWords(child) && !isInControl))
            found.append(child);
        read(child, found, isInControl || isControl);
    }
}

Elements allIn(QObject *object)
{
    Elements found;
    if (const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(object))
        read(element, found);
    return found;
}

QString wordsOf(const QAccessibleInterface *element)
{
    // A row's description is its value, and a heading's would be the rest of its page.
    const bool isRow = element->role() == QAccessible::StaticText;
    return (element->text(QAccessible::Name) + ' ' + (isRow ? element->text(QAccessible::Description) : "")).trimmed();
}

QStringList wordsOf(const Elements &elements)
{
    QStringList words;
    for (const QAccessibleInterface *element : elements)
        words.append(wordsOf(element));
    words.removeDuplicates(); // Signs say the same while they wait for their values.
    return words;
}

// With the last heading. What has changed since is told with the next control.
QStringList introduced;

bool isInPopup(QQuickItem *item)
{
    for (; item; item = item->parentItem()) {
        const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(item);
        if (element && element->role() == QAccessible::Dialog)
            return true;
    }
    return false;
}

} // namespace

Elements SpokenWords::introduction(QQuickWindow *window, const QObject *heading)
{
    Elements found;
    for (QAccessibleInterface *element : allIn(window)) {
        const bool isHeading = element->role() == QAccessible::Heading && (!heading || element->object() == heading);
        if (areWords(element) && (isHeading || !found.isEmpty())) {
            found.append(element);
        } else if (!found.isEmpty()) {
            // The page itself begins with the first control below the heading, even once that has scrolled above it.
            const bool isBelow = element->rect().top() >= found.first()->rect().bottom();
            if (isBelow || scrollerAround(itemOf(element)) != scrollerAround(itemOf(found.first())))
                break;
        }
    }
    return found;
}

QString SpokenWords::below(const QQuickItem *heading)
{
    introduced = wordsOf(introduction(heading->window(), heading));
    return introduced.mid(1).join('\n');
}

bool SpokenWords::isIntroduced(const QString &words)
{
    return introduced.isEmpty() || introduced.contains(words);
}

void SpokenWords::beginIntroduction()
{
    introduced.clear();
}

QString SpokenWords::besides(QQuickItem *control)
{
    if (isInPopup(control))
        return {};
    Elements words;
    qsizetype before = 0;
    bool isPast = false;
    for (QAccessibleInterface *element : allIn(control->window())) {
        if (areWords(element)) {
            words.append(element);
        } else if (isPast) {
            words.resize(before); // The others are the next control's.
            break;
        } else if (element->object() == control) {
            words.removeIf([bottom = element->rect().bottom()](const QAccessibleInterface *heading) {
                return heading->rect().top() > bottom; // A grid makes all its headings first.
            });
            before = words.size();
            isPast = true;
        } else {
            words.clear();
        }
    }
    QStringList untold = wordsOf(isPast ? words : Elements());
    untold.removeIf([](const QString &text) { return introduced.contains(text); });
    return untold.join('\n');
}

QString SpokenWords::within(QQuickItem *popup)
{
    Elements words = allIn(popup);
    words.removeIf(std::not_fn(areWords));
    return wordsOf(words).join('\n');
}
