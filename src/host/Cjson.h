#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// A JSON object or array. An empty Cjson contains neither: it has no keys and ignores changes.
class Cjson {
 public:
  Cjson();
  Cjson(const Cjson& other);
  Cjson(Cjson&& other) noexcept;
  Cjson& operator=(Cjson other) noexcept;
  ~Cjson();

  static Cjson Create();                       // {}
  static Cjson Create(std::string_view text);  // empty if the text isn't a valid object or array
  static Cjson CreateArray();                  // []
  explicit operator bool() const { return m_data != nullptr; }

  // Numbers and texts are converted: 12 can be read as "12", and "12" as 12. A missing key returns "" or 0.
  std::string GetValueStr(std::string_view key) const;
  int64_t GetValueInt(std::string_view key) const;
  Cjson GetValue(std::string_view key) const;  // a copy of the object or array with this key; empty if there is none
  bool FindValue(std::string_view key) const;
  std::vector<std::string> Keys() const;  // in the order in which they were added
  std::vector<Cjson> Elements() const;    // only the elements that are objects or arrays

  void SetValueStr(std::string_view key, std::string_view value);
  void SetValueInt(std::string_view key, int64_t value);
  void SetValue(std::string_view key, const Cjson& value);

  std::string toString() const;  // "" if empty

 private:
  struct Data;
  explicit Cjson(Data data);
  std::unique_ptr<Data> m_data;
};

}  // namespace zgame
