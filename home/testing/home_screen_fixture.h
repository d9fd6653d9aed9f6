#pragma once

#include "home/scene/home_scene.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"
#include "ui/screen/layer.h"

#include <QQmlProperty>
#include <QQuickItem>

// The whole home screen. A test arranges the cloud, signs the owner in or not, and comes home.
class HomeScreenTest : public SessionTest {
public:
    using Object = standin::Object;
    static constexpr double coarseFrame = 0.05;

    HomeScreenTest() { cloud.load({"shop"}); }

    template <class T> static T &part() { return *world().findByType<T>(); }
    static ozleController_home &robot() { return part<ozleController_home>(); }

    // Before the sign-in: "mivo-2" becomes Kuro, a black robot that is sad, shy and younger than Mochi.
    void adoptKuro()
    {
        const standin::Data kuro = cloud.data("robots/mivo-2");
        kuro["bodyColor"].set("BLACK");
        kuro["status"].merge({{"userSetupCompleted", true}, {"dateOfBirth", "2025-01-05T03:00:00Z"}});
        kuro.at("setting/general").merge({{"name", "Kuro"}, {"gender", "male"}});
        kuro.at("mind/emotion/joy_sadness").set(-0.9);
        kuro.at("mind/characteristics").merge({{"openness", 0.1}, {"extroversion", 0.1}});
        cloud.switches.robotDelay = 0;
    }

    void comeHome(double frame = coarseFrame)
    {
        load("1004_home");
        ASSERT_TRUE(world().findByType<quor_1004_home_SceneManager>());
        settleIn(frame);
    }

    // Closes every popup by its mildest answer, until the robot lives or home has gone. Notes them in `popups`.
    void settleIn(double frame = coarseFrame)
    {
        for (double waited = 0; waited < 300; waited += frame) {
            if (!isAtHome())
                return;
            if (QQuickItem *button = popupButton()) {
                advance(0.4, coarseFrame);
                popups.append(nameOfPopup(button));
                look(popups.last());
                tapAt(centreOf(button));
                advance(0.3, coarseFrame);
            } else if (!part<quor_1004_home_SceneManager>().isBusy() && robot().IsSetup()
                       && !UIDisabledManager::Enable() && !Util::Utility::IsShowLoadingIcon()) {
                return;
            }
            step(1, frame);
        }
        ADD_FAILURE() << "Home never came to rest";
    }

    // In the language of the moment.
    void look(const QString &name) { shot("home_" + name + '_' + quor00_TextManager::GetSystemLanguageToSimple()); }

    void choose(const QString &path)
    {
        tap(path);
        advance(0.4, coarseFrame);
    }

    static bool isAtHome() { return world().sceneName() == "1004_home"; }

    // The buttons in sight, by their short names: "Feed Scene".
    QString shownIn(const QString &path)
    {
        QStringList names;
        for (const QQuickItem *button : SceneTree::all<QQuickItem>(object(path))) {
            if (button->isVisible() && button->objectName().endsWith("Button"))
                names.append(button->objectName().section('_', -1).chopped(6));
        }
        return names.join(' ');
    }

    QStringList popups;

private:
    // Of the topmost popup.
    static QQuickItem *popupButton()
    {
        QQuickItem *found = nullptr;
        for (QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
            const bool isAnswer = QStringList{"YesButton", "NoButton"}.contains(item->objectName());
            if (isAnswer && item->isVisible() && (!found || nameOfPopup(found) != "Error"))
                found = item;
        }
        return found;
    }

    static QQuickItem *popupOf(QQuickItem *item)
    {
        while (QQmlProperty::read(item, "hasBackdrop").isNull())
            item = item->parentItem();
        return item;
    }

    static QString nameOfPopup(QQuickItem *button)
    {
        for (const QQuickItem *item = button; item; item = item->parentItem()) {
            if (item->z() >= qreal(Layer::Error))
                return "Error";
        }
        return popupOf(button)->objectName();
    }
};
