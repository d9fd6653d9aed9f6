#pragma once

#include "engine/scene/component.h"
#include "server/packages/release_scope.h"
#include "shop/catalogue/feed_data_list.h"

// Knows what the variants of a food are called. What it has loaded stays until its scene ends.
class OZLEFeedDataManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    // A second call while the first is under way gives false at once.
    Task<bool> LoadMaster();
    bool IsLoadedMaster() const { return m_foodDataList.has_value(); }
    const std::optional<OZLEFeedModelNameList> &GetFoodDataList() const { return m_foodDataList; }

    // Both take a meal's `feedOpt`, and give a null text unless it names a variant that is remembered.
    static QString GetVariableFoodModelName(const QString &feedOpt);
    QString GetVariableFoodName(const QString &feedOpt) const;

private:
    std::optional<OZLEFeedModelNameList> m_foodDataList;
    quorAssetBundles::ReleaseScopeList m_scopes;
    bool m_isLoadingMaster = false;
};
