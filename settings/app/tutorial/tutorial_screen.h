#pragma once

#include "core/texts/text_manager.h"

// The owner's guide to living with the robot: an index of five tutorials, each a few pages of a picture and a text.
class quor_1035_104_tutorial_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1035104TutorialSM)
    // Of { title, picture }. Empty until the robot's language is known.
    VIEW_STATE(QVariantList, index, {})
    // -1 on the index.
    VIEW_STATE(int, tutorial_num, -1)
    VIEW_STATE(int, now_page, 0)
    VIEW_STATE(int, max_page, 0)
    VIEW_STATE(QString, picture, {})
    VIEW_STATE(QString, text, {})

public:
    Q_INVOKABLE void OnClickClose();
    Q_INVOKABLE void OnClickTutorialMenu(int item);
    Q_INVOKABLE void OnClickNext() { SetPage(now_page + 1); }
    Q_INVOKABLE void OnClickBack() { BackPage(); }
    Q_INVOKABLE void OnClickGoIndex() { tutorial_num = -1; }
    void BackPage();

protected:
    void start() override { run(setUp()); }
    void removed() override;

private:
    Task<> setUp();
    void SetPage(int page);
    QString textOf(eStringID page) const;

    quor00_TextManager::eLanguage robot_language = quor00_TextManager::eLanguage::English;
};
