#pragma once

#include "engine/sound/sound_output.h"
#include "engine/testing/scene_fixture.h"
#include "ui/testing/fitting_words.h"
#include "ui/testing/language.h"

// For tests of what stands in every screen.
class UiTest : public SceneTest {
public:
    using Language = quor00_TextManager::eLanguage;

    UiTest() { speakEnglish(); }

    void loadScreen(const QString &content = {}) { loadQml("import Mivo.Ui; AppScene { " + content + " }"); }
    // With a button named "Below", which fills the screen and counts its taps.
    void loadScreenWithButton(const QString &content = {})
    {
        loadScreen("Pressable { objectName: 'Below'; property int taps; anchors.fill: parent; onClicked: ++taps }\n"
                   + content);
    }
    int tapsBelow() { return object("Below")->property("taps").toInt(); }

    // Long enough for a popup to open or to close.
    void finishAnimation() { advance(0.3); }

    void inBothLanguages(const std::function<void()> &look)
    {
        for (const Language language : {Language::English, Language::Japanese}) {
            quor00_TextManager::setSystemLanguage(language);
            loadBackground();
            look();
        }
    }
    // Photographs what has been opened, and clears it away.
    void shotAfresh(const QString &name)
    {
        finishAnimation();
        expectWordsToFit();
        shot(name + '_' + quor00_TextManager::GetSystemLanguageToSimple());
        loadBackground();
    }
    void loadBackground() { loadScreen("SafePanel { ScreenHeader { title: 'Mivo' } }"); }

    static QString lastSound()
    {
        const auto &played = shared<SoundOutput>().played();
        return played.isEmpty() ? QString() : played.last().name;
    }
};
