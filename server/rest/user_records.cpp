/*
 * Reads messages from either shape of answer, trying the bare list before the record.
 */
#include "server/rest/user_records.h"

std::optional<UserMessages> UserMessages::fromAnswer(const QByteArray &text)
{
    if (auto bareList = Json::read<QList<Message>>(text))
        return UserMessages{.messages = std::move(*bareList)};
    return Json::read<UserMessages>(text);
}
