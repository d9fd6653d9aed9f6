/*
 * Loads the list of dances and the packages of those in date, and turns one drawn by rate into a
 * clip with its music. The list has to come first: until LoadMaster() has succeeded, the other
 * loads end without effect and a draw gives nothing. Packages are kept by bundle name in
 * m_packages, which loading and drawing both consult. A dance whose package failed to load is
 * therefore left out of the draw and tried again by the next load.
 */
#include "home/robot/dances/tavlin_data_manager.h"

#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "core/time/limited_time_event_utility.h"
#include "engine/support/chance.h"
#include "engine/support/log.h"
#include "robot3d/motions/motion.h"
#include "server/packages/asset_bundle_loader.h"

#include <QScopedValueRollback>

using quorAssetBundles::AssetBundleLoader;
using quorAssetBundles::Package;

namespace {

constexpr auto tavlin = ServerDirectory::tavlin;
constexpr int timeoutSeconds = 30;

// The package must not be null. The result is empty if it holds no such asset of this type.
template <class Asset> std::optional<Asset> assetIn(const Package &package, const QString &name)
{
    auto asset = package->LoadAsset<Asset>(name);
    if (!asset)
        Log::debug("ERROR : instance is null");
    return asset;
}

} // namespace

Task<bool> TavlinDataManager::LoadMaster()
{
    if (m_isLoadingMaster)
        co_return false;
    if (IsLoadedMaster())
        co_return true;
    // Clears the flag on every way out, also when the coroutine is destroyed while it waits. A
    // flag left set would turn away all later calls.
    const QScopedValueRollback loading(m_isLoadingMaster, true);

    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    if (!co_await loader.LoadMaster(tavlin))
        co_return false;
    if (const Package data =
            co_await loader.LoadAsset(tavlin, TAVLIN_DATA_ASSET_BUNDLE_NAME, &m_scopes, timeoutSeconds))
        m_tavlinDataList = data->LoadAsset<TavlinDataList>(TAVLIN_ASSET_NAME);
    // A package can arrive without the list in it, so the list itself decides and not the
    // download.
    co_return IsLoadedMaster();
}

// The pointer leads into m_tavlinDataList and is good for as long as that list stays in place. If
// two sets have the same type, the first one counts.
const TavlinDataList::TavlinData *TavlinDataManager::GetTavlinData(ANIM_TYPE animationType) const
{
    if (!IsLoadedMaster())
        return nullptr;
    const auto &sets = m_tavlinDataList->datas;
    const auto set = std::ranges::find(sets, animationType, &TavlinDataList::TavlinData::animationType);
    return set == sets.end() ? nullptr : &*set;
}

Task<> TavlinDataManager::LoadTavlinDataAssetAll()
{
    if (m_isLoadingAssetAll || !IsLoadedMaster())
        co_return;
    const QScopedValueRollback loading(m_isLoadingAssetAll, true);
    // The sets load side by side, while the dances within a set load one after another. Waiting
    // for each handle in turn ends when the slowest set is done.
    QList<TaskHandle> loads;
    for (const auto &set : std::as_const(m_tavlinDataList->datas))
        loads.append(run(LoadTavlinDataAsset(set.animationType)));
    for (const TaskHandle &load : std::as_const(loads))
        co_await load;
}

bool TavlinDataManager::IsLoadedTavlinDataAssetAll() const
{
    return IsLoadedMaster() && std::ranges::all_of(m_tavlinDataList->datas, [this](const auto &set) {
               return IsLoadedTavlinDataAsset(set.animationType);
           });
}

Task<> TavlinDataManager::LoadTavlinDataAsset(ANIM_TYPE animationType)
{
    const QList<TavlinDataBase> missing = missingOf(animationType);
    for (const TavlinDataBase &dance : missing)
        co_await LoadTavlinDataBaseAsset(dance);
}

// A set that isn't in the list has nothing missing either, so it is ruled out first. A set with no
// dance in date counts as loaded.
bool TavlinDataManager::IsLoadedTavlinDataAsset(ANIM_TYPE animationType) const
{
    return GetTavlinData(animationType) && missingOf(animationType).isEmpty();
}

QList<TavlinDataManager::TavlinDataBase> TavlinDataManager::missingOf(ANIM_TYPE animationType) const
{
    const auto *set = GetTavlinData(animationType);
    if (!set)
        return {};
    const QDateTime now =
        LimitedTimeEvent::LimitedTimeEventUtility::UpdateLatestAccessTime(Util::DateUtility::GetLocalDateTime());
    QList<TavlinDataBase> missing = set->tavlinDataBases;
    missing.removeIf([&](const TavlinDataBase &dance) {
        return !IsInDate(dance, now) || IsLoadedTavlinDataBaseAsset(dance.assetBundleName);
    });
    return missing;
}

// Takes its own copy of the dance, since the caller's need not live as long as the wait for the
// package.
Task<> TavlinDataManager::LoadTavlinDataBaseAsset(TavlinDataBase dataBase)
{
    const QString name = dataBase.assetBundleName;
    // Asked again here because another load may have brought the package since the list of missing
    // ones was made.
    if (!IsLoadedMaster() || IsLoadedTavlinDataBaseAsset(name))
        co_return;
    const Package package =
        co_await AssetBundleLoader::Instance().ShareOrLoadAsset(tavlin, name, m_scopes, timeoutSeconds);
    if (package)
        m_packages.insert(name, package);
}

bool TavlinDataManager::IsLoadedTavlinDataBaseAsset(const QString &assetBundleName) const
{
    // A dance without a bundle name never counts as loaded, so it can't be drawn, and while in
    // date it keeps its set from being complete.
    return !assetBundleName.isEmpty() && m_packages.contains(assetBundleName);
}

bool TavlinDataManager::IsInDate(const TavlinDataBase &dataBase, const QDateTime &now)
{
    const TavlinDataList::TavlinDate &window = dataBase.tavlinDate;
    const auto start = Util::DateUtility::Parse(window.startedAt);
    const auto end = Util::DateUtility::Parse(window.endedAt);
    // Parsing gives nothing for an empty text and for an unreadable one alike. Only the empty one
    // may pass as "no bound".
    if ((!start && !window.startedAt.isEmpty()) || (!end && !window.endedAt.isEmpty()))
        return false;

    const auto isOpenMovedBy = [&](int years) {
        return (!start || start->addYears(years) <= now) && (!end || now <= end->addYears(years));
    };
    // Without a start there is no year to count from, so even a yearly window is then compared as
    // written.
    if (!window.everyYear || !start)
        return isOpenMovedBy(0);
    // Last year's window may reach over New Year into this one.
    const int years = now.date().year() - start->date().year();
    // For 2020/12/20 to 2021/01/10 on 2027-01-02, years is 7 and that window opens only in
    // December 2027. Moved by 6 it runs from 2026/12/20 to 2027/01/10 and is open. The end is
    // required for this second try, because last year's start alone has always passed and would
    // keep the window open all year.
    return isOpenMovedBy(years) || (end && isOpenMovedBy(years - 1));
}

std::optional<TavlinDataInstance> TavlinDataManager::InstantiateTavlinData(ANIM_TYPE animationType) const
{
    Log::debug("TavlinDataManager.InstTavlinData [" + enumName(animationType) + ']');
    const auto *set = GetTavlinData(animationType);
    if (!set || set->tavlinDataBases.isEmpty())
        return std::nullopt;
    const TavlinDataBase *dance = drawFrom(set->tavlinDataBases);
    if (!dance) {
        Log::debug("ERROR : tavlinData or loadedAsset is null");
        return std::nullopt;
    }

    const Package package = GetTavlinDataBaseAsset(dance->assetBundleName);
    const auto &[animationName, audioName, audioDelayTime, displayName] = dance->tavlinDataBaseParts;
    // The result exists even if the package lacks the pose file. Its inst is null then, so callers
    // have to check both.
    return TavlinDataInstance{animationType, InstTavlinDataAnimCore(package, animationName),
                              audioName.isEmpty() ? SoundClip() : InstTavlinDataAudioCore(package, audioName),
                              audioDelayTime,
                              quor00_TextManager::IsSystemLaungageToJp() ? displayName.nameJP : displayName.nameUS};
}

// Unlike in the app's lottery, a dance of rate 0 is taken whenever the walk gets as far as it.
const TavlinDataManager::TavlinDataBase *TavlinDataManager::drawFrom(const QList<TavlinDataBase> &dances) const
{
    QList<const TavlinDataBase *> loaded;
    qint64 sum = 0;
    for (const TavlinDataBase &dance : dances) {
        if (IsLoadedTavlinDataBaseAsset(dance.assetBundleName)) {
            loaded.append(&dance);
            sum += dance.rate;
        }
    }
    // A number from 1 to the sum, for a chance from 0 to below 1. With rates 3 and 1 and a chance
    // of 0.76 it is 1 + 3 = 4: the first dance leaves 1, the second leaves 0 and is taken. With
    // 0.74 it is 3, and the first is taken.
    qint64 rest = sum > 0 ? 1 + qint64(Chance::value() * double(sum)) : 1;
    for (const TavlinDataBase *dance : std::as_const(loaded)) {
        rest -= dance->rate;
        if (dance->rate <= 0 || rest < 1)
            return dance;
    }
    // Reached when no dance of the set is loaded.
    return nullptr;
}

AnimationClipPtr TavlinDataManager::InstTavlinDataAnimCore(const Package &loadedAsset, const QString &name)
{
    const auto poses = assetIn<QJsonObject>(loadedAsset, name);
    return poses ? Motion::fromPackage(name, *poses) : nullptr;
}

SoundClip TavlinDataManager::InstTavlinDataAudioCore(const Package &loadedAsset, const QString &name)
{
    return assetIn<SoundClip>(loadedAsset, name).value_or(SoundClip());
}

#include "moc_tavlin_data_manager.cpp"
