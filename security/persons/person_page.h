/*
 * Declares the page behind three jobs that share one set of view state: browsing the people,
 * editing one of them and introducing a new one. A click handler either just switches `view` or
 * hands a coroutine to begin(). Editing and adding both use the same name, birthday and face, so
 * what one leaves there is what the other finds.
 */
#pragma once

#include "security/pages/patrol_page.h"
#include "security/persons/person_data.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/lists/row_model.h"

// The people whom the robot looks for: their list, one person's details, and the three steps of introducing a new one
// (in person_adding.cpp).
class quor_1063_hontai_security_person : public PatrolPage {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolPersons)

public:
    // A fresh page stands at List, the default of `view`. The last three are in the order in which
    // the owner goes through them.
    enum View { List, Details, AddName, AddPhotoHelp, AddPhotoShot };
    Q_ENUM(View)

    SCENE_REF(quor_1056_edit_page, m_personNameEdit)
    SCENE_REF(quor_birthday_edit_popup, m_birthdayEditPopup)
    SCENE_REF(GuidancePhotoEnablePopup, photoEnablePopup)
    SCENE_REF(SimplePopup_Manager, deletePopup)
    SCENE_REF(SimplePopup_Manager, m_personAddPhotoShotPopup)
    SCENE_REF(SimplePopup_Manager, m_personAddErrorPopup_Canvas)
    VIEW_STATE(View, view, List)
    VIEW_STATE(bool, isRobotJapanese, false)
    VIEW_STATE(bool, isListEmpty, false)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_ROWS(people)
    // Of the person in the details, or being added.
    VIEW_STATE(QString, name, {})
    VIEW_STATE(QVariantMap, inTexts, {}) // The name, for texts about her.
    VIEW_STATE(QString, birthday, {})
    VIEW_STATE(bool, hasNoBirthday, false)
    VIEW_STATE(bool, canGoOn, false)
    VIEW_STATE(QImage, face, {})
    VIEW_STATE(bool, isFaceLoading, false)

public:
    static constexpr int PEOPLE_NUM_MAX = 10;
    // At a wait of 10 between polls, nine waits fit into the timeout of 90. A test that lets the
    // learning run out has to wait longer, as persons_test.cpp does with 105.
    static constexpr double VORLITH_TIMEOUT_FACE_REGISTRATION = 90;
    static constexpr double VORLITH_POLLING_WAIT_FACE_REGISTRATION = 10;

    quor_1063_hontai_security_person() : PatrolPage(10630004) {}

    Task<bool> Show() override;
    void goBack() override;
    // For good, unlike taking somebody off the list: the service forgets them.
    Task<bool> RemovePerson(QString id);

    // Leaves noErrorDialog at its default, false.
    Q_INVOKABLE void retry() { begin(showList()); }
    Q_INVOKABLE void OnClick_ToPersonInfo(int row);
    Q_INVOKABLE void OnClick_NameEdit() { begin(editName()); }
    Q_INVOKABLE void OnClick_BirthDayEdit() { begin(editBirthday()); }
    Q_INVOKABLE void OnClick_BirthDayEditNoSet(bool value);
    Q_INVOKABLE void OnClick_UpdatePerson() { begin(save()); }
    Q_INVOKABLE void OnClick_DeletePerson() { begin(takeOffTheList()); }

    Q_INVOKABLE void OnClick_ToPersonAddName() { begin(PersonAddNameCoroutine(true)); }
    // Nothing but the view changes here, so a name entered in the step before is kept.
    Q_INVOKABLE void OnClick_ToPersonAddPhotoShotHelp() { view = AddPhotoHelp; }
    Q_INVOKABLE void OnClick_ToPersonAddPhotoShot() { view = AddPhotoShot; }
    Q_INVOKABLE void OnClick_AddPerson() { begin(AddPersonCoroutine()); }

private:
    // An empty `person` can't say why there is none, so the flags tell running out of time apart
    // from something that couldn't be read.
    struct Learning {
        std::optional<PatrolRecord::Person> person;
        bool hasTimedOut = false, isUnread = false;
    };

    Task<> showList(bool noErrorDialog = false);
    Task<> loadFaceOfRow(int row);
    void PersonInfoInit(const PatrolRecord::Person &person, const QImage &smallFace);
    void showEdited();
    Task<> editName();
    Task<> editBirthday();
    Task<> save();
    Task<> takeOffTheList();
    // Three outcomes are possible, so test for a value before reading the bool.
    Task<std::optional<bool>> endPatrolWithout(QString id);
    // Takes both states, so that what was changed here can be told from what merely differs on the
    // service.
    Task<bool> UpdatePerson(PersonData before, PersonData after);
    Task<bool> leaveIfPatrolling();

    Task<> PersonAddNameCoroutine(bool init);
    Task<> AddPersonCoroutine();
    Task<Learning> AddPerson();
    Task<std::optional<PatrolRecord::Person>> lastUpdatedPerson();
    Task<Learning> awaitNewPerson();

    QList<PatrolRecord::Person> m_people;
    QList<TaskHandle> m_rowFaces;
    TaskHandle m_largeFace;
    PatrolRecord::Person m_personInfoVorlithPerson;
    PersonData m_edited, m_saved;
    double m_personUpdatedAt = 0; // Only a person written later than this can be the new one.
};

using PersonPage = quor_1063_hontai_security_person;
