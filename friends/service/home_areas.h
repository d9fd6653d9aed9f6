#pragma once

#include "engine/tasks/task.h"
#include "server/graphql/friend_records.h"

// The places that a robot can call home, and their regions, in the language of the last set-up.
class FriendHomeAreaManager {
public:
    using Areas = QList<AppSync::Friend::HomeArea>;
    using Regions = QList<AppSync::Friend::Region>;

    static FriendHomeAreaManager &Instance();

    // A failure leaves what it holds.
    Task<bool> RequestAndSetup(bool showError);
    // From the answer to the query for home areas and regions.
    void Setup(const AppSync::Friend::Query &answer);

    // For a profile and for its editor, which word an empty id differently.
    QString HomeAreaToValue(const QString &id) const;
    QString HomeAreaToEditValue(const QString &id) const;

    // "My" lists are those of the owner's country.
    const Areas &GetMyHomeAreaList() const { return m_myHomeAreaList; }
    const Regions &GetReionList(bool regionAll) const { return regionAll ? m_allRegionList : m_myRegionList; }
    QStringList GetHomeAreaIdInRegion(const QString &regionId) const;
    // The same, straight from an answer.
    static Areas GetHomeAreaList(const AppSync::Friend::Query &answer);
    static Regions GetReionList(const AppSync::Friend::Query &answer, bool regionAll);

private:
    Areas m_myHomeAreaList, m_allHomeAreaList;
    Regions m_myRegionList, m_allRegionList;
    QHash<QString, QString> m_allHomeAreaDict;
};
