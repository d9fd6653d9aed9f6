/*
 * Lets the owner edit one text on its own page, either a robot's name or its pronunciation.
 * Setup() sets the rules, texts and callbacks, then Show() opens the page, or Ask() does so and
 * waits for the answer. Both ways end in endEditing(), which tidies the text and calls one of the
 * two callbacks.
 */
#include "setup/name/robot_name_page.h"

#include "core/names/string_validate.h"
#include "core/state/global_constants.h"
#include "core/texts/text_manager.h"
#include "engine/tasks/answer.h"
#include "ui/navigation/back_key_manager.h"

using enum eStringID;
using namespace StringValidate;

namespace {

struct Rules {
    int limit;
    QChar (*filter)(const QString &, int, QChar);
};

Rules rulesFor(bool japanese, bool isName)
{
    using Limits = GlobalConstants;
    if (isName)
        return japanese ? Rules{Limits::NAME_MAX_LENGTH_JP, ValidateNameInputField_JP}
                        : Rules{Limits::NAME_MAX_LENGTH_EN, ValidateNameInputField_EN};
    return japanese ? Rules{Limits::NAMEPRONUNCIATION_MAX_LENGTH_JP, ValidateNamePronunciationInputField_JP}
                    : Rules{Limits::NAMEPRONUNCIATION_MAX_LENGTH_EN, ValidateNamePronunciationInputField_EN};
}

} // namespace

void quor_1056_edit_page::Setup(const QString &default_text, OnEdit onFinishEdit, OnEdit onCancelEdit,
                                const QString &title, const QString &explanation_text, const QString &guide_text,
                                bool appJapanese, bool isname, bool hideWhenFinish)
{
    m_appJapanese = appJapanese;
    m_isName = isname;
    m_hideWhenFinish = hideWhenFinish;
    const Rules rules = rulesFor(appJapanese, isname);
    inputField->characterLimit = rules.limit;
    inputField->onValidateInput = rules.filter;
    inputField->setText(default_text);
    OnFinishEdit = std::move(onFinishEdit);
    OnCancelEdit = std::move(onCancelEdit);
    this->title = title;
    explanation = explanation_text;
    guide = guide_text;
    lengthRule = isname        ? QString()
                 : appJapanese ? textOf(QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_JP)
                               : textOf(QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_EN);
}

TaskHandle quor_1056_edit_page::Show()
{
    m_isOpen = m_isEditing = true;
    return EditPageBase::Show();
}

TaskHandle quor_1056_edit_page::Hide()
{
    m_isEditing = false;
    // Hiding a closed page does nothing and returns an empty handle.
    return std::exchange(m_isOpen, false) ? EditPageBase::Hide() : TaskHandle();
}

void quor_1056_edit_page::SelectInputField()
{
    m_isEditing = true;
    inputField->select();
}

Task<std::optional<QString>> quor_1056_edit_page::Ask(int backKeyId)
{
    const Answer<std::optional<QString>> result;
    // Replaces the callbacks given to Setup(), which therefore has to be called before.
    // Cancelling, also by the back key, answers with nullopt.
    OnFinishEdit = result.giver();
    OnCancelEdit = [give = result.giver()](const QString &) { give(std::nullopt); };
    const BackEntry back(backKeyId, [this] { cancel(); });
    // A page that stayed open after the last answer just gets its field selected for another try.
    if (m_isOpen)
        SelectInputField();
    else
        Show();
    co_return co_await result.wait();
}

bool quor_1056_edit_page::CheckActiveCompleteButton() const
{
    const QString text = inputField->text().trimmed();
    return m_isName ? IsNameComplete(text) : IsYomiComplete(text, m_appJapanese);
}

void quor_1056_edit_page::endEditing(bool wasCancelled)
{
    // One edit gives one answer: a second end finds the flag cleared.
    if (!std::exchange(m_isEditing, false))
        return;
    inputField->deselect();
    QString text = inputField->text();
    // A text that the owner hasn't touched goes back exactly as it came. A typed " Rex " becomes
    // "Rex", and a Japanese pronunciation becomes kana.
    if (!inputField->isUntouched()) {
        text = m_appJapanese && !m_isName ? GetKanaString(text) : text.trimmed();
        inputField->setText(text);
    }
    SetupCompleteButton();
    if (m_hideWhenFinish)
        Hide();
    // An incomplete text counts as cancelled, even if the owner meant to finish. The callback is
    // copied, so it may call Setup() again while it runs.
    if (const OnEdit callback = canComplete && !wasCancelled ? OnFinishEdit : OnCancelEdit)
        callback(text);
}

#include "moc_robot_name_page.cpp"
