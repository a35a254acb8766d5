#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Runs a jump command: a text in a game table that opens a page or shows a place. It has a head and arguments, such as
// "openherohall" or "chapter#2".
void Util_JumpCmdStr(std::string_view command);

// The fields of a jump command, starting at 1. Field 1 is the head. A missing field reads as "" and 0.
class JumpCommand {
 public:
  explicit JumpCommand(std::string_view text);
  size_t size() const { return m_fields.size(); }
  std::string text(size_t field) const { return field <= m_fields.size() ? m_fields[field - 1] : ""; }
  int number(size_t field) const;

 private:
  std::vector<std::string> m_fields;
};

// Registers what commands with this head do. `head` must be lowercase. Commands with fewer than `leastFields` fields have no
// effect:
//   Jump_On("openherohall", [] { Hero_Hall_Open(); });
//   Jump_On("showtips", 1, [](const JumpCommand& command) { Tip(command.text(2)); });
void Jump_On(std::string_view head, std::function<void()> run);
void Jump_On(std::string_view head, size_t leastFields, std::function<void(const JumpCommand&)> run);
