#pragma once
#include <string>

#include "host/Cjson.h"

// The JSON object in a file of the writable directory that is written twice: {} without a file. None, and nothing to save,
// while the file can't be read.
zgame::Cjson ReadRecordFile(const std::string& name);
