#pragma once

#include "core/json/json_record.h"

#include <QStringList>

#include <string_view>

namespace AppSync {

enum class Kind { Query, Mutation, Subscription };

// An operation as the schema spells it: the root field with its typed arguments, "robot(cdid: ID!)". Each argument
// becomes a variable of the same name. A selection may follow where it can't be had from the answer's record.
struct Signature {
    consteval Signature(const char *spelling) { append(spelling); }

    consteval Signature operator+(const char *more) const
    {
        Signature longer = *this;
        longer.append(more);
        return longer;
    }

    struct Variable {
        std::string_view name;
        std::string_view type;
    };

    constexpr size_t variableCount() const { return std::count(text, text + size, ':'); }

    constexpr Variable variable(size_t index) const
    {
        const std::string_view all(text, size);
        size_t colon = all.find(':');
        while (index--)
            colon = all.find(':', colon + 1);
        const size_t name = all.find_last_of("( ", colon) + 1;
        const size_t type = colon + 2;
        return {all.substr(name, colon - name), all.substr(type, all.find_first_of(",)", type) - type)};
    }

    char text[240] = {};
    size_t size = 0;

private:
    consteval void append(std::string_view more)
    {
        for (const char c : more)
            text[size++] = c;
    }
};

// Selects every field of the answer record, which is the member of `root` named like the root field.
QString buildDocument(Kind kind, const Signature &signature, const Json::Type &root);

// The one text of an operation, built when it is first needed.
template <Kind kind, class Root, Signature signature> struct Document {
    static const QString &text()
    {
        static const QString document = buildDocument(kind, signature, Json::typeOf<Root>());
        return document;
    }

    operator const QString &() const { return text(); }
};

} // namespace AppSync
