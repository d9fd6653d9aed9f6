/*
 * Turns one answer about home areas and regions into lists for the owner's country, lists for both
 * countries, and a lookup from area id to name. listFor() makes the choice of language and country
 * for them all. The result is kept as it was at set-up, so after a change of language or country
 * Setup() has to run again.
 */
#include "friends/service/home_areas.h"

#include "engine/scene/world.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/graphql/public_friend_queries.h"

using namespace quor_1072_friend_SM;

namespace {

// In the app's language: of both countries, or of the owner's.
template <class Lists> auto listFor(const std::optional<Lists> &found, bool regionAll)
{
    const Lists lists = found.value_or(Lists());
    const bool isJapanese = quor00_TextManager::IsSystemLaungageToJp();
    const auto japan = isJapanese ? lists.ja_JP : lists.en_JP, states = isJapanese ? lists.ja_US : lists.en_US;
    // A country other than US counts as Japan. In Japanese with regionAll false, an owner in the
    // US gets ja_US; with regionAll true it is ja_JP followed by ja_US.
    return regionAll ? japan + states : UserRegion::GetCurrRegion() == UserRegion::US ? states : japan;
}

} // namespace

FriendHomeAreaManager &FriendHomeAreaManager::Instance()
{
    return shared<FriendHomeAreaManager>();
}

Task<bool> FriendHomeAreaManager::RequestAndSetup(bool showError)
{
    const auto answer = co_await RequestFriendQueryCoroutine(
        Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion(),
        {.showLoadingIcon = false, .ignoreError = !showError});
    if (answer)
        Setup(*answer);
    co_return answer.has_value();
}

void FriendHomeAreaManager::Setup(const AppSync::Friend::Query &answer)
{
    m_myHomeAreaList = GetHomeAreaList(answer);
    m_myRegionList = GetReionList(answer, false);
    m_allHomeAreaList = listFor(bodyOf(answer.homeAreaAndRegion).homeArea, true);
    m_allRegionList = GetReionList(answer, true);
    // Names from an earlier set-up, perhaps in another language, must not linger. The lookup
    // covers both countries, so an area outside the owner's own can be named too.
    m_allHomeAreaDict.clear();
    for (const auto &area : std::as_const(m_allHomeAreaList))
        m_allHomeAreaDict.insert(area.id, area.name);
}

auto FriendHomeAreaManager::GetHomeAreaList(const AppSync::Friend::Query &answer) -> Areas
{
    return listFor(bodyOf(answer.homeAreaAndRegion).homeArea, false);
}

auto FriendHomeAreaManager::GetReionList(const AppSync::Friend::Query &answer, bool regionAll) -> Regions
{
    return listFor(bodyOf(answer.homeAreaAndRegion).region, regionAll);
}

QString FriendHomeAreaManager::HomeAreaToValue(const QString &id) const
{
    // An id that the last set-up didn't contain gives an empty string, as does any id before the
    // first set-up.
    return id.isEmpty() ? textOf(eStringID::QUOR_STR_VAL_FRIEND_MIVO_ADDRESS_NOT_SET) : m_allHomeAreaDict.value(id);
}

QString FriendHomeAreaManager::HomeAreaToEditValue(const QString &id) const
{
    return id.isEmpty() ? textOf(eStringID::QUOR_STR_BTN_GENERAL_NOT_DECIDE) : m_allHomeAreaDict.value(id);
}

QStringList FriendHomeAreaManager::GetHomeAreaIdInRegion(const QString &regionId) const
{
    QStringList ids;
    // Searches both countries, so the region needn't be in the owner's.
    for (const auto &area : m_allHomeAreaList) {
        if (area.regionId == regionId)
            ids.append(area.id);
    }
    return ids;
}
