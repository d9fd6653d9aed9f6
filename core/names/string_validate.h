#pragma once

#include <QString>

// What owners may type into name fields. Each filter is a CharFilter::Rule: it gives the character back, or QChar().
namespace StringValidate {

QChar ValidateOwnerNameInputField(const QString &text, int charIndex, QChar addedChar);
QChar ValidateNameInputField_JP(const QString &text, int charIndex, QChar addedChar);
QChar ValidateNameInputField_EN(const QString &text, int charIndex, QChar addedChar);
QChar ValidateNameInputField_ALL(const QString &text, int charIndex, QChar addedChar);
QChar ValidateNamePronunciationInputField_JP(const QString &text, int charIndex, QChar addedChar);
QChar ValidateNamePronunciationInputField_EN(const QString &text, int charIndex, QChar addedChar);
QChar ValidateBehaviorNameInputField_JP(const QString &text, int charIndex, QChar addedChar);
QChar ValidateBehaviorNameInputField_EN(const QString &text, int charIndex, QChar addedChar);
QChar ValidateBehaviorDescriptionInputField(const QString &text, int charIndex, QChar addedChar);
QChar ValidateHontaiAddCode(const QString &text, int charIndex, QChar addedChar);

bool IsKanji(QChar character);
QString ConvertKatakanaToHiragana(QString text);
// A yomi is how a name is read aloud. A Japanese robot reads only its kana.
QString GetKanaString(QString yomi, bool japanese = true);

bool IsNameComplete(const QString &name);
bool IsYomiComplete(const QString &yomi, bool japanese);
bool IsComplete(const QString &name, const QString &yomi, bool japanese);

} // namespace StringValidate
