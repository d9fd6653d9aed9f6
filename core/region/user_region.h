#pragma once

#include <QString>

// The owner's region decides the servers' region code, web pages, some features and how dates of birth are shown.
namespace UserRegion {

enum class Region { JP, US };
using enum Region;

// What an installation from before the choice of region is taken to be.
constexpr Region OlderAppVersionRegion = Region::JP;

Region GetCurrRegion();
QString RegionToApiParam(Region region);
QString GetCurrRegionForApiParam();
QString UserRegionToBCP47(Region region);

bool NeedsFirstSelect();

// Signs out and forgets the first-run screens, since agreements and accounts belong to a region. Doesn't save.
void ResetRegion();
void ChangeRegion(Region value);

} // namespace UserRegion

namespace Util::Utility {

// Whether the screens offer to back up the faces and people that a robot knows.
inline bool IsNeedBackupBioInfoFeature()
{
    return UserRegion::GetCurrRegion() == UserRegion::US;
}

} // namespace Util::Utility
