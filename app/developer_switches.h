#pragma once

#include <QCommandLineParser>
#include <QLocale>

class QQuickWindow;

// The command line of a developer build: see --help.
struct DeveloperSwitches : QCommandLineParser {
    const QCommandLineOption screen{"screen", "Starts signed in on this screen, such as Feeding or 1071.", "screen"};
    const QCommandLineOption language{"language", "Starts as on a phone that is set to en or ja.", "language"};
    const QCommandLineOption scene{"scene", "Starts with this scene instead of the boot screen.", "name"};
    const QCommandLineOption walk{"walk", "Opens every screen in turn, and fails on one that is broken."};
    const QCommandLineOption shots{"shots", "Saves a screenshot of every scene in this folder.", "folder"};
    const QCommandLineOption until{"until", "Quits once this scene has settled.", "name"};

    DeveloperSwitches()
    {
        addHelpOption();
        addOptions({screen, language, scene, walk, shots, until});
        addPositionalArgument("link", "Opens the app as if this link had been tapped on the phone.", "[link]");
    }
    // Ends the program after --help, so nothing else may have started.
    void begin()
    {
        process(QCoreApplication::arguments());
        if (isSet(language))
            QLocale::setDefault(QLocale(value(language)));
    }
    // False when they can't be followed, which it has told.
    bool apply(QQuickWindow &window);
};
