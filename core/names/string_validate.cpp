/*
 * Filters typed names one UTF-16 unit at a time and judges whether a finished name and its reading
 * are complete. Small predicates over code ranges are combined into alphabets; a field's filter
 * tests the character against its alphabet, in most fields also against hasRoom, and passes the
 * verdict to keep. No state is kept between calls. The completeness checks look at the whole text
 * and don't repeat the alphabets, so text that came by another way than typing can pass them with
 * other characters in it.
 */
#include "core/names/string_validate.h"

#include "core/state/global_constants.h"
#include "engine/support/log.h"

namespace StringValidate {
namespace {

using Limit = GlobalConstants;

bool isIn(QChar character, char16_t first, char16_t last)
{
    // Both ends belong to the range.
    return character.unicode() >= first && character.unicode() <= last;
}

bool isLetter(QChar c)
{
    return isIn(c, u'A', u'Z') || isIn(c, u'a', u'z');
}

bool isLetterOrDigit(QChar c)
{
    return isLetter(c) || isIn(c, u'0', u'9');
}

bool isKatakana(QChar c)
{
    // Up to ヶ each katakana has a hiragana partner at a fixed distance, which
    // ConvertKatakanaToHiragana relies on. A wider range would convert characters that have none.
    return isIn(c, u'ァ', u'ヶ');
}

bool isKana(QChar c)
{
    // The long vowel mark lies outside both ranges but counts as kana.
    return isIn(c, u'ぁ', u'ゖ') || isKatakana(c) || c == u'ー';
}

bool isSpokenInJapanese(QChar c)
{
    return isLetter(c) || isIn(c, u'Ａ', u'Ｚ') || isIn(c, u'ａ', u'ｚ') || isKana(c);
}

bool isSpokenInEnglish(QChar c)
{
    return isLetter(c) || c == u'-' || c == u' ';
}

bool isOfAName(QChar c)
{
    // Half-width katakana are accepted in names but not in readings, whose alphabet is
    // isSpokenInJapanese.
    const bool isHalfWidthKatakana = isIn(c, u'ｦ', u'ﾟ');
    return isLetterOrDigit(c) || isSpokenInJapanese(c) || isIn(c, u'０', u'９') || c == u' ' || c == u'\u3000'
           || isHalfWidthKatakana || IsKanji(c);
}

QChar keep(QChar c, bool allowed)
{
    return allowed ? c : QChar();
}

// The position alone would let a full text grow at its front.
bool hasRoom(const QString &text, int position, int limit)
{
    return position < limit && text.size() < limit;
}

} // namespace

QChar ValidateOwnerNameInputField(const QString &text, int charIndex, QChar addedChar)
{
    return keep(addedChar, isOfAName(addedChar) && hasRoom(text, charIndex, Limit::OWNER_NAME_MAX));
}

QChar ValidateNameInputField_JP(const QString &text, int charIndex, QChar addedChar)
{
    return keep(addedChar, isOfAName(addedChar) && hasRoom(text, charIndex, Limit::NAME_MAX_LENGTH_JP));
}

QChar ValidateNameInputField_EN(const QString &text, int charIndex, QChar addedChar)
{
    const bool allowed = isLetterOrDigit(addedChar) || addedChar == u' ';
    return keep(addedChar, allowed && hasRoom(text, charIndex, Limit::NAME_MAX_LENGTH_EN));
}

QChar ValidateNameInputField_ALL(const QString &text, int charIndex, QChar addedChar)
{
    // The Japanese alphabet together with the English length.
    return keep(addedChar, isOfAName(addedChar) && hasRoom(text, charIndex, Limit::NAME_MAX_LENGTH_EN));
}

QChar ValidateNamePronunciationInputField_JP(const QString &text, int charIndex, QChar addedChar)
{
    return keep(addedChar,
                isSpokenInJapanese(addedChar) && hasRoom(text, charIndex, Limit::NAMEPRONUNCIATION_MAX_LENGTH_JP));
}

QChar ValidateNamePronunciationInputField_EN(const QString &text, int charIndex, QChar addedChar)
{
    return keep(addedChar,
                isSpokenInEnglish(addedChar) && hasRoom(text, charIndex, Limit::NAMEPRONUNCIATION_MAX_LENGTH_EN));
}

QChar ValidateBehaviorNameInputField_JP(const QString &, int, QChar addedChar)
{
    return keep(addedChar, isSpokenInJapanese(addedChar));
}

QChar ValidateBehaviorNameInputField_EN(const QString &, int, QChar addedChar)
{
    return keep(addedChar, isSpokenInEnglish(addedChar));
}

QChar ValidateBehaviorDescriptionInputField(const QString &, int, QChar addedChar)
{
    // An emoji outside the 16-bit range arrives as two surrogates; both halves are refused, so no
    // lone half stays behind.
    return keep(addedChar, !addedChar.isSurrogate());
}

QChar ValidateHontaiAddCode(const QString &text, int charIndex, QChar addedChar)
{
    // The separators come on top of the code's own length. Their number and places aren't checked
    // here.
    constexpr int hyphens = 2;
    const bool allowed = isLetterOrDigit(addedChar) || addedChar == u'-';
    return keep(addedChar, allowed && hasRoom(text, charIndex, Limit::HONTAI_ADD_AUTH_CODE_LENGTH + hyphens));
}

bool IsKanji(QChar character)
{
    return isIn(character, 0x4E00, 0x9FCF) || isIn(character, 0x3400, 0x4DB5) || isIn(character, 0xF900, 0xFAFF)
           || character == u'々';
}

QString ConvertKatakanaToHiragana(QString text)
{
    Log::debug("ConvertKatakanaToHiragana:" + text);
    for (QChar &character : text) {
        // For example ア (U+30A2) minus 0x60 gives あ (U+3042). The mark ー isn't in the range and
        // stays.
        if (isKatakana(character))
            character = QChar(character.unicode() - (u'ァ' - u'ぁ'));
    }
    Log::debug("Converted:" + text);
    return text;
}

QString GetKanaString(QString yomi, bool japanese)
{
    return japanese ? yomi.removeIf(std::not_fn(isKana)) : yomi;
}

bool IsNameComplete(const QString &name)
{
    return !name.isEmpty();
}

bool IsYomiComplete(const QString &yomi, bool japanese)
{
    // "もち1" keeps two kana and is complete, "もA" keeps one and isn't. Otherwise the characters are
    // counted as they are, so "Al" is too short.
    return GetKanaString(yomi, japanese).size() >= (japanese ? 2 : 3);
}

bool IsComplete(const QString &name, const QString &yomi, bool japanese)
{
    // Trimming comes first, so that spaces neither make a name nor lengthen a reading.
    return IsNameComplete(name.trimmed()) && IsYomiComplete(yomi.trimmed(), japanese);
}

} // namespace StringValidate
