#pragma once

#include "ui/errors/error_popup.h"

// For a flow of many requests that the owner didn't ask for, where one cause would bring the same popup for each.
// Of the requests made under its cover, in the queue or the processor, only the first to fail in a way tells of it.
// Copies share their memory.
class ErrorsToldOnce {
public:
    // Covers the requests that are made while it lives. Across a wait it needs an input block beside it.
    class [[nodiscard]] Cover {
    public:
        explicit Cover(const ErrorsToldOnce &errors);
        ~Cover();
        Cover(const Cover &) = delete;

    private:
        std::shared_ptr<QList<ErrorPopup_Manager::ErrorState>> m_before;
    };

    // One that is merely constructed remembers nothing.
    static ErrorsToldOnce begin();
    // Whose cover a request made now is under.
    static ErrorsToldOnce covering();

    // Covers only what the task asks for before its first wait.
    TaskHandle run(TaskOwner &owner, Task<> task) const;
    // False for a repeat.
    bool claim(ErrorPopup_Manager::ErrorState state) const;
    bool haveToldOf(ErrorPopup_Manager::ErrorState state) const;
    void forget() const;

private:
    std::shared_ptr<QList<ErrorPopup_Manager::ErrorState>> m_told;
};
