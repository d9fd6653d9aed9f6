/*
 * Records each call to the action-log library as one compact JSON array, with the method name put
 * before the arguments. The line goes to the debug log first and then to the journal, which is
 * opened on the first call.
 */
#include "core/analytics/action_log_library.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"

#include <QJsonDocument>

QString ActionLogLibrary::journalPath()
{
    return phone().dataFolder() + "/usage_events.jsonl";
}

void ActionLogLibrary::call(const QString &method, QJsonArray arguments)
{
    if (method == "ClearRequestUpdateAuth")
        wantsNewToken = false;
    // Masks the token before either output sees it: "Bearer abc" becomes "Bearer ***". An empty
    // one passes unchanged, so the journal still shows that it was cleared.
    if (method == "SetAuthorization" && !arguments.first().toString().isEmpty())
        arguments = {arguments.first().toString().section(' ', 0, 0) + " ***"};

    arguments.prepend(method);
    const QByteArray line = QJsonDocument(arguments).toJson(QJsonDocument::Compact);
    Log::debug("ActionLog " + line);

    if (!m_journal.isOpen()) {
        m_journal.setFileName(journalPath());
        // Without Append this empties the file of an earlier run. Unbuffered lets a reader see
        // each line at once, while the journal stays open.
        if (!m_journal.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
            return;
    }
    m_journal.write(line + '\n');
}
