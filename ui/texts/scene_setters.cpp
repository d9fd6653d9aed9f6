/*
 * Fills labels and pictures as their scene starts: with a localized text, the robot's name or a
 * picture for the language. The localized text is also written again when ReplaceStringManager
 * brings new strings, from the subscription in start() until removed().
 */
#include "ui/texts/scene_setters.h"

#include "core/names/text_utility.h"
#include "core/state/global_params.h"
#include "core/texts/replace_string_manager.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "ui/texts/text_lookup.h"

namespace {

bool hasText(const QObject *object)
{
    return object && object->property("text").isValid();
}

void writeRobotName(QQuickItem *label)
{
    if (GlobalParams::HasInstance() && hasText(label))
        Util::TextUtility::SetText(label, app().GetCurrentRobotInfo().name);
}

} // namespace

void SetterLocalizeText::WriteText()
{
    const int id = GetEnumId_FromIdText(StringIdStr);
    if (id == -1)
        Log::warning("eStringIDが取得できません [" + StringIdStr + "]");
    else if (!world().find<quor00_TextManager>("TextManager"))
        Log::error("TextManagerがシーンにありません");
    else
        WriteToTextComponent(textOf(eStringID(id)));
}

void SetterLocalizeText::OnUpdateString()
{
    // Labels whose string is not in the new table keep what they show.
    if (ReplaceStringManager::Instance().HasString(StringIdStr))
        WriteText();
}

int SetterLocalizeText::GetEnumId_FromIdText(const QString &name)
{
    const eStringID id = stringIdFromName(name);
    if (id == eStringID::ErrorId)
        Log::debug("SetterLocalizeText GetEnumId_FromIdText::idの文字列がenumに変換できません");
    return int(id);
}

void SetterLocalizeText::WriteToTextComponent(const QString &text)
{
    if (hasText(object()))
        object()->setProperty("text", text);
    else
        Log::error(object()->objectName() + "にTextコンポーネントがありません");
}

void SetterLocalizeText::start()
{
    ReplaceStringManager::Instance().SubscribeOnUpdateHandler({this, &SetterLocalizeText::OnUpdateString});
    // Written at once with what is known now; an update that ends later can write it again.
    WriteText();
}

void SetterLocalizeText::removed()
{
    // Asks for an existing manager, so that none is created merely to unsubscribe from it.
    if (auto *replacements = ReplaceStringManager::existing())
        replacements->UnsubscribeOnUpdateHandler({this, &SetterLocalizeText::OnUpdateString});
}

void SetterHontaiName::start()
{
    writeRobotName(item());
}

void quorCommonHeader::UpdateNameText()
{
    // Writes the current name at each call, unlike SetterHontaiName, which does so once at its
    // start.
    writeRobotName(m_nameText);
}

void SetterImageByLanguage::start()
{
    // In Japanese, the picture set in the scene stays.
    if (!quor00_TextManager::IsSystemLaungageToJp())
        object()->setProperty("name", m_us);
}

#include "moc_scene_setters.cpp"
