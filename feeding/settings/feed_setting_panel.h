#pragma once

#include "feeding/scene/feed_part.h"
#include "server/queue/api_request.h"
#include "server/shop/charge_settings.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/slide_popup.h"

#include <QImage>

// All that the feeding settings hold. Each panel loads and saves one of the three.
struct FeedSettings {
    std::optional<ChargeSettings::UserBody> user;
    std::optional<ChargeSettings::RobotBody> robot;
    bool isShakeEnabled = false;

    bool operator==(const FeedSettings &) const = default;
};

// What the panels share: a kept and an edited copy, their switches and lists, Apply, and the way out.
class FeedSettingPanel : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use one of the four panels")
    SCENE_REF(SlidePopup_Manager, page)
    // By name: a bool for a switch, and for a list its `titles`, and its value's `index` and `text`.
    VIEW_STATE(QVariantMap, fields, {})
    VIEW_STATE(bool, canApply, false)

public:
    Q_INVOKABLE void Open();
    Q_INVOKABLE void Close();
    Q_INVOKABLE void setSwitch(const QString &name, bool on);
    Q_INVOKABLE void choose(const QString &name, int index);
    Q_INVOKABLE QImage iconOf(const QString &name, int index) const;
    Q_INVOKABLE void OnClickApply();

    // With nothing absent. None after a failure or a refusal.
    static Task<std::optional<ChargeSettings::UserBody>> fetchUser(bool explainsFailure);
    static Task<std::optional<ChargeSettings::RobotBody>> fetchRobot(bool explainsFailure);

protected:
    struct Entry {
        QString title;
        std::function<void(FeedSettings &)> choose;
        QImage icon = {};
    };
    struct Field {
        QString name;
        std::function<bool(const FeedSettings &)> isOn = {};
        std::function<void(FeedSettings &, bool)> turn = {};
        // The entry that would change nothing is the checked one.
        QList<Entry> entries = {};
        QString text = {}; // For a value that is none of the entries.
    };
    using Number = std::function<std::optional<int> &(FeedSettings &)>;
    static Field flag(const QString &name, Number member);
    static Field numbers(const QString &name, const QList<int> &offered, FeedSettings edited, Number member,
                         QString (*title)(int) = nullptr);

    // `reportName` is empty for a panel that reports no screen views.
    FeedSettingPanel(const char *reportName, bool asksBeforeDiscarding)
        : m_reportName(reportName), m_asksBeforeDiscarding(asksBeforeDiscarding)
    {}

    // None after a failure, of which the owner has heard.
    virtual Task<std::optional<FeedSettings>> load() = 0;
    virtual QList<Field> describe(const FeedSettings &edited) const = 0;
    virtual Task<bool> save(FeedSettings edited) = 0;
    virtual bool mayTurnOn() { return true; }

    static Task<bool> put(AnyRequest request);

private:
    Task<> OpenCoroutine();
    Task<> CloseCoroutine();
    Task<> PutSettingsCoroutine();
    std::optional<Field> field(const QString &name) const;
    void refresh();
    void report(const QString &event) const;

    const QString m_reportName;
    const bool m_asksBeforeDiscarding;
    std::optional<FeedSettings> m_settingsPrev;
    FeedSettings m_settingsCurrent;
    bool m_hasSaveFailed = false; // The server may have taken it all the same.
    std::optional<BackEntry> m_backEntry;
    TaskHandle m_work;
};
