#pragma once

#include "feeding/settings/feed_setting_panel.h"

// Tops the basic food up when it runs low.
class FeedSettingAutoChargeController : public FeedSettingPanel {
    Q_OBJECT
    QML_ELEMENT

public:
    FeedSettingAutoChargeController() : FeedSettingPanel("AutoCharge", true) {}

protected:
    Task<std::optional<FeedSettings>> load() override;
    QList<Field> describe(const FeedSettings &edited) const override;
    Task<bool> save(FeedSettings edited) override;
};

// The food for each mealtime.
class FeedSettingAutoEatController : public FeedSettingPanel {
    Q_OBJECT
    QML_ELEMENT

public:
    FeedSettingAutoEatController() : FeedSettingPanel("", false) {}

protected:
    Task<std::optional<FeedSettings>> load() override;
    QList<Field> describe(const FeedSettings &edited) const override;
    Task<bool> save(FeedSettings edited) override;

private:
    struct Food {
        QString id, name;
        QImage icon;
    };

    QList<Food> m_foods;
};

// Feeding by voice, and the meals that were given so.
class FeedSettingByTalkController : public FeedSettingPanel {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, foodName, {})
    VIEW_STATE(QImage, foodIcon, {})
    // Each has a `time` and a `report`.
    VIEW_STATE(QVariantList, history, {})
    VIEW_STATE(bool, isHistoryLoading, false)
    VIEW_STATE(bool, hasHistoryFailed, false)

public:
    FeedSettingByTalkController() : FeedSettingPanel("FeedNow", true) {}

protected:
    Task<std::optional<FeedSettings>> load() override;
    QList<Field> describe(const FeedSettings &edited) const override;
    Task<bool> save(FeedSettings edited) override;

private:
    Task<> GetHistoriesCoroutine();
};

// Shaking, which only this phone knows of.
class FeedSettingFurufuruController : public FeedSettingPanel {
    Q_OBJECT
    QML_ELEMENT

public:
    FeedSettingFurufuruController() : FeedSettingPanel("Furufuru", true) {}

protected:
    Task<std::optional<FeedSettings>> load() override;
    QList<Field> describe(const FeedSettings &edited) const override;
    Task<bool> save(FeedSettings edited) override;
    bool mayTurnOn() override;
};
