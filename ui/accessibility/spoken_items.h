#pragma once

class QAccessibleInterface;
class QObject;
class QString;

// What a screen reader is told of each item: Qt's answers, with what these leave out or get wrong.
namespace SpokenItems {

// A factory. Without an app, it leaves all to Qt.
QAccessibleInterface *speakFor(const QString &, QObject *object);
// For an element's virtual_hook: puts another in its place, which a reader takes for another item. (The web engine's
// elements ignore it. They come without type information, so a dynamic_cast would crash.)
constexpr int renewal = 0x6d69766f;

// Until the event loop goes on, no reader can have asked about it.
bool isNew(const QObject *item);

} // namespace SpokenItems
