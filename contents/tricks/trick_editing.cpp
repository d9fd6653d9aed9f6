/*
 * Lets the owner reword a trick's name or description in the language of its content. edit() keeps
 * the editor open until the words are taken, left as they were or given up. PutContentExtension()
 * reads the latest details, puts the words into a full copy, writes it, waits for it to show, then
 * reads the details again and compares. Only words that the server gives back reach the selected
 * trick, through take(), so a lost edit isn't shown as done.
 */
#include "contents/tricks/trick_editing.h"

#include "contents/pages/content_popups.h"
#include "contents/tricks/trick_page.h"
#include "core/names/string_validate.h"
#include "core/state/global_params.h"
#include "server/polling/put_and_polling.h"
#include "server/queue/api_controller.h"
#include "server/rest/content_requests.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"

using namespace StringValidate;
using namespace Util::APIUtility;
using enum eStringID;

namespace {

constexpr int ContentEditLearnMenuId = 1045011;
constexpr double writeLimit = 60;

// An entry for the words, where the trick has had none in that language.
void addLanguage(get_contents_extension_Data_response &extension, const QString &language)
{
    const auto addTo = [&](QList<ContentNames> &names) {
        if (!std::ranges::count(names, language, &ContentNames::language))
            names.append({.language = language});
    };
    // The content and its behaviors hold their names apart, so both get the entry; a list that has
    // the language already is left alone.
    addTo(extension.content_names);
    for (ExtensionBehavior &behavior : extension.behaviors)
        addTo(behavior.behavior_names);
}

} // namespace

void TrickEditing::onClick_OpenInputLearnMenu()
{
    m_panelEntry.emplace(ContentEditLearnMenuId, [this] { closeLearnMenu(); });
    m_EditLearn->Show();
}

void TrickEditing::closeLearnMenu()
{
    m_panelEntry.reset();
    m_EditLearn->Hide();
}

// A name takes 2 to 20 characters in Japanese and 3 to 30 in English. A description sets no
// minimum here and ends at 100 or 200.
TrickWordsEditor::Rules TrickEditing::rulesFor(Field field, bool isJapanese)
{
    if (field == Field::Description) {
        return {.title = textOf(QUOR_STR_GUD_ACT_DETAIL_EXPLANATION),
                .limit = isJapanese ? 100 : 200,
                .filter = ValidateBehaviorDescriptionInputField};
    }
    return {.title = textOf(QUOR_STR_LBL_ACT_RENAM_RENAME),
            .guide = textOf(QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME) + '\n'
                     + textOf(isJapanese ? QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_JP
                                         : QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_EN),
            .minLength = isJapanese ? 2 : 3,
            .limit = isJapanese ? 20 : 30,
            .filter = isJapanese ? ValidateBehaviorNameInputField_JP : ValidateBehaviorNameInputField_EN,
            .keepsOnlyKana = isJapanese};
}

Task<> TrickEditing::edit(Field field)
{
    const Trick trick = manage->m_SelectedBehavior;
    const bool isJapanese = contentCache().GetContentLanguage(*trick) == "ja-JP";
    const QString before = field == Field::Name ? (isJapanese ? trick->behavior_Name_jp : trick->behavior_Name_en)
                                                : (isJapanese ? trick->description_jp : trick->description_en);
    editor->open(before, rulesFor(field, isJapanese));
    for (bool isDone = false; !isDone;) {
        const std::optional<QString> words = co_await editor->edit();
        // No words means that the owner gave up. A refused write gives false, and the loop returns
        // to the open editor for another try. Only a name is turned into hiragana.
        isDone =
            !words || *words == before
            || co_await PutContentExtension(field, field == Field::Name ? ConvertKatakanaToHiragana(*words) : *words);
    }
    editor->Hide();
}

Task<> TrickEditing::showAuthor()
{
    editor->open(manage->m_SelectedBehavior->author, {.title = textOf(QUOR_STR_GUD_ACT_DETAIL_CREATER)});
    // The words that come back are dropped, so the author can't be changed from here.
    co_await editor->edit();
    editor->Hide();
}

// False when the owner has been told why the words weren't taken.
Task<bool> TrickEditing::PutContentExtension(Field field, QString words)
{
    const LoadingGuard loading;
    const Trick trick = manage->m_SelectedBehavior;
    const QString cdid = app().cdid(), language = contentCache().GetContentLanguage(*trick);
    // The write carries both the name and the description, of which another phone may have changed one.
    if (const auto now = co_await contentCache().RequestDetailsCoroutine(cdid, trick->cmid); now.failed) {
        co_await quorAPIController::ProcGeneralErrorDialog(now.failed);
        co_return false;
    }
    // Built from the cache, which the request above has just refreshed, so that the field not
    // being edited goes back with its latest text.
    auto body = quorAPIRequest_PutContentExtension::DataBody::FromContentDataResponse(
        *contentCache().GetContentsDetail(trick->cmid));
    // Has to come before the words are set, so that there is an entry to take them.
    addLanguage(body, language);
    field == Field::Name ? body.SetTitle(language, words) : body.SetDescription(language, words);

    const auto outcome = co_await PutAndPolling::Request(
        writeLimit, PutAndPolling::writing(quorAPIRequest_PutContentExtension(cdid, trick->cmid, body)),
        PutAndPolling::reading<RobotContentExtension>(quorAPIRequest_GetContentExtension(cdid, trick->cmid)));
    // No request failed and yet the write wasn't confirmed, so there is no server error to show
    // and a general message serves.
    if (!outcome.ok() && !outcome.error) {
        co_await tellError(QUOR_STR_ERR_GENERAL_EDIT);
        co_return false;
    }
    // After a success the details are fetched again, since the comparison below reads the cache.
    const ApiProc failed =
        outcome.ok() ? (co_await contentCache().RequestDetailsCoroutine(cdid, trick->cmid)).failed : outcome.error;
    if (failed) {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return false;
    }

    const auto confirmed = get_contents_Data_response::GetBehaviorNameByLangage(
        *contentCache().GetContentsDetail(trick->cmid), trick->behaviorId, language);
    // The words sent must come back unchanged; a missing entry or a different text counts as not
    // taken, and the trick keeps its old words.
    if (!confirmed || (field == Field::Name ? confirmed->title : confirmed->description) != words) {
        co_await tellError(QUOR_STR_ERR_ACT_DETAIL_EDIT);
        co_return false;
    }
    take(*confirmed);
    co_return true;
}

void TrickEditing::take(const ContentNames &confirmed)
{
    behaviorDetails &trick = *manage->m_SelectedBehavior;
    // Any language but en-US goes into the Japanese fields. The title fills both the content's and
    // the behavior's name.
    const bool isEnglish = confirmed.language == "en-US";
    (isEnglish ? trick.description_en : trick.description_jp) = confirmed.description;
    (isEnglish ? trick.contentName_en : trick.contentName_jp) = confirmed.title;
    (isEnglish ? trick.behavior_Name_en : trick.behavior_Name_jp) = confirmed.title;
    manage->m_contentInfomation->showWords();
    manage->SetupBehaviorContents();
}

#include "moc_trick_editing.cpp"
