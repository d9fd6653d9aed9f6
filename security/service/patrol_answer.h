#pragma once

#include "server/queue/api_proc.h"

namespace Util::AppSyncUtility::Vorlith {

// An answer of the patrol service. An object with neither data nor errors is none: it counts as unreadable, or what it
// doesn't hold would be told as missing.
template <class Answer> struct WholeAnswer {
    Answer answer;

    static std::optional<WholeAnswer> fromAnswer(const QByteArray &text)
    {
        std::optional<Answer> answer = Json::read<Answer>(text);
        if (!answer || (!answer->data && !answer->errors))
            return std::nullopt;
        return WholeAnswer{std::move(*answer)};
    }
};

template <class Answer> std::optional<Answer> readAnswer(const quorAPIProc &proc)
{
    auto whole = proc.read<WholeAnswer<Answer>>();
    return whole ? std::optional(std::move(whole->answer)) : std::nullopt;
}

} // namespace Util::AppSyncUtility::Vorlith
