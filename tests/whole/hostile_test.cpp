// Whatever the server, the device or a damaged file says, the game goes on and the account stays. HOSTILE_ROUNDS makes
// the run longer.
#include <cstdlib>
#include <random>

#include "Enum/Cmd.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Log.h"
#include "host/calls.h"
#include "protobuf/protobuf2table.h"
#include "support/City.h"

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {
constexpr int kCommands[] = {
#define COMMAND(name, number, message) number,
#include "Enum/commands.inc"
#undef COMMAND
};

int Rounds() {
  const char* rounds = std::getenv("HOSTILE_ROUNDS");
  return rounds ? std::atoi(rounds) : 1;
}

class Mischief {
 public:
  explicit Mischief(unsigned seed) : m_random(seed) {}

  int Below(int limit) { return static_cast<int>(m_random() % static_cast<unsigned>(limit)); }

  int64_t Number() {
    const int64_t numbers[] = {0, 1, -1, 2, 7, 100, 255, 10001, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
    return numbers[Below(std::size(numbers))];
  }
  std::string Text() {
    const char* texts[] = {"", "#", "1#2;3#", ";;#;#", "-1", "1e999", "nan", "[p1]%s%n", "{\"a\":", "<font>",
                           "99999999999999999999"};
    return texts[Below(std::size(texts))];
  }
  // As a server might send it, with values that make no sense.
  void Fill(Message& message, int depth) {
    const auto& write = *message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const FieldDescriptor* field = message.GetDescriptor()->field(i);
      const bool list = field->is_repeated();
      for (int n = list ? Below(4) : Below(4) > 0; n > 0; --n) {
        switch (field->cpp_type()) {
          case FieldDescriptor::CPPTYPE_INT32: {
            const auto value = static_cast<int32_t>(Number());
            list ? write.AddInt32(&message, field, value) : write.SetInt32(&message, field, value);
            break;
          }
          case FieldDescriptor::CPPTYPE_INT64:
            list ? write.AddInt64(&message, field, Number()) : write.SetInt64(&message, field, Number());
            break;
          case FieldDescriptor::CPPTYPE_DOUBLE: {
            const auto value = static_cast<double>(Number()) * 1e300;
            list ? write.AddDouble(&message, field, value) : write.SetDouble(&message, field, value);
            break;
          }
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
          default: break;
        }
      }
    }
  }
  std::string Body(int command) {
    std::string body;
    const std::unique_ptr<Message> message = NewMessage(cmd_msgtable(command));
    if (message) Fill(*message, 3), body = message->SerializePartialAsString();
    switch (Below(4)) {
      case 0: return body;
      case 1: return body.substr(0, body.empty() ? 0 : Below(static_cast<int>(body.size())));
      case 2:
        for (int n = body.empty() ? 0 : 1 + Below(8); n > 0; --n)
          body[Below(static_cast<int>(body.size()))] = static_cast<char>(m_random());
        return body;
      default:
        body.resize(Below(64));
        for (char& byte : body) byte = static_cast<char>(m_random());
        return body;
    }
  }

 private:
  std::mt19937 m_random;
};
}  // namespace

TEST(Hostile, NoMessageEndsTheGame) {
  for (int round = 0; round < Rounds(); ++round) {
    Mischief mischief(static_cast<unsigned>(round));
    City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Barracks, 3}, {MainCity_Type_Hospital, 3}});
    for (int command : kCommands) {
      SCOPED_TRACE(cmd_name(command));
      city.deliver(command);
      for (int n = 0; n < 4; ++n) city.deliver(command, mischief.Body(command));
      city.frames();
    }
    city.run(5);
    zgame::ClearFaults();
  }
}

// What the device sends is JSON, with fields missing or of another kind.
TEST(Hostile, NoPlatformCommandEndsTheGame) {
  City city({{MainCity_Type_Senate, 9}});
  for (const char* command : {"", "pay", "login", "logout", "querySku", "removeReceipt", "bind", "share", "push", "made up"}) {
    for (const char* fields : {"", R"(,"result":1)", R"(,"result":[],"uid":{},"token":null)", R"(,"code":"x","data":"{")"}) {
      Gamelogic_dealCmdInMainThread(R"({"cmd":")" + std::string(command) + "\"" + fields + "}");
      city.frames();
    }
  }
  for (const char* text : {"", "null", "[]", "{", R"({"cmd":7})", R"({"cmd":{}})"}) Gamelogic_dealCmdInMainThread(text);
  city.run(2);
  zgame::ClearFaults();
}
