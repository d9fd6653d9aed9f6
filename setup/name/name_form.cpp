/*
 * Keeps the name and pronunciation fields to the rules of one language and tells the popup when
 * they may be accepted. fill() sets the rules and texts, each change of the name may carry the
 * pronunciation along and checks both, and ApplyChangeNamePopup() tidies them before it presses
 * yes.
 */
#include "setup/name/name_form.h"

#include "core/names/pronunciation.h"
#include "core/names/string_validate.h"
#include "core/state/global_constants.h"

using namespace StringValidate;
using Fixed = GlobalConstants;

SpokenName SpokenName::byDefault(const QString &language)
{
    // Every language but Japanese gets the English name.
    if (language == Fixed::BCP47_JAPAN)
        return {language, Fixed::HONTAI_NAME_JA, Fixed::HONTAI_NAMEPRONUNCIATION_JA};
    return {language, Fixed::HONTAI_NAME_EN, Fixed::HONTAI_NAMEPRONUNCIATION_EN};
}

bool SpokenName::isJapanese() const
{
    return language == Fixed::BCP47_JAPAN;
}

void NameForm::fill(const SpokenName &entry)
{
    m_language = entry.language;
    isJapanese = entry.isJapanese();
    nameField->characterLimit = isJapanese ? Fixed::NAME_MAX_LENGTH_JP : Fixed::NAME_MAX_LENGTH_EN;
    nameField->onValidateInput = isJapanese ? ValidateNameInputField_JP : ValidateNameInputField_EN;
    pronunciationField->characterLimit =
        isJapanese ? Fixed::NAMEPRONUNCIATION_MAX_LENGTH_JP : Fixed::NAMEPRONUNCIATION_MAX_LENGTH_EN;
    pronunciationField->onValidateInput =
        isJapanese ? ValidateNamePronunciationInputField_JP : ValidateNamePronunciationInputField_EN;
    // The texts come after the limits and filters that apply to them, and the pronunciation after
    // the name, so that one copied from the name can't replace the entry's own.
    nameField->setText(entry.name);
    pronunciationField->setText(entry.pronunciation);
    CheckName_Validate();
}

void NameForm::Name_InputField_onValueChanged()
{
    if (Util::Utility::ShouldCopyRobotNameToRobotPronunciation(m_language))
        pronunciationField->setText(Util::Utility::RobotNameToRobotPronunciation(m_language, nameField->text()));
    CheckName_Validate();
}

void NameForm::Name_InputField_onEndEdit()
{
    // Trimming is no new name, and mustn't undo a pronunciation that the owner has typed.
    const QString pronunciation = pronunciationField->text();
    nameField->setText(nameField->text().trimmed());
    pronunciationField->setText(pronunciation);
}

void NameForm::NamePronunciation_InputField_onEndEdit()
{
    const QString typed = pronunciationField->text().trimmed();
    // Japanese is brought to one kind of kana, other languages are just trimmed.
    pronunciationField->setText(isJapanese ? GetKanaString(typed) : typed);
}

void NameForm::CheckName_Validate()
{
    const QString pronunciation = pronunciationField->text().trimmed();
    // An empty pronunciation isn't called too short, though it may still keep the form incomplete.
    isTooShort = !pronunciation.isEmpty() && !IsYomiComplete(pronunciation, isJapanese);
    isComplete = IsComplete(nameField->text(), pronunciation, isJapanese);
}

void NameForm::ApplyChangeNamePopup()
{
    // What an input method still composes counts too.
    nameField->deselect();
    pronunciationField->deselect();
    Name_InputField_onEndEdit();
    NamePronunciation_InputField_onEndEdit();
    // With an incomplete entry the popup stays open.
    if (isComplete)
        popup->OnClickYesButton();
}

#include "moc_name_form.cpp"
