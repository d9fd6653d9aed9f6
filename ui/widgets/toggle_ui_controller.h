#pragma once

#include "engine/scene/component.h"

// Makes an on/off switch of a Slider with two positions: a tap flips it as well as a drag. See ToggleSlider.qml.
class ToggleUIController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, sliderObject)
    // Which of the two labels is marked.
    VIEW_STATE(bool, showsOn, false)

public:
    void SetOnChangeSliderAction(std::function<void(bool on)> action) { OnChangeSliderAction = std::move(action); }
    void SetSliderOn(bool enabled, bool textOnly, bool noEvent);
    bool IsSliderOn() const;
    QQuickItem *GetSliderObject() const { return sliderObject; }
    Q_INVOKABLE void SwitchSlider();
    // False right after another change, which must settle first.
    bool SetSlider(double value);

    Q_INVOKABLE void OnChangedSlider(double value);
    Q_INVOKABLE void OnPointerDownSlider();
    Q_INVOKABLE void OnPointerUpSlider();

private:
    double end(bool on) const;

    std::function<void(bool)> OnChangeSliderAction;
    // App times.
    double m_settlesAt = 0;
    double m_tapEndsAt = 0;
    double isPointerDownValue = 0;
};
