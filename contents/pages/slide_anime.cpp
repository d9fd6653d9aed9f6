/*
 * Runs a timed slide: moveTo sets step, time and position together, update advances them each
 * frame, and slide waits for the end while input is blocked.
 */
#include "contents/pages/slide_anime.h"

#include "ui/screen/input_block.h"

Task<> quor_1046_slide_anime::slide(STEP direction)
{
    const InputBlock sliding;
    moveTo(direction, 0);
    co_await until([this] { return IsEnd(); });
}

void quor_1046_slide_anime::update()
{
    if (step_ != STEP::IN && step_ != STEP::OUT)
        return;
    moveTo(step_, std::min(time_ + world().clock().delta(), MOVE_TIME));
    // The step is set directly, since moveTo with END would put position at 1 even after a slide
    // out. The min above makes the time land exactly on MOVE_TIME.
    if (time_ == MOVE_TIME)
        step_ = STEP::END;
}

void quor_1046_slide_anime::moveTo(STEP step, double time)
{
    step_ = step;
    time_ = time;
    // Halfway, at 0.3 of 0.6, both directions give 0.5; IN ends at 1 and OUT at 0.
    position = step == STEP::OUT ? 1 - time / MOVE_TIME : time / MOVE_TIME;
}

#include "moc_slide_anime.cpp"
