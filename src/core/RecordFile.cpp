#include "core/RecordFile.h"

#include "host/Files.h"

zgame::Cjson ReadRecordFile(const std::string& name) {
  zgame::Cjson record;
  zgame::CZGUtils::ReadSoundLocalFile(name, [&](const std::string& text) {
    record = zgame::Cjson::Create(text);
    return !record.Keys().empty();
  });
  return record ? record : zgame::Cjson::Create();
}
