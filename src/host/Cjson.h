#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// A JSON object or array. One that could not be made is empty: it reads as if it had no keys and ignores changes.
class Cjson {
 public:
  Cjson();
  Cjson(const Cjson& other);
  Cjson(Cjson&& other) noexcept;
  Cjson& operator=(Cjson other) noexcept;
  ~Cjson();

  static Cjson Create();                       // {}
  static Cjson Create(std::string_view text);  // empty when the text is neither an object nor an array
  static Cjson CreateArray();                  // []
  explicit operator bool() const { return m_data != nullptr; }

  // Texts and numbers are read as what is asked for: 12 as "12", "12" as 12. An absent key is "" and 0.
  std::string GetValueStr(std::string_view key) const;
  int64_t GetValueInt(std::string_view key) const;
  Cjson GetValue(std::string_view key) const;  // an object or array inside this one
  bool FindValue(std::string_view key) const;
  std::vector<std::string> Keys() const;  // in the order of writing
  std::vector<Cjson> Elements() const;    // the objects and arrays of an array

  void SetValueStr(std::string_view key, std::string_view value);
  void SetValueInt(std::string_view key, int64_t value);
  void SetValue(std::string_view key, const Cjson& value);

  std::string toString() const;  // "" when empty

 private:
  struct Data;
  explicit Cjson(Data data);
  std::unique_ptr<Data> m_data;
};

}  // namespace zgame
