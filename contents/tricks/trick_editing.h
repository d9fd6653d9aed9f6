#pragma once

#include "contents/tricks/tricks_screen.h"
#include "contents/tricks/words_editor.h"
#include "ui/popups/slide_popup.h"

// Gives a trick that the robot learnt at home another name, which is what it listens for, or another description.
class TrickEditing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1044_content_behavior_SceneManager, manage)
    SCENE_REF(SlidePopup_Manager, m_EditLearn)
    SCENE_REF(TrickWordsEditor, editor)

public:
    Q_INVOKABLE void onClick_OpenInputLearnMenu();
    Q_INVOKABLE void closeLearnMenu();
    Q_INVOKABLE void onClick_OpenInputNameMenu() { run(edit(Field::Name)); }
    Q_INVOKABLE void onClick_OpenInputDescriptionMenu() { run(edit(Field::Description)); }
    // No button opens this editor, for no server takes another author.
    void onClick_OpenInputAuthorMenu() { run(showAuthor()); }

private:
    enum class Field { Name, Description };

    static TrickWordsEditor::Rules rulesFor(Field field, bool isJapanese);
    Task<> edit(Field field);
    Task<> showAuthor();
    Task<bool> PutContentExtension(Field field, QString words);
    void take(const ContentNames &confirmed);

    std::optional<BackEntry> m_panelEntry;
};
