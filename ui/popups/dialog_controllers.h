#pragma once

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// The words of a question or a notice. Empty texts take no room.
struct Dialog {
    // None is "OK" or "Cancel"; an empty label stays empty.
    using Label = std::optional<QString>;

    QString title, desc, descCenter;
    Label yesLabel, noLabel;
    // Whether the texts hold the tags of Markup.
    bool markup = false;
    // Something has worked, which its tick says before the words do.
    bool isDone = false;
};

// Fills a DialogCard and answers its buttons: each starts the hide, sounds, and runs its callback at once.
class DialogController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use the normal or the square controller")
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, desc, {})
    VIEW_STATE(QString, descCenter, {})
    VIEW_STATE(QString, yesLabel, {})
    VIEW_STATE(QString, noLabel, {})
    VIEW_STATE(bool, hasNo, true)
    VIEW_STATE(bool, markup, false)
    VIEW_STATE(bool, isDone, false)

public:
    void Setup(const Dialog &dialog, Callback onYesCallback, Callback onNoCallback);
    void SetupYesOnly(const Dialog &dialog, Callback onYesCallback);

    Q_INVOKABLE void OnYes();
    Q_INVOKABLE void OnNo();

protected:
    void awake() override;
};

// Swallows the back key, unless its caller pushes an entry.
class SimplePopupNormalController : public DialogController {
    Q_OBJECT
    QML_ELEMENT

public:
    void HideImmediately() { m_PopupManager->HideImmediately(); }
};

// The back key answers No, or Yes where that is the only button.
class SimplePopupSquareController : public DialogController {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr int BackKeyId = BackKeyManager::SimplePopupSquareController;

    TaskHandle Show() override;
    TaskHandle Hide() override;

private:
    std::optional<BackEntry> m_backEntry;
};
