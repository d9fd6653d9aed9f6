/*
 * Copies a robot between the three shapes member by member. The helpers are layered:
 * withIdentityOf() copies what all three shapes share, and withProfileOf() adds what only the two
 * profiles have. Whatever isn't copied keeps the default of the target.
 */
#include "server/graphql/friend_conversions.h"

using namespace AppSync::Friend;

namespace Util::Utility {
namespace {

template <class Target> Target withIdentityOf(const auto &source)
{
    Target target;
    target.cdid = source.cdid;
    target.name = source.name;
    target.ownerNickname = source.ownerNickname;
    target.officialEnglishName = source.officialEnglishName;
    target.profilePhotoUpdateAt = source.profilePhotoUpdateAt;
    target.profilePhotoId = source.profilePhotoId;
    target.isOfficial = source.isOfficial;
    target.modelNumber = source.modelNumber;
    target.bodyColor = source.bodyColor;
    return target;
}

// Needs a profile on both sides, since RobotFriend has no gender or accessories, for instance.
template <class Target> Target withProfileOf(const auto &source)
{
    auto target = withIdentityOf<Target>(source);
    target.gender = source.gender;
    target.birthOfDate = source.birthOfDate;
    target.homeArea = source.homeArea;
    target.accessories = source.accessories;
    target.eyeSkinId = source.eyeSkinId;
    target.abilityContent = source.abilityContent;
    target.feedPreference = source.feedPreference;
    return target;
}

} // namespace

RobotFriendProfile ToRobotFriendProfile(const RobotProfile &source)
{
    auto profile = withProfileOf<RobotFriendProfile>(source);
    profile.createdAt = -1; // Not a friend yet.
    return profile;
}

RobotProfile ToRobotProfile(const RobotFriendProfile &source)
{
    // Drops the counts, createdAt and the hidden and new flags, so converting back gives createdAt
    // -1 and not the old time.
    return withProfileOf<RobotProfile>(source);
}

RobotFriend ToRobotFriend(const RobotProfile &source)
{
    return withIdentityOf<RobotFriend>(source);
}

} // namespace Util::Utility
