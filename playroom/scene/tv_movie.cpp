/*
 * Plays the film of the owner's region on the TV, and lets what an event shows there interrupt it.
 * PlayStart brings the movie to Playing; Pause and Resume each act only in the state that the
 * other leaves behind, so early or repeated calls do nothing. TVDisplayCommon looks the movie up
 * in the world at each call.
 */
#include "playroom/scene/tv_movie.h"

#include "core/region/user_region.h"
#include "engine/support/resources.h"
#include "engine3d/templates/template_component.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

const TemplateComponent<TVDisplayCommon> inTemplates("TVDisplayCommon", {"type"});

} // namespace

Task<> TVMovie::PlayStart()
{
    const bool isUs = UserRegion::GetCurrRegion() == UserRegion::US;
    m_player = shared<VideoPlayers>().open(Resources::url(isUs ? videoClipUs : videoClipJp, {"mp4"}));
    player = m_player.get();
    m_player->setVolume((isUs ? volumeUs : volumeJp) * soundManager::GetSeVolume());
    co_await until([this] { return m_player->state() != VideoPlayer::State::Opening; });
    // The state stays Init then, so the frame isn't shown and Pause and Resume have no effect.
    if (m_player->state() == VideoPlayer::State::Failed)
        co_return;
    m_player->play();
    SceneObject::setShown(frameObject, true);
    state = State::Playing;
}

void TVMovie::Pause()
{
    if (state != State::Playing)
        return;
    m_player->pause();
    state = State::Pause;
}

void TVMovie::Resume()
{
    if (state != State::Pause)
        return;
    m_player->play();
    state = State::Playing;
}

void TVDisplayCommon::start()
{
    // A temporary display leaves the film alone until its animation asks for a pause.
    if (type != PermanentDisp)
        return;
    TVMoviePause();
    SceneObject::setActive(world().findByType<TVMovie>(), false);
}

void TVDisplayCommon::TVMoviePause()
{
    if (auto *movie = world().findByType<TVMovie>())
        movie->Pause();
}

void TVDisplayCommon::TVMovieResume()
{
    if (auto *movie = world().findByType<TVMovie>())
        movie->Resume();
}

} // namespace quor_06_play

#include "moc_tv_movie.cpp"
