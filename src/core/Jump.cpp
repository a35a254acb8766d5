#include "core/Jump.h"

#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "UISystem/WorldMapJump.h"
#include "core/City.h"
#include "core/Module.h"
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
void Jump_On(std::string_view head, size_t leastFields, std::function<void(const JumpCommand&)> run) {
  (*heads)[std::string(head)] = {leastFields, std::move(run)};
}

void Util_JumpCmdStr(std::string_view text) {
  if (text.empty()) return;
  const JumpCommand command(text);
  const std::string head = Lower(command.text(1));
  const auto row = heads->find(head);
  if (row == heads->end()) return zgame::Log("cmdHead not find = " + head);
  if (command.size() >= row->second.m_leastFields) row->second.m_run(command);
}

// A link in a rich text. Command 1 goes to a tile of the world map: "1##120#340".
void Hyperlinkcmd_Callback(const std::string& parameter) {
  if (parameter.empty()) return;
  const JumpCommand command(parameter);
  zgame::Log("--------Hyper link Cmds: " + command.text(1));
  if (ToNumber(command.text(1)) == 1 && command.size() >= 4) {
    CommUIFunc_JumpToWorldMap(command.number(3), command.number(4));
  }
}

MODULE(Core, Jump) {
  Jump_On("comebackcity", [] { UI_CloseAllPageLayerByZOrder(); });
  Jump_On("showtips", 1, [](const JumpCommand& command) { TipsManager_ShowTips(GetGameTextChar(command.text(2))); });
  Jump_On("focusbuildingmenu", 2, [](const JumpCommand& command) { Util_FocusMCBuildMenu(command.number(2)); });
}
