#pragma once

#include "engine/scene/world.h"
#include "engine/support/log.h"

// The popup of a manager that outlives scenes: it is made in the scene that first needs it, and goes with that.
template <class Controller> class ScenePopup : public QPointer<Controller> {
public:
    // `kind` names the popup in the log.
    ScenePopup(const char *path, const char *kind) : m_path(path), m_kind(kind) {}

    // False when the template has no such controller.
    bool make()
    {
        if (this->isNull())
            QPointer<Controller>::operator=(world().spawn<Controller>(m_path));
        if (this->isNull())
            Log::debug(QString("LoadingPopupManager.Setup%1Canvas[WARNING] : %2 not found.").arg(m_kind, m_path));
        return !this->isNull();
    }

    // False when there is no popup to call.
    template <class Operation> bool call(Operation operation) const
    {
        if (this->isNull())
            return false;
        std::invoke(operation, this->data());
        return true;
    }

private:
    QString m_path, m_kind;
};

// Ends when the popup has finished hiding, or has gone with its scene. Without a popup it ends at once.
template <class Popup> Task<> untilClosed(Popup *popup)
{
    return [](QPointer<Popup> watched) -> Task<> {
        co_await until([&] { return !watched || watched->IsHideComplete(); });
    }(popup);
}
