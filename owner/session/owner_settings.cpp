/*
 * Sends the owner's settings as JSON through the legacy processor and waits for the outcome.
 */
#include "owner/session/owner_settings.h"

#include "core/state/global_params.h"
#include "server/legacy/quor_processor.h"

Task<bool> putOwnerSettings(put_users_settings_Data settings)
{
    quorProcessor &processor = quorProcessor::GetInstance();
    const LegacyResult result = co_await processor.call(
        quorProcessor::put_users_settings, {.cuid = app().cuid(), .body_json = Util::ShrinkJson::ToJson(settings)});
    // Lowered after failures too, before the result is returned.
    processor.lowerPassFlag(quorProcessor::put_users_settings);
    co_return result.isAnswered();
}
