#include "core/json/json.h"

#include <gtest/gtest.h>

namespace {

using Util::ShrinkJson::ToJson;
using Util::ShrinkJson::ToObject;

enum class Mood { Calm, Playful = 7 };

struct Dog {
    struct Collar {
        QString colour;
        int size = 3;
        JSON_RECORD(colour, size)
    };

    QString name;
    int age = 0;
    double weight = 0;
    std::optional<bool> asleep;
    Mood mood = Mood::Calm;
    std::optional<Collar> collar;
    std::optional<QList<QString>> tricks;
    QList<Dog> puppies;
    JSON_RECORD(name, age, weight, asleep, mood, collar, tricks, puppies)
};

struct Answer {
    virtual ~Answer() = default;
    int code = 0;
    JSON_RECORD(code)
};

struct OddAnswer : Answer {
    static constexpr auto KIND = "odd";
    QString default_;
    QString eTag;
    qint64 bytes = 0;
    float ratio = 0;
    QMap<QString, int> sorted;
    Json::OrderedMap<int> ordered;
    Json::Value rest;
    JSON_DERIVED_RECORD(Answer, default_, Json::named("E-Tag", eTag), bytes, ratio, sorted, ordered, rest, KIND)
};

TEST(Json, WritesBothStyles)
{
    const struct {
        Json::Value value;
        const char *shrunk;
        const char *complete;
    } cases[] = {
        {Json::Object{{"z", nullptr}, {"y", 1.0}, {"x", 1.5}, {"w", Json::Array{1, nullptr, 2}}},
         R"({"y":1,"x":1.5,"w":[1,2]})", R"({"z":null,"y":1.0,"x":1.5,"w":[1,null,2]})"},
        {Json::Object{{"none", QString()}, {"empty", ""}, {"unset", std::optional<int>()}, {"no", false}},
         R"({"empty":"","no":false})", R"({"none":null,"empty":"","unset":null,"no":false})"},
        {Json::Object{{"a", 1}, {"b", 2}, {"a", 3}}, R"({"a":3,"b":2})", R"({"a":3,"b":2})"},
        {Json::Array{nullptr, nullptr}, "[]", "[null,null]"},
        {Json::Object{}, "{}", "{}"},
        {1e15, "1000000000000000", "1000000000000000.0"},
        {-3.0, "-3", "-3.0"},
        {0.1f, "0.1", "0.1"},
        {"é\t\v\"\\/犬🐕\x7F", R"("\u00E9\t\u000B\"\\/\u72AC\uD83D\uDC15\u007F")",
         R"("\u00E9\t\u000B\"\\/\u72AC\uD83D\uDC15\u007F")"},
        {Dog{.weight = 2, .mood = Mood::Playful}, R"({"age":0,"weight":2,"mood":7,"puppies":[]})",
         R"({"name":null,"age":0,"weight":2.0,"asleep":null,"mood":7,"collar":null,"tricks":null,"puppies":[]})"},
    };
    for (const auto &[value, shrunk, complete] : cases) {
        EXPECT_STREQ(ToJson(value).constData(), shrunk);
        EXPECT_STREQ(Json::write(value).constData(), complete);
        EXPECT_TRUE(Json::read(complete) == std::optional(value)) << complete;
    }
}

TEST(Json, KeepsOrderNamesAndConstantsOfADerivedRecord)
{
    const QByteArray members = R"({"code":4,"default":"d","E-Tag":"e","bytes":9007199254740993,"ratio":0.3,)";
    const auto answer = ToObject<OddAnswer>(
        members + R"("sorted":{"b":1,"a":2},"ordered":{"b":1,"a":2},"rest":[{"k":true}],"KIND":"even"})");
    ASSERT_TRUE(answer);
    EXPECT_EQ(ToJson(*answer),
              members + R"("sorted":{"a":2,"b":1},"ordered":{"b":1,"a":2},"rest":[{"k":true}],"KIND":"odd"})");
}

TEST(Json, ReaderIsTolerant)
{
    const std::pair<const char *, Dog> cases[] = {
        {"\xEF\xBB\xBF { } \n", {}},
        {R"({"new":{"a":[1,"}\"",null,true]},"age":2})", {.age = 2}},
        {R"({"age":2,"name":"Pochi"})", {.name = "Pochi", .age = 2}},
        {R"({"name":null,"age":null,"asleep":null,"collar":null,"puppies":null})", {}},
        {R"({"name":""})", {.name = ""}},
        {R"({"n\u0061me":"ポ\u30c1\n"})", {.name = "ポチ\n"}},
        {R"({"Name":"Pochi"})", {}},
        {R"({"weight":2,"age":3.0})", {.age = 3, .weight = 2}},
        {R"({"asleep":false,"mood":3})", {.asleep = false, .mood = Mood(3)}},
        {R"({"collar":{}})", {.collar = Dog::Collar{.size = 3}}},
        {R"({"tricks":[]})", {.tricks = QList<QString>()}},
        {R"({"puppies":[null,{"age":1}]})", {.puppies = {{.age = 1}}}},
    };
    for (const auto &[text, expected] : cases)
        EXPECT_TRUE(ToObject<Dog>(text) == expected) << text;
    EXPECT_FALSE(Dog{.name = ""} == Dog{});
}

TEST(Json, WhatIsOfAnotherKindIsConvertedOrCostsAsLittleAsItCan)
{
    const std::pair<const char *, Dog> cases[] = {
        {R"({"name":7,"age":"3","weight":"4.5","asleep":1})", {.name = "7", .age = 3, .weight = 4.5, .asleep = true}},
        {R"({"name":-1.50,"age":1.9,"weight":true,"asleep":"False"})",
         {.name = "-1.50", .age = 1, .weight = 1, .asleep = false}},
        {R"({"name":{"en":"Pochi"},"age":"","weight":1e999,"asleep":[],"mood":"sad"})", {}},
        {R"({"age":2147483648,"weight":2,"collar":[{"size":4}]})", {.weight = 2}},
        {R"({"collar":{"colour":true,"size":"private"}})", {.collar = Dog::Collar{}}},
        {R"({"new":1e999,"tricks":["sit",[],4]})", {.tricks = QList<QString>{"sit", "4"}}},
        {R"({"puppies":[7,{"age":1},{"age":2,"puppies":{}}]})", {.puppies = {{.age = 1}}}},
    };
    for (const auto &[text, expected] : cases)
        EXPECT_TRUE(ToObject<Dog>(text) == expected) << text;
}

TEST(Json, ReaderRefusesWhatIsMalformedOrWouldPassForEmpty)
{
    const QByteArray cases[] = {
        "",
        "null",
        "[]",
        "<html>",
        "{} {}",
        R"({"age":1)",
        R"({"age":1,})",
        R"({"age" 1})",
        R"({"age":1-2})",
        R"({"age":one})",
        R"({"name":"\x"})",
        R"({"name":"\u12"})",
        R"({"name":"a\)",
        R"({"puppies":"none"})",
        R"({"puppies":["none"]})",
        R"({"tricks":{}})",
        R"({"new":nope})",
        R"({"new":)" + QByteArray(100000, '['),
    };
    for (const QByteArray &text : cases)
        EXPECT_FALSE(ToObject<Dog>(text)) << text.left(40).constData();
}

TEST(Json, AHugeObjectIsReadAtOnceAndARepeatedKeyKeepsItsPlace)
{
    constexpr int members = 100'000; // Looked up one by one, they would take many minutes.
    QByteArray text = "{";
    for (int i = 0; i < members; ++i)
        text += "\"k" + QByteArray::number(i) + "\":0,";
    const auto object = Json::read<Json::Object>(text + "\"k1\":7}");
    ASSERT_TRUE(object);
    EXPECT_EQ(object->size(), members);
    EXPECT_EQ(object->begin()[1].second.toInt(), 7);
}

TEST(Json, ErrorNamesTheMemberButNotItsValue)
{
    QString error;
    EXPECT_FALSE(Json::read<Dog>(R"({"collar":{"size":private}})", &error));
    EXPECT_EQ(error, "a number expected at byte 18 (member size)");
}

} // namespace
