#pragma once

#include "engine/scene/world.h"

// Where a screen reader is, as far as the app has told it.
class SpokenPlace {
public:
    static void moveTo(QObject *object);
    // Without a word yet: what led away from there may still change what it says, or close that page too.
    static void comeBackTo(QObject *object);
    static void leave() { here().m_object = nullptr; }
    static void tellAgain();

    static bool isAt(const QObject *object) { return here().m_object == object; }
    static bool isWithin(const QQuickItem *item);
    // What it was at has gone or is hidden.
    static bool isLost();
    static bool isUntold() { return here().m_isUntold && !isLost(); }
    // Its name has changed since it was told.
    static bool isRenamed() { return here().m_isRenamed; }
    // When a reader has last asked what it says. Endless while none has.
    static double heardAt() { return here().m_heardAt; }
    // Whether a reader has heard these words with the heading where it is, or hasn't yet asked for them.
    static bool isIntroduced(const QString &words)
    {
        return here().m_words.isEmpty() || here().m_words.contains(words);
    }
    // A control, once it can be used though a reader has heard that it can't.
    static QQuickItem *usableAgain();

    // What Qt tells a reader, and what that asks.
    static void settleAt(QObject *object);
    static void tellAgainSoon();
    static void noteNewName() { here().m_isRenamed = true; }
    static void noteWords(const QStringList &words) { here().m_words = words; }
    static void noteHeard(bool isGrey);

private:
    static SpokenPlace &here() { return shared<SpokenPlace>(); }

    QPointer<QQuickItem> m_heardGrey; // The last control.
    QPointer<QObject> m_object;
    QStringList m_words;
    double m_heardAt = std::numeric_limits<double>::infinity();
    bool m_isUntold = false;
    bool m_isRenamed = false;
    bool m_isToBeToldAgain = false;
};
