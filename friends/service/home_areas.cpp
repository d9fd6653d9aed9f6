#include "friends/service/home_areas.h"

#include "engine/scene/world.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/graphql/public_friend_queries.h"

using namespace quor_1072_friend_SM;

namespace {

template <class Lists> auto listFor(const std::optional<Lists> &found, UserRegion::Region country)
{
    const Lists lists = found.value_or(Lists());
    if (quor00_TextManager::IsSystemLaungageToJp())
        return country == UserRegion::US ? lists.ja_US : lists.ja_JP;
    return country == UserRegion::US ? lists.en_US : lists.en_JP;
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
    const auto master = bodyOf(answer.homeAreaAndRegion);
    m_myHomeAreaList = listFor(master.homeArea, UserRegion::GetCurrRegion());
    m_myRegionList = listFor(master.region, UserRegion::GetCurrRegion());
    m_allHomeAreaList = listFor(master.homeArea, UserRegion::JP) + listFor(master.homeArea, UserRegion::US);
    m_allRegionList = listFor(master.region, UserRegion::JP) + listFor(master.region, UserRegion::US);
    m_allHomeAreaDict.clear();
    for (const auto &area : std::as_const(m_allHomeAreaList))
        m_allHomeAreaDict.insert(area.id, area.name);
}

QString FriendHomeAreaManager::HomeAreaToValue(const QString &id) const
{
    return id.isEmpty() ? wordsOf(eStringID::QUOR_STR_VAL_FRIEND_MIVO_ADDRESS_NOT_SET) : m_allHomeAreaDict.value(id);
}

QString FriendHomeAreaManager::HomeAreaToEditValue(const QString &id) const
{
    return id.isEmpty() ? wordsOf(eStringID::QUOR_STR_BTN_GENERAL_NOT_DECIDE) : m_allHomeAreaDict.value(id);
}

QStringList FriendHomeAreaManager::GetHomeAreaIdInRegion(const QString &regionId) const
{
    QStringList ids;
    for (const auto &area : m_allHomeAreaList) {
        if (area.regionId == regionId)
            ids.append(area.id);
    }
    return ids;
}
