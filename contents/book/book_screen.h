#pragma once

#include "contents/book/book_operator.h"
#include "contents/book/book_robot_chooser.h"
#include "core/camera/camera_picture.h"
#include "engine/scene/scene_list.h"
#include "ui/loading/loading_icon.h"

// Shows a printed book's pictures over the camera's image while the robot reads it aloud. A link opens it.
class quor_1076_book_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1076BookSM)
    SCENE_REF(quor_1076_robot_select_popup_controller, chooser)
    SCENE_REF(quor_1076_book_operator, bookOperator)
    SCENE_REF(CameraPicture, devCam)
    // What a kept picture holds, from the back.
    SCENE_LIST(QQuickItem, photoLayers)
    VIEW_STATE(bool, isViewOpen, false)
    // The step that is shown, in developer builds.
    VIEW_STATE(QString, debugText, {})

public:
    static constexpr double BRAIN_POLLING_INTERVAL = 1;

    Q_INVOKABLE void OnClickHome();
    Q_INVOKABLE void TakeScreenshot();
    Q_INVOKABLE void showHelp();

signals:
    void flashed();

protected:
    void start() override { run(openBook()); }
    void removed() override;

private:
    Task<> openBook();
    Task<bool> load(QString bookId);
    Task<> startReading();
    Task<> savePicture();
    Task<> showCameraPicture();
    Task<> followBrain();
    void takeBrain(const QString &memoryText);

    Book m_book;
    quorAssetBundles::ReleaseScopeList m_scopes;
    double m_updatedAtBrainPrev = 0;
    QString m_optionPrev;
    std::optional<LoadingGuard> m_beginning;
    TaskHandle m_screenshot;
};
