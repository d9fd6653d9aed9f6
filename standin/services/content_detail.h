#pragma once

#include "standin/host/cloud_data.h"

namespace standin {

inline constexpr auto contentVersion = "1.0.0";

// The whole record of a content, made from the few words that data/contents.json has about it. An owner's extension
// brings other names. Members of the data that aren't known here go into the record as they are.
Object contentDetail(const Data &content, const Object &extension = {});

} // namespace standin
