/*
 * Loads the card and part lists, finds cards by id, index or date, and builds their 3D objects
 * from packages that it keeps by part id. LoadMaster() has to succeed first: until then lookups
 * give null, counts are 0 and the asset loads end without doing anything. Then
 * LoadMessageCardAsset() or LoadMessageCardAssetAll() fills m_partPackages, and InstMessageCard()
 * builds from it without waiting. Two flags keep overlapping calls of the loads apart.
 */
#include "shop/cards/message_card_data_manager.h"

#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "core/time/limited_time_event_utility.h"
#include "engine/support/log.h"
#include "engine3d/templates/prefab.h"
#include "server/packages/asset_bundle_loader.h"
#include "shop/tags/name_tag.h"

#include <QScopedValueRollback>

using namespace quorAssetBundles;

namespace {

constexpr auto directory = ServerDirectory::messagecards;
constexpr int timeoutSeconds = 30;

template <class T> T inLanguage(const T &japanese, const T &english)
{
    return quor00_TextManager::IsSystemLaungageToJp() ? japanese : english;
}

} // namespace

Task<bool> MessageCardDataManager::LoadMaster()
{
    // Checked before the loaded state, so false can also mean that another call is still loading.
    // IsLoadedMaster() tells more later.
    if (m_isLoadingMaster)
        co_return false;
    if (IsLoadedMaster())
        co_return true;
    // Resets the flag on each way out, also when the download fails; otherwise no later call could
    // try again.
    const QScopedValueRollback loading(m_isLoadingMaster, true);
    const Package data = co_await AssetBundleLoader::Instance().LoadDataPackage(directory, MessageCardPackage::name,
                                                                                m_scopes, timeoutSeconds);
    if (!data)
        co_return false;
    const auto cards = data->LoadAsset<MessageCardList>(MessageCardPackage::cardList);
    const auto parts = data->LoadAsset<MessageCardPartList>(MessageCardPackage::partList);
    // Both lists are taken over together or not at all, so cards never stand without the parts
    // that they refer to.
    if (cards && parts) {
        m_messageCardList = cards;
        m_messageCardPartList = parts;
    }
    co_return IsLoadedMaster();
}

const MessageCardDataManager::Card *MessageCardDataManager::GetMessageCardIdx(int index) const
{
    // The count is 0 while no list is loaded, so the list is only touched when it exists.
    return index >= 0 && index < GetMessageCardCount() ? &m_messageCardList->cards[index] : nullptr;
}

const MessageCardDataManager::Card *MessageCardDataManager::GetMessageCard(const QString &cardId) const
{
    if (!m_messageCardList)
        return nullptr;
    const auto found = std::ranges::find(m_messageCardList->cards, cardId, &Card::cardId);
    // Points into the list itself. It stays valid because LoadMaster() doesn't replace a list once
    // both are loaded.
    return found == m_messageCardList->cards.end() ? nullptr : &*found;
}

const MessageCardDataManager::Part *MessageCardDataManager::GetMessageCardPart(const QString &partId) const
{
    if (!m_messageCardPartList)
        return nullptr;
    const auto found = std::ranges::find(m_messageCardPartList->datas, partId, &Part::partId);
    return found == m_messageCardPartList->datas.end() ? nullptr : &*found;
}

QList<const MessageCardDataManager::Card *> MessageCardDataManager::cardsInDate() const
{
    // Read once, so that all cards are judged by the same moment.
    const QDateTime now =
        LimitedTimeEvent::LimitedTimeEventUtility::UpdateLatestAccessTime(Util::DateUtility::GetLocalDateTime());
    QList<const Card *> cards;
    for (int index = 0; index < GetMessageCardCount(); ++index) {
        if (IsInDate(GetMessageCardIdx(index), now))
            cards.append(GetMessageCardIdx(index));
    }
    return cards;
}

QString MessageCardDataManager::GetMessageCardTitle(const Card *card)
{
    return card ? inLanguage(card->messageText.title_jp, card->messageText.title_en) : QString();
}

QString MessageCardDataManager::GetMessageCardText(const Card *card)
{
    return card ? inLanguage(card->messageText.text_jp, card->messageText.text_en) : QString();
}

float MessageCardDataManager::GetMessageCardTextScale(const Card *card)
{
    return card ? inLanguage(card->messageText.text_jp_scale, card->messageText.text_en_scale) : 0;
}

QString MessageCardDataManager::GetMessageCardTextHistory(const Card *card)
{
    if (!card)
        return {};
    const QString text = inLanguage(card->messageText.text_history_jp, card->messageText.text_history_en);
    // Without a text of its own for the history, the card's normal text is used. Trimming comes
    // last and covers both.
    return (text.isEmpty() ? GetMessageCardText(card) : text).trimmed();
}

QString MessageCardDataManager::GetMessageCardFoodName(const Card *card)
{
    return card ? inLanguage(card->messageFeedData.food_name_jp, card->messageFeedData.food_name_en) : QString();
}

bool MessageCardDataManager::IsInDate(const Card *card, const QDateTime &now)
{
    if (!card || !card->messageDate)
        return false;
    // An empty limit becomes the present moment and so is always met: a card with only an end is
    // open from the start. Text that can't be parsed gives no value, which closes the card.
    const auto limit = [&](const QString &text) { return text.isEmpty() ? now : Util::DateUtility::Parse(text); };
    const auto start = limit(card->messageDate->startedAt), end = limit(card->messageDate->endedAt);
    // Both ends count as open: a card that ends at 12:00:00 is still in date at that very moment.
    return start && end && *start <= now && now <= *end;
}

// The id is taken by value, because a reference could dangle while the task waits.
Task<> MessageCardDataManager::LoadMessagePartAsset(QString partId)
{
    const Part *part = GetMessageCardPart(partId);
    // A part that is already there isn't loaded again, so cards can share parts and the load can
    // be repeated after a failure.
    if (!part || partId.isEmpty() || IsLoadedMessagePartAsset(partId))
        co_return;
    // A failed load stores nothing, so IsLoadedMessagePartAsset() stays false for that part and a
    // later call tries again.
    if (const Package package = co_await AssetBundleLoader::Instance().ShareOrLoadAsset(
            directory, part->assetBundleName, m_scopes, timeoutSeconds))
        m_partPackages.insert(partId, package);
}

Task<> MessageCardDataManager::LoadMessageCardAsset(QString cardId)
{
    const Card *card = GetMessageCard(cardId);
    if (!card || !card->parts)
        co_return;
    for (const MessageCardList::MessageCardPart &part : *card->parts)
        co_await LoadMessagePartAsset(part.partId);
}

Task<> MessageCardDataManager::LoadMessageCardAssetAll()
{
    if (m_isLoadingAssetAll)
        co_return;
    const QScopedValueRollback loading(m_isLoadingAssetAll, true);
    // All cards are started before the first is awaited, so they load side by side, while the
    // parts of one card load one after another.
    QList<TaskHandle> loads;
    for (int index = 0; index < GetMessageCardCount(); ++index)
        loads.append(run(LoadMessageCardAsset(GetMessageCardIdx(index)->cardId)));
    for (const TaskHandle &load : std::as_const(loads))
        co_await load;
}

bool MessageCardDataManager::IsLoadedMessageCardAsset(const QString &cardId) const
{
    const Card *card = cardId.isEmpty() ? nullptr : GetMessageCard(cardId);
    // A card whose list of parts is empty counts as loaded, one that has no such list doesn't.
    return card && card->parts && std::ranges::all_of(*card->parts, [&](const auto &part) {
               return IsLoadedMessagePartAsset(part.partId);
           });
}

int MessageCardDataManager::loadedCardCount() const
{
    const auto isLoaded = [this](const Card &card) { return IsLoadedMessageCardAsset(card.cardId); };
    return m_messageCardList ? int(std::ranges::count_if(m_messageCardList->cards, isLoaded)) : 0;
}

QList<MessageCardDataManager::MessageCardDataInstance>
MessageCardDataManager::InstMessageCard(const QString &cardId, const QHash<QString, QObject *> &anchors) const
{
    const Card *card = GetMessageCard(cardId);
    if (!card || !card->parts)
        return {};
    QList<MessageCardDataInstance> built;
    for (const MessageCardList::MessageCardPart &use : *card->parts) {
        const Part *part = GetMessageCardPart(use.partId);
        // An empty package means that the part hasn't been loaded. It is left out, and the card's
        // other parts are still built.
        const Package package = GetMessagePartAsset(use.partId);
        if (!part || !package) {
            Log::debug("[MessageCardDataManager] The part isn't loaded: " + use.partId);
            continue;
        }
        for (const auto &[prefabName] : part->parts) {
            // A template that the package lacks becomes an empty Prefab, so both that and a failed
            // build end in the null check below.
            QObject *object = package->LoadAsset<Prefab>(prefabName)
                                  .value_or(Prefab())
                                  .instantiate(anchors.value(use.attachNodeName));
            if (!object) {
                Log::debug("[MessageCardDataManager] The part lacks its template " + prefabName);
                continue;
            }
            // The use in this card must ask for a text and the part must name a node for it.
            // Otherwise messageRoot stays null, which tells the caller that no text belongs there.
            const bool carriesText = use.messageFlag && !part->messageRootName.isEmpty();
            QObject *messageRoot = carriesText ? SceneTree::find(object, part->messageRootName) : nullptr;
            // The text's size is the card's scale for the current language times the part's own:
            // 0.5 and 2 give 1. It is set in world space, so the scale of the anchor doesn't alter
            // it.
            if (messageRoot)
                Transform3D::of(messageRoot)
                    ->setWorldScale(Space::one * GetMessageCardTextScale(card) * part->messageScale);
            built.append({use.attachNodeName, object, messageRoot});
        }
    }
    return built;
}

UINameController *MessageCardDataManager::InstUIMessage(Camera3D *camera, const QString &text, const QColor &color,
                                                        QObject *parent)
{
    auto *tag = world().spawn<UINameController>("MessageTag", parent);
    tag->SetAutoScale(false);
    tag->SetCamera(camera);
    tag->SetName(text);
    tag->SetNameColor(color);
    return tag;
}

#include "moc_message_card_data_manager.cpp"
