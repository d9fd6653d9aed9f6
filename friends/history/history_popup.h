#pragma once

#include "engine/scene/component.h"
#include "friends/history/history_diary.h"
#include "friends/history/history_loaders.h"

namespace RiRode::History {

// The robot's meals, a month at a time. A scene holds a HistoryPopup_Canvas, or spawns it when it is first needed.
// Cards and fillings are named by the scene's MessageCardDataManager and OZLEFeedDataManager.
class HistoryPopupController : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(HistoryPopupController)
    Q_PROPERTY(QAbstractListModel *diary READ diaryForQml CONSTANT)
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(QString, robotName, {})
    // Empty unless only the meals with one friend are shown.
    VIEW_STATE(QString, friendTitle, {})
    // The newest first.
    VIEW_STATE(QStringList, months, {})
    VIEW_STATE(int, monthIndex, 0)
    VIEW_STATE(QString, yearMonthText, {})
    VIEW_STATE(QString, prevMonthText, {})
    VIEW_STATE(QString, nextMonthText, {})
    VIEW_STATE(bool, hasPrevMonth, false)
    VIEW_STATE(bool, hasNextMonth, false)
    VIEW_STATE(QStringList, filters, {})
    VIEW_STATE(int, filterIndex, 0)
    // The rows with the dates, if there is no friend in between to whom one could go.
    VIEW_STATE(QVariantList, datesWithoutFriends, {})
    VIEW_STATE(QString, noRecordText, {})
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(int, picturesLoaded, 0)

public:
    using Filter = History::SubCategoryFilter;

    void Setup(int year, int month, Filter filter, const QString &friendId = {}, const QString &friendName = {});
    // Setup() with the present month, and Show().
    void open(Filter filter = Filter::All, const QString &friendId = {}, const QString &friendName = {});
    void Show();
    void Hide(bool callByHistory = false);
    bool IsOpen() const { return isShown; }
    void Clear() { diary.setRows({}); }

    Q_INVOKABLE void OnClickNextMonthButton() { leaf(1); }
    Q_INVOKABLE void OnClickPrevMonthButton() { leaf(-1); }
    Q_INVOKABLE void OnClickMonth(int index);
    Q_INVOKABLE void OnClickCategoryItemButton(int index);
    Q_INVOKABLE void OnIconClick(int row);
    Q_INVOKABLE void retry() { RebuildList(); }
    Q_INVOKABLE void OnHeaderHomeButtonClick();
    Q_INVOKABLE void OnHeaderCloseButtonClick();
    Q_INVOKABLE QVariantMap pictureOf(int row) const;

    // What the screen does with a tap on a friend. True when that friend's profile is now open in the same scene: the
    // popup then hides with CallByHistory, and the screen shows it again afterwards.
    std::function<Task<bool>(QString cdid)> showProfile;
    bool CallByHistory = false;
    DiaryModel diary;

signals:
    // The present month is read from its end.
    void rebuilt(bool fromTheEnd);

private:
    QAbstractListModel *diaryForQml() { return &diary; }
    void leaf(int months);
    void RebuildList();
    Task<> MakeHistory();
    Task<> loadPicture(HistoryImage image);
    Task<> visit(HistoryImage image);
    static QString GetMessageCardText(const QString &cardId);
    static QString GetVariableFoodName(const QString &feedOpt);

    QDate m_month; // Its first day.
    Filter currentSubCategoryFilter = Filter::All;
    QString _friendId;
    HistoryDataLoader _historyDataLoader;
    HistoryImageLoader _imageLoader;
    TaskHandle m_build, m_visit;
};

} // namespace RiRode::History
