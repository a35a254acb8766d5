/*
 * Keeps a table from command heads to functions and runs the function that matches a command text.
 * Jump_On fills the table, and Util_JumpCmdStr splits a text at '#', looks up its head and passes
 * on all fields.
 */
#include "core/Jump.h"

#include "core/Number.h"
#include "core/Text.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/calls.h"

namespace {
struct Row {
  size_t m_leastFields = 1;
  std::function<void(const JumpCommand&)> m_run;
};
Kept<std::map<std::string, Row, std::less<>>> heads;

// Changes only the letters A to Z, so other bytes, such as those of UTF-8 text, stay as they are.
std::string Lower(std::string text) {
  for (char& c : text) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
  return text;
}
}  // namespace

JumpCommand::JumpCommand(std::string_view text) : m_fields(Split(text, '#')) {}
int JumpCommand::number(size_t field) const { return ToInt(text(field)); }

void Jump_On(std::string_view head, std::function<void()> run) {
  Jump_On(head, 1, [run = std::move(run)](const JumpCommand&) { run(); });
}
// A second registration for the same head replaces the first.
void Jump_On(std::string_view head, size_t leastFields, std::function<void(const JumpCommand&)> run) {
  (*heads)[std::string(head)] = {leastFields, std::move(run)};
}

void Util_JumpCmdStr(std::string_view text) {
  if (text.empty()) return;
  const JumpCommand command(text);
  // Only the lookup ignores case: "Chapter#2" finds "chapter", but the function still gets the
  // fields as written.
  const std::string head = Lower(command.text(1));
  const auto row = heads->find(head);
  if (row == heads->end()) return zgame::Log("Unknown jump command: " + head);
  if (command.size() >= row->second.m_leastFields) row->second.m_run(command);
}
