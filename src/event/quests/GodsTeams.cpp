/*
 * Paints the gods' panel and carries the requests behind it. Event_GodsVSHumansRefresh2 shows
 * either the list of possible partners or the existing team, depending on the data from
 * GodsVSHumans_Sides. A touched invitation stores its captain and asks for the team's details; the
 * answer opens a page whose button sends the request to join. Choosing a partner and joining share
 * one pending request, and both answers end in GodsVSHumans_Ask, which fetches the sides again.
 * The sides and the quest list must both have arrived before the panel is painted.
 */
#include "Enum/Chat.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Send.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventData.h"
#include "event/Rewards.h"
#include "event/quests/GodsVSHumans.h"
#include "host/AccountData.h"
#include "login/UserInfo.h"
#include "outside/Chat.h"
#include "outside/ChatWindow.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/grouparena3.pb.h"

// The gods' side, where two players form a team. A player chooses a partner from a list, or shares an invitation in a chat.
namespace {
constexpr char kShare[] = "UI/Event_GodsVSHumans_Share", kJoin[] = "UI/PersonArena_SignUp";

struct State {
  int64_t m_captain = 0;  // the player whose invitation was opened last
  // The first belongs to the request for a team's details. The second is shared by choosing a
  // partner and by joining, so the answers to both can be handled alike.
  Wanted m_teamRequest, m_joinRequest;
} state;

int64_t Self() { return GetAccountData().GetPlayerUserID(); }
// Dereferences the stored list, so call it only once the quests have arrived. The event's
// registration asks for them along with the sides.
const protocol::TurntableQuestList& Quests() { return *Event_Data(SOLO_EVENT_MAN_AND_GOD).quests; }

// The order of the two players depends on the request. Who chooses a partner is the captain; who
// accepts an invitation is the partner, and the inviter is the captain.
void AskForTeam(CommandOf<protocol::AmgTeam> request, int64_t captain, int64_t partner) {
  protocol::AmgTeam team;
  team.set_captain(captain);
  team.set_teamuser(partner);
  Request(request, team, state.m_joinRequest);
}

// Opens the page that shares an invitation, if the player has the item for it.
void Invite() {
  const ItemList price = GetItemList(GetConstText("Man_And_God_UseItem"));
  // Only the first item of the price counts, and an empty price lets everyone through. With a
  // price of 2, a player who owns 1 gets the tip, and one who owns 2 gets the page. Nothing is
  // deducted here.
  if (!price.empty() && Util_GetItemCount(price[0].id) < price[0].count) return Tip("LC_ALERT_ITEM_NOT_ENOUGH");
  Event_GodsVSHumansShareOpen();
}

// Sends the partner a reminder in the chat, at most once in ten minutes.
void Remind() {
  // In milliseconds, as the sum with the server time requires: 600,000. After a reminder at
  // 1,000,000, the next is refused up to 1,599,999 and allowed from 1,600,000.
  constexpr int64_t kPause = 10 * 60 * 1000;
  const protocol::TeamInfo& team = GodsVSHumans_Sides().team();
  if (!team.has_teamuser()) return;
  const std::string last = GetGameRecordConf(RecordKey::gad_chat_limit);
  if (!last.empty() && GetCurrServerTime() < ToInteger(last) + kPause) return Tip("LC_EVENT_ManAndGod_God_8");
  // The time is recorded only after the message was sent, so a failed attempt does not start the
  // pause.
  if (!Chat_Send({.player = team.teamuser().userid()}, GetGameTextChar("LC_EVENT_ManAndGod_God_text1"))) return;
  SetGameRecordConf(RecordKey::gad_chat_limit, GetCurrServerTime());
  SaveGameRecord();
  Tip("LC_MAIL_Mail_inbox_sent");
}

void PaintChoice(const Node& panel) {
  Say(panel, "PlayersTitle", "LC_ALLIANCE_alliance_applicationAndinvite2");
  Say(panel, "Invite", "LC_ALLIANCE_Create_button_title_invite");
  const ItemList price = GetItemList(GetConstText("Man_And_God_UseItem"));
  Write(panel, "Owned", std::to_string(price.empty() ? 0 : Util_GetItemCount(price[0].id)));
  OnTouch(panel, "Invite", Invite);
  const ListView list = UI_GetListView(panel, "List");
  // Painting happens repeatedly on the same page. Without this, each pass would add the same
  // players again.
  list.removeAllItems();
  for (const protocol::AmgPlayer& player : GodsVSHumans_Sides().selectteamuser()) {
    const Layout row = UI_AddRow(list, UI_GetNode(panel, "Player"));
    Write(row, "Name", player.username());
    Say(row, "Choose", "LC_ALLIANCE_alliance_applicationAndinvite5");
    // The id is copied into the action, because the player belongs to an answer that a newer one
    // can replace while the row is still on screen.
    OnTouch(row, "Choose", [id = player.userid()] { AskForTeam(MAG_TEAM_REQ, Self(), id); });
  }
}

void PaintTeam(const Node& panel) {
  const protocol::TeamInfo& team = GodsVSHumans_Sides().team();
  Say(panel, "OwnTitle", "LC_EVENT_ManAndGod_God_6");
  Say(panel, "OtherTitle", "LC_EVENT_ManAndGod_God_7");
  Say(panel, "RemindTitle", "LC_EVENT_ManAndGod_God_8");
  // No index is passed, so only the first task of each list is shown. A row whose list is empty is
  // hidden.
  GodsVSHumans_ShowTask(UI_GetNode(panel, "Own"), team.teamtasklistself());
  GodsVSHumans_ShowTask(UI_GetNode(panel, "Other"), team.teamtasklistother());
  Say(panel, "Remind", "LC_EVENT_ManAndGod_God_9");
  OnTouch(panel, "Remind", Remind);
  UI_ShowPeriod(UI_GetNode(panel, "Begins"), 0, team.teamstarttime(), "LC_EVENT_Halloween_8");
}
}  // namespace

void Event_GodsVSHumansRefresh2(const Page& page) {
  if (!page) return;
  const Node panel = UI_GetNode(page, "Gods");
  Say(panel, "InfoTitle", "LC_EVENT_LuckyCard_Info_Title");
  Say(panel, "Info", "LC_EVENT_ManAndGod_God_1");
  Say(panel, "TeamTitle", "LC_EVENT_ManAndGod_God_2");
  Say(panel, "Points", "LC_EVENT_ManAndGod_God_3", {Quests().curpoint()});
  // Any status other than 0 counts as having a team. Exactly one of the two panels is visible, and
  // only that one is painted.
  const bool hasTeam = GodsVSHumans_Sides().teamtaskstatus() != 0;
  Show(panel, "Choice", !hasTeam);
  Show(panel, "Team", hasTeam);
  hasTeam ? PaintTeam(UI_GetNode(panel, "Team")) : PaintChoice(UI_GetNode(panel, "Choice"));
}

// Builds one row for each chest of the quest list, with the chest's points in the caption and its
// items as the reward.
void Event_GodsVSHumansTeamRewardsOpen() {
  std::vector<RewardRow> rows;
  for (const protocol::ProChest& chest : Quests().chests())
    rows.push_back(
        {"", GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_ManAndGod_God_5"), {chest.point()}), chest.items()});
  RewardList_Open("LC_EVENT_ManAndGod_God_4", rows);
}

// ---- Invitations

void Event_GodsVSHumansShareOpen() {
  const Page page = UI_OpenPage(kShare);
  Say(page, "Title", "share");
  // Binds a button to an action and then closes the page. The action is captured by value, since
  // the touch comes long after this function has returned.
  const auto share = [&](Control button, std::string_view caption, Action run) {
    Say(page, button, caption);
    OnTouch(page, button, [run] {
      run();
      UI_ClosePageLayerByName(kShare);
    });
  };
  // Returns an action rather than sharing at once. It keeps its own copy of the channel, and the
  // player's id is looked up only on the touch.
  const auto into = [](int channel) {
    return [channel] { Chat_Helper_ShareManAndGodTeamInvideInfo2Public(channel, "", Self()); };
  };
  share("World", "LC_CHAT_Button_nations", into(CHAT_CHANNEL_TYPE_WORLD));
  share("Alliance", "LC_CHAT_Button_alliance", into(CHAT_CHANNEL_TYPE_CLUB));
  // An alliance id of 0 means that there is no alliance chat to share in, so the button is
  // disabled.
  UI_GetButton(page, "Alliance").setEnabled(g_SimpleAllianceInfo->allianceid() != 0);
  share("Faith", "LC_CHAT_ChatRoom_channel_11", into(CHAT_CHANNEL_TYPE_PARLIAMENT));
  share("Other", "LC_CHAT_ChatRoom_paging",
        [] { Chat_Share_OpenWindow("", {.kind = GROUP_MAN_AND_GOD_CHAT_NTF, .subject = std::to_string(Self())}); });
}

void Event_GodsVSHumansSetTeamMasterID(int64_t captain) { state.m_captain = captain; }

void Event_GodsVSHumansTeamDetailOpen(const protocol::GetGroupArenaTeamDetailAck& team) {
  const Page page = UI_OpenAnew(kJoin, "LC_EVENT_Team_details");
  for (const protocol::GroupArenaSimpleUserInfo& member : team.memberinfo()) {
    const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Member"));
    CommUIFunc_SetPlayerAvatar(member.userid(), member.icon(), member.avatar(), UI_GetImageView(row, "Portrait"));
    Write(row, "Name", member.name());
    Write(row, "Power", Whole(member.power()));
    for (const char* control : {"ScoreIcon", "Score"}) Show(row, control, false);
  }
  Say(page, "Join", "LC_COMMON_Join");
  // The captain is copied when the page opens. An invitation touched later changes the state, but
  // not whom this button joins.
  OnTouch(page, "Join", [captain = state.m_captain] {
    AskForTeam(MAG_SHARE_JOIN_REQ, captain, Self());
    UI_ClosePageLayerByName(kJoin);
  });
}

// Opens the page only if Answered confirms the pending request for details.
void Event_GodsVSHumansTeamDetailAck(const protocol::GetGroupArenaTeamDetailAck& team) {
  if (Answered(state.m_teamRequest)) Event_GodsVSHumansTeamDetailOpen(team);
}
// The new team is not worked out from the answer. The sides are requested again, and they bring
// the partner and both tasks.
void Event_GodsVSHumansTeamChooseAck() {
  if (Answered(state.m_joinRequest)) GodsVSHumans_Ask();
}
void Event_GodsVSHumansTeamAck() { Event_GodsVSHumansTeamChooseAck(); }

MODULE(Events, GodsTeams) {
  // The reset comes before Await_Outside receives the request, because a later reset would
  // overwrite it.
  state = {};
  Await_Outside(MAG_GET_TEAM_DETAIL_REQ, state.m_teamRequest);
  HANDLE(MAG_GET_TEAM_DETAIL_ACK, Event_GodsVSHumansTeamDetailAck);
  HANDLE(MAG_TEAM_ACK, Event_GodsVSHumansTeamChooseAck);
  HANDLE(MAG_SHARE_JOIN_ACK, Event_GodsVSHumansTeamAck);
  Chat_OnMessageTouched(GROUP_MAN_AND_GOD_CHAT_NTF, [](const zgame::ChatMessage& message) {
    // The captain must be stored first: the next line sends it, and the details page later reads
    // it for its button.
    Event_GodsVSHumansSetTeamMasterID(message.about<zgame::TeamInvitation>().team);
    Request(MAG_GET_TEAM_DETAIL_REQ, state.m_captain, state.m_teamRequest);
  });
}
