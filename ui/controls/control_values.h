#pragma once

class QObject;

// For logic that holds a control. With Notify::Yes its change event runs as if the owner had made the change.
enum class Notify { No, Yes };

// Toggle, CheckBox and RadioButton.
namespace Toggles {
bool isOn(const QObject *toggle);
void setOn(QObject *toggle, bool on, Notify notify);
} // namespace Toggles

namespace Sliders {
double value(const QObject *slider);
void setValue(QObject *slider, double value, Notify notify);
} // namespace Sliders
