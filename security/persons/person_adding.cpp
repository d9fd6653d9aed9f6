/*
 * Adds a person to visit: checks that there is room and that the camera may be used, has the robot
 * learn the face, and polls until somebody newer than before turns up. PersonAddNameCoroutine
 * opens the view for the name; AddPersonCoroutine runs AddPerson and acts on the Learning that it
 * returns. m_personUpdatedAt, shared with the edits on the page, is the mark that separates the
 * new person from those already known.
 */
#include "owner/robots/robot_hold.h"
#include "security/persons/person_page.h"
#include "security/service/patrol_dialogs.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;

Task<> PersonPage::PersonAddNameCoroutine(bool init)
{
    if (m_people.size() >= PEOPLE_NUM_MAX)
        co_return co_await showNotice(QUOR_STR_ERR_USER_ADD_INSTALL_LIMIT);
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_GetRobotsSystemSetting(currentRobot()));
    const auto setting = proc->read<get_robots_systemSetting_Data_response>();
    if (!setting) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    // Only an explicit false stops here; a missing camera setting lets the owner go on.
    if (const auto &camera = setting->systemSetting.camera; camera && camera->shootEnabled == false) {
        photoEnablePopup->Show(Screens::Patrol);
        co_return co_await untilClosed(photoEnablePopup.data());
    }
    // After a time-out the name and birthday stay as they were for the next attempt.
    if (init)
        m_edited = {};
    view = AddName;
    showEdited();
}

Task<> PersonPage::AddPersonCoroutine()
{
    const Learning learning = co_await AddPerson();
    if (m_personAddPhotoShotPopup->IsOpen())
        co_await m_personAddPhotoShotPopup->Hide();
    if (learning.person) {
        // Made first, since PersonInfoInit sets name from the record that came back.
        const QString welcome = textAbout(QUOR_STR_GUD_USER_ADD_FINISH, name);
        PersonInfoInit(*learning.person, {});
        co_await SimplePopupSquareManager::Instance().Tell({.title = welcome, .isDone = true});
    } else if (learning.isUnread) { // It may well have learnt the face, so the list is what counts.
        co_await showError(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
        co_await showList(true);
    } else if (learning.hasTimedOut) {
        co_await m_personAddErrorPopup_Canvas->Ask(Screens::Patrol);
        co_await PersonAddNameCoroutine(false);
    }
}

Task<PersonPage::Learning> PersonPage::AddPerson()
{
    // Optional, so that it can be ended before the photo popup opens.
    std::optional<LoadingGuard> loading(std::in_place);
    if (!co_await robotAnswers() || co_await leaveIfPatrolling())
        co_return {};

    const QString cdid = currentRobot();
    RobotHold learning;
    ApiProc message = co_await learning.take([=] { return RobotHold::faceLearning(cdid); });
    if (message->IsSuccess()) {
        // Or somebody whom the robot learnt long ago would pass for the new one.
        const auto known = co_await lastUpdatedPerson();
        // If no last person could be read, the list on the page gives the mark. With a mark of
        // 100, somebody updated at 90 or 100 is old, and only a later time counts as new.
        for (const Record::Person &person : known && !known->id.isEmpty() ? QList{*known} : m_people)
            m_personUpdatedAt = std::max(m_personUpdatedAt, person.updatedAt);

        const QString birthdayText = m_edited.birthdayNoSet ? QString() : m_edited.dateOfBirth.ToMMDDForApi();
        message = co_await send(quorAPIRequest_DevicesMessageFaceRegistration(cdid, name, name, birthdayText));
    }
    // Either of the two messages may have failed. The empty Learning makes AddPersonCoroutine say
    // nothing more, as the error has been told here.
    if (!message->IsSuccess()) {
        learning.letGo();
        co_await quorAPIController::ProcGeneralErrorDialog(message);
        co_return {};
    }

    loading.reset();
    m_personAddPhotoShotPopup->Show();
    co_return co_await awaitNewPerson();
}

// Nothing when it can't be read, and nobody in particular while there is none.
Task<std::optional<Record::Person>> PersonPage::lastUpdatedPerson()
{
    const auto answer = co_await service->GetLastUpdatedPerson(REGISTRATION_TYPE::MANUAL);
    if (!answer || !answer->isAccepted())
        co_return std::nullopt;
    const auto &person = answer->data->getLastUpdatedPerson;
    co_return person && !person->id.isEmpty() ? *person : Record::Person();
}

Task<PersonPage::Learning> PersonPage::awaitNewPerson()
{
    const Clock &clock = world().clock();
    for (const double began = clock.real();; co_await seconds(VORLITH_POLLING_WAIT_FACE_REGISTRATION)) {
        // Judged before the read, so that one more read follows when the time is up and somebody
        // learnt at the last moment is still found. That last read also decides between a time-out
        // and an unread answer.
        const bool isLastTry = clock.real() - began > VORLITH_TIMEOUT_FACE_REGISTRATION;
        const auto person = co_await lastUpdatedPerson();
        if (person && person->updatedAt > m_personUpdatedAt) {
            m_personUpdatedAt = person->updatedAt;
            co_return Learning{person};
        }
        if (isLastTry)
            co_return Learning{.hasTimedOut = person.has_value(), .isUnread = !person};
    }
}
