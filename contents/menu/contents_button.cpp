/*
 * Turns two counts into a text such as "3 / 2" and sets hasNew unless the second is zero.
 */
#include "contents/menu/contents_button.h"

void quor_1022_hontai_contents_Button::SetInstallNum(int installed, int notInstalled)
{
    counts = QString("%1 / %2").arg(installed).arg(notInstalled);
    hasNew = notInstalled != 0;
}

#include "moc_contents_button.cpp"
