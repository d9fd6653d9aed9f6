/*
 * Gives an owner 300 friends in the cloud, opens the friends scene, and measures how much memory
 * their photos hold and what a frame of scrolling costs. The records must be in the cloud before
 * the scene is entered, and the scrolling starts after the photos have been counted.
 */
#include "benchmarks/owner.h"
#include "friends/icons/friend_icon_manager.h"
#include "friends/screen/friends_screen.h"

#include <QQuickItem>

BENCHMARK(friendList)
{
    constexpr int count = 300;
    Owner owner(bench);
    QJsonObject friendships;
    for (int index = 0; index < count; ++index) {
        const QString cdid = QString("crowd-%1").arg(index);
        owner.cloud.data("neighbours")[cdid].set(QJsonObject{{"name", cdid}, {"motif", "puppy-e8c08c"}});
        friendships.insert(cdid, QJsonObject{{"createdAt", index}});
    }
    owner.cloud.data("robots/mivo-1/friends").set(friendships);
    owner.enter("1072_friend");

    FriendListBrowser &friends = *world().findByType<FriendLists>()->normal;
    const RowModel &rows = friends.list->rows;
    const auto photoBytes = [&](int row) {
        return rows.at(row)["icon"].toMap()["image"].value<QImage>().sizeInBytes();
    };
    // The count is tested first, so row 299 is read only once the list has at least 301 rows.
    owner.secondsUntil([&] {
        friends.OnScrollEnd();
        return rows.count() > count && photoBytes(count - 1) > 0;
    });
    qsizetype bytes = 0;
    for (int row = 0; row < count; ++row)
        bytes += photoBytes(row);
    // The floor is 300 * 65,536 = 19,660,800 bytes, one byte a pixel. At four bytes a pixel the
    // photos come to 78.6 MB, which is under the limit of 100.
    bench.require(bytes >= count * 256 * 256, "every friend has its photo");
    bench.report("The photos of 300 friends", double(bytes) / 1e6, 100, "MB");

    QObject *view = world().find("FriendsPage/FriendRows");
    const auto scroll = [&] {
        view->setProperty("contentY", view->property("contentY").toReal() + 100);
        bench.step();
    };
    bench.report("Scrolling through them: a frame's logic", bench.time(scroll, 401), 1, "ms");
    bench.require(friends.list->minDisplayIdx > 200, "the list has moved");
}
