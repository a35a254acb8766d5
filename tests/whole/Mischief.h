#pragma once
#include <memory>
#include <random>
#include <string>

#include <google/protobuf/message.h>

#include "Enum/Cmd.h"
#include "host/Clock.h"
#include "protobuf/protobuf2table.h"

// Messages that make no sense, the same for the same seed.
class Mischief {
 public:
  explicit Mischief(unsigned seed) : m_random(seed) {}

  int Below(int limit) { return static_cast<int>(m_random() % static_cast<unsigned>(limit)); }
  bool Sometimes() { return Below(4) == 0; }

  // Its own type with values of the right kind that a server never sends, or what is left of that.
  std::string Body(int command) {
    const std::unique_ptr<google::protobuf::Message> message = NewMessage(cmd_msgtable(command));
    if (message) Fill(*message, 3);
    return Damage(message ? message->SerializePartialAsString() : "");
  }

  // The same, torn off, with wrong bytes, or other bytes altogether.
  std::string Damage(std::string body) {
    switch (Below(5)) {
      case 0: return body.substr(0, body.empty() ? 0 : Below(static_cast<int>(body.size())));
      case 1:
        for (int n = body.empty() ? 0 : 1 + Below(8); n > 0; --n) body[Below(static_cast<int>(body.size()))] = Byte();
        return body;
      case 2:
        body.resize(Below(64));
        for (char& byte : body) byte = Byte();
        return body;
      default: return body;
    }
  }

 private:
  char Byte() { return static_cast<char>(m_random()); }

  int64_t Number() {
    if (Sometimes()) return Below(400);  // something that is there: a type, a place, an item
    const int64_t now = zgame::DeviceTime();
    const int64_t numbers[] = {0,         1,         -1,        now,       now + 1000, now / 1000, 10001, -100000,
                               INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN, INT64_MAX / 1000};
    return numbers[Below(std::size(numbers))];
  }
  double Fraction() {
    const double fractions[] = {0, 0.5, -1, 1e300, -1e300, INFINITY, NAN};
    return fractions[Below(std::size(fractions))];
  }
  std::string Text() {
    const char* texts[] = {"",      "#",          "1#2;3#",    ";;#;#",   "-1",  "1e999", "nan",
                           "\xff{", "[p1]%s%n%d", "{\"a\":[", "<font>", "201", "99999999999999999999"};
    return Sometimes() ? std::string(5000, 'x') : texts[Below(std::size(texts))];
  }

  void Fill(google::protobuf::Message& message, int depth) {
    using google::protobuf::FieldDescriptor;
    const auto& write = *message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const FieldDescriptor* field = message.GetDescriptor()->field(i);
      const bool list = field->is_repeated();
      for (int n = list ? Below(4) : !Sometimes(); n > 0; --n) {
        switch (field->cpp_type()) {
          case FieldDescriptor::CPPTYPE_INT32: {
            const auto value = static_cast<int32_t>(Number());
            list ? write.AddInt32(&message, field, value) : write.SetInt32(&message, field, value);
            break;
          }
          case FieldDescriptor::CPPTYPE_INT64:
            list ? write.AddInt64(&message, field, Number()) : write.SetInt64(&message, field, Number());
            break;
          case FieldDescriptor::CPPTYPE_DOUBLE:
            list ? write.AddDouble(&message, field, Fraction()) : write.SetDouble(&message, field, Fraction());
            break;
          case FieldDescriptor::CPPTYPE_BOOL:
            list ? write.AddBool(&message, field, Below(2)) : write.SetBool(&message, field, Below(2));
            break;
          case FieldDescriptor::CPPTYPE_STRING:
            list ? write.AddString(&message, field, Text()) : write.SetString(&message, field, Text());
            break;
          case FieldDescriptor::CPPTYPE_MESSAGE:
            if (depth > 0)
              Fill(list ? *write.AddMessage(&message, field) : *write.MutableMessage(&message, field), depth - 1);
            break;
          default: ADD_FAILURE() << "No nonsense for " << field->full_name();
        }
      }
    }
  }

  std::mt19937 m_random;
};
