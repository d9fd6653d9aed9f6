/*
 * Keeps a copy of an entry, flips its mark on each click in both the copy and the view, and then
 * passes the updated copy to the callback, if there is one.
 */
#include "contents/organize/organize_row.h"

void quor_1057_Contents_Item::Setup(const quor_1057_Contents_Item_Data &data, OnMark onClick)
{
    contentData = data;
    m_OnClick = std::move(onClick);
    name = data.name;
    isMarked = data.deleteFlag;
}

void quor_1057_Contents_Item::OnClick()
{
    isMarked = contentData.deleteFlag = !contentData.deleteFlag;
    if (m_OnClick)
        m_OnClick(contentData);
}

#include "moc_organize_row.cpp"
