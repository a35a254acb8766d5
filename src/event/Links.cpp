/*
 * Reads the links of an event and turns a button into a shortcut, either to another event or to a
 * jump command.
 */
#include "event/Links.h"

#include "UISystem/UI.h"
#include "core/Jump.h"
#include "event/Event.h"

std::vector<std::string> Event_Links(const zgame::DataRow& row) {
  std::vector<std::string> links = Split(row.GetChar("Hyperlink"), ';');
  // Callers choose buttons by the number of links, so "event#305;" must count as one.
  std::erase(links, "");
  return links;
}

// Links to events have a type: "event#12", "gotoevent#12". Jump commands may also contain "event", but without a type:
// "opendanrenevent".
void Event_ShowLink(const Button& button, std::string_view link) {
  const size_t head = link.find('#');
  const bool toEvent = head != link.npos && link.substr(0, head).find("event") != link.npos;
  toEvent ? SetGotoEvent(button, link) : SetJumpBtn(button, link);
}

void SetGotoEvent(const Button& button, std::string_view link) {
  const std::vector<std::string> fields = Split(link, '#');
  const int type = fields.size() < 2 ? 0 : ToInt(fields[1]);
  // The button stays as it was, so callers hide it beforehand.
  if (!Event_HasEventByType(type) || !Event_Row(type)) return;
  button.setVisible(true);
  button.setTitleText(Event_GetNameByType(type));
  button.addTouchEventListener([type] { Event_GotoByType(type); });
}

void SetJumpBtn(const Button& button, std::string_view link) {
  button.setVisible(true);
  button.setTitleText(GetGameTextChar("LC_EVENT_EVENT_World_BOSS_7"));
  // The listener needs its own copy, because the text behind the view may be gone when the player
  // taps.
  button.addTouchEventListener([link = std::string(link)] { Util_JumpCmdStr(link); });
}
