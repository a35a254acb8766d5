/*
 * Builds random message bodies for tests that act as a misbehaving server. It works through
 * protobuf reflection, so it handles message types without naming them. `Body` uses extreme values
 * and may damage the bytes, while `SenselessBody` and `LongListBody` leave the bytes intact and
 * prefer numbers that `LearnFrom` has collected. They share `Fill`, and `m_usesKnown` decides
 * which values it gets. Call `LearnFrom` with real messages first; without them, made-up numbers
 * are used. One generator supplies each random choice, so an additional draw changes what follows.
 */
#pragma once
#include <algorithm>
#include <cstdlib>
#include <map>
#include <memory>
#include <random>
#include <string>

#include <google/protobuf/message.h>

#include "Enum/Cmd.h"
#include "host/Clock.h"
#include "protobuf/protobuf2table.h"

// The included list has one COMMAND entry per command. This definition keeps only the numbers, so
// a command added to the list appears here by itself.
inline constexpr int kCommands[] = {
#define COMMAND(name, number, message) number,
#include "Enum/commands.inc"
#undef COMMAND
};

// Without the variable there is one round. Text that doesn't start with a number gives 0, and a
// loop over the rounds then does nothing.
inline int Rounds() {
  const char* rounds = std::getenv("HOSTILE_ROUNDS");
  return rounds ? std::atoi(rounds) : 1;
}

// Creates random messages. The same seed gives the same messages.
class Mischief {
 public:
  explicit Mischief(unsigned seed) : m_random(seed) {}

  // Returns 0 to limit - 1. The limit must be positive, because the remainder of a division by 0
  // is undefined; callers check for empty containers first.
  int Below(int limit) { return static_cast<int>(m_random() % static_cast<unsigned>(limit)); }
  // True in one of four cases on average.
  bool Sometimes() { return Below(4) == 0; }

  // Returns a message of the command's type with random, mostly impossible values. Many of these messages are also damaged.
  std::string Body(int command) {
    // The result is null if the command has no message type; the body is then empty before
    // `Damage`. Serializing partially allows required fields to be missing.
    const std::unique_ptr<google::protobuf::Message> message = NewMessage(cmd_msgtable(command));
    if (message) Fill(*message, 3);
    return Damage(message ? message->SerializePartialAsString() : "");
  }

  // Stores a message from a working server and the numbers in it. Senseless messages use them.
  void LearnFrom(int command, const std::string& body) {
    const std::unique_ptr<google::protobuf::Message> message = NewMessage(cmd_msgtable(command));
    // Bodies that don't parse are dropped, so `m_lastBodies` holds only bodies that
    // `SenselessBody` can parse again.
    if (!message || !message->ParsePartialFromString(body)) return;
    LearnNumbers(*message);
    m_lastBodies[command] = body;
  }

  // Returns a well-formed but senseless message. It can contain numbers that the server has used, missing or duplicate
  // entries, times that are long ago or far in the future, and negative amounts.
  std::string SenselessBody(int command) {
    const std::unique_ptr<google::protobuf::Message> message = NewMessage(cmd_msgtable(command));
    if (!message) return "";
    const auto last = m_lastBodies.find(command);
    // Must be reset below, or later calls of `Body` would lose their extreme values.
    m_usesKnown = true;
    // If a real message is stored, half of the results are that message with one change. The
    // others are built from nothing, with up to four levels of nested messages.
    if (last != m_lastBodies.end() && Below(2)) message->ParsePartialFromString(last->second), ChangeOneField(*message);
    else Fill(*message, 4);
    m_usesKnown = false;
    return message->SerializePartialAsString();
  }

  // Returns a senseless message whose lists have the given number of entries, or "" if the message has no lists.
  std::string LongListBody(int command, int entries) {
    const std::unique_ptr<google::protobuf::Message> message = NewMessage(cmd_msgtable(command));
    m_usesKnown = true;
    const bool hasLists = message && FillLists(*message, entries, 2);
    m_usesKnown = false;
    return hasLists ? message->SerializePartialAsString() : "";
  }

  // Returns the body either unchanged, or cut off, or with wrong bytes, or replaced by random bytes.
  std::string Damage(std::string body) {
    // Cases 3 and 4 both reach the default, so two of five bodies stay as they are.
    switch (Below(5)) {
      // `Below` stays under the size, so a body that isn't empty loses at least one byte.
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

  using Field = google::protobuf::FieldDescriptor;
  // Lowercase names let fields that differ only in their capitals share their known numbers.
  // `std::tolower` is undefined for negative values, hence the unsigned char.
  static std::string NameOf(const Field& field) {
    std::string name = field.name();
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    return name;
  }
  static bool IsNumber(const Field& field) {
    return field.cpp_type() == Field::CPPTYPE_INT32 || field.cpp_type() == Field::CPPTYPE_INT64;
  }

  // Walks through the fields that are set, including nested messages. It reads at most 20 entries
  // of a list and keeps up to 50 different values per name, which bounds the memory and the search
  // for duplicates. Lists of plain numbers are skipped.
  void LearnNumbers(const google::protobuf::Message& message) {
    const auto& read = *message.GetReflection();
    std::vector<const Field*> fields;
    read.ListFields(message, &fields);
    for (const Field* field : fields) {
      const int count = field->is_repeated() ? std::min(read.FieldSize(message, field), 20) : 1;
      for (int i = 0; i < count; ++i) {
        if (field->cpp_type() == Field::CPPTYPE_MESSAGE) {
          LearnNumbers(field->is_repeated() ? read.GetRepeatedMessage(message, field, i) : read.GetMessage(message, field));
        } else if (IsNumber(*field) && !field->is_repeated()) {
          std::vector<int64_t>& known = m_known[NameOf(*field)];
          const int64_t value =
              field->cpp_type() == Field::CPPTYPE_INT32 ? read.GetInt32(message, field) : read.GetInt64(message, field);
          if (known.size() < 50 && std::ranges::find(known, value) == known.end()) known.push_back(value);
        }
      }
    }
  }

  // Returns a time for fields that look like one. Otherwise, returns mostly a number that the server has used in a field of
  // this name.
  int64_t LikelyNumber(const Field& field) {
    const std::string name = NameOf(field);
    for (const char* time : {"time", "start", "end", "begin", "deadline"}) {
      // Names that end with "id" are excluded even if they contain one of the words. "progend"
      // contains "end" and gets a time.
      if (name.find(time) == std::string::npos || name.ends_with("id")) continue;
      // In milliseconds: 3,153,600,000,000. This doesn't fit into 32 bits, so the product must
      // start with a long long.
      constexpr int64_t kCentury = 100LL * 365 * 24 * 3600 * 1000;
      const int64_t now = zgame::ServerTime(),
                    times[] = {0, -1, now - kCentury / 2, now - 1000, now, now + 500, now + 60'000, now + kCentury};
      const int64_t chosen = times[Below(std::size(times))];
      // One in four times is given in seconds instead of milliseconds.
      return Sometimes() ? chosen / 1000 : chosen;
    }
    const auto known = m_known.find(name);
    // Uses a known number in four of five cases. The list can't be empty, because `LearnNumbers`
    // adds a value as soon as it creates one.
    if (known != m_known.end() && Below(5)) return known->second[Below(static_cast<int>(known->second.size()))];
    const int64_t others[] = {0, -1, 1'000'000'000, Below(12), Below(12), Below(2000)};
    return others[Below(std::size(others))];
  }

  // Changes one field: sets another number or clears the field. In a list, removes, swaps, duplicates or changes an entry.
  void ChangeOneField(google::protobuf::Message& message) {
    // `ListFields` returns only fields that are set, so a list found here has at least one entry.
    // `Below(size)` and the index size - 1 rely on this. In a nested message, the change is made
    // one level deeper; if that message is empty, nothing changes.
    const auto& write = *message.GetReflection();
    std::vector<const Field*> fields;
    write.ListFields(message, &fields);
    if (fields.empty()) return;
    const Field* field = fields[Below(static_cast<int>(fields.size()))];
    if (!field->is_repeated()) {
      if (field->cpp_type() == Field::CPPTYPE_MESSAGE) ChangeOneField(*write.MutableMessage(&message, field));
      else if (field->cpp_type() == Field::CPPTYPE_INT32)
        write.SetInt32(&message, field, static_cast<int32_t>(LikelyNumber(*field)));
      else if (field->cpp_type() == Field::CPPTYPE_INT64) write.SetInt64(&message, field, LikelyNumber(*field));
      else write.ClearField(&message, field);
      return;
    }
    const int size = write.FieldSize(message, field);
    switch (Below(4)) {
      case 0: write.RemoveLast(&message, field); return;
      // With a single entry, this swaps it with itself and changes nothing.
      case 1: write.SwapElements(&message, field, 0, size - 1); return;
      default: break;
    }
    // Half of the draws get here. Lists of plain values then stay unchanged.
    if (field->cpp_type() != Field::CPPTYPE_MESSAGE) return;
    google::protobuf::Message* entry = write.MutableRepeatedMessage(&message, field, Below(size));
    // Protobuf keeps the entries of a message list behind pointers, so `entry` stays valid while
    // the list grows.
    if (Below(2)) write.AddMessage(&message, field)->CopyFrom(*entry);
    else ChangeOneField(*entry);
  }

  // Returns whether there was a list of messages or integers to fill; other lists don't count.
  // `depth` limits how far it follows single nested messages, which also ends the recursion for
  // types that contain themselves.
  bool FillLists(google::protobuf::Message& message, int entries, int depth) {
    const auto& write = *message.GetReflection();
    bool found = false;
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const Field* field = message.GetDescriptor()->field(i);
      if (field->cpp_type() == Field::CPPTYPE_MESSAGE && !field->is_repeated() && depth > 0) {
        // `|=` calls the function even if a list was already found. With `||`, later nested
        // messages would stay unfilled.
        found |= FillLists(*write.MutableMessage(&message, field), entries, depth - 1);
      } else if (field->is_repeated() && field->cpp_type() == Field::CPPTYPE_MESSAGE) {
        for (int n = 1; n <= entries; ++n) {
          google::protobuf::Message& entry = *write.AddMessage(&message, field);
          // Depth 0 leaves out nested messages, which keeps long lists from multiplying in size.
          // The number must be set afterwards, because `Fill` would overwrite it.
          Fill(entry, 0);
          SetFirstNumber(entry, n);
        }
        found = true;
      } else if (field->is_repeated() && IsNumber(*field)) {
        for (int n = 1; n <= entries; ++n)
          field->cpp_type() == Field::CPPTYPE_INT32 ? write.AddInt32(&message, field, n)
                                                    : write.AddInt64(&message, field, n);
        found = true;
      } else if (IsNumber(*field)) {
        field->cpp_type() == Field::CPPTYPE_INT32
            ? write.SetInt32(&message, field, static_cast<int32_t>(LikelyNumber(*field)))
            : write.SetInt64(&message, field, LikelyNumber(*field));
      }
    }
    return found;
  }
  // Sets the first number field, which is the ID in most messages. Each entry needs its own.
  void SetFirstNumber(google::protobuf::Message& entry, int number) {
    for (int i = 0; i < entry.GetDescriptor()->field_count(); ++i) {
      const Field* field = entry.GetDescriptor()->field(i);
      // Lists and other types are passed over, so an entry that starts with a text still gets its
      // number. An entry without a single integer field stays as it is.
      if (field->is_repeated() || !IsNumber(*field)) continue;
      if (field->cpp_type() == Field::CPPTYPE_INT32) entry.GetReflection()->SetInt32(&entry, field, number);
      else entry.GetReflection()->SetInt64(&entry, field, number);
      return;
    }
  }

  // Without known numbers, one in four values is below 400 and the rest are limits, times and
  // other extremes.
  int64_t Number(const Field& field) {
    if (m_usesKnown) return LikelyNumber(field);
    if (Sometimes()) return Below(400);  // often a valid type, index or item
    const int64_t now = zgame::DeviceTime();
    const int64_t numbers[] = {0,       1,         -1,        now,       now + 1000, now / 1000,      10001,
                               -100000, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN,  INT64_MAX / 1000};
    return numbers[Below(std::size(numbers))];
  }
  double Fraction() {
    // Gives 0, 0.5 or 1, while the list below also has infinity and NaN.
    if (m_usesKnown) return Below(3) / 2.0;
    const double fractions[] = {0, 0.5, -1, 1e300, -1e300, INFINITY, NAN};
    return fractions[Below(std::size(fractions))];
  }
  std::string Text() {
    const char* texts[] = {"",
                           "#",
                           "1#2;3#",
                           ";;#;#",
                           "-1",
                           "1e999",
                           "nan",
                           "\xff{",
                           "[p1]%s%n%d",
                           "{\"a\":[",
                           "<font>",
                           "201",
                           "99999999999999999999"};
    // One in four texts is very long; the others are broken or unusual input for parsers and
    // formatters.
    return Sometimes() ? std::string(5000, 'x') : texts[Below(std::size(texts))];
  }

  void Fill(google::protobuf::Message& message, int depth) {
    const auto& write = *message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const Field* field = message.GetDescriptor()->field(i);
      const bool list = field->is_repeated();
      // A list gets 0 to 3 entries. A single field is set in three of four cases, so missing
      // fields occur too.
      for (int n = list ? Below(4) : !Sometimes(); n > 0; --n) {
        switch (field->cpp_type()) {
          case Field::CPPTYPE_INT32: {
            // Keeps only the low 32 bits: INT64_MAX becomes -1 and INT64_MIN becomes 0.
            const auto value = static_cast<int32_t>(Number(*field));
            list ? write.AddInt32(&message, field, value) : write.SetInt32(&message, field, value);
            break;
          }
          case Field::CPPTYPE_INT64:
            list ? write.AddInt64(&message, field, Number(*field)) : write.SetInt64(&message, field, Number(*field));
            break;
          case Field::CPPTYPE_DOUBLE:
            list ? write.AddDouble(&message, field, Fraction()) : write.SetDouble(&message, field, Fraction());
            break;
          case Field::CPPTYPE_BOOL:
            list ? write.AddBool(&message, field, Below(2)) : write.SetBool(&message, field, Below(2));
            break;
          case Field::CPPTYPE_STRING:
            list ? write.AddString(&message, field, Text()) : write.SetString(&message, field, Text());
            break;
          case Field::CPPTYPE_MESSAGE:
            // At depth 0 the nested message isn't created. This ends the recursion for types that
            // contain themselves.
            if (depth > 0)
              Fill(list ? *write.AddMessage(&message, field) : *write.MutableMessage(&message, field), depth - 1);
            break;
          default: ADD_FAILURE() << "no random value for the field " << field->full_name();
        }
      }
    }
  }

  std::mt19937 m_random;
  std::map<std::string, std::vector<int64_t>> m_known;  // by the lowercase name of the field, such as "heroid"
  std::map<int, std::string> m_lastBodies;              // the last message of each command
  bool m_usesKnown = false;                             // whether numbers are taken from m_known
};
