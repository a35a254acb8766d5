#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A jump command, as the game's tables hold them to tell the player where to go next: a head and its arguments, such as
// "openherohall", "chapter#2" or "showtips#LC_COMMON_Ok".
void Util_JumpCmdStr(std::string_view command);

// Its fields, counted from 1. The head is the first; one that is missing reads "" and 0.
class JumpCommand {
 public:
  explicit JumpCommand(std::string_view text);
  size_t size() const { return m_fields.size(); }
  std::string text(size_t field) const { return field <= m_fields.size() ? m_fields[field - 1] : ""; }
  int number(size_t field) const;

 private:
  std::vector<std::string> m_fields;
};

// A feature says as it loads what its heads do. A command with fewer fields than it needs does nothing:
//   Jump_On("openherohall", [] { Hero_Hall_Open(); });
//   Jump_On("openchat", 2, [](const JumpCommand& command) { Chat_Open(command.number(2)); });
void Jump_On(std::string_view head, std::function<void()> run);
void Jump_On(std::string_view head, size_t leastFields, std::function<void(const JumpCommand&)> run);
