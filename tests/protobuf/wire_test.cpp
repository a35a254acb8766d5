/*
 * Takes the message types declared in the .proto files of the source folder through filling,
 * serializing, parsing and printing as JSON. EveryType finds the descriptors, and Filled builds a
 * message for one of them, with Fill writing the values by reflection, so a new type is tested
 * without new code here. Several tests run over this whole list; the last two use a few fixed
 * messages to show what a shortened body still yields and what the printed text looks like.
 */
#include <filesystem>
#include <random>

#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include "Enum/Cmd.h"
#include "core/Packet.h"
#include "host/Cjson.h"
#include "host/Files.h"
#include "protobuf/hero2.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/protobuf2table.h"

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

namespace {
// The folder supplies the file names and the pool of linked types supplies the descriptors, so a
// .proto file that was left out of the build is noticed. Message types declared inside other
// messages aren't listed.
std::vector<const Descriptor*> EveryType() {
  std::vector<const Descriptor*> types;
  for (const auto& entry : std::filesystem::directory_iterator(zgame::GameFolder("/src/protobuf"))) {
    if (entry.path().extension() != ".proto") continue;
    const auto* file =
        google::protobuf::DescriptorPool::generated_pool()->FindFileByName("protobuf/" + entry.path().filename().string());
    // ADD_FAILURE records the failure and goes on, so the loop below has to check `file` before it
    // uses it.
    if (!file) ADD_FAILURE() << entry.path() << " isn't part of the build";
    for (int i = 0; file && i < file->message_type_count(); ++i) types.push_back(file->message_type(i));
  }
  return types;
}

// Sets all fields of a message, also in nested messages down to `depth` levels. All numbers and texts are different.
void Fill(Message& message, int depth, int& next) {
  const auto& write = *message.GetReflection();
  for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
    const FieldDescriptor* field = message.GetDescriptor()->field(i);
    // A repeated field gets two elements. `next` grows for both, so swapped or lost elements show
    // up in a comparison.
    for (int n = field->is_repeated() ? 2 : 1; n > 0; --n) {
      const bool list = field->is_repeated();
      ++next;
      switch (field->cpp_type()) {
        case FieldDescriptor::CPPTYPE_INT32:
          // In a plain int32 field, a negative number takes ten bytes, the longest form of a
          // varint.
          list ? write.AddInt32(&message, field, -next) : write.SetInt32(&message, field, -next);
          break;
        case FieldDescriptor::CPPTYPE_INT64: {
          // The value needs more than 32 bits, so code that cuts it to an int changes it.
          const int64_t value = (int64_t{1} << 40) + next;
          list ? write.AddInt64(&message, field, value) : write.SetInt64(&message, field, value);
          break;
        }
        case FieldDescriptor::CPPTYPE_DOUBLE:
          list ? write.AddDouble(&message, field, next + 0.5) : write.SetDouble(&message, field, next + 0.5);
          break;
        case FieldDescriptor::CPPTYPE_BOOL:
          list ? write.AddBool(&message, field, true) : write.SetBool(&message, field, true);
          break;
        case FieldDescriptor::CPPTYPE_STRING: {
          // The quotes and the line break must be escaped when toTable writes the text as JSON.
          const std::string value = "\"text\"\n" + std::to_string(next);
          list ? write.AddString(&message, field, value) : write.SetString(&message, field, value);
          break;
        }
        case FieldDescriptor::CPPTYPE_MESSAGE:
          // At depth 0 the field stays unset, which ends the recursion for types that contain
          // themselves. Required fields can be missing there, so the tests use the Partial
          // functions for filled messages.
          if (depth > 0)
            Fill(list ? *write.AddMessage(&message, field) : *write.MutableMessage(&message, field), depth - 1, next);
          break;
        default: FAIL() << field->full_name() << " has a type that the protocol doesn't use";
      }
    }
  }
}

// The counter starts at 0 for each message, so the same type gets the same contents in all tests.
std::unique_ptr<Message> Filled(const Descriptor& type) {
  auto message = NewMessage(type.name());
  int next = 0;
  Fill(*message, 2, next);
  return message;
}

TEST(Wire, MessageSetsAreComplete) {
  std::map<int, int> types;
  for (const Descriptor* type : EveryType()) {
    // A message may use types of its own set or of a lower one. A field in set 2 can have a type
    // of set 1, but not of set 3.
    const int set = MessageSet(*type);
    ++types[set];
    for (int i = 0; i < type->field_count(); ++i) {
      const FieldDescriptor* field = type->field(i);
      EXPECT_EQ(field->number(), i + 1) << field->full_name();
      if (field->message_type()) {
        EXPECT_LE(MessageSet(*field->message_type()), set) << field->full_name() << " uses a message type of a later set";
      }
    }
  }
  // The numbers are lower bounds, so added types pass. A set without types reads as 0 from the map
  // and fails.
  for (const auto& [set, least] : std::map<int, int>{{1, 487}, {2, 519}, {3, 590}, {4, 5}})
    EXPECT_GE(types[set], least) << "Set " << set << " has lost message types";
}

TEST(Wire, EachMessageTypeSurvivesSendingAndParsing) {
  for (const Descriptor* type : EveryType()) {
    const auto sent = Filled(*type);
    const auto received = NewMessage(type->name());
    ASSERT_TRUE(received->ParsePartialFromString(sent->SerializePartialAsString())) << type->name();
    EXPECT_TRUE(google::protobuf::util::MessageDifferencer::Equals(*sent, *received)) << type->name();
    // The text from toTable must be valid JSON, or Create returns nothing.
    EXPECT_TRUE(zgame::Cjson::Create(toTable(*received))) << toTable(*received);
  }
}

// A server, or an attacker between the server and the game, can send any bytes.
TEST(Wire, RandomBytesDoNotCrashTheParser) {
  // The fixed seed gives the same bytes in each run, so a crash can be repeated.
  std::minstd_rand random(1);
  for (const Descriptor* type : EveryType()) {
    const std::string whole = Filled(*type)->SerializePartialAsString();
    for (int round = 0; round < 20; ++round) {
      // The length can be anything from 0 to the whole body. Round 0 just shortens it; round 5
      // also overwrites up to five bytes.
      std::string body = whole.substr(0, random() % (whole.size() + 1));
      for (int i = 0; i < round && !body.empty(); ++i) body[random() % body.size()] = static_cast<char>(random());
      const auto message = NewMessage(type->name());
      // The result is ignored, because a failed parse can leave a partly filled message, and
      // toTable and the serializer must cope with that too.
      message->ParsePartialFromString(body);
      toTable(*message);
      NewMessage(type->name())->ParsePartialFromString(message->SerializePartialAsString());
    }
  }
}

TEST(Wire, ReadsTheFieldsOfAnIncompleteMessage) {
  protocol::UserInfo sent;
  sent.set_id(1LL << 40);
  sent.set_name("Ajax");
  sent.set_nickname("the Great");
  const std::string body = sent.SerializeAsString();
  protocol::UserInfo user;
  // The cut removes the end of the nickname, while the fields read before it keep their values.
  Packet_Parse(user, body.substr(0, body.size() - 3), "test");
  EXPECT_EQ(user.id(), 1LL << 40);
  EXPECT_EQ(user.name(), "Ajax");
  EXPECT_EQ(user.alliance().allianceid(), 0);

  // The item has no amount, although that field is required.
  protocol::EnlistAward award;
  award.add_awarditem()->set_id(7);
  protocol::EnlistAward read;
  Packet_Parse(read, award.SerializePartialAsString(), "test");
  EXPECT_EQ(read.awarditem(0).id(), 7);
}

TEST(Wire, LogTextShowsSetFieldsButNoSecrets) {
  protocol::UserInfo user;
  user.set_name("Ajax \"the Great\"");
  user.mutable_alliance();
  for (int guide : {3, 1, 2}) user.add_guidelist(guide);
  for (int server : {9, 8}) user.add_title()->set_serverid(server);
  user.set_xsollatoken("secret");
  // Unset fields are left out, but the empty Alliance was set and appears as {}. List elements
  // keep the order in which they were added.
  EXPECT_EQ(toTable(user), R"({"Name":"Ajax \"the Great\"","Alliance":{},"Title":[{"ServerID":9},{"ServerID":8}],)"
                           R"("GuideList":[3,1,2],"XsollaToken":"***"})");
  protocol::SessionTokenInfo keys;
  keys.set_key1(12345);
  // A hidden number is printed as the text "***", just like a hidden string.
  EXPECT_EQ(toTable(keys), R"({"Key1":"***"})");
  EXPECT_FALSE(NewMessage("NoSuchMessage"));
}
}  // namespace
