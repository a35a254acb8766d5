#pragma once
#include <string>

#include "host/Cjson.h"

// Reads the JSON object from a file that was written with WriteLocalFileTwice. Returns {} if the file is missing or damaged.
// Returns a null Cjson while the file can't be read; the caller must not overwrite it then.
zgame::Cjson ReadRecordFile(const std::string& name);
