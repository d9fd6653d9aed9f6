/*
 * Leads taps on the legal links through a confirmation to their pages, and picks the links to show
 * by the owner's region.
 */
#include "ui/web/outside_links.h"

#include "core/region/web_pages.h"
#include "engine/scene/world.h"
#include "ui/guidance/confirm_open_url.h"

void NativeBrowser::OpenURLWithChromeCustomTabs(const QString &url)
{
    // Goes straight to the page, without the confirmation that the legal links ask for.
    openWebPage(url);
}

void EulaLinkManager::OnClick_SoftwareUseLink()
{
    ConfirmOpenURL::OpenURL(URL::URL_SOFTWARE_USE());
}

void EulaLinkManager::OnClick_MivoPrivacyPolicyLink()
{
    ConfirmOpenURL::OpenURL(URL::MIVO_PRIVACY_POLICY());
}

void EulaLinkManager::OnClick_MivoUserAgreementLink()
{
    ConfirmOpenURL::OpenURL(URL::TERMS_OF_SERVICE());
}

void EulaLinkManager::OnClick_CAPrivacyNoticeLink()
{
    ConfirmOpenURL::OpenURL(URL::CA_PRIVACY_NOTICE());
}

void EulaLinkManager::awake()
{
    // JP gets the software use block alone, US the other two, and any other region none of the
    // three.
    const UserRegion::Region region = UserRegion::GetCurrRegion();
    SceneObject::setActive(m_SoftwareUseRoot, region == UserRegion::JP);
    SceneObject::setActive(m_MivoUserAgreementLink, region == UserRegion::US);
    SceneObject::setActive(m_CAPrivacyNoticeLink, region == UserRegion::US);
}

#include "moc_outside_links.cpp"
