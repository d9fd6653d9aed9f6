/*
 * Builds the addresses of the app's web pages from sites in the configuration and paths written
 * here. The small helpers are nested: page() finds the site, jp() and us() name the product sites,
 * byRegion() chooses, and tracked() adds a query. Addresses are put together anew on each call, so
 * a change of region shows at the next one. IsBlackList() works the other way round and judges an
 * address that is already complete.
 */
#include "core/region/web_pages.h"

#include "engine/support/config.h"

namespace URL {
namespace {

QString setting(const QString &name)
{
    return Config::text("web." + name);
}

QString page(const QString &site, const QString &path = {})
{
    // The site productJP, for example, is looked up as web.sites.productJP.
    return setting("sites." + site) + path;
}

QString jp(const QString &path)
{
    return page("productJP", path);
}

QString us(const QString &path)
{
    return page("productUS", path);
}

QString byRegion(const QString &inJapan, const QString &elsewhere)
{
    // Both addresses are built before one is chosen. A stored region that is neither JP nor US
    // gets the second.
    return UserRegion::GetCurrRegion() == UserRegion::JP ? inJapan : elsewhere;
}

QString tracked(const QString &address)
{
    // Brings its own question mark, so the address must not have a query yet.
    return address + '?' + setting("trackingQuery");
}

QString usSignInPage(const QString &path)
{
    // The query has begun here, so callers add to it with '&'. The identity provider is the US one
    // whatever the current region is.
    return page("signInUS", path + "?idp=" + identityProvider(UserRegion::US) + "&sp=" + serviceProvider());
}

} // namespace

// clang-format off
QString URL_SOFTWARE_USE()    { return byRegion(jp("/terms/software_eula.html"), us("/terms/software_eula.html")); }
QString MIVO_PRIVACY_POLICY() { return byRegion(jp("/terms/privacy.html"), us("/terms/mivo-privacy.html")); }
// A fragment has to stand behind any query, so this relies on the policy's address not being
// tracked().
QString CA_PRIVACY_NOTICE()   { return MIVO_PRIVACY_POLICY() + "#DataPractices"; }
QString PRIVACY_POLICY()      { return MIVO_PRIVACY_POLICY(); }
QString TERMS_OF_SERVICE()    { return byRegion(jp("/terms/software_eula.html"), us("/terms/mivo-agreement.html")); }
QString TERMS_OF_MY_PLUV_ID() { return page("maker", setting("memberTermsPath")); }
QString FAQ()                 { return page("maker", "/support/mivo/qa/"); }
// Only the Japanese address is tracked here. URL_HELP_PAGE() wraps the choice instead and so
// tracks both.
QString URL_HONTAI_STOR()     { return byRegion(tracked(jp("/store/")), us("/store/")); }
// Calls jp() outright, so owners in the other region get the Japanese page too.
QString URL_FAN_PAGE()        { return tracked(jp("/fan/")); }
QString URL_HELP_PAGE()       { return tracked(byRegion(page("helpJP"), page("helpUS"))); }
QString URL_SUPPORT_PAGE()    { return byRegion(tracked(jp("/support/")), us("/support/")); }
QString URL_CONTACT_PAGE()    { return jp("/support/contact.html"); }
QString URL_FEED_HELP()       { return byRegion(jp("/feature/food.html"), us("/feature/food.html")); }
QString URL_FRIEND_HELP()     { return byRegion(jp("/feature/friends.html"), us("/feature/friends.html")); }
QString URL_BITE_HELP()       { return byRegion(jp("/feature/pickupthings.html"), us("/feature/pickupthings.html")); }
QString MIVO_STORE()          { return jp("/store/contents/"); }
QString URL_CONTRACT_INFO()   { return byRegion(page("contract", "/mivo/owner/"), us("/terms/index.html")); }
// One site serves both regions, and the region picks the path.
QString URL_COOPERATE_PAGE()  { return page("developer", byRegion("/jp/linkableapp/list", "/us/linkableapp/list")); }
QString URL_FUND_SETTLEMENT_METHOD()               { return jp("/terms/settlement.html"); }
QString URL_SPECIFIED_COMMERCIAL_TRANSACTION_LAW() { return jp("/terms/commerce.html"); }
// clang-format on

QString softwareUseNotice()
{
    return setting("softwareUseNotice");
}

QString URL_ACCOUNT_SETTINGS()
{
    return usSignInPage("/v1/account_setting.html") + "&redirectUri=" + setting("accountSettingsRedirect");
}

QString SIGNIN_URL_JP()
{
    // The path ends with "redirectUrl=", so the redirect address has to follow directly.
    return page("signInJP", "/ravmel/signin.html?idp=authservice-ravmel&redirectUrl=") + SIGNIN_REDIRECT_URL;
}

QString SIGNIN_URL_US()
{
    // Behind the site this reads
    // /v1/signin.html?idp=...&sp=...&coming_soon=false&redirectUri=about:blank.
    return usSignInPage("/v1/signin.html") + "&coming_soon=false&redirectUri=" + SIGNIN_REDIRECT_URL;
}

QString serviceProvider()
{
    return setting("serviceProvider");
}

QString identityProvider(UserRegion::Region region)
{
    return setting(region == UserRegion::JP ? "identityProviderJP" : "identityProviderUS");
}

QString APP_STORE_URL_FORMAT()
{
    return page("appStore", "?id={0}");
}

QString GetStoreURL()
{
    return APP_STORE_URL_FORMAT().replace("{0}", setting("applicationId"));
}

QStringList URLBLACK_LIST()
{
    return Config::texts("web.blockList");
}

bool IsBlackList(const QString &target)
{
    // An entry has to follow "://" directly, so a subdomain needs an entry of its own. What comes
    // after the entry is not compared: a host alone covers the paths below it.
    const auto isNamed = [&](const QString &entry) { return target.contains("://" + entry); };
    // A target without "http", such as about:blank, is never on the list.
    return target.contains("http") && std::ranges::any_of(URLBLACK_LIST(), isNamed);
}

} // namespace URL
