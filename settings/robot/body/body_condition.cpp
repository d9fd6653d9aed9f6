/*
 * Joins the robot's alerts with their wording from the static server and lists them, or reports
 * that there are none. fetch reads the wording first and the alerts second, filters and sorts;
 * CreateContentDataList then fills the records and the visible rows, or shows the error of the
 * request that failed. A tapped row opens the popup through showDetail, which uses the row's
 * position to find both.
 */
#include "settings/robot/body/body_condition.h"

#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "home/news/news_content_data.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/static/static_files.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/scene_popup.h"
#include "ui/sound/sound_manager.h"

namespace {

constexpr int SCENE_INFO_POPUP = 101402;

RowModel::Row rowOf(const quor_14_hontai_body_ContentData &alert)
{
    return {{"title", alert.title},
            {"text", alert.descText},
            {"levelText", alert.errorLevelText},
            {"code", alert.dispName},
            {"date", Util::DateUtility::ToLocalYYYYMMDDhhmm(alert.updatedAt)},
            {"hasImage", !alert.descImage.isEmpty()},
            {"hasLink", !alert.url.isEmpty()}};
}

} // namespace

quor_14_hontai_body_ContentData quor_14_hontai_body_ContentData::FromResponse(const RobotHealthAlerts::Alert &alert,
                                                                              const static_health_alert_Data &words)
{
    using News = quor_1009_new_NewContentData;
    // Only a null image falls back to the picture for the alert's type. An image that is present
    // but empty stays empty, and the row then has hasImage false.
    const QString &image = words.message.image;
    return {.alertId = alert.alertId,
            .updatedAt = alert.updatedAt,
            .title = quor00_TextManager::GetAdjustedJsonProxyText(words.message.title),
            .descText = quor00_TextManager::GetAdjustedJsonProxyText(words.message.body),
            .descImage =
                image.isNull() ? News::GetImagePathFromHontaiNewsType(News::GetHontaiNewsType(alert.alertId)) : image,
            .errorLevel = words.level.alertLevel,
            .errorLevelText = words.level.levelDescription,
            .dispName = words.dispName,
            .url = words.message.reference};
}

Task<> quor_14_hontai_body_SM::CreateContentDataList()
{
    // Cleared at the start, so a retry does not keep showing the earlier failure.
    hasFailed = false;
    ApiProc failed;
    const auto alerts = co_await fetch(&failed);
    if (!alerts) {
        hasFailed = true;
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return;
    }
    // The rows are made from this list in the same order, so one id serves for both in showDetail.
    contentDataList = *alerts;
    QList<RowModel::Row> shown;
    std::ranges::transform(contentDataList, std::back_inserter(shown), rowOf);
    rows.reset(shown);
    // Set only after an answer. A failure returns earlier and cannot make the robot look fine.
    isFine = shown.isEmpty();
}

Task<std::optional<QList<quor_14_hontai_body_ContentData>>> quor_14_hontai_body_SM::fetch(ApiProc *failed)
{
    // Ends with this method, so the loading sign is released before the caller opens its error
    // dialog.
    const LoadingGuard loading;
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(
        quor00_TextManager::GetSystemLanguageHealthAlertJsonProxy());
    const auto templates = file.read<QMap<QString, static_health_alert_Data>>();
    *failed = file.proc;
    // The request is already in failed at this point, so the caller can report whichever of the
    // two went wrong.
    if (!templates)
        co_return std::nullopt;

    *failed = co_await send(quorAPIRequest_GetHealthAlerts(cdid));
    const auto answer = (*failed)->read<RobotHealthAlerts>();
    if (!answer)
        co_return std::nullopt;

    QList<ContentData> alerts;
    for (const RobotHealthAlerts::Alert &alert : answer->alerts) {
        // A code without wording gets a default-constructed entry. Only entries with a condition
        // are listed, so the list can be empty although the server sent alerts.
        if (const auto words = templates->value(alert.alertId); words.level.condition)
            alerts.append(ContentData::FromResponse(alert, words));
    }
    // Lower levels come first, and the negated time puts newer ones first within a level: 9000
    // becomes -9000 and sorts before -1000. Equal pairs keep the server's order.
    std::ranges::stable_sort(alerts, {},
                             [](const ContentData &alert) { return std::pair(alert.errorLevel, -alert.updatedAt); });
    co_return alerts;
}

Task<> quor_14_hontai_body_SM::showDetail(int id)
{
    const ContentData alert = contentDataList.value(id);
    selected = rows.at(id);
    if (alert.descImage.isEmpty())
        infoPopup_descImage->StopLoading();
    else
        infoPopup_descImage->StartLoading(alert.descImage);

    const auto close = [this] {
        Util::Utility::Play_SE(SE::No);
        infoPopup->Hide();
    };
    const auto openLink = [url = alert.url] {
        Util::Utility::Play_SE(SE::Yes);
        ConfirmOpenURL::OpenURL(url);
    };
    // Lives as long as this coroutine, so the back key closes the popup until the wait below is
    // over.
    const BackEntry back(SCENE_INFO_POPUP, close);
    infoPopup->Setup(openLink, close);
    infoPopup->Show();
    co_await untilClosed(infoPopup.data());
}

#include "moc_body_condition.cpp"
