/*
 * Works out the names and places of a record's members from one sample object. JSON_RECORD passes
 * the source spelling of the list along with the members, and addAll pairs the two by position.
 */
#include "core/json/json_record.h"

#include "core/json/json.h"

namespace Json::Detail {

namespace {

// Splits a member list as the source spells it; the commas inside Json::named(...) don't count.
QByteArrayList memberNames(QByteArrayView spelling)
{
    // Starts with one empty name, so an empty list gives a name that addAll never reads.
    QByteArrayList names(1);
    int depth = 0;
    for (const char c : spelling) {
        depth += (c == '(') - (c == ')');
        if (c == ',' && depth == 0)
            names.emplace_back();
        else if (c != ' ')
            names.last() += c;
    }
    for (QByteArray &name : names) {
        if (name.endsWith('_'))
            name.chop(1);
    }
    return names;
}

} // namespace

bool equal(const Type &type, const void *a, const void *b)
{
    // Complete keeps null items, which Shrunk would drop and so take ["a",null] for ["a"].
    return write(type, a, Style::Complete) == write(type, b, Style::Complete);
}

MemberList::MemberList(const void *sample, size_t size) : m_sample(sample), m_size(size) {}

void MemberList::addAll(const char *spelling, std::initializer_list<Entry> entries)
{
    const QByteArrayList names = memberNames(spelling);
    auto name = names.begin();
    for (const Entry &entry : entries) {
        Member member{.name = entry.name ? QByteArray(entry.name) : *name, .type = entry.type};
        // Unsigned, so an address below the sample wraps to a huge offset and one comparison
        // covers both sides. Static members lie outside the sample and keep their address instead.
        const size_t offset = quintptr(entry.address) - quintptr(m_sample);
        if (offset < m_size)
            member.offset = offset;
        else
            member.constant = entry.address;
        members.push_back(std::move(member));
        ++name;
    }
}

} // namespace Json::Detail
