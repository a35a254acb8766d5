/*
 * Stands in for the device by storing what the game and the platform tell each other. Commands
 * from the game collect in m_sent, where Platform_TakeCommands picks up the new ones. Answers wait
 * in m_responses until Platform_Poll passes them to the game. Opening an address or ending the
 * application is only recorded, for the caller to look up.
 */
#include "host/Platform.h"

#include "host/Cjson.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/calls.h"

namespace zgame {
namespace {
Cjson FirstFacts() {
  Cjson facts = Cjson::Create();
  facts.SetValueStr("deviceID", "practice-device");
  facts.SetValueStr("adid", "");
  facts.SetValueStr("osversion", "12");
  facts.SetValueStr("brand", "practice");
  facts.SetValueStr("bundleID", "practice.game");
  facts.SetValueStr("nettype", "2");
  facts.SetValueStr("country", "US");
  return facts;
}

struct Device {
  Cjson m_facts = FirstFacts();
  std::vector<std::string> m_sent, m_opened, m_responses;
  size_t m_taken = 0;  // how many commands of m_sent Platform_TakeCommands has returned
  bool m_ended = false;
};
Kept<Device>& State() {
  static Kept<Device> device;
  return device;
}

std::string WithoutSecrets(const std::string& text) {
  Cjson json = Cjson::Create(text);
  // Only keys that the command contains are masked; the others aren't added, so the log shows
  // which fields were really there.
  for (const char* key : {"IDToken", "AuthCode", "xsolla", "GooglePayPurchaseToken", "Receipt"})
    if (json.FindValue(key)) json.SetValueStr(key, "***");
  return json.toString();
}
}  // namespace

void sendJsonCmdToPlatForm(const std::string& json) {
  const std::string command = Cjson::Create(json).GetValueStr("cmd");
  if (command != "querySku" && command != "XsollaqueryPrice")  // these contain a long list of packs
    Log("==== sendJsonCmdToPlatForm " + WithoutSecrets(json));
  constexpr size_t kKept = 1000;  // only the latest commands are read
  std::vector<std::string>& sent = State()->m_sent;
  if (sent.size() >= kKept) {
    sent.erase(sent.begin(), sent.begin() + kKept / 2);
    // m_taken counts from the front of the list, so it has to shrink with it: 700 becomes 200. The
    // minimum keeps the unsigned value from wrapping, so 300 becomes 0.
    State()->m_taken -= std::min(State()->m_taken, kKept / 2);
  }
  sent.push_back(json);
}

std::string getJsonInfoFromPlatForm() { return State()->m_facts.toString(); }

void openURL(const std::string& address) {
  Log("Opened " + address.substr(0, address.find('?')));  // the rest may contain a payment token
  State()->m_opened.push_back(address);
}

void EndApplication() { State()->m_ended = true; }
bool HasApplicationEnded() { return State()->m_ended; }

void Platform_SetFact(std::string_view key, std::string_view value) {
  if (!State()->m_facts) State()->m_facts = Cjson::Create();
  State()->m_facts.SetValueStr(key, value);
}

void Platform_Answer(const std::string& json) { State()->m_responses.push_back(json); }
const std::vector<std::string>& SentPlatformCommands() { return State()->m_sent; }
std::vector<std::string> Platform_TakeCommands() {
  const std::vector<std::string>& sent = State()->m_sent;
  // The exchange returns the old count and marks everything as taken. With 7 commands, 5 of them
  // taken, this copies the last 2, and the next call returns none unless more were sent.
  return {sent.begin() + static_cast<ptrdiff_t>(std::exchange(State()->m_taken, sent.size())), sent.end()};
}
const std::vector<std::string>& OpenedAddresses() { return State()->m_opened; }

void Platform_Poll() {
  // The list is emptied before the loop. An answer that is added while a command is handled goes
  // into the new list and waits for the next poll, without disturbing this loop.
  for (const auto& json : std::exchange(State()->m_responses, {})) Gamelogic_dealCmdInMainThread(json);
}

}  // namespace zgame
