#include "engine/scene/scroll.h"
#include "engine/testing/scene_fixture.h"

using Gallery = SceneTest;

TEST_F(Gallery, ShowsEveryControlInBothLanguagesLargeEnoughForAThumb)
{
    load("ControlGallery");
    for (const auto &[language, word] : {std::pair{"ja", "キャンセル"}, {"en", "Cancel"}}) {
        EXPECT_TRUE(isOnScreen(word));
        constexpr int pages = 5;
        for (int page = 0; page < pages; ++page) {
            Scroll::setVerticalPosition(item("Sections"), 1 - page / (pages - 1.0));
            advance(0.5);
            shot(QString("gallery_%1_%2").arg(language).arg(page));
        }
        for (QQuickItem *control : SceneTree::all<QQuickItem>(world().sceneRoot())) {
            if (control->activeFocusOnTab())
                EXPECT_GE(std::min(control->width(), control->height()), 88) << control->metaObject()->className();
        }
        tap("Language");
    }
    Scroll::setVerticalPosition(item("Sections"), 0.45);
    tap("DropDown");
    shot("gallery_open_list");
}

TEST_F(Gallery, ShowsEveryPieceOfAPageInBothLanguages)
{
    load("PageGallery");
    for (const QString language : {"ja", "en"}) {
        for (const int tab : {0, 1, 2, 3, 4, 6, 5}) {
            world().sceneRoot()->setProperty("tab", tab);
            advance(0.3);
            shot(QString("pages_%1_%2").arg(language).arg(tab));
        }
        for (const QString popup : {"Dialog", "Wait", "Sheet"}) {
            tapText(popup);
            advance(0.5);
            shot(QString("pages_%1_%2").arg(language, popup));
            tapText(language == "ja" ? "キャンセル" : "Cancel");
            advance(0.5);
        }
        tap("Language");
    }
}
