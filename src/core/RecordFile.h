#pragma once
#include <string>

#include "host/Cjson.h"

// The JSON object in a file of the writable directory; an empty one without a file. A damaged file is set aside, as the
// next save would overwrite what may be left in it.
zgame::Cjson ReadRecordFile(const std::string& name);
