/*
 * Looks up and changes named and listed values behind a shared handle. A read that finds nothing,
 * because the handle is empty, the name is unknown or the index is out of range, returns a
 * reference to a constant that reads as 0 or "". Writes need a bag, which create() supplies, and
 * do nothing without one.
 */
#include "host/Property.h"

namespace zgame {
namespace {
const ZGValue kNoValue;
const std::string kNoText;
}  // namespace

int64_t ZGValue::getInt64() const {
  if (const auto* number = std::get_if<int64_t>(&m_value)) return *number;
  // The cast cuts off the fraction: 2.9 reads as 2, and -2.9 as -2.
  if (const auto* number = std::get_if<double>(&m_value)) return static_cast<int64_t>(*number);
  return 0;
}

double ZGValue::getFloat() const {
  if (const auto* number = std::get_if<double>(&m_value)) return *number;
  return static_cast<double>(getInt64());
}

const std::string& ZGValue::getChar() const {
  const auto* text = std::get_if<std::string>(&m_value);
  return text ? *text : kNoText;
}

ZGProperty ZGProperty::create() {
  ZGProperty bag;
  bag.m_bag = std::make_shared<Bag>();
  return bag;
}

const ZGValue& ZGProperty::Get(std::string_view name) const {
  if (!m_bag) return kNoValue;
  auto found = m_bag->m_values.find(name);
  return found == m_bag->m_values.end() ? kNoValue : found->second;
}

void ZGProperty::Set(std::string_view name, ZGValue value) {
  if (m_bag) m_bag->m_values.insert_or_assign(std::string(name), std::move(value));
}

void ZGProperty::Add(ZGValue value) {
  if (m_bag) m_bag->m_array.push_back(std::move(value));
}

int ZGProperty::GetArraySize() const { return m_bag ? static_cast<int>(m_bag->m_array.size()) : 0; }

const ZGValue& ZGProperty::GetArrayValue(int index) const {
  return index >= 0 && index < GetArraySize() ? m_bag->m_array[index] : kNoValue;
}

}  // namespace zgame
