#pragma once

#include "engine/scene/component.h"

// Components that fill the text or picture they stand in when they start.

// For a text whose id logic chooses or reads back. A scene that only shows a text binds it to Texts.get().
class SetterLocalizeText : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString stringIdStr MEMBER StringIdStr)

public:
    QString StringIdStr;

    void WriteText();
    void OnUpdateString();
    // -1 for what names no text.
    static int GetEnumId_FromIdText(const QString &name);
    void WriteToTextComponent(const QString &text);

protected:
    void start() override;
    void removed() override;
};

// The current robot's name. It doesn't follow a later change.
class SetterHontaiName : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
};

class quorCommonHeader : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorCommonHeader)
    SCENE_OPTIONAL_REF(QQuickItem, m_nameText)

public:
    void UpdateNameText();

protected:
    void start() override { UpdateNameText(); }
};

// Stands in a Picture, and gives it the name `m_us` in every language but Japanese.
class SetterImageByLanguage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, m_us, {})

protected:
    void start() override;
};
