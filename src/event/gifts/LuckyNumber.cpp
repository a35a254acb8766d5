/*
 * Shows a number draw with its prizes and its last winners. Two server answers feed it, and
 * `state` keeps both: one has the numbers and the prizes of each level, the other the winners.
 * Each handler stores its answer before it calls Event_Came, so that Paint and PaintWinners can
 * read it. Prize levels count from 0 and panels from 1, and the functions here convert between
 * them.
 */
#include "event/gifts/LuckyNumber.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "UISystem/PlayerIcon.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "event/EventPage.h"
#include "host/AccountData.h"
#include "outside/Chat.h"
#include "protobuf/draw2.pb.h"

namespace {
constexpr int kType = SOLO_EVENT_REDBAG, kLevels = 4;

struct State {
  Held<protocol::RedBagMsgResponse> luckInfo;
  Held<protocol::ResponseUserInfo> luckRankInfo;
} state;

// Shows zeros if no number has been drawn yet.
void ShowLastNumber(const Node& page) {
  constexpr size_t kDigits = 6;
  const std::string& number = state.luckInfo->lastluckn();
  // Writes one character per field from the left: "1234" fills the fields 1 to 4 and empties 5 and
  // 6. Characters after the sixth aren't shown.
  for (size_t i = 0; i < kDigits; ++i)
    Write(page, "Value" + std::to_string(i + 1), number.empty() ? "0" : i < number.size() ? number.substr(i, 1) : "");
}

// Players receive their numbers in the chat.
void GoToChat() {
  EventPage_Close(kType);
  UI_ClosePageLayerByName("UI/Event_all");
  Chat_Main_OpenMainWindow();
}

void ShowOwnNumber(const Node& page) {
  const std::string& number = state.luckInfo->lucknumber();
  Show(page, "Number", !number.empty());
  Say(page, "Number", "LC_EVENT_OneHundredServers_4", {number});
  Show(page, "Chat", number.empty());
  Say(UI_GetNode(page, "Chat"), "Text", "LC_EVENT_OneHundredServers_3");
  OnTouch(UI_GetNode(page, "Chat"), "Go", GoToChat);
}

void Paint(const EventPage& page) {
  UI_GetImageView(page, "Background").loadTexture("BG_100.png");
  Say(page, "Text1", "LC_EVENT_OneHundredServers_2");
  Say(page, "Text2", "LC_EVENT_OneHundredServers_1");
  Say(page, "PrizesTitle", "LC_COMMON_Bonus");
  ShowLastNumber(page);
  ShowOwnNumber(page);
  for (int panel = 1; panel <= kLevels; ++panel) {
    const Node prizes = UI_GetNode(page, "Prizes" + std::to_string(panel));
    // getLuckRewardTitle takes a level but getLuckReward a panel, so only the title needs the - 1.
    // Panel 1 has the title and the prizes of level 0.
    Write(prizes, "Title", getLuckRewardTitle(panel - 1));
    UI_ShowFirstItems(prizes, getLuckReward(panel), "");
  }
  // The winners are requested on touch, and Event_HandredRankOpen is handed over as the step after
  // the answer, because PaintWinners reads luckRankInfo.
  OnTouch(page, "Winners", [] {
    Event_Ask(kType, {AskFor(EVENT_REQUEST_LAST_INFO_RED_BAG_REQ, EVENT_LAST_INFO_RED_BAG_ACK)}, Event_HandredRankOpen);
  });
}

void PaintWinners(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_OneHundredServers_9");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "PrizeTitle", "LC_COMMON_Bonus");
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::AwardTerm& winner : state.luckRankInfo->awardslist()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    // A winner without an alliance gets no brackets: "#12 Name" instead of "#12 (ABC) Name".
    const std::string alliance = winner.legshortname().empty() ? "" : "(" + winner.legshortname() + ") ";
    Write(row, "Name", "#" + std::to_string(winner.serverid()) + " " + alliance + winner.playername());
    Write(row, "Prize", getLuckRewardTitle(winner.awardlevel()));
    Show(row, "Own", winner.playername() == GetAccountData().GetStringParam(Account::Name));
    CommUIFunc_SetPlayerAvatarAndFrame(UI_GetNode(row, "Portrait"), winner.usericon(), "", 0, 0);
  }
}
}  // namespace

ItemList getLuckReward(int panel) {
  const auto& levels = state.luckInfo->configinfo();
  // Searches by the level field, so the order of the levels in the message doesn't matter. A level
  // that isn't listed gives an empty list.
  const auto level = std::ranges::find(levels, panel - 1, &protocol::AwardsConfig::level);
  return level == levels.end() ? ItemList() : level->awardslist();
}

std::string getLuckRewardTitle(int level) {
  static constexpr Numbered<std::string_view, kLevels> rewardText{
      {"LC_EVENT_OneHundredServers_5", "LC_EVENT_OneHundredServers_6", "LC_EVENT_OneHundredServers_7",
       "LC_EVENT_OneHundredServers_8"}};
  // Level 0 reads index 1, and level 3 reads index 4, which equals kLevels.
  const std::string_view key = rewardText[level + 1];
  return key.empty() ? "" : GetGameTextChar(key);
}

// Opens nothing before the server's answer is here, because Paint reads the numbers and prizes
// from it.
void Event_HandredOpen() {
  if (Event_HasEventByType(kType) && Event_Row(kType) && state.luckInfo) EventPage_Open(kType);
}
void Event_HandredRankOpen() { EventPage_Open("UI/Event_100Server_rank", kType, PaintWinners); }

void Event_HandredOpenAck(Held<protocol::RedBagMsgResponse> info) {
  state.luckInfo = info;
  Event_Came(kType, EVENT_RED_BAG_ACK);
}
void Event_HandredRankOpenAck(Held<protocol::ResponseUserInfo> winners) {
  // Puts level 0 first, as on the main page. The sort is stable, so winners of the same level keep
  // the server's order.
  std::ranges::stable_sort(*winners.edit().mutable_awardslist(), {}, &protocol::AwardTerm::awardlevel);
  state.luckRankInfo = winners;
  Event_Came(kType, EVENT_LAST_INFO_RED_BAG_ACK);
}

MODULE(Events, LuckyNumber) {
  state = {};
  Event_Is(
      {kType},
      {.asks = {AskFor(EVENT_REQUEST_RED_BAG_REQ, EVENT_RED_BAG_ACK)}, .page = "UI/Event_100ServerMain", .paint = Paint});
  HANDLE(EVENT_RED_BAG_ACK, Event_HandredOpenAck);
  HANDLE(EVENT_LAST_INFO_RED_BAG_ACK, Event_HandredRankOpenAck);
}
