#pragma once

#include "core/region/user_region.h"

namespace UserRegion {

// Signs out and forgets the first-run screens, since agreements and accounts belong to a region. Doesn't save.
void ResetRegion();
void ChangeRegion(Region value);

} // namespace UserRegion
