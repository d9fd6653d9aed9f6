#pragma once

#include "engine/scene/component.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/release_scope.h"
#include "shop/cards/message_card_list.h"

class Camera3D;
class UINameController;

// Loads the message cards and their parts, words them, and builds them. What it has loaded stays until its scene ends.
class MessageCardDataManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Card = MessageCardList::MessageCard;
    using Part = MessageCardPartList::MessageCardPart;

    struct MessageCardDataInstance {
        QString attachNodeName;
        QPointer<QObject> inst;
        QPointer<QObject> messageRoot;
    };

    // A second call while the first is under way gives false at once.
    Task<bool> LoadMaster();
    bool IsLoadedMaster() const { return m_messageCardList && m_messageCardPartList; }
    const std::optional<MessageCardList> &GetMessageCardList() const { return m_messageCardList; }
    const std::optional<MessageCardPartList> &GetMessageCardDataList() const { return m_messageCardPartList; }
    int GetMessageCardCount() const { return m_messageCardList ? int(m_messageCardList->cards.size()) : 0; }
    const Card *GetMessageCardIdx(int index) const;
    const Card *GetMessageCard(const QString &cardId) const;
    const Part *GetMessageCardPart(const QString &partId) const;
    // Those whose period is open, by a clock that can't be set back.
    QList<const Card *> cardsInDate() const;

    // In the app's language; nothing without a card.
    static QString GetMessageCardTitle(const Card *card);
    static QString GetMessageCardText(const Card *card);
    static float GetMessageCardTextScale(const Card *card);
    static QString GetMessageCardTextHistory(const Card *card);
    static QString GetMessageCardFoodName(const Card *card);
    // A period that can't be read is over.
    static bool IsInDate(const Card *card, const QDateTime &now);

    Task<> LoadMessagePartAsset(QString partId);
    Task<> LoadMessageCardAsset(QString cardId);
    // A second call while the first is under way ends at once.
    Task<> LoadMessageCardAssetAll();
    bool IsLoadedMessagePartAsset(const QString &partId) const { return m_partPackages.contains(partId); }
    quorAssetBundles::Package GetMessagePartAsset(const QString &partId) const { return m_partPackages.value(partId); }
    bool IsLoadedMessageCardAsset(const QString &cardId) const;
    bool IsLoadedMessageCardAssetAll() const { return IsLoadedMaster() && loadedCardCount() == GetMessageCardCount(); }
    bool IsLoadedMessageCardAssetAnyone() const { return loadedCardCount() > 0; }

    // Each part is built under the anchor that it names. What is missing is left out.
    QList<MessageCardDataInstance> InstMessageCard(const QString &cardId,
                                                   const QHash<QString, QObject *> &anchors = {}) const;
    static UINameController *InstUIMessage(Camera3D *camera, const QString &text, const QColor &color, QObject *parent);

private:
    int loadedCardCount() const;

    std::optional<MessageCardList> m_messageCardList;
    std::optional<MessageCardPartList> m_messageCardPartList;
    QHash<QString, quorAssetBundles::Package> m_partPackages;
    quorAssetBundles::ReleaseScopeList m_scopes;
    bool m_isLoadingMaster = false;
    bool m_isLoadingAssetAll = false;
};
