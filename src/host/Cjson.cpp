/*
 * Reads and writes JSON objects and arrays through nlohmann::ordered_json, which keeps keys in the
 * order they were added. A Cjson without data stands for "no value": reading from it gives "", 0
 * or nothing, and writing to it has no effect. Nested values are handed out as copies, so a
 * changed one must be put back with SetValue.
 */
#include "host/Cjson.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace zgame {
using Json = nlohmann::ordered_json;

struct Cjson::Data {
  Json m_json;
};

namespace {
constexpr int kMaxDepth = 100;  // nested levels; more could overflow the stack

// Returns null for a missing key, and also if `json` is an array. The pointer is valid only while
// `json` is unchanged.
const Json* Find(const Json& json, std::string_view key) {
  const auto found = json.find(std::string(key));
  return found == json.end() ? nullptr : &*found;
}
// Writes compact JSON. Invalid UTF-8 is replaced, as dump would otherwise throw an exception.
std::string Text(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }
}  // namespace

Cjson::Cjson() = default;
Cjson::Cjson(Data data) : m_data(std::make_unique<Data>(std::move(data))) {}
// Copies the whole tree, so the two objects are independent.
Cjson::Cjson(const Cjson& other) : m_data(other.m_data ? std::make_unique<Data>(*other.m_data) : nullptr) {}
Cjson::Cjson(Cjson&& other) noexcept = default;
// The parameter is already a copy or a moved value. After the swap it holds the old data and frees
// it.
Cjson& Cjson::operator=(Cjson other) noexcept {
  std::swap(m_data, other.m_data);
  return *this;
}
Cjson::~Cjson() = default;

Cjson Cjson::Create() { return Cjson(Data{Json::object()}); }
Cjson Cjson::CreateArray() { return Cjson(Data{Json::array()}); }
// Gives an empty Cjson for invalid text, for nesting that is too deep, and for a single value such
// as 5.
Cjson Cjson::Create(std::string_view text) {
  bool tooDeep = false;
  // Called by the parser for each part of the text. Once the limit is exceeded, everything further
  // is discarded, so the deep levels are never built.
  const auto keep = [&](int depth, Json::parse_event_t, Json&) {
    tooDeep |= depth > kMaxDepth;
    return !tooDeep;
  };
  // With false, a syntax error gives a discarded value instead of an exception; is_structured then
  // rejects it.
  Json json = Json::parse(text, keep, false);
  if (tooDeep) return {};
  return json.is_structured() ? Cjson(Data{std::move(json)}) : Cjson();
}

// Values that aren't strings are returned as JSON text, such as "12" or "true".
std::string Cjson::GetValueStr(std::string_view key) const {
  const Json* value = m_data ? Find(m_data->m_json, key) : nullptr;
  if (!value || value->is_null()) return "";
  return value->is_string() ? value->get<std::string>() : Text(*value);
}

// Accepts numbers, booleans and numeric strings: 2.9 gives 2, "42" gives 42, "1e3" gives 1000 and
// "12a" gives 0.
int64_t Cjson::GetValueInt(std::string_view key) const {
  const Json* value = m_data ? Find(m_data->m_json, key) : nullptr;
  if (!value) return 0;
  if (value->is_number_integer()) return value->get<int64_t>();
  if (value->is_boolean()) return value->get<bool>();
  double number = 0;
  if (value->is_number()) {
    number = value->get<double>();
  } else if (value->is_string()) {
    const auto& text = value->get_ref<const std::string&>();
    int64_t whole = 0;
    const auto end = text.data() + text.size();
    // The number must use up the whole string. "1e3" stops at the "e" here and is then read as a
    // double.
    if (std::from_chars(text.data(), end, whole).ptr == end) return whole;
    if (std::from_chars(text.data(), end, number).ptr != end) return 0;
  }
  // The limit is just below the largest int64_t. Converting a larger double would be undefined;
  // NaN fails the comparison too.
  return std::abs(number) < 9e18 ? static_cast<int64_t>(number) : 0;
}

Cjson Cjson::GetValue(std::string_view key) const {
  const Json* value = m_data ? Find(m_data->m_json, key) : nullptr;
  return value && value->is_structured() ? Cjson(Data{*value}) : Cjson();
}

// Also true if the value is null.
bool Cjson::FindValue(std::string_view key) const { return m_data && Find(m_data->m_json, key); }

std::vector<std::string> Cjson::Keys() const {
  std::vector<std::string> keys;
  if (!m_data || !m_data->m_json.is_object()) return keys;
  for (const auto& entry : m_data->m_json.items()) keys.push_back(entry.key());
  return keys;
}

// Skips plain values: [1, {"a": 2}, [3]] gives two elements, so positions can differ from those in
// the array.
std::vector<Cjson> Cjson::Elements() const {
  std::vector<Cjson> elements;
  if (!m_data || !m_data->m_json.is_array()) return elements;
  for (const auto& element : m_data->m_json)
    if (element.is_structured()) elements.push_back(Cjson(Data{element}));
  return elements;
}

void Cjson::SetValueStr(std::string_view key, std::string_view value) {
  if (m_data && m_data->m_json.is_object()) m_data->m_json[std::string(key)] = value;
}

void Cjson::SetValueInt(std::string_view key, int64_t value) {
  if (m_data && m_data->m_json.is_object()) m_data->m_json[std::string(key)] = value;
}

// An empty `value` leaves the key as it was.
void Cjson::SetValue(std::string_view key, const Cjson& value) {
  if (m_data && value && m_data->m_json.is_object()) m_data->m_json[std::string(key)] = value.m_data->m_json;
}

std::string Cjson::toString() const { return m_data ? Text(m_data->m_json) : ""; }

}  // namespace zgame
