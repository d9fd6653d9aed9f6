#include "core/analytics/action_log_library.h"

#include "engine/scene/world.h"

#include <QJsonDocument>

QString ActionLogLibrary::journalPath()
{
    return phone().dataFolder() + "/usage_events.jsonl";
}

void ActionLogLibrary::call(const QString &method, QJsonArray arguments)
{
    if (method == "ClearRequestUpdateAuth")
        wantsNewToken = false;
    if (method == "SetAuthorization" && !arguments.first().toString().isEmpty())
        arguments = {arguments.first().toString().section(' ', 0, 0) + " ***"};

    if (!m_journal.isOpen()) {
        m_journal.setFileName(journalPath());
        if (!m_journal.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
            return;
    }
    arguments.prepend(method);
    m_journal.write(QJsonDocument(arguments).toJson(QJsonDocument::Compact) + '\n');
}
