#pragma once

#include <QMap>
#include <QString>

#include <optional>

// What the app was opened or brought back with.
namespace Util::Utility {

QString GetDeepLinkUrl();
// A value that is no text reads as a null one.
std::optional<QMap<QString, QString>> GetAndroidExtras();
// Forgets link and extras, so that neither is read twice.
void ClearDeepLinkUrl();

} // namespace Util::Utility
