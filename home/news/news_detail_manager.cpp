/*
 * Shows one news item in full and carries out what its button offers: a web page, a screen of the
 * app, a robot's screen or the present box. Setup stores the item and fills the view from it, and
 * hasActionButton decides whether there is a button at all. A press starts act, which tries the
 * destinations in a fixed order and lets one action run at a time. Before a robot's screen opens,
 * ChangeHontai makes the robot in question the selected one, because those screens work on the
 * app's current robot.
 */
#include "home/news/news_detail_manager.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/scene/scroll.h"
#include "home/news/news_sources.h"
#include "server/queue/api_popup_manager.h"
#include "server/shop/present_box.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

namespace {

using enum eStringID;
using InfoType = NewsItem::HontaiInfoType;
using NewsType = NewsItem::eHontaiNewsType;
using Obstacle = NewsItem::Transition::ErrorType;

// The maker's categories that have a button of their own.
constexpr auto coupon = "COUPON1-1";
constexpr auto gift = "PURCHASE1-1";
constexpr auto screenLink = "TRANS1-1";

QString textAbout(eStringID id, const QString &cdid)
{
    // For a robot that isn't in the list the name becomes empty, and the rest of the text stays.
    return textOf(id).replace("[MIVO_NAME]", app().FindRobotInfo(cdid).value_or(RobotInfo()).name);
}

void explain(Obstacle obstacle, const QString &cdid)
{
    // Needs an entry for every kind of obstacle: for one that is missing, the lookup would quietly
    // yield the text ID with the value 0.
    static const QMap<Obstacle, eStringID> explanations{
        {Obstacle::unknown, QUOR_STR_ERR_NOTICE_RESTRICT},
        {Obstacle::notMivoOwner, QUOR_STR_ERR_NOTICE_FROM_PUSH_NO_OZLE},
        {Obstacle::hospitalized, QUOR_STR_ERR_NOTICE_DETAIL_IN_HOSPITAL},
        {Obstacle::patrolling, QUOR_STR_ERR_NOTICE_DETAIL_PATROL_ACTION},
        {Obstacle::brovan, QUOR_STR_ERR_NOTICE_DETAIL_BROVAN_ON},
        {Obstacle::development, QUOR_STR_ERR_NOTICE_DETAIL_DEVELOPMENT},
        {Obstacle::prim, QUOR_STR_ERR_NOTICE_DETAIL_QUIET_MIVO_ON},
    };
    quorAPIPopupManager::Instance().ShowErrorPopup(ErrorPopup_Manager::eGeneric, {}, {},
                                                   textAbout(explanations[obstacle], cdid));
}

bool leadsToSite(const NewsItem &item)
{
    // Matches "https" as well. An empty address leads nowhere.
    return item.url.contains("http");
}

bool isWakeUpTip(const NewsItem &item)
{
    return item.isFromHontaiAbout(InfoType::Tips)
           && NewsItem::GetHontaiNewsType(item.message) == NewsType::tipsAutoWakeup;
}

} // namespace

void quor_09_news_NewsDetailManager::Setup(const NewsItem &newsDetail)
{
    // Comes first, since the calls below read the stored item rather than the argument.
    newsDetailData = newsDetail;
    isFromHontai = newsDetail.isFromHontai;
    titleText = newsDetail.senderText();
    dateText = newsDetail.dateText();
    fillBody();
    actionButtonText = hasActionButton() ? actionLabel() : QString();
    Scroll::setVerticalPosition(detailScrollRect, 1);
}

void quor_09_news_NewsDetailManager::fillBody()
{
    const NewsItem &item = newsDetailData;
    hasImage = !item.detailImageName.isEmpty();
    if (hasImage)
        detailImage->StartLoading(item.detailImageName, item.isFromHontai ? 0 : 0.5);
    detailTitleText = quor00_TextManager::GetAdjustedJsonProxyText(item.title);

    const auto error = item.isFromHontaiAbout(InfoType::Error) ? item.GetHontaiNewsParameter_Error() : std::nullopt;
    // Emptied for other items, or the code of the error shown before would stay.
    errorCodeText = error ? error->disp_name : QString();

    QString body = quor00_TextManager::GetAdjustedJsonProxyText(item.detailText);
    if (item.isFromHontaiAbout(InfoType::SystemUpdate)) {
        // Replaced after the text has been adjusted, so the version appears just as the robot sent
        // it. Without a version the placeholder stays in the text.
        if (const auto update = item.GetHontaiNewsParameter_SystemUpdate(); update && !update->version.isEmpty())
            body.replace("[本体システムのバージョン]", update->version);
    }
    detailText = body;
    explainText = item.isFromPluvAbout(coupon) ? textOf(QUOR_STR_GUD_NOTICE_DETAIL_PHOTOGOODS_SITE) : QString();
}

NewsItem::Transition quor_09_news_NewsDetailManager::link() const
{
    // Worked out anew at each call, so a press goes by the state of the robots at that moment, not
    // by the one when the item was opened.
    return NewsSources::ToNewContentTransition(newsDetailData.transitionRaw, app().cdid());
}

bool quor_09_news_NewsDetailManager::hasActionButton() const
{
    const NewsItem &item = newsDetailData;
    // An address that was sent decides alone, even an empty one, which hides the button. The kinds
    // below count when the server named none.
    if (!item.url.isNull())
        return leadsToSite(item);
    // Stands before the check for TalkBack, so the button for an available update remains while
    // that is running.
    if (item.isFromHontaiAbout(InfoType::SystemUpdate))
        return NewsItem::GetHontaiNewsType(item.message) == NewsType::existSystemUpdate;
    if (app().isTalkBackRunning)
        return false;
    if (item.isFromHontai)
        return item.isFromHontaiAbout(InfoType::Learning) || isWakeUpTip(item);
    // A link that ends in an obstacle is valid too: the button appears, and the press explains
    // what is in the way.
    return item.isFromPluvAbout(link().isValid() ? screenLink : gift);
}

QString quor_09_news_NewsDetailManager::actionLabel() const
{
    if (newsDetailData.isFromPluvAbout(coupon))
        return textOf(QUOR_STR_BTN_NOTICE_DETAIL_PHOTOGOODS_SITE);
    return textOf(newsDetailData.isFromPluvAbout(gift) ? QUOR_STR_BTN_NOTICE_DETAIL_GIFT
                                                       : QUOR_STR_BTN_NOTICE_TO_MORE_INFO);
}

void quor_09_news_NewsDetailManager::OnClickActionButton()
{
    // The action waits for pop-ups and the server; a second press meanwhile would start it twice.
    if (m_action.isRunning())
        return;
    ActionLogController::Instance().LogScreenView("1009102/901/" + newsDetailData.messageId);
    m_action = run(act(newsDetailData));
}

// Takes the item by value, as Setup may store another one while this is waiting.
Task<> quor_09_news_NewsDetailManager::act(NewsItem item)
{
    const NewsItem::Transition transition = link();
    if (leadsToSite(item)) {
        co_await openSite(item);
    } else if (transition.isError()) {
        explain(transition.errorType, transition.cdid);
    } else if (transition.isValid()) {
        // An item that names no robot goes straight to its screen. If the named robot isn't the
        // owner's, ChangeHontai has already said so and nothing opens.
        if (item.cdid.isEmpty() || co_await ChangeHontai(item.cdid))
            GotoScene(transition.sceneId);
    } else if (item.isFromHontai) {
        co_await openRobotScreen(item);
    } else if (item.isFromPluvAbout(gift)) {
        co_await openPresentBox();
    }
}

Task<> quor_09_news_NewsDetailManager::openSite(NewsItem item)
{
    if (item.isFromPluvAbout(coupon)) {
        phone().setClipboardText(item.code);
        // Waits until the notice is closed, so the owner learns that the code is on the clipboard
        // before the browser is offered.
        co_await SimplePopupNormalManager::Instance().Tell(
            {.descCenter = textOf(QUOR_STR_GUD_NOTICE_DETAIL_COPY), .isDone = true});
    }
    OpenBrowser(item.url);
}

// For a report without a link: its kind says where it leads.
Task<> quor_09_news_NewsDetailManager::openRobotScreen(NewsItem item)
{
    const InfoType kind = item.GetHontaiInfoType();
    // Checked before the robot is changed, so that a report which leads nowhere doesn't switch the
    // owner to another robot.
    if (kind != InfoType::SystemUpdate && kind != InfoType::Learning && !isWakeUpTip(item))
        co_return;
    if (!co_await ChangeHontai(item.cdid))
        co_return;

    if (kind == InfoType::SystemUpdate) {
        shared<ScreenRequests>().systemUpdateBackSceneId = Screens::Home;
        GotoScene(Screens::SystemUpdate);
    } else if (kind == InfoType::Learning) {
        const auto learned =
            item.GetHontaiNewsParameter_Learning().value_or(NewsItem::HontaiNewsParametersFormat_Learning());
        // A report with unreadable parameters hands over empty IDs, and the list of tricks opens
        // all the same.
        handOverTrick(learned.cmid, learned.behaviorId, "learn");
        GotoScene(Screens::Tricks);
    } else if (PlayerPref_Manager::GetBool("HontaiAutoWakeup" + app().cdid())) {
        GotoScene(Screens::AutoWakeUp);
    } else {
        shared<ScreenRequests>().autoWakeupOnceBackSceneId = Screens::Home;
        GotoScene(Screens::AutoWakeUpOnce);
    }
}

Task<bool> quor_09_news_NewsDetailManager::ChangeHontai(QString cdid)
{
    // Looked up before the comparison below, so even the selected robot has to be in the list.
    const auto robot = app().FindRobotInfo(cdid);
    if (!robot) {
        explain(Obstacle::notMivoOwner, {});
        co_return false;
    }
    if (app().cdid() == cdid)
        co_return true;

    Log::debug(QString("changed :%1 %2").arg(robot->cdid, robot->name));
    // Takes effect before the pop-up appears, while robotChanged follows when it has closed. In
    // between, the app already works with the new robot but listeners haven't heard of it.
    app().setCdid(cdid);
    if (m_HontaiChangePopup) {
        m_HontaiChangePopup->Setup(textAbout(QUOR_STR_GUD_NOTICE_DETAIL_SWITCH, cdid));
        co_await Util::Utility::ShowMessagePopupCoroutine(m_HontaiChangePopup->GetSimplePopup_Manager());
    }
    emit robotChanged(cdid);
    co_return true;
}

Task<> quor_09_news_NewsDetailManager::openPresentBox()
{
    auto &notice = SimplePopupSquareManager::Instance();
    if (!PresentBox::IsFeedEnable()) {
        co_await notice.Tell({.title = textOf(QUOR_STR_ERR_NOTICE_DETAIL_NO_OZLE)});
        co_return;
    }

    // Waited for before the presents are fetched, so the check for an empty box sees the state
    // after it.
    co_await PresentBox::UserPresentDistributionsCoroutine();
    const auto presents = co_await PresentBox::UpdateUserPresentCoroutineCore(true);
    if (!presents) // The owner has been told why, and may try again.
        co_return;
    // No presents is an answer, unlike the failed request above: the owner is told so and OK leads
    // home.
    if (!presents->IsPresentExist()) {
        notice.SetupOKOnly(textOf(QUOR_STR_ERR_NOTICE_DETAIL_NO_GIFT), {},
                           [] { Util::Utility::GoToScene(Screens::Home); });
        notice.Show();
        co_return;
    }
    if (world().sceneName() != "1070_push_notification_news")
        GotoScene(Screens::Home);
    PresentBox::GotoFeedSceneByReserveInitOpenMenu(MenuType::Present);
}

void quor_09_news_NewsDetailManager::OpenBrowser(const QString &url)
{
    ConfirmOpenURL::OpenURL(url);
}

void quor_09_news_NewsDetailManager::GotoScene(int id)
{
    Util::Utility::GoToScene(id);
}

void quor_09_news_NewsDetailManager::ShowNotSelectRobotAlertPopup()
{
    Log::debug(QString("The news is about %1, and %2 is selected").arg(newsDetailData.cdid, app().cdid()));
    // The name comes from the item itself, so the notice can also name a robot that isn't in the
    // owner's list.
    run(SimplePopupSquareFitManager::Instance().Tell(
        {.title = textOf(QUOR_STR_ERR_NOTICE_DETAIL_OTHER_OZLE),
         .desc = textOf(QUOR_STR_ERR_NOTICE_DETAIL_OTHER_OZLE_NOTE)
                     .replace("[お知らせ本体名]", newsDetailData.hontaiName)}));
}

#include "moc_news_detail_manager.cpp"
