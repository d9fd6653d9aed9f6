/*
 * Gives QML the text for a name, with its placeholders filled. text() resolves the name through
 * stringIdFromName(), reads the wording with textOf() and passes it to Markup::fill() with the
 * values as strings. The singleton passes on updates of the replaceable strings as textsChanged,
 * which also notifies the japanese property.
 */
#include "ui/texts/text_lookup.h"

#include "core/texts/replace_string_manager.h"
#include "core/texts/text_manager.h"
#include "ui/typesetting/markup.h"

eStringID stringIdFromName(const QString &name)
{
    // Built on the first call. The keys are views into TextRows::names, so no name is copied.
    static const auto ids = [] {
        QHash<QByteArrayView, int> byName;
        for (int id = 0; id < TextRows::count; ++id)
            byName.insert(TextRows::names[id], id);
        return byName;
    }();
    bool isNumber = false;
    const int number = name.toInt(&isNumber);
    // A name that reads as a number is the id itself: "95" becomes eStringID(95) without a look at
    // the table.
    return eStringID(isNumber ? number : ids.value(name.toUtf8(), int(eStringID::ErrorId)));
}

TextLookup *TextLookup::create(QQmlEngine *, QJSEngine *)
{
    auto *lookup = new TextLookup(nullptr);
    ReplaceStringManager::Instance().SubscribeOnUpdateHandler({lookup, &TextLookup::textsChanged});
    return lookup;
}

QString TextLookup::text(const QString &name, const QVariantMap &values) const
{
    const eStringID id = stringIdFromName(name);
    // ErrorId is reported but still goes on to textOf() below.
    if (id == eStringID::ErrorId)
        qWarning("There is no text %s", qUtf8Printable(name));
    Markup::Values literals;
    for (const auto &[placeholder, value] : values.asKeyValueRange())
        literals.append({placeholder, value.toString()});
    return Markup::fill(textOf(id), literals);
}

bool TextLookup::isJapanese() const
{
    return quor00_TextManager::IsSystemLaungageToJp();
}

#include "moc_text_lookup.cpp"
