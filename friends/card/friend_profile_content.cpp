/*
 * Fills the card from a profile and then improves its picture as better ones arrive. A stored
 * full-size photo is final; otherwise the icon manager's present picture is shown while the full
 * size loads. Thumbnails that arrive later are matched by m_cdid, and m_hasFullSize keeps them
 * from replacing a better photo.
 */
#include "friends/card/friend_profile_content.h"

#include "friends/card/profile_words.h"
#include "friends/icons/friend_icon_manager.h"

void FriendProfileContent::awake()
{
    connect(&FriendIconManager::Instance(), &FriendIconManager::loaded, this,
            [this](const QString &cdid, double, const QImage &thumbnail) {
                if (cdid == m_cdid && !m_hasFullSize)
                    icon = FriendIcon{.image = thumbnail}.forScene();
            });
}

void FriendProfileContent::Setup(const AppSync::Friend::RobotFriendProfile &profile)
{
    // The load for the previous robot must end first, or its photo could land on this robot's
    // card.
    m_fullSizeLoad.stop();
    m_cdid = profile.cdid;
    words = profileWords(profile);

    const FriendPhoto photo = FriendPhoto::of(profile);
    const FriendIcon stored = FriendIconManager::ReadFromFileOrDefault(photo, FriendIconManager::FullSize);
    m_hasFullSize = bool(stored);
    icon = (stored ? stored : FriendIconManager::Instance().Get(photo)).forScene();
    if (!stored) {
        m_fullSizeLoad = run([=, this]() -> Task<> {
            const QImage image =
                co_await FriendIconManager::RequestAndCacheToFileCoroutine(photo, FriendIconManager::FullSize);
            // A null image means that the load failed. The flag then stays false, so a late
            // thumbnail is still welcome, and the default icon is used only if there is no
            // thumbnail either.
            m_hasFullSize = !image.isNull();
            if (m_hasFullSize)
                icon = FriendIcon{.image = image}.forScene();
            else if (!FriendIconManager::Instance().Get(photo))
                icon = FriendIconManager::GetDefaultIcon(photo.bodyColor).forScene();
        });
    }
    emit filled();
}

#include "moc_friend_profile_content.cpp"
