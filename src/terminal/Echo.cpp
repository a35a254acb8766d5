#include "terminal/Echo.h"

#include <algorithm>
#include <ranges>
#include <set>
#include <tuple>

#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "gamestate/Reconnect.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "protobuf/login.pb.h"

namespace terminal {
using practice::Practice, practice::Said;

namespace {
constexpr double kFrame = 0.1;
constexpr double kMostTravelTime = 10;  // seconds to load another scene
constexpr double kEffectTime = 1.5;     // seconds in which a response must show its effects

// Messages that may always have an effect, even if no request is pending. A request is in this list if its common response
// may have an effect, or if the game may send it at any time.
const std::map<int, const char*> kMayAlwaysAct = {
    // Something is complete, and the game shows it.
    {BUILD_COMPLETE_NTF, "a building is complete"},
    {EQUIPMENT_COMPLETE_NTF, "a piece of gear is forged"},
    {RUNE_CHG_NTF, "a rune is composed"},
    {TROOP_TRAIN_NTF, "soldiers are trained"},
    // The player sees it in every scene.
    {MAP_NOTICE, "a notice scrolls across the screen"},
    {ROUGE_GET_NEW_AWARD_NTF, "the dungeon run has won a reward"},
    {SYNC_CHANGE_MISC, "received items pop up"},
    {SYNC_RES_NTF, "spent resources count down"},
    // The army sets out with a sound. A march has no other response.
    {MARCH_REQ, "an army sets out"},
    {RALLY_REQ, "a rally starts"},
    // The city has moved or has other enemies, so the game changes or refreshes the map.
    {AWESOME_RELOCATE_ACK, "relocation to another kingdom"},
    {RELOCATE_CITY_NTF, "relocation to another tile"},
    {SYNC_ZVZ_INFO_NTF, "the enemy kingdoms have changed"},
    // The game sends a request.
    {CHAT_ROOMS_NTF, "requests the messages of the chat rooms"},
    {CHAT_TOKEN_NTF, "connects to the chat"},
    {EVENT_LIST_NTF, "requests the state of the arena season"},
    {IAP_LIST_REQ, "requests the current packs"},
    {MONUMENT_REINFORCE_SYNC_NTF, "ends the updates of a garrison that no page shows"},
    {ROUGE_FIGHT_NTF, "requests the state of the dungeon run"},
    {TURNTABLE_QUEST_REWARD_REQ, "claims a finished quest in the background"},
    {UNREAD_MAIL_COUNT_NTF, "requests the new mails"},
};

// A common response is recognized by its request. The reason for a refusal is always shown.
bool MayAlwaysAct(const Said& answer) {
  if (answer.command != COMMON_ACK) return kMayAlwaysAct.contains(answer.command);
  protocol::CommonAckInfo common;
  common.ParsePartialFromString(answer.body);
  return common.code() > 0 || kMayAlwaysAct.contains(answer.request);
}

int State() { return GetGameLogicManager().GetCurrentStateType(); }

std::multiset<std::string> OpenPages() {
  std::multiset<std::string> pages;
  for (const Page& page : GetUIManager().GetPages())
    // This page may open at any time: it points at the next task if the player is idle.
    if (page.getName() != "UI/ui_guide_Focus") pages.insert(page.getName());
  return pages;
}
}  // namespace

Echo::Echo(Practice& server, std::function<void(double seconds)> frame) : m_server(server), m_frame(std::move(frame)) {
  StartRecording();
}

void Echo::StartRecording() {
  m_server.onAnswer = [this](Said answer) {
    // After a logout, earlier requests get no more responses.
    if (answer.request == LOGIN_REQ && !Gamelogic_GetIsQuickReconnect()) m_answers.clear();
    if (answer.request == LOGIN_REQ || answer.request == ENTER_CITY_PRE_REQ || MayAlwaysAct(answer)) return;
    std::erase_if(m_answers, [&](const Said& before) {
      return std::tie(before.request, before.question, before.command) ==
             std::tie(answer.request, answer.question, answer.command);
    });
    m_answers.push_back(std::move(answer));
  };
}

void Echo::RunFrames(double seconds) {
  for (; seconds > 0; seconds -= kFrame) m_frame(kFrame);
}

void Echo::ReturnToCity() {
  m_server.arrivals.clear();
  UI_CloseAllPageLayerNoExcept();
  const auto isOut = [] { return State() != enGameState_WildMap && State() != enGameState_MainCity; };
  for (double passed = 0; isOut() && passed < kMostTravelTime; passed += kFrame)
    m_frame(kFrame);  // another scene may still be loading
  if (State() == enGameState_WildMap) MainMenuBar_SwitchToMCState();
  else if (State() != enGameState_MainCity) Gamelogic_Logout();
  for (int i = 0; i < 600 && State() != enGameState_MainCity; ++i) {
    m_frame(kFrame);
    if (const Page splash = UI_GetPageLayerByName("UI/ui_splash")) zgame::Screen_Tap(UI_GetNode(splash, "Enter"));
  }
  RunFrames(1);
  UI_CloseAllPageLayerNoExcept();
  MainMenuBar_OpenMainMenuBarForState(State());
  RunFrames(0.5);
  m_server.arrivals[Practice::kAnyAnswer] = {};  // loses notifications, because they would look like effects of the response
  m_server.arrivals[TIME_NTF] = {0};
}

std::string Echo::EffectsOf(const Said& answer) {
  const std::multiset<std::string> open = OpenPages();
  const int scene = State(), server = GetAccountData().GetCurrentViewServerID();
  const size_t sent = zgame::SentRequests().size(), noted = zgame::Notes().size();
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(answer.command, answer.body);
  std::set<std::string> effects;
  for (double passed = 0; passed < kEffectTime; passed += kFrame) {
    const std::multiset<std::string> now = OpenPages();
    for (const std::string& page : now)
      if (now.count(page) > open.count(page)) effects.insert("opens " + page);
    m_frame(kFrame);
  }
  for (size_t i = sent; i < zgame::SentRequests().size(); ++i)
    if (const int command = zgame::SentRequests()[i].command; command != TIME_REQ && !kMayAlwaysAct.contains(command))
      effects.insert("sends " + std::string(cmd_name(command)));
  for (size_t i = noted; i < zgame::Notes().size(); ++i)
    if (zgame::Notes()[i].starts_with("play")) effects.insert(zgame::Notes()[i]);
  if (State() != scene || GetAccountData().GetCurrentViewServerID() != server)
    effects.insert("changes the scene or the kingdom in view");
  std::string all;
  for (const std::string& effect : effects) all += (all.empty() ? "" : ", ") + effect;
  return all;
}

std::string Echo::Repeat() {
  if (m_answers.empty()) return "";  // for example if the game uses another server
  m_server.onAnswer = {};
  zgame::KeepSentRequests();
  ReturnToCity();
  std::string all;
  // The latest first: the state that they describe is still current.
  for (const Said& answer : std::exchange(m_answers, {}) | std::views::reverse) {
    const std::string effects = EffectsOf(answer);
    if (effects.empty()) continue;
    all += std::string(cmd_name(answer.command)) + " to " + cmd_name(answer.request) + ": " + effects + "\n";
    ReturnToCity();
  }
  m_server.arrivals.clear();
  StartRecording();
  return all;
}

}  // namespace terminal
