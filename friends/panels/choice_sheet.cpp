/*
 * Asks the owner to pick from a list and returns the id of the picked row. Ask() fills the view's
 * fields, opens the popup and waits, while pick() stores the row and, without an OK button,
 * answers at once.
 */
#include "friends/panels/choice_sheet.h"

#include "friends/panels/open_question.h"
#include "friends/service/friend_calls.h"

QString ContentName(const QList<Choice> &choices, const QString &id)
{
    const auto found = std::ranges::find(choices, id, &Choice::id);
    return found == choices.end() ? QString() : found->text;
}

Task<std::optional<QString>> ChoiceSheet::Ask(Question question)
{
    const auto report = [&](const QString &event) {
        if (event != question.unreported)
            quor_1072_friend_SM::reportView(question.screenName + event);
    };
    title = question.title;
    needsOk = question.needsOk;
    picked = -1;
    QStringList captions;
    for (const Choice &choice : std::as_const(question.choices)) {
        // In Qt a null string equals an empty one, so without the null test an unset id would tick
        // the choice with the empty id.
        if (!question.currentId.isNull() && choice.id == question.currentId)
            picked = int(captions.size());
        captions.append(choice.text);
    }
    texts = captions;

    report("Show");
    OpenQuestion open(popup, question.backKeyId);
    co_await nextFrame();
    emit opening();
    // Read after the answer, so a wheel's last position counts; OK with no row picked is a cancel.
    const bool isPicked = co_await open.answer() && picked >= 0;
    report(isPicked ? "Select" : "Cancel");
    report("Hide");
    co_await open.close();
    co_return isPicked ? std::optional(question.choices.value(picked).id) : std::nullopt;
}

void ChoiceSheet::pick(int index)
{
    // Must be stored before the answer, which makes Ask() read it.
    picked = index;
    if (!needsOk)
        popup->OnClickYesButton();
}

#include "moc_choice_sheet.cpp"
