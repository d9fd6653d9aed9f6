/*
 * Picks the Japanese or the English description of a present, which arrives as JSON text within
 * the answer.
 */
#include "server/rest/treasure_hunt_requests.h"

#include "core/texts/text_manager.h"

QString quorAPIRequest_PostUsersTreasureHunt::ResponseBody::description() const
{
    const auto texts = Json::read<ResponseBodyDesc>(presentedDesc).value_or(ResponseBodyDesc());
    return quor00_TextManager::IsSystemLaungageToJp() ? texts.ja : texts.en;
}
