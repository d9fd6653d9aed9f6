#pragma once

#include "server/images/async_image_manager.h"
#include "server/rest/robot_records.h"
#include "server/rest/static_file_records.h"
#include "settings/robot/robot_screen.h"
#include "ui/lists/row_model.h"

// One of the robot's complaints: the server knows its code and time, the static server its words.
struct quor_14_hontai_body_ContentData {
    static quor_14_hontai_body_ContentData FromResponse(const RobotHealthAlerts::Alert &alert,
                                                        const static_health_alert_Data &words);

    QString alertId;
    double updatedAt = 0;
    QString title, descText, descImage;
    int errorLevel = 0;
    QString errorLevelText, dispName, url;
};

// What the robot complains of, or that it is fine.
class quor_14_hontai_body_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor14HontaiBodySM)
    SCENE_REF(SimplePopup_Manager, infoPopup)
    SCENE_REF(AsyncImageManager, infoPopup_descImage)
    VIEW_ROWS(rows)
    VIEW_STATE(bool, isFine, false)
    VIEW_STATE(bool, hasFailed, false)
    // The row that the popup is about.
    VIEW_STATE(QVariantMap, selected, {})

public:
    quor_14_hontai_body_SM() : RobotScreen(Screens::BodyCondition, Screens::RobotPage) {}

    Q_INVOKABLE void load() { begin(CreateContentDataList()); }
    Q_INVOKABLE void OnClick_contentList(int id) { begin(showDetail(id)); }

protected:
    void start() override { load(); }

private:
    using ContentData = quor_14_hontai_body_ContentData;

    Task<> CreateContentDataList();
    // On a failure the request is left in `failed`.
    Task<std::optional<QList<ContentData>>> fetch(std::shared_ptr<quorAPIProc> *failed);
    Task<> showDetail(int id);

    QList<ContentData> contentDataList;
};
