/*
 * Runs a one-line edit page from Show() to Hide() and hands the entered text to a callback. Each
 * of the two replaces the run before it, and input is blocked while a clip plays. OK, the enter
 * key and the close button all hide the page; only the first two can reach finish(). Setup() comes
 * before Show(), since select() picks out the whole text only if it is still the one given.
 */
#include "ui/edit_page/edit_page.h"

#include "core/names/string_validate.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/popup_animation.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/sound/sound_manager.h"
#include "ui/web/web_view_ui_plugin.h"

namespace {
constexpr int characterLimit = 20;
}

void quor_edit_page::Setup(const QString &default_text, OnFinish onFinishEdit, const QString &title,
                           const QString &explanation_text, bool enable_empty, CharFilter::Rule onValidInputCustom)
{
    inputField->setText(default_text);
    OnFinishEdit = std::move(onFinishEdit);
    if (!title.isEmpty())
        this->title = title;
    if (!explanation_text.isEmpty())
        explanation = explanation_text;
    m_enableEmpty = enable_empty;
    inputField->onValidateInput = onValidInputCustom ? onValidInputCustom : StringValidate::ValidateOwnerNameInputField;
}

bool quor_edit_page::CheckActiveCompleteButton() const
{
    return m_enableEmpty || !inputField->text().trimmed().isEmpty();
}

void quor_edit_page::OnClickOK()
{
    Util::Utility::Play_SE(SE::Yes);
    Hide();
    // The text goes out untrimmed, unlike in OnEndEdit().
    finish();
}

void quor_edit_page::OnEndEdit()
{
    Hide();
    inputField->setText(inputField->text().trimmed());
    // The page closes either way, but "  " has become "" by now and is reported only if empty
    // texts are allowed.
    if (CheckActiveCompleteButton())
        finish();
}

void quor_edit_page::OnClickCloseButton()
{
    Util::Utility::Play_SE(SE::No);
    Hide();
}

void quor_edit_page::awake()
{
    inputField->characterLimit = characterLimit;
    // A validator that Setup() gave earlier stays.
    if (!inputField->onValidateInput)
        inputField->onValidateInput = StringValidate::ValidateOwnerNameInputField;
}

// An overtaken run would lift the input block in the middle of the next.
TaskHandle EditPageBase::replaceRun(Task<> task)
{
    m_run.stop();
    return m_run = run(std::move(task));
}

Task<> EditPageBase::ShowCoroutine()
{
    WebViewUIPlugin::nativeViewOpened();
    SceneObject::setShown(object(), true);
    Util::Utility::SetAccessibleUIGroupRoot(object(), true);
    inputField->select();
    SetupCompleteButton();
    co_await play(PopupClip::show);
}

Task<> EditPageBase::HideCoroutine()
{
    WebViewUIPlugin::nativeViewClosed();
    inputField->deselect();
    Util::Utility::SetAccessibleUIGroupRoot(object(), false);
    co_await play(PopupClip::hide);
    // Ask() waits for this, so it ends after the clip and not at the press.
    SceneObject::setShown(object(), false);
}

Task<> EditPageBase::play(QString clip)
{
    const InputBlock moving;
    co_await PopupClip::play(animator, clip);
}

Task<std::optional<QString>> quor_edit_page::Ask(int backKeyId)
{
    // Shared, because OnFinishEdit keeps its lambda after this coroutine has ended.
    const auto typed = std::make_shared<std::optional<QString>>();
    OnFinishEdit = [typed](const QString &text) { *typed = text; };
    const BackEntry back(backKeyId, [this] { Hide(); });
    co_await Show();
    // Whichever way the page closes, this ends; typed is still empty unless finish() ran.
    co_await until([this] { return !item()->isVisible(); });
    co_return *typed;
}

void quor_edit_page::finish()
{
    if (const OnFinish callback = OnFinishEdit) // A copy: it may set the page up anew.
        callback(inputField->text());
}

#include "moc_edit_page.cpp"
