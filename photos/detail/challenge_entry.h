#pragma once

#include "photos/detail/photo_detail.h"
#include "playroom/challenges/challenge_event_info.h"
#include "ui/web/web_view_popup.h"

// Enters the photo in view into the open challenge, by giving it that one's tags. The terms are accepted once for each.
class ChallengeEntry : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1012_photo_detail_Manager, photoDetailManager)
    SCENE_REF(SimplePopup_Manager, agreementPopup)
    SCENE_REF(WebviewPopup_Manager, termsPopup)
    SCENE_REF(SimplePopup_Manager, sendCheckPopup)
    VIEW_STATE(QString, eventDetailLink, {})
    VIEW_STATE(QString, agreementLink, {})

public:
    Q_INVOKABLE void OnClickICSendButton();
    Q_INVOKABLE void OnClickLink(const QString &address);
    Q_INVOKABLE void answerTerms(bool isAgreed);

private:
    using Event = ChallengeEvent::ChallengeEventInfo;

    Task<> enter();
    Task<> tellOfEnd();
    Task<bool> agreesToTerms(Event event);
    Task<bool> ICSendPhotoCoroutine(Event event);

    bool m_isAgreed = false;
    TaskHandle m_entering;
};
