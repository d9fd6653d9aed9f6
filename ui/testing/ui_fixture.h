#pragma once

#include "engine/sound/sound_output.h"
#include "engine/testing/scene_test.h"
#include "ui/texts/text_manager.h"

// For tests of what stands in every screen.
class UiTest : public SceneTest {
public:
    using Language = quor00_TextManager::eLanguage;

    UiTest() { quor00_TextManager::setSystemLanguage(Language::English); }

    void loadScreen(const QString &content = {}) { loadQml("import Mivo.Ui; AppScene { " + content + " }"); }
    // With a button named "Below", which fills the screen and counts its taps.
    void loadScreenWithButton(const QString &content = {})
    {
        loadScreen("Pressable { objectName: 'Below'; property int taps; anchors.fill: parent; onClicked: ++taps }\n"
                   + content);
    }
    int tapsBelow() { return object("Below")->property("taps").toInt(); }

    static QString text(eStringID id) { return quor00_TextManager::GetLocalizeText(id); }
    static QString lastSound()
    {
        const auto &played = shared<SoundOutput>().played();
        return played.isEmpty() ? QString() : played.last().name;
    }
};
