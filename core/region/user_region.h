#pragma once

#include <QString>

// The owner's region decides the servers' region code, web pages, some features and how dates of birth are shown.
namespace UserRegion {

enum class Region { JP, US };
using enum Region;

// What an installation from before the choice of region is taken to be.
constexpr Region OlderAppVersionRegion = Region::JP;

constexpr auto regionKey = "UserRegion";
constexpr auto termsKey = "TermsOfUse_Agree";

Region GetCurrRegion();
QString RegionToApiParam(Region region);
QString GetCurrRegionForApiParam();
QString UserRegionToBCP47(Region region);

bool NeedsFirstSelect();

} // namespace UserRegion

namespace Util::Utility {

// Whether the screens offer to back up the faces and people that a robot knows.
inline bool IsNeedBackupBioInfoFeature()
{
    return UserRegion::GetCurrRegion() == UserRegion::US;
}

} // namespace Util::Utility
