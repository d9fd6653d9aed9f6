#pragma once

#include "ui/edit_page/edit_page.h"

struct TextQuestion {
    QString text;
    int backKeyId = 0;
    bool mayBeEmpty = false;
    CharFilter::Rule filter;
};

// Shows the edit page and ends when it has closed: with the text, unless the owner left it.
Task<std::optional<QString>> askForText(quor_edit_page *page, TextQuestion question);
