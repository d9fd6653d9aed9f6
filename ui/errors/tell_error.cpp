#include "ui/errors/tell_error.h"

#include "ui/errors/error_popup.h"

Task<> tellError(QString text)
{
    if (auto *popup = Util::Utility::GetErrorPopupManager())
        co_await popup->Tell(ErrorPopup_Manager::eGeneric, text);
}

Task<> tellError(eStringID text)
{
    return tellError(textOf(text));
}
