#pragma once

#include "owner/session/testing/session_fixture.h"

// The whole app in the hands of an owner, who knows nothing of its inside: she reads the screen, waits until it holds
// still, and taps what she can reach. When what she looks for never comes, the test ends and lists what was there.
class WholeAppTest : public SessionTest {
public:
    using enum eStringID;

    // A control, by its caption, a text in it, the name that a screen reader gives it, or its objectName.
    void choose(const QString &name);
    static bool canChoose(const QString &name);
    void chooseInTurn(const QStringList &names);
    // Into the field that has the focus, in place of what it holds.
    void enter(const QString &text);
    void fillIn(const QString &row, const QString &text);
    void goBack(int times = 1);
    // Waits for the popup with these words, and closes it with its main button.
    void acknowledge(const QString &words);

    // The texts in front: those of an open popup, or else of the screen.
    static QStringList wordsInFront();

    void wait(double seconds);
    void awaitRest();
    void awaitControl(const QString &name);
    void awaitWords(const QString &words);
    void awaitWords(eStringID text) { awaitWords(textOf(text)); }
    void awaitScreen(int screen);

private:
    void waitFor(const QString &what, const std::function<bool()> &condition);
};
