/*
 * Writes any protobuf message as JSON text by reflection, so new message types need no code here.
 * toTable goes through the fields that are set, Value and List turn them into text, and nested
 * messages lead back to toTable. Two helpers create a message by its name and read a number from
 * the name of its file.
 */
#include "protobuf/protobuf2table.h"

#include <charconv>

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

namespace {
// Compares the end of the name in lower case, so a field "loginToken" is hidden but "tokenCount"
// isn't. Every field of SessionTokenInfo is hidden.
bool IsSecret(const FieldDescriptor& field) {
  std::string name = field.lowercase_name();
  for (const char* end : {"token", "password", "pwd", "receipt", "accesskey"})
    if (name.ends_with(end)) return true;
  return field.containing_type()->name() == "SessionTokenInfo";
}

std::string Quoted(std::string_view text) {
  std::string quoted = "\"";
  for (const char c : text) {
    if (static_cast<unsigned char>(c) < ' ') {
      const char* digits = "0123456789abcdef";
      quoted += std::string("\\u00") + digits[c >> 4] + digits[c & 15];
      continue;
    }
    if (c == '"' || c == '\\') quoted += '\\';
    quoted += c;
  }
  return quoted + '"';
}

std::string Number(double number) {
  // JSON has no way to write infinity or NaN.
  if (!std::isfinite(number)) return "null";
  char text[32];
  return std::string(text, std::to_chars(text, std::end(text), number).ptr);
}

// Returns the value of a field, or the value at an index if the field is a list.
std::string Value(const Message& message, const FieldDescriptor* field, int index) {
  // Comes before any read, so hidden content is never turned into text. In a list each value is
  // masked, which still shows their number.
  if (IsSecret(*field)) return "\"***\"";
  const Reflection& read = *message.GetReflection();
  const bool list = field->is_repeated();
  switch (field->cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
      return std::to_string(list ? read.GetRepeatedInt32(message, field, index) : read.GetInt32(message, field));
    case FieldDescriptor::CPPTYPE_INT64:
      return std::to_string(list ? read.GetRepeatedInt64(message, field, index) : read.GetInt64(message, field));
    case FieldDescriptor::CPPTYPE_DOUBLE:
      return Number(list ? read.GetRepeatedDouble(message, field, index) : read.GetDouble(message, field));
    case FieldDescriptor::CPPTYPE_BOOL:
      return (list ? read.GetRepeatedBool(message, field, index) : read.GetBool(message, field)) ? "true" : "false";
    case FieldDescriptor::CPPTYPE_MESSAGE:
      return toTable(list ? read.GetRepeatedMessage(message, field, index) : read.GetMessage(message, field));
    default: break;
  }
  // GetString accepts only strings and bytes, so a field of another type, such as an enum or a
  // float, needs a case of its own above.
  const std::string text = list ? read.GetRepeatedString(message, field, index) : read.GetString(message, field);
  return field->type() == FieldDescriptor::TYPE_BYTES ? Quoted(std::to_string(text.size()) + " bytes") : Quoted(text);
}

std::string List(const Message& message, const FieldDescriptor* field) {
  std::string list;
  for (int i = 0; i < message.GetReflection()->FieldSize(message, field); ++i)
    list += (i ? "," : "") + Value(message, field, i);
  return "[" + list + "]";
}
}  // namespace

std::string toTable(const Message& message) {
  std::vector<const FieldDescriptor*> fields;
  // Lists only fields that are set, and lists that aren't empty; a message without any becomes {}.
  message.GetReflection()->ListFields(message, &fields);
  std::string table;
  for (const FieldDescriptor* field : fields)
    table += (table.empty() ? "" : ",") + Quoted(field->name()) + ":" +
             (field->is_repeated() ? List(message, field) : Value(message, field, 0));
  return "{" + table + "}";
}

std::unique_ptr<Message> NewMessage(const std::string& type) {
  // Takes the name without its package and finds only message types compiled into the program. For
  // others the result is null, which the caller must check.
  const Descriptor* found = google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName("protocol." + type);
  if (!found) return nullptr;
  return std::unique_ptr<Message>(google::protobuf::MessageFactory::generated_factory()->GetPrototype(found)->New());
}

int MessageSet(const Descriptor& type) {
  const std::string& file = type.file()->name();  // "protobuf/hero2.proto"
  // The sizeof counts the closing zero, so it is 7 and leads to the character before the dot: 20 -
  // 7 = 13, which holds the 2 in the example. A name without such a digit belongs to set 1.
  const char last = file[file.size() - sizeof ".proto"];
  return last >= '2' && last <= '9' ? last - '0' : 1;
}
