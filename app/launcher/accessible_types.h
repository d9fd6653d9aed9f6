#pragma once

#include <QAccessible>

// Looks up Qt Quick's types when a screen reader starts to listen. By its first question about an item Qt decides, once
// for the whole run, whether there are `Accessible` properties. While the greeting shows, there would be none.
class AccessibleTypes : QAccessible::ActivationObserver {
public:
    AccessibleTypes() { QAccessible::installActivationObserver(this); }
    ~AccessibleTypes() override { QAccessible::removeActivationObserver(this); }

private:
    void accessibilityActiveChanged(bool isActive) override;
};
