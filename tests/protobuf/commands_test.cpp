#include <google/protobuf/descriptor.h>

#include "Enum/Cmd.h"

TEST(Commands, EveryOneNamesAMessageOfTheProtocol) {
  const auto* messages = google::protobuf::DescriptorPool::generated_pool();
  int named = 0;
  for (int command = 1; command <= GS_CHANGE_DELETE_TIME_TO_CENTER; ++command) {
    const std::string type = cmd_msgtable(command);
    if (type.empty()) continue;
    ++named;
    EXPECT_TRUE(messages->FindMessageTypeByName("protocol." + type)) << cmd_name(command) << " names " << type;
  }
  EXPECT_GT(named, 700);
  EXPECT_STREQ(cmd_msgtable(10), "");
}
