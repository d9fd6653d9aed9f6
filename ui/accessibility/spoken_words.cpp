#include "ui/accessibility/spoken_words.h"

#include "engine/scene/world.h"
#include "ui/accessibility/spoken.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/screen/focus_group.h"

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
    const Spoken::Reading once;
    if (const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(object))
        read(element, found);
    found.removeIf([sign = SpokenWords::signOfWaiting()](const auto *other) { return other->object() == sign; });
    return found;
}

QString wordsOf(const QAccessibleInterface *element)
{
    // A row's description is its value, and a heading's would be the rest of its page.
    const bool isRow = element->role() == QAccessible::StaticText;
    const QString value = isRow ? element->text(QAccessible::Description) : QString();
    // Exactly the name: a reader says each text of a popup again that it doesn't find in the popup's words.
    return element->text(QAccessible::Name) + (value.isEmpty() ? "" : ' ' + value);
}

QStringList wordsOf(const Elements &elements)
{
    QStringList words;
    for (const QAccessibleInterface *element : elements)
        words.append(wordsOf(element));
    // Signs side by side say the same while they wait for their values.
    words.erase(std::unique(words.begin(), words.end()), words.end());
    return words;
}

int levelOfCommonParent(const QQuickItem *a, const QQuickItem *b)
{
    while (a && !a->isAncestorOf(b))
        a = a->parentItem();
    int level = 0;
    for (; a; a = a->parentItem())
        ++level;
    return level;
}

// A footnote stands below the controls that it explains, and the next section's caption above its own.
bool belongsToFirst(const QAccessibleInterface *words, const QAccessibleInterface *first,
                    const QAccessibleInterface *second)
{
    return levelOfCommonParent(itemOf(words), itemOf(first)) > levelOfCommonParent(itemOf(words), itemOf(second));
}

// On the pages themselves. Who comes back from a popup or another page needn't hear it all again.
struct Introductions : QList<std::pair<QPointer<QObject>, QStringList>> {}; // Each with its heading.

bool isInPopup(QQuickItem *item)
{
    for (; item; item = item->parentItem()) {
        const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(item);
        if (element && element->role() == QAccessible::Dialog)
            return true;
    }
    return false;
}

// Each row that has a control is told with that.
bool isToldInRow(const QAccessibleInterface *words, const Elements &page)
{
    const QQuickItem *list = listAround(itemOf(words));
    return list && std::ranges::any_of(page, [=](const QAccessibleInterface *element) {
               return !areWords(element) && list->isAncestorOf(itemOf(element));
           });
}

bool isMadeToItsEnd(const QQuickItem *list)
{
    const auto number = [=](const char *name) { return list->property(name).toReal(); };
    return number("contentY") + number("height") + number("cacheBuffer") >= number("originY") + number("contentHeight");
}

} // namespace

Elements SpokenWords::introduction(QQuickWindow *window, const QObject *heading)
{
    Elements found;
    const Elements all = allIn(window);
    for (QAccessibleInterface *element : all) {
        const bool isHeading = element->role() == QAccessible::Heading && (!heading || element->object() == heading);
        if (!found.isEmpty() && element->role() == QAccessible::Heading && listOfWordsAround(itemOf(found.first())))
            break;
        if (areWords(element) && (isHeading || !found.isEmpty())) {
            const bool isBeside = !isHeading && listAround(itemOf(element)) == listAround(itemOf(found.first()));
            if (isHeading || isBeside || !isToldInRow(element, all))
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

QStringList SpokenWords::below(const QQuickItem *heading)
{
    return wordsOf(introduction(heading->window(), heading)).mid(1);
}

QString SpokenWords::introduce(QQuickItem *heading)
{
    const QStringList words = wordsOf(introduction(heading->window(), heading));
    // A reader that has just left it asks again, but says nothing of it.
    if (SpokenPlace::isAt(heading)) {
        SpokenPlace::noteWords(words);
        if (!isInPopup(heading) && !listOfWordsAround(heading)) { // Days may say the same.
            auto &introductions = shared<Introductions>();
            introductions.removeIf([=](const auto &old) { return !old.first || old.first == heading; });
            introductions.append({heading, words});
        }
    }
    return words.mid(1).join('\n');
}

QStringList SpokenWords::besides(QQuickItem *control)
{
    if (isInPopup(control))
        return {};
    const Elements all = allIn(control->window());
    const auto here = std::ranges::find(all, control, &QAccessibleInterface::object);
    if (here == all.end() || areWords(*here)) // A page of mere words tells them itself.
        return {};
    const auto before = std::find_if_not(std::reverse_iterator(here), all.rend(), areWords);
    const auto after = std::find_if_not(here + 1, all.end(), areWords);
    Elements told(before.base(), here), footnotes(here + 1, after);
    told.removeIf([=, end = all.rend()](const QAccessibleInterface *words) {
        return (before != end && belongsToFirst(words, *before, *here))
               || words->rect().top() > (*here)->rect().bottom(); // A grid makes all its headings first.
    });
    if (after != all.end())
        footnotes.removeIf([=](const auto *words) { return !belongsToFirst(words, *here, *after); });
    else if (sectionAtEnd(control->window())) // It is told by itself.
        footnotes.erase(std::ranges::find(footnotes, QAccessible::Heading, &QAccessibleInterface::role),
                        footnotes.end());
    told += footnotes;
    // A reader hears by itself what passes over the page, and what the page is called.
    const auto title = std::ranges::find(all, QAccessible::Heading, &QAccessibleInterface::role);
    told.removeIf([&](const QAccessibleInterface *other) {
        return other->role() == QAccessible::Notification || (title != all.end() && other == *title);
    });
    QStringList untold = wordsOf(told);
    untold.removeAll((*here)->text(QAccessible::Name)); // Its caption may stand beside it.
    for (const auto &introduced : shared<Introductions>()) {
        if (std::ranges::find(all, introduced.first.data(), &QAccessibleInterface::object) != all.end())
            untold.removeIf([&](const QString &text) { return introduced.second.contains(text); });
    }
    return untold;
}

QQuickItem *SpokenWords::sectionAtEnd(QQuickWindow *window)
{
    QQuickItem *heading = nullptr;
    const Elements all = allIn(window);
    for (const QAccessibleInterface *element : all) {
        if (!areWords(element))
            heading = nullptr;
        else if (element->role() == QAccessible::Heading && (!heading || SpokenPlace::isAt(element->object())))
            heading = itemOf(element);
    }
    const QQuickItem *list = listAround(heading);
    if (!list || listOfWordsAround(heading))
        return heading;
    const bool isToldBefore = !isToldInRow(QAccessible::queryAccessibleInterface(heading), all);
    return isToldBefore || !isMadeToItsEnd(list) ? nullptr : heading;
}

QQuickItem *SpokenWords::signOfWaiting()
{
    auto *sign = world().find<QQuickItem>("loading_Anten_Canvas");
    return sign && sign->isVisible() ? sign : nullptr;
}

QObject *SpokenWords::notice(QQuickWindow *window)
{
    const Elements all = allIn(window);
    const auto found =
        std::ranges::find(all.rbegin(), all.rend(), QAccessible::Notification, &QAccessibleInterface::role);
    return found == all.rend() ? nullptr : (*found)->object();
}

bool SpokenWords::isNotice(QQuickItem *popup)
{
    const Elements all = allIn(popup);
    return !all.isEmpty()
           && std::ranges::count(all, QAccessible::Notification, &QAccessibleInterface::role) == all.size();
}

QString SpokenWords::within(QQuickItem *popup)
{
    const Elements all = allIn(popup);
    Elements words = all;
    words.removeIf(std::not_fn(areWords));
    if (words.isEmpty() && !all.isEmpty()) // A sheet of mere choices goes by the first.
        return all.first()->text(QAccessible::Name);
    return wordsOf(words).join('\n');
}
