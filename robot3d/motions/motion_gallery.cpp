/*
 * Shows one motion at a time on a puppy by swapping the clip behind a single state, "Shown". Each
 * update first moves the body for the motions that need it, then restarts a motion that doesn't
 * loop once it has been over for a while.
 */
#include "robot3d/motions/motion_gallery.h"

#include "engine/scene/world.h"
#include "robot3d/motions/motion.h"

namespace {

struct Pace {
    const char *motion;
    float speed;
    float degreesASecond;
};

// These motions only show their steps while something moves the puppy.
constexpr Pace paces[] = {{"turn", 0, 120}, {"walk", 0.3f, 40}, {"skip", 0.5f, 50}, {"run", 0.8f, 60}};

} // namespace

void MotionGallery::start()
{
    names = Motion::allNames();
    choose(names->indexOf("stand"));
}

void MotionGallery::choose(int wanted)
{
    // The size is added first because % keeps the sign of its left side: with 5 names, -1 becomes
    // (-1 + 5) % 5 = 4, the last one.
    index = int((wanted + names->size()) % names->size());
    animator->body->transform()->setPose({});
    animator->replaceClip("Shown", Motion::named(names->at(index)));
    animator->play("Shown", 0);
}

void MotionGallery::update()
{
    moveAsInTheRoom();
    const AnimatorStateInfo state = animator->state();
    // The wait is one second after the end: a motion of 2 seconds restarts past 1.5, which is 3
    // seconds in.
    if (!Motion::named(names->at(index))->loop && state.normalizedTime > 1 + 1 / state.length)
        animator->play("Shown", 0);
}

void MotionGallery::moveAsInTheRoom()
{
    const float seconds = world().clock().delta();
    Transform3D *puppy = animator->body->transform();
    for (const Pace &pace : paces) {
        if (names->at(index) == QLatin1String(pace.motion)) {
            puppy->setPose({puppy->position() + puppy->forward() * pace.speed * seconds,
                            puppy->rotation() * Space::euler({0, pace.degreesASecond * seconds, 0})});
        }
    }
}

#include "moc_motion_gallery.cpp"
