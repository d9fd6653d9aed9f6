/*
 * Changes the caption's text and visibility together, so a hidden caption keeps no old name.
 */
#include "home/robot/dances/dance_name.h"

void OzleDanceNameItemController::Show(const QString &name)
{
    nameText = name;
    isShown = true;
}

void OzleDanceNameItemController::Hide()
{
    nameText = QString();
    isShown = false;
}

#include "moc_dance_name.cpp"
