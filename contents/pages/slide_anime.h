#pragma once

#include "engine/scene/component.h"

// Moves a screen's list and its detail page sideways against each other. See SlidingPages.qml.
class quor_1046_slide_anime : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1046SlideAnime)
    // 0 shows the list, 1 the detail page.
    VIEW_STATE(qreal, position, 0)

public:
    enum class STEP { NONE, IN, OUT, END };
    static constexpr double MOVE_TIME = 0.6;

    void ThemeToDetail() { moveTo(STEP::IN, 0); }
    void DetailToTheme() { moveTo(STEP::OUT, 0); }
    void ToDetailImmediately() { moveTo(STEP::END, MOVE_TIME); }
    void ToThemeImmediately() { moveTo(STEP::OUT, MOVE_TIME); }
    bool IsEnd() const { return step_ == STEP::END; }

    // A whole slide, with input blocked.
    Task<> slide(STEP direction);

protected:
    void update() override;

private:
    void moveTo(STEP step, double time);

    STEP step_ = STEP::NONE;
    double time_ = 0;
};
