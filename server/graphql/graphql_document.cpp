#include "server/graphql/graphql_document.h"

#include "core/util/enum_name.h"

#include <QRegularExpression>

namespace AppSync {

namespace {

// Every type has this field, so it serves where the app knows no other.
constexpr auto leastSelection = " { __typename }";

QString selectionOf(const Json::Type &type)
{
    if (type.item)
        return selectionOf(type.item());
    if (type.kind == Json::Type::Any)
        return leastSelection;
    if (type.kind != Json::Type::Record)
        return {};
    QString selection = " {";
    for (const Json::Member &member : type.members())
        selection += ' ' + member.name + selectionOf(*member.type);
    return selection + " }";
}

QString selectionOf(const Json::Type &root, const QString &rootField)
{
    if (root.kind == Json::Type::Record) {
        for (const Json::Member &member : root.members()) {
            if (member.name == rootField)
                return selectionOf(*member.type);
        }
    }
    return leastSelection;
}

// A field to a line, two spaces to a level.
QString laidOut(const QString &selection)
{
    static const QRegularExpression token(R"(\.\.\. on \w+|\w+(\([^)]*\))?|[{}])");
    QString text;
    int depth = 0;
    for (const QRegularExpressionMatch &match : token.globalMatch(selection)) {
        const QString word = match.captured();
        depth += (word == "{") - (word == "}");
        text += word == "{" ? QString(" {") : '\n' + QString(2 * depth, ' ') + word;
    }
    return text;
}

} // namespace

QString buildDocument(Kind kind, const Signature &signature, const Json::Type &root)
{
    QString call = signature.text;
    const QString rootField = call.section('(', 0, 0);

    QStringList declarations;
    for (size_t index = 0; index < signature.variableCount(); ++index) {
        const QLatin1String name(QByteArrayView(signature.variable(index).name));
        const QLatin1String type(QByteArrayView(signature.variable(index).type));
        declarations += QString("$%1: %2").arg(name, type);
    }
    static const QRegularExpression argument(R"((\w+): [^,)]+)");
    call.replace(argument, R"(\1: $\1)");
    if (!call.contains('{'))
        call += selectionOf(root, rootField);

    QString head = enumName(kind).toLower() + ' ' + rootField[0].toUpper() + rootField.mid(1);
    if (!declarations.isEmpty())
        head += '(' + declarations.join(", ") + ')';
    return head + laidOut("{ " + call + " }");
}

} // namespace AppSync
