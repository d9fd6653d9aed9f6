#pragma once

#include "contents/cache/content_cache.h"

// Shared, since the detail page goes on using a record after the lists have been rebuilt.
using Trick = std::shared_ptr<behaviorDetails>;

// The tricks of the catalogue, one for each content, and where each is listed.
class TrickLists {
public:
    enum eBehaviorList { all, basic, buy, learn, limited, friend_ };
    // Installed tricks and the others; in the learned tab, the robot's own and those it got from other robots.
    using Sections = std::pair<QList<Trick>, QList<Trick>>;

    static std::optional<eBehaviorList> listNamed(const QString &name);
    static QString nameOf(eBehaviorList list);

    // From the cache.
    void rebuild();
    // Adds the content's trick, or fills its record anew.
    void append(const ContentDetail &detail);
    bool isEmpty() const { return m_tricks.isEmpty(); }

    // With any behaviour while its id is empty.
    Trick GetTargetBehaviorDetails(const QString &cmid, const QString &behaviourId = {}) const;
    Trick GetTargetBehaviorDetailsForLearn(const QString &cmid, const QString &behaviourId) const;
    Sections sectionsOf(eBehaviorList list) const;

private:
    struct Listed {
        Trick record;
        eBehaviorList list = basic;
    };

    QMap<QString, Listed> m_tricks; // By cmid, which is also the order of the tricks that aren't installed.
};
