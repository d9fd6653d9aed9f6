/*
 * Turns a profile into texts that are ready to show, under the keys that the scene looks up.
 * Optional parts of the profile fall back to empty records, so each key is present whatever the
 * server left out.
 */
#include "friends/card/profile_words.h"

#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "friends/service/friend_names.h"
#include "friends/service/home_areas.h"
#include "owner/robots/robot_timezone_manager.h"

using namespace AppSync::Friend;
using namespace quor_1072_friend_SM;
using Util::DateUtility::ToYYYYMMDD;

namespace {

QString times(int count)
{
    return textOf(eStringID::QUOR_STR0_FRIEND_COUNT).replace("[NUMBER]", QString::number(count)).trimmed();
}

// Adds the offset to the time and then reads the sum as UTC, which yields the local date. At +9
// hours, 20:00 UTC gains 32400 seconds and becomes 05:00 of the next day.
QString dayAtTheRobots(double unixTime)
{
    // The offset is that of the owner's current robot, not of the friend on the card.
    const float hours = RobotTimezoneManager::Instance().GetTimezoneOffsetFromUTC(app().cdid());
    return ToYYYYMMDD(Util::DateUtility::ToUtcDateTime(unixTime + hours * 3600));
}

} // namespace

QVariantMap profileWords(const RobotFriendProfile &profile)
{
    // Without dance content the title comes from an empty record. Only a null title is replaced by
    // the "none" text below.
    const QString dance = titleOf(profile.abilityContent.value_or(AbilityContent()).contentNames);
    const FeedPreference food = profile.feedPreference.value_or(FeedPreference());
    // A birthday that can't be read is shown as the first of January of year 1.
    const QDateTime birthday = RobotInfo::GetBirthDay(profile.birthOfDate).value_or(QDate(1, 1, 1).startOfDay(Qt::UTC));
    return {
        {"name", GetMivoName(profile, true)},
        {"gender", GlobalParams::GetGenderStringForFriend(profile.gender)},
        {"birthday", ToYYYYMMDD(birthday)},
        {"ownerNickname", GetOwnerNickname(profile)},
        {"homeArea", FriendHomeAreaManager::Instance().HomeAreaToValue(profile.homeArea)},
        {"dance", dance.isNull() ? textOf(eStringID::QUOR_STR_VAL_FRIEND_DANCE_NONE) : dance},
        {"likes", inAppLanguage(food.like)},
        {"interests", inAppLanguage(food.interested)},
        {"friendsSince", dayAtTheRobots(profile.createdAt)},
        {"meetCount", times(profile.meetCount)},
        {"eatCount", times(profile.eatCount)},
    };
}
