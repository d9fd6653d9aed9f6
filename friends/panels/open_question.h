#pragma once

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// Shows a popup that stays open after an answer, so that it can be given again when its request has failed.
// The back key says No. With a `screenName`, its show, answers and hide are reported.
//
//     OpenQuestion question(m_confirmPopup, BackKeyId_Popup3);
//     while (co_await question.answer()) {
//         if (co_await request())
//             co_return question.closeAtOnce();
//     }
//     co_await question.close();
class OpenQuestion {
public:
    OpenQuestion(SimplePopup_Manager *popup, int backKeyId, QString screenName = {});

    Task<bool> answer();
    TaskHandle close();
    void closeAtOnce();

private:
    void report(const char *event) const;

    QPointer<SimplePopup_Manager> m_popup;
    QString m_screenName;
    std::shared_ptr<std::optional<bool>> m_answer = std::make_shared<std::optional<bool>>();
    std::optional<BackEntry> m_backEntry;
};
