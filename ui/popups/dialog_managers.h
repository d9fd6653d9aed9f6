#pragma once

#include "ui/popups/dialog_controllers.h"
#include "ui/popups/scene_popup.h"

// The app-wide questions and notices. A flow awaits one:
//
//     if (co_await SimplePopupSquareManager::Instance().Ask({.title = question}))
//
// or sets it up with callbacks and shows it. Before the scene's first set-up there is no popup, and all else is false.
class DialogManager {
public:
    using Callback = DialogController::Callback;
    using Label = Dialog::Label;

    // Both wait their turn, and end when the popup has closed or gone. True for Yes.
    Task<bool> Ask(Dialog dialog) { return present(std::move(dialog), true); }
    Task<bool> Tell(Dialog dialog) { return present(std::move(dialog), false); }
    Task<> WaitUntilClosed() const { return untilClosed(m_controller.data()); }

    bool InitController() { return m_controller.make(); }
    bool Show() { return m_controller.call(&DialogController::Show); }
    bool Hide() { return m_controller.call(&DialogController::Hide); }
    bool IsOpen() const { return m_controller && m_controller->IsOpen(); }
    bool IsHideComplete() const { return m_controller && m_controller->IsHideComplete(); }

protected:
    DialogManager(const char *path, const char *kind) : m_controller(path, kind) {}

    bool setUpQuestion(const Dialog &dialog, Callback onYes, Callback onNo);
    bool setUpNotice(const Dialog &dialog, Callback onYes);

    ScenePopup<DialogController> m_controller;

private:
    Task<bool> present(Dialog dialog, bool isQuestion);
};

// With a description at the left margin, and one that is centred.
class SimplePopupNormalManager : public Service<SimplePopupNormalManager>, public DialogManager {
public:
    SimplePopupNormalManager() : DialogManager("prefab/00_common/ui/SimplePopupNormal_Canvas", "SimplePopupNormal") {}

    bool Setup(QString title, QString desc, QString desc_center, Callback onYes, Callback onNo)
    {
        return setUpQuestion({title, desc, desc_center}, onYes, onNo);
    }
    bool SetupWithButtonLabel(QString title, QString desc, QString desc_center, Label yesLabel, Label noLabel,
                              Callback onYes, Callback onNo)
    {
        return setUpQuestion({title, desc, desc_center, yesLabel, noLabel}, onYes, onNo);
    }
    bool SetupOKOnly(QString title, QString desc, QString desc_center, Callback onYes = {})
    {
        return setUpNotice({title, desc, desc_center}, onYes);
    }
    bool SetupOKOnlyWithButtonLabel(QString title, QString desc, QString desc_center, Label yesLabel,
                                    Callback onYes = {})
    {
        return setUpNotice({title, desc, desc_center, yesLabel}, onYes);
    }
    bool HideImmediately();
};

// These answer the back key.
class SquareDialogManager : public DialogManager {
public:
    bool Setup(QString title, QString desk, Callback onYes, Callback onNo, Label yesLabel = {}, Label noLabel = {})
    {
        return setUpQuestion({title, desk, {}, yesLabel, noLabel}, onYes, onNo);
    }
    bool SetupWithButtonLabel(QString title, QString desk, Label yesLabel, Label noLabel, Callback onYes, Callback onNo)
    {
        return Setup(title, desk, onYes, onNo, yesLabel, noLabel);
    }
    bool SetupOKOnly(QString title, QString desk, Callback onYes = {}) { return setUpNotice({title, desk}, onYes); }
    bool SetupOKOnlyWithButtonLabel(QString title, QString desk, Label yesLabel, Callback onYes = {})
    {
        return setUpNotice({title, desk, {}, yesLabel}, onYes);
    }
    bool SetupAndShowDiscardChange(Callback onYes, Callback onNo);
    Task<bool> AskDiscardChange();

protected:
    explicit SquareDialogManager(const char *path) : DialogManager(path, "SimplePopupSquare") {}
};

class SimplePopupSquareManager : public Service<SimplePopupSquareManager>, public SquareDialogManager {
public:
    SimplePopupSquareManager() : SquareDialogManager("prefab/00_common/ui/SimplePopupSquare_Canvas") {}
};

// No higher than its texts need.
class SimplePopupSquareFitManager : public Service<SimplePopupSquareFitManager>, public SquareDialogManager {
public:
    SimplePopupSquareFitManager() : SquareDialogManager("prefab/00_common/ui/SimplePopupSquareFit_Canvas") {}
};
