#pragma once

#include "ui/popups/simple_popup.h"

// The five pages that explain feeding.
class FeedExplainPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QString, picture, {})
    VIEW_STATE(bool, hasLink, false)
    VIEW_STATE(int, pageNow, 0)
    VIEW_STATE(int, pageCount, 0)

public:
    Q_INVOKABLE void OpenHelpPopup();
    // Opens by itself, once. Ends when it has closed.
    Task<> showOnFirstVisit();

    Q_INVOKABLE void OnPrev() { UpdatePage(pageNow + pageCount - 1); }
    Q_INVOKABLE void OnNext() { UpdatePage(pageNow + 1); }
    Q_INVOKABLE void OnLink();

private:
    Task<> OpenHelpPopupCore(QString screenView);
    void UpdatePage(int index);
};
