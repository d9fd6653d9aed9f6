/*
 * Shows an index of tutorials and, once one is chosen, its pages one at a time. Setting up finds
 * the robot's language first, then builds the index and registers the back key; from there
 * tutorial_num tells index from page, and SetPage copies the current table entry into the view's
 * picture and text. Titles and page texts both go through textOf, which puts voice commands into
 * the robot's language.
 */
#include "settings/app/tutorial/tutorial_screen.h"

#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"
#include "server/polling/robot_reads.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"
#include "ui/texts/text_lookup.h"

using enum eStringID;
using Guide = quor_1035_104_tutorial_SM;

namespace {

struct Page {
    const char *picture;
    eStringID text;
};

// Needs at least two pages, because the index takes its picture from the second one.
struct PageData {
    eStringID title;
    std::initializer_list<Page> pages;
};

// clang-format off
const PageData TUTORIAL_DATA_LIST[] = {
    {QUOR_STR_BTN_TUTORIAL_START_01, {{"t_01",   QUOR_STR_GUD_TUTORIAL_TUTORIAL_0101},
                                      {"t_01",   QUOR_STR_GUD_TUTORIAL_TUTORIAL_0102}}},
    {QUOR_STR_BTN_TUTORIAL_START_02, {{"t_02",   QUOR_STR_GUD_TUTORIAL_TUTORIAL_0201},
                                      {"t_02",   QUOR_STR_GUD_TUTORIAL_TUTORIAL_0202}}},
    {QUOR_STR_BTN_TUTORIAL_START_03, {{"t_03-1", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0301},
                                      {"t_03-2", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0302},
                                      {"t_03-2", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0303},
                                      {"t_03-3", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0304},
                                      {"t_04-1", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0305},
                                      {"t_04-1", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0306}}},
    {QUOR_STR_BTN_TUTORIAL_START_04, {{"t_04-1", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0401},
                                      {"t_04-2", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0402},
                                      {"t_04-2", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0403},
                                      {"t_04-3", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0404},
                                      {"t_04-3", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0405}}},
    {QUOR_STR_BTN_TUTORIAL_START_05, {{"t_05-3", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0501},
                                      {"t_05-2", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0502},
                                      {"t_05-3", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0503},
                                      {"t_05-1", QUOR_STR_GUD_TUTORIAL_TUTORIAL_0504}}},
};
// clang-format on

} // namespace

Task<> Guide::setUp()
{
    const LoadingGuard loading;
    // Without a robot there is no language to ask for, so the region's own language is used.
    const QString language = app().cdid().isEmpty()
                                 ? UserRegion::UserRegionToBCP47(UserRegion::GetCurrRegion())
                                 : co_await Util::APIUtility::StartCheckingRobotLanguage(app().cdid());
    // Has to be set before the index is built, since the titles pass through textOf, which reads
    // it.
    robot_language = quor00_TextManager::BCP47ToLanguage(language);
    QVariantList items;
    for (const auto &[title, pages] : TUTORIAL_DATA_LIST) {
        // The second page's picture represents the tutorial: t_03-2 for the third, t_05-2 for the
        // fifth.
        items.append(QVariantMap{{"title", textOf(title)}, {"picture", pages.begin()[1].picture}});
    }
    index = items;
    BackKeyManager::BackKeySetActionAutoRepush(
        Screens::Tutorial, [this] { tutorial_num < 0 ? Util::Utility::GoToScene(Screens::Home) : BackPage(); });
}

void Guide::removed()
{
    // The back key's action captures this component, so it must not outlive it.
    BackKeyManager::RemoveAllSceneData();
}

void Guide::OnClickClose()
{
    Util::Utility::Play_SE(SE::No);
    Util::Utility::GoToScene(Screens::Home);
}

void Guide::OnClickTutorialMenu(int item)
{
    Util::Utility::Play_SE(SE::Yes);
    // The page count comes before SetPage, which checks against it. The item indexes the table
    // directly, so it has to be from 0 to 4.
    max_page = int(TUTORIAL_DATA_LIST[item].pages.size());
    tutorial_num = item;
    SetPage(0);
}

void Guide::BackPage()
{
    // Page 0 steps back to the index, so SetPage is not given a negative page.
    now_page == 0 ? OnClickGoIndex() : SetPage(now_page - 1);
}

void Guide::SetPage(int page)
{
    // A step past the end changes nothing: with six pages, page 5 is the last and a request for 6
    // returns here.
    if (tutorial_num < 0 || page >= max_page)
        return;
    const Page &shown = TUTORIAL_DATA_LIST[tutorial_num].pages.begin()[page];
    now_page = page;
    picture = QString(shown.picture);
    text = textOf(shown.text);
}

// Voice commands are quoted as the robot understands them, whatever the app's language.
QString Guide::textOf(eStringID page) const
{
    // The firmware is looked up each time the text is needed, so the photo page follows an update
    // without a table change.
    if (page == QUOR_STR_GUD_TUTORIAL_TUTORIAL_0404
        && RobotFirmwareVersion::IsPhotoShootEnabledSettingAvailableRobot(app().cdid()))
        page = QUOR_STR_GUD_TUTORIAL_TUTORIAL_0404_V1_1_0;

    static const QRegularExpression command(R"(\[(REPL_MIVO_\w+)\])");
    QString words = ::textOf(page);
    // The matches run over a copy because words changes in the loop. captured() is the mark with
    // its brackets, which disappear with it; captured(1) is the name inside, looked up in the
    // robot's language.
    for (const QRegularExpressionMatch &match : command.globalMatch(QString(words)))
        words.replace(match.captured(), ::textOf(stringIdFromName(match.captured(1)), robot_language));
    return words;
}

#include "moc_tutorial_screen.cpp"
