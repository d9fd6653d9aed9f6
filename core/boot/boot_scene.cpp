/*
 * Asks for the right to read images and then videos, one dialog at a time, and loads the boot logo
 * once both are granted. The first refusal quits the app.
 */
#include "core/boot/boot_scene.h"

#include "engine/scene/world.h"
#include "engine/tasks/answer.h"

Task<> quor_1000_bootup_SceneManager::SetupCoroutine()
{
    for (const char *permission : {"android.permission.READ_MEDIA_IMAGES", "android.permission.READ_MEDIA_VIDEO"}) {
        if (!co_await RuntimePermitAndroid(permission)) {
            phone().quit();
            co_return;
        }
    }
    world().loadScene("1001_101_boot_logo");
}

Task<bool> quor_1000_bootup_SceneManager::RuntimePermitAndroid(QString permission)
{
    if (phone().hasPermission(permission))
        co_return true;
    // The phone gets the giving end, and the coroutine sleeps on the same answer until the dialog
    // is answered.
    const Answer<bool> granted;
    phone().requestPermission(permission, granted.giver());
    co_return co_await granted.wait();
}

#include "moc_boot_scene.cpp"
