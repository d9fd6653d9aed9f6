/*
 * Runs the edit page as one awaitable question.
 */
#include "friends/panels/text_question.h"

#include "engine/scene/scene_object.h"
#include "ui/navigation/back_key_manager.h"

Task<std::optional<QString>> askForText(quor_edit_page *page, TextQuestion question)
{
    // Shared with the callback, which stays valid however long the page keeps it. The back key
    // hides the page without setting it, so the result is then empty.
    const auto entered = std::make_shared<std::optional<QString>>();
    page->Setup(
        question.text, [entered](const QString &text) { *entered = text; }, {}, {}, question.mayBeEmpty,
        question.filter);
    const BackEntry back(question.backKeyId, [page] { page->Hide(); });
    co_await page->Show();
    co_await until([page] { return !SceneObject::isShownSelf(page->object()); });
    co_return *entered;
}
