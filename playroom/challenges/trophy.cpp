/*
 * Links a tap on the trophy's own object to its campaign's page; the address is read at the tap,
 * so it can be set after start() too.
 */
#include "playroom/challenges/trophy.h"

#include "engine3d/templates/template_component.h"
#include "engine3d/touch/gesture.h"
#include "ui/guidance/confirm_open_url.h"

namespace quor_06_play {
namespace {

const TemplateComponent<Trophy> inTemplates("Trophy");

} // namespace

void Trophy::start()
{
    if (const auto *taps = SceneTree::get<TapGesture>(object()))
        connect(taps, &TapGesture::tapped, this, &Trophy::OnTapped);
}

void Trophy::OnTapped() const
{
    if (!m_campaignSiteURL.isEmpty())
        ConfirmOpenURL::OpenURL(m_campaignSiteURL);
}

} // namespace quor_06_play

#include "moc_trophy.cpp"
