#include "core/RecordFile.h"

#include "host/Files.h"

zgame::Cjson ReadRecordFile(const std::string& name) {
  zgame::Cjson record = zgame::Cjson::Create(zgame::CZGUtils::ReadLocalFile(name));
  if (!record.Keys().empty()) return record;
  zgame::CZGUtils::SetAsideLocalFile(name);
  return zgame::Cjson::Create();
}
