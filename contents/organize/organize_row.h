/*
 * Declares a list row together with the plain entry it works on, which goes in through Setup and
 * comes back through the OnMark callback.
 */
#pragma once

#include "engine/scene/component.h"

struct quor_1057_Contents_Item_Data {
    QString cmid, name;
    bool deleteFlag = false;
};

// A content that the owner can mark for deletion. See OrganizeRow.qml.
class quor_1057_Contents_Item : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1057ContentsItem)
    VIEW_STATE(QString, name, {})
    VIEW_STATE(bool, isMarked, false)

public:
    using OnMark = std::function<void(const quor_1057_Contents_Item_Data &)>;

    void Setup(const quor_1057_Contents_Item_Data &data, OnMark onClick);
    Q_INVOKABLE void OnClick();

    // The row's own copy: its deleteFlag follows the clicks, while the entry given to Setup stays
    // as it was.
    quor_1057_Contents_Item_Data contentData;

private:
    OnMark m_OnClick;
};
