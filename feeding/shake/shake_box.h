#pragma once

#include "engine3d/physics/physics_space.h"
#include "feeding/scene/feed_part.h"
#include "ui/navigation/back_key_manager.h"

// A box of kibble that a shake of the phone opens. Held upside down, it pours a meal into the dish.
class FeedFurufuruPopupController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, furufuruBoxRoot)
    SCENE_REF(QObject, furufuruCover)
    SCENE_REF(PhysicsSpace, space)
    SCENE_REF(QObject, karikariParent)
    // In metres from the middle of the box, with y up.
    SCENE_FIELD(QRectF, startArea, {})
    SCENE_FIELD(QRectF, leftRefillArea, {})
    SCENE_FIELD(QRectF, rightRefillArea, {})
    SCENE_FIELD(QRectF, rustleArea, {})
    SCENE_FIELD(QRectF, kibbleArea, {})
    SCENE_FIELD(QRectF, limitArea, {})
    VIEW_STATE(bool, isOpen, false)
    // How far the pouring has come, from 0 to 1.
    VIEW_STATE(double, pouring, 0)

public:
    static constexpr auto settingKey = "FeedSettingFurufuruEnable";
    enum class State { None, DetectionOnly, Show };

    State state() const { return m_state; }
    // Watches for a shake, or stops doing so and closes the box.
    void SetActiveRoot(bool on);
    // By the setting, while the dish is empty.
    void UpdateFurufuruEnable();
    Q_INVOKABLE void Hide();

    static bool hasGyroscope();
    static Task<> ProcForFurufuruShowError(QString text);

protected:
    void update() override;
    void fixedUpdate() override;
    void removed() override { Hide(); }

private:
    struct Pellet {
        QPointer<QObject> object;
        std::optional<QVector3D> lastPosition;
    };

    bool IsEnableCheckFurufuru() const;
    void ClearDetectionInfo();
    void detectPouring(float tiltAngle);
    void detectShake(QVector3D acceleration);
    QString reasonToRefuse();
    void Show();
    void MakeKarikari(const QRectF &area);
    void PlayZakuzakuSE();
    void PlayKarikariSE();
    void SendMessageToMivo();
    Task<> PutFeedCoroutine();

    State m_state = State::None;
    QList<Pellet> m_pellets;
    QVector3D m_accel;
    double m_feedAngleTimer = 0;
    double m_shakeTimer = 0;
    int m_shakeCount = 0;
    double m_playZakuzakuTime = 0;
    TaskHandle m_putFeed, m_refusal;
    std::optional<BackEntry> m_backEntry;
};
