#include "standin/host/graphql_document.h"

namespace standin {
namespace {

class Reader {
public:
    explicit Reader(QStringView text) : m_rest(text) {}

    bool atEnd() const { return m_rest.trimmed().isEmpty(); }

    QString name()
    {
        skipBlanks();
        const auto end = std::ranges::find_if_not(m_rest, [](QChar c) { return c.isLetterOrNumber() || c == '_'; });
        return take(end - m_rest.begin());
    }

    QString parenthesised()
    {
        if (!accept('('))
            return {};
        QString inside = take(std::max<qsizetype>(m_rest.indexOf(')'), 0));
        accept(')');
        return inside.simplified().remove(' ');
    }

    // False for a selection that is empty or never closed.
    bool selection(std::vector<GraphQlDocument::Field> &fields)
    {
        if (!accept('{'))
            return true;
        do {
            GraphQlDocument::Field field{name(), parenthesised(), {}};
            if (field.name.isEmpty() || !selection(field.selection))
                return false;
            fields.push_back(std::move(field));
        } while (!accept('}'));
        return true;
    }

private:
    void skipBlanks()
    {
        while (!m_rest.isEmpty() && (m_rest.front().isSpace() || m_rest.front() == ','))
            m_rest = m_rest.mid(1);
    }

    bool accept(QChar sign)
    {
        skipBlanks();
        return m_rest.startsWith(sign) && !take(1).isEmpty();
    }

    QString take(qsizetype length) { return std::exchange(m_rest, m_rest.mid(length)).left(length).toString(); }

    QStringView m_rest;
};

} // namespace

QJsonValue GraphQlDocument::Field::select(const QJsonValue &record) const
{
    if (record.isUndefined() || record.isNull())
        return QJsonValue::Null;
    if (selection.empty())
        return record;
    if (record.isArray()) {
        List selected;
        for (const QJsonValue element : record.toArray())
            selected.append(select(element));
        return selected;
    }
    Object selected;
    for (const Field &field : selection)
        selected.insert(field.name, field.select(record[field.name]));
    return selected;
}

std::optional<GraphQlDocument> GraphQlDocument::parse(const QString &text)
{
    Reader reader(text);
    const QString kind = reader.name();
    reader.name(); // the operation's own name means nothing to a server
    const QString variables = reader.parenthesised();
    std::vector<Field> roots;
    if (!reader.selection(roots) || roots.size() != 1 || !reader.atEnd())
        return std::nullopt;
    return GraphQlDocument{kind, variables, roots.front()};
}

} // namespace standin
