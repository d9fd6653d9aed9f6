#pragma once

#include "core/region/user_region.h"

// The web pages that the app opens, for the current region. Their sites are under "web" in the configuration.
namespace URL {

QString URL_SOFTWARE_USE();
// Of the app settings. Empty unless the configuration names one.
QString softwareUseNotice();
QString MIVO_PRIVACY_POLICY();
QString CA_PRIVACY_NOTICE();
QString PRIVACY_POLICY();
QString TERMS_OF_SERVICE();
QString TERMS_OF_MY_PLUV_ID();
QString FAQ();
QString URL_SPECIFIED_COMMERCIAL_TRANSACTION_LAW();
QString URL_FUND_SETTLEMENT_METHOD();
QString URL_HONTAI_STOR();
QString URL_FAN_PAGE();
QString URL_HELP_PAGE();
QString URL_SUPPORT_PAGE();
QString URL_CONTACT_PAGE();
QString URL_FEED_HELP();
QString URL_FRIEND_HELP();
QString URL_BITE_HELP();
QString MIVO_STORE();
QString URL_CONTRACT_INFO();
QString URL_ACCOUNT_SETTINGS();
QString URL_COOPERATE_PAGE();
QString SIGNIN_URL_JP();
QString SIGNIN_URL_US();

// Where the web sign-in ends, with "signin_token=" behind it.
inline constexpr auto SIGNIN_REDIRECT_URL = "about:blank";
inline constexpr auto OSS_LICENSE_ANDROID = "lInfo/OSSLicense_android.txt";

// The names of the app and of the account service at the sign-in service.
QString serviceProvider();
QString identityProvider(UserRegion::Region region);

// "{0}" stands for the application id.
QString APP_STORE_URL_FORMAT();
QString GetStoreURL();

// Pages that belong in the system's browser, not in the app's web view: hosts, each with or without a path.
QStringList URLBLACK_LIST();
bool IsBlackList(const QString &target);

constexpr bool IsTestURL()
{
    return false;
}

} // namespace URL
