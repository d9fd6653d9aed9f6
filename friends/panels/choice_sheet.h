#pragma once

#include "engine/scene/component.h"
#include "ui/popups/simple_popup.h"

struct Choice {
    QString id, text;
};

// Null when none has that id.
QString ContentName(const QList<Choice> &choices, const QString &id);

// Lets the owner pick one of a list: an order, a filter, a home area, a criterion. See FriendChoiceSheet.qml.
class ChoiceSheet : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    VIEW_STATE(QStringList, texts, {})
    VIEW_STATE(QString, title, {})
    VIEW_STATE(int, picked, -1)
    VIEW_STATE(bool, needsOk, false)

public:
    struct Question {
        QString title;
        QList<Choice> choices;
        QString currentId; // A null one ticks no row, not even that with the empty id.
        int backKeyId = 0;
        // Reported with "Show", "Select", "Cancel" and "Hide", but for the one that is `unreported`.
        QString screenName, unreported;
        bool needsOk = false; // It is then a wheel.
    };

    // The id that was picked; nothing when the sheet was left.
    Task<std::optional<QString>> Ask(Question question);

    Q_INVOKABLE void pick(int index);

signals:
    void opening();
};
