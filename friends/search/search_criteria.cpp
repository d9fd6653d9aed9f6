/*
 * Turns the owner's search criteria into the forms in which they are needed: choices to pick from,
 * stored preferences, a request, labels and a summary. All of them start from the same four
 * strings, in which an empty one means "not specified", and the choices begin with an entry for
 * that case.
 */
#include "friends/search/search_criteria.h"

#include "core/prefs/player_pref_manager.h"
#include "friends/lists/friend_list_browser.h"
#include "friends/service/friend_names.h"
#include "server/shop/shop_request.h"

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

// Loading and saving both walk through this table, so a member can't be stored under one key and
// read under another.
constexpr std::pair<const char *, QString SearchCriteria::*> storedMembers[] = {
    {"FriendMatchingGender", &SearchCriteria::gender},
    {"FriendMatchingBirthmonth", &SearchCriteria::birthMonth},
    {"FriendMatchingRegion", &SearchCriteria::region},
    {"FriendMatchingName", &SearchCriteria::name},
};

QString labelOf(const QList<Choice> &choices, const QString &id)
{
    const QString text = ContentName(choices, id);
    // An id that is not among the choices is shown like the first one, "not specified". The list
    // must therefore have at least one entry.
    return text.isNull() ? choices.first().text : text;
}

QString absentIfEmpty(const QString &text)
{
    // The members are empty but not null by default. A null string is what marks a criterion as
    // absent in the request.
    return text.isEmpty() ? QString() : text;
}

} // namespace

QList<Choice> SearchCriteria::genders()
{
    return {{"", textOf(QUOR_STR_BTN_FOOD_W_NEW_FRIEND_NOTSET_SEX)},
            {"MALE", textOf(QUOR_STR_BTN_SEX_CONF_MALE)},
            {"FEMALE", textOf(QUOR_STR_BTN_SEX_CONF_FAMALE)},
            {"NEUTRAL", textOf(QUOR_STR_VAL_FRIEND_NO_DECIDE)}};
}

QList<Choice> SearchCriteria::birthMonths()
{
    QList<Choice> months{{"", textOf(QUOR_STR_BTN_FOOD_W_NEW_FRIEND_NOTSET_BIRTHDAY)}};
    // Relies on the twelve month names having consecutive ids, starting with January. For month =
    // 2 the choice gets the id "3" and the text for March.
    for (int month = 0; month < 12; ++month)
        months.append(
            {QString::number(month + 1), textOf(eStringID(int(QUOR_STR_BTN_FOOD_W_NEW_FRIEND_JANUARY) + month))});
    return months;
}

QList<Choice> SearchCriteria::regions()
{
    return withRegions({{"", textOf(QUOR_STR_BTN_GENERAL_NOTSET)}});
}

SearchCriteria SearchCriteria::load()
{
    SearchCriteria criteria;
    for (const auto &[key, member] : storedMembers) {
        if (const QString stored = PlayerPref_Manager::GetString(key); !stored.isEmpty())
            criteria.*member = stored;
    }
    if (ContentName(regions(), criteria.region).isNull())
        criteria.region = "";
    return criteria;
}

void SearchCriteria::SaveCondition() const
{
    // Empty members are written too, or a criterion that was cleared would come back at the next
    // load.
    for (const auto &[key, member] : storedMembers)
        PlayerPref_Manager::SetString(key, this->*member);
    PlayerPref_Manager::Save();
}

AppSync::Friend::CandidateRobotFriendsCriteriaInput SearchCriteria::forRequest() const
{
    // The month "3" becomes the number 3. The language is always sent, though it is no criterion
    // of the owner's and doesn't count in isEmpty().
    return {.birthMonth = birthMonth.isEmpty() ? std::nullopt : std::optional(birthMonth.toInt()),
            .gender = absentIfEmpty(gender),
            .name = absentIfEmpty(name),
            .language = Util::APIUtility::GetLanguageStr(true),
            .region = absentIfEmpty(region)};
}

QVariantMap SearchCriteria::labels() const
{
    return {{"gender", labelOf(genders(), gender)},
            {"birthMonth", labelOf(birthMonths(), birthMonth)},
            {"name", name.isEmpty() ? textOf(QUOR_STR_BTN_GENERAL_NOTSET) : name},
            {"region", labelOf(regions(), region)}};
}

QString SearchCriteria::summary() const
{
    QStringList lines;
    // The labels are made once, when the lambda is created. With gender "FEMALE" and birthMonth
    // "3" this gives two lines, the gender first, and nothing for name and region.
    const auto add = [&, shown = labels()](const QString &id, const char *label, eStringID line, const char *blank) {
        if (!id.isEmpty())
            lines.append(textOf(line).replace(blank, shown[label].toString()));
    };
    add(gender, "gender", QUOR_STR_VAL_FOOD_W_NEW_FRIEND_RESULTS_GENDER, "[GENDER]");
    add(birthMonth, "birthMonth", QUOR_STR_VAL_FOOD_W_NEW_FRIEND_RESULTS_BIRTHDAY, "[BIRTHDAY]");
    add(name, "name", QUOR_STR_VAL_FOOD_W_NEW_FRIEND_RESULTS_NAME, "[FRIEND_NAME]");
    add(region, "region", QUOR_STR_VAL_FOOD_W_NEW_FRIEND_RESULTS_REGION, "[REGION]");
    return lines.join('\n');
}
