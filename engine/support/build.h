#pragma once

// True in ./run --developer and in the tests.
constexpr bool isDeveloperBuild = MIVO_DEVELOPER;
