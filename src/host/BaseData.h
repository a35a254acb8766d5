#pragma once
#include <memory>
#include <vector>

#include "host/Property.h"

namespace zgame {

// A record with named fields. This is a handle: an empty one returns default values and ignores changes. The `kind` in
// create has no effect. The records of armies and heroes have more functions (FightData.h).
class CZGBaseData {
 public:
  CZGBaseData() = default;
  static CZGBaseData create(const char* kind = "");
  explicit operator bool() const { return m_record != nullptr; }
  friend bool operator==(const CZGBaseData&, const CZGBaseData&) = default;

  ZGProperty GetSubParam() const { return m_record ? m_record->m_params : ZGProperty(); }

  // The texts that replace the placeholders in the field "ReplaceString", and how each text is formatted (MAIL_...). A
  // hero's record stores other values in GetParas (CHeroData::AddExtendData).
  ZGProperty GetParas() const { return m_record ? m_record->m_texts : ZGProperty(); }
  ZGProperty GetParaTypes() const { return m_record ? m_record->m_textKinds : ZGProperty(); }

 protected:
  struct Record {
    ZGProperty m_params = ZGProperty::create(), m_texts = ZGProperty::create(), m_textKinds = ZGProperty::create();
    std::vector<ZGProperty> m_troops, m_skills;
    std::vector<CZGBaseData> m_heroes, m_titans;
  };
  std::shared_ptr<Record> m_record;
};

}  // namespace zgame
