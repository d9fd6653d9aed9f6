/*
 * Edits one line of text and reports it in a map under "text". Setup() gives the field its text
 * and rules and comes before Show() or Ask(); Ask() then puts its own callback in place of the one
 * given. SetupOkButton() decides canConfirm anew from the current text.
 */
#include "ui/editors/name_edit_popup.h"

void quor_name_edit_popup::Setup(const QString &defaulttName, OnFinish onFinish, const QString &titleText,
                                 bool isHiddenMode, std::function<bool(const QString &)> onCheckInput,
                                 CharFilter::Rule onValidateInput, int characterLimit)
{
    m_OnFinish = std::move(onFinish);
    m_OnCheckInput = std::move(onCheckInput);
    if (!titleText.isEmpty())
        title = titleText;
    isHidden = isHiddenMode;
    // A negative limit leaves the field's own, while 0 lifts it.
    if (characterLimit >= 0)
        m_NameEditField->characterLimit = characterLimit;
    m_NameEditField->onValidateInput = std::move(onValidateInput);
    m_NameEditField->setText(defaulttName);
}

Task<std::optional<QString>> quor_name_edit_popup::Ask()
{
    const auto answer = std::make_shared<std::optional<QString>>();
    m_OnFinish = [answer](const QVariantMap &result) { *answer = result["text"].toString(); };
    co_await showUntilClosed();
    co_return *answer;
}

void quor_name_edit_popup::SetupOkButton()
{
    // Without a field the text counts as empty, which keeps OK off.
    const QString text = m_NameEditField ? m_NameEditField->text() : QString();
    canConfirm = !text.isEmpty() && (!m_OnCheckInput || m_OnCheckInput(text));
}

void quor_name_edit_popup::OnEndEditName(bool shouldCheck)
{
    if (!IsOpen())
        return;
    Hide();
    // The popup closes in any case; a text that fails the check is just not reported.
    if (!shouldCheck || canConfirm)
        report();
}

void quor_name_edit_popup::prepare()
{
    m_NameEditField->select();
    SetupOkButton();
}

void quor_name_edit_popup::report()
{
    if (const OnFinish onFinish = m_OnFinish)
        onFinish({{"text", m_NameEditField->text()}});
}

#include "moc_name_edit_popup.cpp"
