/*
 * Reads a JSON record so that the caller can tell a file that can't be read now from one that has
 * no usable content.
 */
#include "core/RecordFile.h"

#include "host/Files.h"

zgame::Cjson ReadRecordFile(const std::string& name) {
  zgame::Cjson record;
  const auto found = zgame::CZGUtils::ReadSoundLocalFile(name, [&](const std::string& text) {
    record = zgame::Cjson::Create(text);
    // A text without keys counts as damaged. The null record makes the lambda reject it.
    if (record.Keys().empty()) record = {};
    return static_cast<bool>(record);
  });
  return found && !record ? zgame::Cjson::Create() : record;
}
