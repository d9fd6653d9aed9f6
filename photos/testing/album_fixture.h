#pragma once

#include "owner/session/testing/session_fixture.h"
#include "photos/album/album_screen.h"
#include "ui/testing/empty_screens.h"

// The owner, about to open Mochi's album: "photo-12" down to "photo-1", and then 300 older ones.
class AlbumTest : public OwnerTest {
public:
    using enum eStringID;

    AlbumTest()
    {
        cloud.load({"photos", "patrol", "seasons"});
        emptyScreens(*this, {Screens::RobotPage, Screens::PlayRoom, Screens::LiveVideo});
    }

    void openAlbum()
    {
        load("1011_1012_hontai_photo_list_viewer");
        // The count is negative until the list is in; an empty album with 0 ends the wait as well.
        ASSERT_TRUE(runUntil([] { return find<quor_1011_1012_hontai_photo_list_viewer_SM>().photoCount >= 0; }));
        advance(1);
    }

    void openPhoto(int index)
    {
        tap(QString("Photo%1").arg(index));
        // A failed ASSERT_TRUE leaves only this method, and the calling test goes on.
        ASSERT_TRUE(runUntil([] { return bool(detail().isShown); }));
        advance(0.6);
    }

    // Takes the first match, so there must be at least one T in the scene.
    template <class T> static T &find() { return *SceneTree::all<T>(world().root()).first(); }
    static AlbumGrid &grid() { return find<AlbumGrid>(); }
    static quor_1012_photo_detail_Manager &detail() { return find<quor_1012_photo_detail_Manager>(); }
    standin::Data photosOnServer() { return cloud.robot().data("photos"); }

    [[nodiscard]] bool sees(eStringID message)
    {
        // Reports only whether the text came up, so the test has to check the result.
        return runUntil([&] { return isOnScreen(textOf(message)); }, 90);
    }
    void tapAndWait(const QString &path)
    {
        tap(path);
        advance(0.5);
    }
    void answer(eStringID button)
    {
        tapText(textOf(button));
        advance(0.5);
    }
};
