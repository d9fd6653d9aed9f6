/*
 * Checks the permission tasks against a fake phone, on which a test sets what is missing and
 * answers the dialogs itself. This makes the state between two dialogs visible.
 */
#include "core/permissions/permission_utility.h"
#include "engine/testing/scene_fixture.h"

using namespace Util::PermissionUtility;

namespace {

const QString images = "android.permission.READ_MEDIA_IMAGES";
const QString video = "android.permission.READ_MEDIA_VIDEO";

class Permissions : public SceneTest {
protected:
    void askForStorage()
    {
        tasks().run([this]() -> Task<> { granted = co_await RuntimePermitAndroidForWrite(); });
    }

    // Empty until the task has finished, which tells waiting apart from a refusal.
    std::optional<bool> granted;
};

TEST_F(Permissions, StorageDependsOnTheSystemsVersion)
{
    fakePhone.state.missingPermissions = {video};
    // With only video missing, 12 passes because it needs the older storage permission alone,
    // while 13 needs both media permissions. A system without a readable version is judged like
    // 13.
    for (const auto &[system, permitted] : {std::pair("Android OS 12", true), {"Android OS 13", false}, {"?", false}}) {
        fakePhone.state.operatingSystem = system;
        EXPECT_EQ(IsWritePermissionAndroid(), permitted) << system;
    }
}

TEST_F(Permissions, WhatIsGrantedIsAnsweredAtOnceWithoutAsking)
{
    askForStorage();
    EXPECT_EQ(granted, true);
    EXPECT_TRUE(fakePhone.asked.permissions.isEmpty());
}

TEST_F(Permissions, WaitsForEachDialogAndNeedsBoth)
{
    fakePhone.state.missingPermissions = {images, video};
    askForStorage();
    advance(5);
    EXPECT_EQ(fakePhone.asked.permissions, QStringList{images});
    fakePhone.answerPermission(false);
    advance(5);
    // The refusal for images has led on to the dialog for video, so there is no result yet.
    // Granting video afterwards can't make it true.
    EXPECT_FALSE(granted.has_value());
    fakePhone.answerPermission(true);
    step();
    EXPECT_EQ(granted, false);
}

TEST_F(Permissions, OnlyTheFirstAnswerCounts)
{
    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    QStringList heard;
    RuntimePermission::RequestPremission(
        AndroidPermission::CAMERA, [&] { heard += "granted"; }, [&] { heard += "denied"; });
    fakePhone.answerPermission(false);
    // The denial has already cleared the request, so this late grant finds no callback to run.
    RuntimePermission::OnPermit();
    EXPECT_EQ(heard, QStringList{"denied"});
}

} // namespace
