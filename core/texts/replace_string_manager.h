#pragma once

#include "core/json/json_record.h"
#include "core/texts/string_id.h"
#include "core/util/method_callback.h"
#include "engine/scene/world.h"

// Lets the operators change single texts without a new release: a table from the static server that the text manager
// asks first, from the moment somebody has used Instance(). It starts with the table that was downloaded last.
class ReplaceStringManager : public Service<ReplaceStringManager> {
public:
    using OnUpdateHandler = MethodCallback<>;

    struct StringData {
        QString string;
        QString note; // For those who edit the file.
        JSON_RECORD(string, note)
    };

    using Table = QMap<QString, std::optional<StringData>>;

    ReplaceStringManager();
    static bool HasInstance() { return existing(); }

    // An empty text is a replacement too.
    std::optional<QString> GetString(eStringID id) const;
    bool HasString(eStringID id) const;
    bool HasString(const QString &name) const { return dictString.contains(name); }

    // The table of the app's language as it was last downloaded, or none.
    void loadCachedTable();
    void take(const Table &table);

    // Called after each change of the table or its language, in the order of subscription.
    void SubscribeOnUpdateHandler(const OnUpdateHandler &handler);
    void UnsubscribeOnUpdateHandler(const OnUpdateHandler &handler);

private:
    Table dictString;
    QList<OnUpdateHandler> onUpdateHandler;
};
