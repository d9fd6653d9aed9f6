/*
 * Lists the people whom the patrol visits and lets the owner see, edit or take off one of them.
 * The view state decides which part is shown and where goBack leads. m_saved is the person as last
 * known and m_edited the owner's version, which showEdited has to carry to the view after a
 * change. UpdatePerson writes the edits, and like the other writes here it first leaves the page
 * if a patrol is running.
 */
#include "security/persons/person_page.h"

#include "core/state/global_params.h"
#include "security/service/patrol_dialogs.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;

Task<bool> PersonPage::Show()
{
    isRobotJapanese = service->RobotLanguage == Language::Japanese;
    appear();
    // Not awaited: the opening counts as a success even if the list then can't be read, and the
    // page itself shows that.
    begin(showList());
    co_return true;
}

void PersonPage::goBack()
{
    if (isBusy())
        return;
    switch (*view) {
    case List: return Hide();
    case Details:
    case AddName: return begin(showList());
    case AddPhotoHelp: view = AddName; return;
    case AddPhotoShot: view = AddPhotoHelp; return;
    }
}

// The list

Task<> PersonPage::showList(bool noErrorDialog)
{
    // These loads find their row by its number, so they must end before the rows and m_people are
    // replaced.
    for (const TaskHandle &load : std::exchange(m_rowFaces, {}))
        load.stop();
    view = List;
    isListEmpty = false;
    hasFailed = false;
    people.reset();

    const LoadingGuard loading;
    const auto read = co_await service->listPeopleToVisit(noErrorDialog);
    m_people = read.value_or(QList<Record::Person>());
    for (const Record::Person &person : std::as_const(m_people)) {
        const PersonData data(person);
        const QString day = data.birthdayNoSet ? text(QUOR_STR_STU_GENERAL_NOT_SET) : data.dateOfBirth.ToMMDD();
        people.append({{{"name", person.name}, {"birthday", day}, {"isLoading", true}}});
        m_rowFaces.append(run(loadFaceOfRow(people.count() - 1)));
    }
    // Kept apart because a failed read leaves m_people empty too, but mustn't say that there is
    // nobody.
    isListEmpty = read && read->isEmpty();
    hasFailed = !read;
}

Task<> PersonPage::loadFaceOfRow(int row)
{
    constexpr int size = 256;
    const QImage image = co_await PatrolService::LoadFaceImage(m_people[row].photoETag, size);
    people.change(row, {{"face", image}, {"isLoading", false}});
}

// The details

void PersonPage::OnClick_ToPersonInfo(int row)
{
    PersonInfoInit(m_people.value(row), people.at(row)["face"].value<QImage>());
}

void PersonPage::PersonInfoInit(const Record::Person &person, const QImage &smallFace)
{
    m_personInfoVorlithPerson = person;
    m_edited = m_saved = PersonData(person);
    // Set before showEdited, whose canGoOn depends on the view.
    view = Details;
    showEdited();
    face = smallFace;
    isFaceLoading = true;
    // Or the large photo of the person seen before could still arrive and replace this face.
    m_largeFace.stop();
    m_largeFace = run([this, photo = person.photoETag]() -> Task<> {
        constexpr int size = 1024;
        if (const QImage large = co_await PatrolService::LoadFaceImage(photo, size); !large.isNull())
            face = large;
        isFaceLoading = false;
    });
}

void PersonPage::showEdited()
{
    name = m_edited.name;
    inTexts = {{markFor(m_edited.name), m_edited.name}};
    birthday = m_edited.dateOfBirth.ToMMDD();
    hasNoBirthday = m_edited.birthdayNoSet;
    // In the details there must also be something to save; while adding, a name is enough.
    canGoOn = m_edited.IsAvailable() && (*view != Details || !m_edited.IsEqualParam(m_saved));
}

Task<> PersonPage::editName()
{
    const auto title = isRobotJapanese ? QUOR_STR_LBL_RENAME_HOWTOREAD : QUOR_STR_LBL_RENAME_HOWTOREAD_EN;
    const auto guide = isRobotJapanese ? QUOR_STR_GUD_USER_ADD_PERSON_NAME_JP : QUOR_STR_GUD_USER_ADD_PERSON_NAME_EN;
    if (const auto typed = co_await askReading(m_personNameEdit, m_edited.name, title, guide, isRobotJapanese))
        m_edited.name = *typed;
    showEdited();
}

Task<> PersonPage::editBirthday()
{
    if (const auto picked = co_await m_birthdayEditPopup->Ask(m_edited.dateOfBirth, true))
        m_edited.dateOfBirth = *picked;
    showEdited();
}

void PersonPage::OnClick_BirthDayEditNoSet(bool value)
{
    m_edited.birthdayNoSet = value;
    showEdited();
}

Task<> PersonPage::save()
{
    if (co_await UpdatePerson(m_saved, m_edited)) {
        // UpdatePerson may have merged in what was changed elsewhere, so the saved version
        // replaces the edited one.
        m_edited = m_saved;
        MessagePopupManager::Instance().TellDone(textOf(QUOR_STR_STU_GENERAL_SET));
    }
    showEdited();
}

// The robot keeps the face, as one that it has met by itself.
Task<> PersonPage::takeOffTheList()
{
    // Taken from the record, not from m_edited, so that edits not yet saved aren't written along.
    const PersonData listed(m_personInfoVorlithPerson);
    PersonData stranger = listed;
    stranger.registrationType = enumName(REGISTRATION_TYPE::AUTO);
    if (!co_await deletePopup->Ask(Screens::Patrol))
        co_return;
    // Three results: nothing ends it here, true means that the patrol was turned off for this and
    // the owner has to be told, false that it stays on for others or wasn't on.
    const auto isPatrolOff = co_await endPatrolWithout(listed.id);
    if (!isPatrolOff)
        co_return;
    if (!co_await UpdatePerson(listed, stranger)) {
        if (*isPatrolOff)
            co_await showNotice(QUOR_STR_STU_SECURITY_PATROL_OFF);
        co_return;
    }
    co_await SimplePopupSquareManager::Instance().Tell(
        {.title = textAbout(QUOR_STR_GUD_USER_DETAIL_DELETE, name), .isDone = true});
    co_await showList();
    if (*isPatrolOff)
        co_await showNotice(QUOR_STR_ERR_USER_DETAIL_DELETE);
}

// Turns the patrol off if this is the last one whom it visits: before they go, or it might stay on for nobody. Says
// whether it did, or nothing after a failure.
Task<std::optional<bool>> PersonPage::endPatrolWithout(QString id)
{
    const LoadingGuard loading;
    if (co_await leaveIfPatrolling())
        co_return std::nullopt;
    const auto people = co_await service->listPeopleToVisit(true);
    if (!people) {
        co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
        co_return std::nullopt;
    }
    // Anybody else on the list is reason enough to leave the patrol alone. An empty list finds
    // nobody and goes on to the mission.
    if (std::ranges::any_of(*people, [&](const Record::Person &person) { return person.id != id; }))
        co_return false;
    if (!co_await service->knowsMission())
        co_return std::nullopt;
    if (!service->EnableMissionActivity())
        co_return false;
    if (co_await service->DisableMissionActivity())
        co_return true;
    if (app().GetCurrentRobotInfo().patrolling)
        Hide();
    co_return std::nullopt;
}

// The write carries the whole record, of which another phone may have changed the rest.
Task<bool> PersonPage::UpdatePerson(PersonData before, PersonData after)
{
    const LoadingGuard loading;
    if (co_await leaveIfPatrolling())
        co_return false;
    // Read again so that only the owner's changes go on top: with the name changed here and the
    // birthday elsewhere, both survive.
    const auto now = co_await PatrolService::findPersonToVisit(before.id);
    if (!now) {
        co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
        co_return false;
    }
    PersonData data(*now);
    data.takeChanges(before, after);
    const Record::PersonInput input = data.toInput();
    // Judged after the merge, so somebody just made AUTO isn't sent to the robot. The robot comes
    // first, and if its message fails, the cloud isn't written.
    if (is(data.registrationType, REGISTRATION_TYPE::MANUAL)) {
        const ApiProc proc = co_await send(quorAPIRequest_DevicesMessageUpdateFaceRegistration(
            currentRobot(), input.name, input.pronunciation, input.dateOfBirth));
        if (!proc->IsSuccess()) {
            co_await quorAPIController::ProcGeneralErrorDialog(proc);
            co_return false;
        }
    }
    const auto answer = co_await service->UpdatePerson(data.id, input);
    const auto saved = answer ? answer->data->updatePerson : std::nullopt;
    // An answer without a saved person is told here. With no answer at all the page only closes,
    // and that only if a patrol has begun.
    if (!saved) {
        if (answer)
            co_await showError(QUOR_STR_ERR_GENERAL_SYSTEM_ERR);
        else if (app().GetCurrentRobotInfo().patrolling)
            Hide();
        co_return false;
    }
    // The merged version, not the one passed in, so that the next comparison starts from what was
    // written.
    m_saved = data;
    if (saved->person) {
        m_personInfoVorlithPerson = *saved->person;
        // An edit brings its own updatedAt, and the mark for newly learnt people has to keep up
        // with it.
        m_personUpdatedAt = saved->person->updatedAt;
    }
    co_return true;
}

Task<bool> PersonPage::RemovePerson(QString id)
{
    const LoadingGuard loading;
    if (co_await leaveIfPatrolling())
        co_return false;
    co_return (co_await service->RemovePerson(id)).has_value();
}

// The settings page tells the owner why.
Task<bool> PersonPage::leaveIfPatrolling()
{
    // True also means that the page has been hidden, so callers have to stop there.
    const bool isPatrolling = co_await RequestPatrolling(currentRobot(), false);
    if (isPatrolling)
        Hide();
    co_return isPatrolling;
}

#include "moc_person_page.cpp"
