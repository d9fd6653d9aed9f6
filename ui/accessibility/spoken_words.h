#pragma once

#include <QList>

class QAccessibleInterface;
class QObject;
class QQuickItem;
class QQuickWindow;

// A reader that goes from control to control, by Tab, passes by all words between them. So they are told with something
// to which it comes: each word of a page once.
namespace SpokenWords {

// The given heading, or else the page's first, with all headings and texts up to the first control below it.
QList<QAccessibleInterface *> introduction(QQuickWindow *window, const QObject *heading = nullptr);
// The rest of it. A reader is told it by introduce().
QStringList below(const QQuickItem *heading);
QString introduce(QQuickItem *heading);
// What stands between the control before and this one, and after the last control; but a section's footnote belongs to
// its last control. A popup's words are told with itself.
QStringList besides(QQuickItem *control);
// The first heading after the last control, or null. Tab leads a reader there, or what follows would pass for that
// control's words. In a list of mere words, it is the one where the reader is.
QQuickItem *sectionAtEnd(QQuickWindow *window);
QString within(QQuickItem *popup);
// The screen's dimming while it waits, or null. A reader is taken there, so no page tells these words.
QQuickItem *signOfWaiting();
// The latest that is still there, or null.
QObject *notice(QQuickWindow *window);
// Whether it holds only words that a reader reads out by itself.
bool isNotice(QQuickItem *popup);

} // namespace SpokenWords
