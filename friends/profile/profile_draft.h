#pragma once

#include "friends/icons/friend_icon_manager.h"
#include "friends/service/friend_names.h"

// What the owner can change in the robot's profile.
struct ProfileDraft {
    QString ownerNickname; // As it reads, so never empty.
    QString homeArea;      // Null when it was never set, empty when it is set to none.
    FriendIcon icon;

    bool hasOtherHomeAreaThan(const ProfileDraft &shown) const
    {
        return homeArea != shown.homeArea || homeArea.isNull() != shown.homeArea.isNull();
    }
    bool hasOtherIconThan(const ProfileDraft &shown) const
    {
        return icon.name != shown.icon.name || icon.image.cacheKey() != shown.icon.image.cacheKey();
    }

    // What the service must be told; nothing when only the photo differs, or nothing at all.
    std::optional<AppSync::Friend::ProfileInput> changeFrom(const ProfileDraft &shown, const QString &robotName) const
    {
        if (ownerNickname == shown.ownerNickname && !hasOtherHomeAreaThan(shown))
            return std::nullopt;
        const bool isDefault = ownerNickname == quor_1072_friend_SM::GetDefaultOwnerNickname(robotName);
        return AppSync::Friend::ProfileInput{.homeArea = homeArea, .ownerNickname = isDefault ? "" : ownerNickname};
    }
};
