/*
 * Looks up the message type of each command number among the generated protobuf messages.
 */
#include <google/protobuf/descriptor.h>

#include "Enum/Cmd.h"

TEST(Commands, EachMessageTypeExists) {
  const auto* messages = google::protobuf::DescriptorPool::generated_pool();
  int checked = 0;
  for (int command = 1; command <= GS_CHANGE_DELETE_TIME_TO_CENTER; ++command) {
    const std::string type = cmd_msgtable(command);
    if (type.empty()) continue;
    ++checked;
    EXPECT_TRUE(messages->FindMessageTypeByName("protocol." + type))
        << cmd_name(command) << " has the unknown message type " << type;
  }
  // Guards against a table without types, with which the loop would pass unchecked.
  EXPECT_GT(checked, 700);
  EXPECT_STREQ(cmd_msgtable(10), "");
}
