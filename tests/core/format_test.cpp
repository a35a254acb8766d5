#include <cstdio>

#include "support/Game.h"

namespace {
std::string Output(const std::string& command) {
  std::string output;
  FILE* const run = popen(command.c_str(), "r");
  // An int can tell EOF from the byte 0xFF, which a char could not.
  for (int letter; run && (letter = std::getc(run)) != EOF;) output += static_cast<char>(letter);
  if (run) pclose(run);
  return output;
}
}  // namespace

TEST(Sources, AreFormattedWithClangFormat) {
  const std::string version = Output("clang-format --version 2>&1");
  // Other versions format some lines differently.
  if (version.find("version 14.") == version.npos) GTEST_SKIP() << "This test needs clang-format 14, but found " << version;
  const std::string unformatted = Output(
      "find src tests bench -name '*.cpp' -o -name '*.h' | xargs -P 4 -n 50 clang-format -n --ferror-limit=1 2>&1 |"
      " sed -n 's/:.*-Wclang-format-violations.*//p' | sort -u");
  EXPECT_EQ(unformatted, "") << "Run clang-format -i on these files";
}
