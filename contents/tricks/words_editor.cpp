/*
 * Fills the page with a text and its rules, then hands the edited words to a waiting coroutine.
 * open() has to come before edit(), which waits until endEditing() passes it the result; a cancel
 * gives nullopt.
 */
#include "contents/tricks/words_editor.h"

#include "core/names/string_validate.h"
#include "engine/tasks/answer.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/navigation/back_key_manager.h"

void TrickWordsEditor::open(const QString &text, const Rules &rules)
{
    m_rules = rules;
    title = rules.title;
    explanation = rules.guide;
    inputField->characterLimit = rules.limit;
    inputField->onValidateInput = rules.filter;
    inputField->setText(text);
    Show();
}

Task<std::optional<QString>> TrickWordsEditor::edit()
{
    constexpr int ContentEditInputMenuId = 1045012;
    const BackEntry back(ContentEditInputMenuId, [this] { endEditing(true); });
    const Answer<std::optional<QString>> result;
    m_onEnd = result.giver();
    inputField->select();
    co_return co_await result.wait();
}

void TrickWordsEditor::endEditing(bool wasCancelled)
{
    if (!wasCancelled && !CheckActiveCompleteButton())
        return SpokenPlace::tellAgain(); // With what is allowed, which the page still shows.
    // Taking the callback out first lets one edit() end only once: a second call finds it empty
    // and returns.
    const auto onEnd = std::exchange(m_onEnd, {});
    if (!onEnd)
        return;
    inputField->deselect();
    inputField->setText(words());
    onEnd(!wasCancelled ? std::optional(words()) : std::nullopt);
}

QString TrickWordsEditor::words() const
{
    if (inputField->isUntouched())
        return inputField->text();
    // Outer spaces don't count towards minLength: three blanks trim to size 0 and fail a minimum
    // of 1.
    const QString typed = inputField->text().trimmed();
    return m_rules.keepsOnlyKana ? StringValidate::GetKanaString(typed) : typed;
}

#include "moc_words_editor.cpp"
