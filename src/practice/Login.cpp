/*
 * Connects a session with a role and sends the game its starting state; also handles the player's
 * name, god, list of roles and reward for binding the account. A login token leads to a role,
 * other sessions of that role are closed, and the first batch of messages follows. When the game
 * then enters the city, it gets the bonuses again and the end mark of the second batch. The other
 * handlers work on session.role, so they need a login first. Deleting a role only sets a deadline,
 * which the list and the recovery of roles both check.
 */
#include "practice/Login.h"

#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/ErrorCode.h"
#include "Enum/God.h"
#include "Enum/Login.h"
#include "host/Clock.h"
#include "host/Connection.h"
#include "practice/Bonuses.h"
#include "practice/Chat.h"
#include "practice/City.h"
#include "practice/Help.h"
#include "practice/Misc.h"
#include "practice/Purse.h"
#include "practice/Research.h"
#include "practice/Sea.h"
#include "practice/Session.h"
#include "practice/StoreMove.h"
#include "practice/TopBattle.h"
#include "protobuf/account2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/server.pb.h"

namespace practice {

bool& HasBound(Role& role) { return role.records.Of<bool>("hasBound"); }

namespace {
// In milliseconds, like DeviceTime, to which it is added: 604,800,000.
constexpr int64_t kDeletedRoleKept = 7 * 24 * 3600 * 1000LL;

void SendTime(Session& session) {
  protocol::TimeNtfInfo time;
  time.set_t(zgame::DeviceTime());
  session.Send(TIME_NTF, time);
}

// The ID of the current god is 0 until the player has chosen one. The recommendation is the same
// for all players and doesn't depend on that choice.
void SendTemple(Session& session) {
  protocol::TempleInfo temple;
  temple.set_id(session.role->god);
  temple.set_isnewbee(session.role->isNew);
  temple.set_recommendid(enGodAthena);
  for (int god = 1; god <= enGodCount; ++god) {
    protocol::SimpleGod& entry = *temple.add_list();
    entry.set_godid(god);
    entry.set_status(god == enGodAthena ? GOD_STATUS_RECOMMEND : GOD_STATUS_NORMAL);
  }
  session.Send(TEMPLE_INFO_NTF, temple);
}

// True if the talents have changed with the god, until the player has seen it.
bool& TalentsChanged(Role& role) { return role.records.Of<bool>("talentsChanged"); }
void MarkTalentsSeen(Session& session) { TalentsChanged(*session.role) = false; }

// The first choice is free. Each later change takes one item and marks the talents as changed. All
// refusals come before the first change, so a refused request costs nothing.
void ChooseGod(Session& session, const protocol::FaithInfoReq& request) {
  constexpr int kCall = 716;  // an item; the first god costs nothing
  Role& role = *session.role;
  if (request.id() < 1 || request.id() > enGodCount) return session.Acknowledge(SET_FAITH_REQ, ErrorCode::USER_ID_ERROR);
  if (role.god == request.id()) return session.Refuse(SET_FAITH_REQ, "Your city already believes in this god.");
  if (role.god && !role.ItemAmount(kCall)) return session.Refuse(SET_FAITH_REQ, "You need a call of another god.");
  // role.god still holds the old god here. It may only be replaced after this block, or the first
  // choice would be charged too.
  if (role.god) {
    GiveItem(session, kCall, -1);
    TalentsChanged(role) = true;
    // Sends the mark that was just set, which AddMisc puts into the message, so the mark has to
    // come first.
    SendMisc(session);
  }
  role.god = request.id();
  SendTemple(session);
  SendChatToken(session);  // enters the chat of the new faith
  session.Acknowledge(SET_FAITH_REQ, 0);
}

// Returns the switch that decides whether a new player sees the trailer or the opening story.
protocol::ClientSwitchNtf Switches(Welcome welcome) {
  protocol::ClientSwitchNtf switches;
  protocol::ClientSwitchInfo& trailer = *switches.add_switchinfo();
  trailer.set_switchkey(CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN);
  trailer.set_switchvalue(welcome == Welcome::Trailer ? CLIENT_SWITCH_VALUE_OPEN : CLIENT_SWITCH_VALUE_CLOSE);
  return switches;
}

// Sends the first login batch: everything that the game needs before it shows the city. CLIENT_CONFIG_NTF must be the last
// message.
void SendFirstBatch(Session& session) {
  Role& role = *session.role;
  session.Send(SESSION_TOKEN_NTF, protocol::SessionTokenInfo());
  SendTime(session);
  session.Send(LOGIN_ACK, role.user);
  protocol::SyncServerConf rates;
  for (int troopType = 0; troopType < 4; ++troopType) {
    rates.add_rpgattackrate(100);
    rates.add_rpgdefencerate(100);
  }
  session.Send(SYNC_SERVER_CONFIG, rates);
  protocol::ConfigToClientInfo config;
  config.set_usenewgamedate(true);  // opens the newer page for sending armies
  session.Send(CONFIG_TO_CLIENT_NTF, config);
  session.Send(SYNC_CLIENT_SWITCH_NTF, Switches(session.practice.world.welcome));
  session.Send(SHARE_OPEN_NTF, protocol::ShareOpenInfo());
  SendTemple(session);
  session.Send(SYNC_RES_NTF, role.resources);
  session.Send(BUILDING_NTF, role.buildings);
  session.Send(BUILD_PROG_NTF, BuildsOf(role));
  session.Send(UPGRADE_RESEARCH_NTF, ResearchUnderWay(role));
  SendHelps(session);
  session.Send(TROOP_NTF, role.troops);
  session.Send(USER_ITEMS_NTF, role.items);
  SendBonuses(session);
  session.Send(USER_MAP_NTF, protocol::UserMapInfo());
  SendMisc(session);
  // The other modules add their login messages here, after the basic state and still before the
  // message that closes the batch.
  for (const auto send : session.answers.atLogin) send(session);
  session.Send(CLIENT_CONFIG_NTF, protocol::ClientConfigInfo());
}

// Only one device at a time can play a role.
void DisconnectOtherDevices(const Session& session) {
  for (const std::shared_ptr<Session>& other : session.practice.sessions()) {
    // Sessions share the role object, so equal pointers mean the same role. The new session
    // already has its role at this point and must be skipped, or it would disconnect itself.
    if (other.get() == &session || other->role != session.role) continue;
    protocol::KickConnection kick;
    kick.set_action(CONNECT_KICK_ACTION_REPEAT_LOGIN);
    other->Send(CONNECT_KICK_NTF, kick);
    // Without a role, this session no longer counts as one of the player's while its connection is
    // still closing. The kick message has to be sent before that.
    other->role = nullptr;
    other->connection->CloseWhenSent();
  }
}

// Shows the city's current state to all players.
void ShowCity(const Session& session) {
  const protocol::UserInfo& user = session.role->user;
  ShowTile(session.practice, user.locationserverid(), {user.xpos(), user.ypos()});
}

// An unknown token is refused before anything changes. After that the order matters: the role is
// set first, because the steps below work on it, and the batch is sent once the role is up to
// date.
void Login(Session& session, const protocol::LoginInfo& request) {
  World& world = session.practice.world;
  const auto token = world.tokens.find(request.token());
  if (token == world.tokens.end()) return session.Acknowledge(LOGIN_REQ, ErrorCode::USER_LOGIN_ERROR, "Please log in again");
  session.role = &world.roles.at(token->second);
  DisconnectOtherDevices(session);
  // The first batch contains the buildings and the research under way, so both steps run before
  // it.
  City_Step(session);
  Research_Step(session);
  session.role->user.set_seapvpserverid(kSeaServer);
  session.role->user.set_topbattleserverid(kTopBattleServer);
  SetTemple(*session.role);
  TellOfStoreMove(*session.role);
  SendFirstBatch(session);
  // Comes last, when this session has a role and has received its first batch.
  ShowCity(session);
}

// Answers the game's request to enter the city, which follows the first batch.
void EnterCity(Session& session) {
  session.role->lastPlayed = zgame::DeviceTime();
  SendBonuses(session);  // at the login, the tables weren't loaded yet; the server uses those of the game
  session.Send(SECOND_MSG_FINISH);
}

void SaveGuide(Session& session, const protocol::PlayerGuide& request) {
  auto& finished = *session.role->user.mutable_guidelist();
  // Keeps each guide ID once. A repeated request changes nothing, but is still confirmed.
  if (std::find(finished.begin(), finished.end(), request.guideid()) == finished.end()) finished.Add(request.guideid());
  session.Send(SAVE_PLAYER_GUIDE_ACK, request);
}

// Returns whether a name is allowed. Other players see it in rich texts, so it can contain neither markup nor invisible
// characters.
bool IsName(const std::string& name) {
  // Counts bytes, not characters: in UTF-8, 60 bytes hold 60 Latin letters without accents, but
  // only 20 characters of three bytes each.
  constexpr size_t kMostBytes = 60;
  // Bytes from 0x80 on belong to UTF-8 characters beyond ASCII. They count as letters, so names in
  // other scripts pass. The parameter is unsigned because isalnum isn't defined for negative
  // values.
  const auto isLetter = [](unsigned char byte) { return std::isalnum(byte) || byte >= 0x80; };
  if (name.size() > kMostBytes || name.find_first_of("/{}") != name.npos || std::ranges::none_of(name, isLetter))
    return false;
  for (size_t i = 0; i < name.size(); ++i) {
    // Gives 0 past the end, so the last characters can be checked without reading beyond the name.
    const auto byte = [&](size_t at) { return at < name.size() ? static_cast<unsigned char>(name[at]) : 0; };
    // Joins three bytes into one number, to compare a whole UTF-8 character: E2 80 8B, the zero
    // width space, becomes 0xE2808B. The ranges below cover further invisible marks, line
    // separators, marks for the writing direction and the byte order mark.
    const int sign = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
    const bool isInvisible = (sign >= 0xE2808B && sign <= 0xE2808F) || (sign >= 0xE280A8 && sign <= 0xE280AE) ||
                             (sign >= 0xE281A0 && sign <= 0xE281AF) || sign == 0xEFBBBF;
    // Also refuses ASCII control characters, and those that UTF-8 writes as C2 80 to C2 9F. A C2
    // at the very end is refused too, since the missing byte counts as 0.
    if (byte(i) < ' ' || byte(i) == 0x7F || (byte(i) == 0xC2 && byte(i + 1) < 0xA0) || isInvisible) return false;
  }
  return true;
}

void Rename(Session& session, const protocol::RenameReqInfo& request) {
  if (!IsName(request.newname()))
    return session.Refuse(RENAME_REQ, "A name needs letters or digits, 60 at most, and can't contain / { }");
  const auto& roles = session.practice.world.roles;
  // Leaves out the player's own role, so that his current name doesn't count as taken. Names are
  // compared exactly, including upper and lower case.
  const auto hasIt = [&](const auto& entry) {
    return &entry.second != session.role && entry.second.user.name() == request.newname();
  };
  if (std::ranges::count(kLords, request.newname(), &Lord::name) || std::ranges::any_of(roles, hasIt))
    return session.Acknowledge(RENAME_REQ, ErrorCode::USER_NAME_EXISTED, "Another lord has this name.");
  session.role->user.set_name(request.newname());
  session.Send(RENAME_ACK, request);
  // The other players get the tile again, because the city's name has changed.
  ShowCity(session);
}

void SendRoles(Session& session) {
  protocol::RoleList roles;
  for (const auto& [id, role] : session.practice.world.roles) {
    if (role.account != session.role->account) continue;
    // A deadline of 0 means that the role isn't being deleted. Until the deadline, a role stays in
    // the list along with that time; afterwards it is only hidden here, not removed from the
    // world.
    if (role.deleteDeadline && role.deleteDeadline <= zgame::DeviceTime()) continue;
    protocol::SimpleRole& entry = *roles.add_list();
    entry.set_userid(id);
    entry.set_serverid(role.user.homeserverid());
    entry.set_name(role.user.name());
    entry.set_icon(role.user.icon());
    entry.set_power(role.user.power());
    entry.set_deletedeadline(role.deleteDeadline);
  }
  session.Send(GET_ROLE_LIST_ACK, roles);
}

void SendServers(Session& session) {
  protocol::ServerListInfo servers;
  for (int id : World::kServers) {
    protocol::ProServerInfo& server = *servers.add_list();
    server.set_id(id);
    server.set_stat(1);
  }
  session.Send(GET_SERVER_LIST_ACK, servers);
}

// The player has to enter the ID of the current role, so that no role is deleted by mistake.
void DeleteRole(Session& session, const protocol::SingleInt64& request) {
  if (request.id() != session.role->user.id())
    return session.Acknowledge(DELETE_GS_ROLE_REQ, ErrorCode::USER_ID_ERROR, "This is not the number of your city");
  // Nothing is erased: the role can still be played, and TakeRoleBack can undo the request until
  // the deadline. A repeated request starts the seven days anew.
  session.role->deleteDeadline = zgame::DeviceTime() + kDeletedRoleKept;
  session.Send(DELETE_GS_ROLE_ACK, request);
}

void TakeRoleBack(Session& session, const protocol::SingleInt64& request) {
  const auto role = session.practice.world.roles.find(request.id());
  // The last condition also refuses roles that nobody has deleted, since their deadline of 0 has
  // always passed. Roles of other accounts get the same answer as unknown ones.
  if (role == session.practice.world.roles.end() || role->second.account != session.role->account ||
      role->second.deleteDeadline <= zgame::DeviceTime())
    return session.Acknowledge(CANCEL_DELETE_GS_ROLE_REQ, ErrorCode::USER_ID_ERROR);
  protocol::UserInfo& user = role->second.user;
  // Another city may be on the old tile by now.
  const zgame::Tile home = FreeTileNear(session.practice.world, user, user.locationserverid(), {user.xpos(), user.ypos()});
  user.set_xpos(home.x);
  user.set_ypos(home.y);
  role->second.deleteDeadline = 0;
  session.Send(CANCEL_DELETE_GS_ROLE_ACK, request);
}

// Returns the reward for binding a guest account to a social platform.
protocol::FBLoginShowRewardInfo BindingReward() {
  // Both the preview and the actual gift use this, so they can't differ.
  protocol::FBLoginShowRewardInfo reward;
  reward.add_items()->set_id(201);
  reward.mutable_items(0)->set_amount(5);
  return reward;
}

void ShowBindingReward(Session& session) { session.Send(FB_LOGIN_SHOW_REWARD_ACK, BindingReward()); }

// Runs in every frame and usually finds the mark unset. Reading the mark also clears it, so one
// binding gives one reward.
void GiveBindingReward(Session& session) {
  if (!std::exchange(HasBound(*session.role), false)) return;
  const protocol::FBLoginShowRewardInfo reward = BindingReward();
  GiveItems(session, reward.items());
  session.Send(FB_LOGIN_REWARD_NTF, reward);
}

// Adds this module's part whenever the misc message is put together. The talent mark stays set in
// each of them until MarkTalentsSeen clears it.
void AddMisc(Session& session, protocol::SyncMisc& misc) {
  misc.set_cityendure(session.role->user.cityendure());
  misc.set_cityenduremax(1000);
  misc.set_talentreset(TalentsChanged(*session.role));
}
}  // namespace

ANSWERS(Login) {
  Misc_On(&AddMisc);
  answers.Add(LOGIN_REQ, &Login);
  answers.Add(ENTER_CITY_PRE_REQ, &EnterCity);
  answers.Add(TIME_REQ, &SendTime);
  // These requests need no response, or have none that the game knows.
  for (const int ignored : {CANCEL_PUSH_REQ, UPDATE_PUSH_INFO_REQ, SET_USER_LANG_REQ, PLAYER_LOGIN_DAYS_REQ,
                            CLIENT_REPORT_USER_IP_REQ, TOP_FAITH_TITLE_REQ, TITAN_MARCH_REQ})
    answers.Add(ignored, [](Session&) {});
  answers.Add(SAVE_PLAYER_GUIDE_REQ, &SaveGuide);
  answers.Add(RENAME_REQ, &Rename);
  answers.Add(SET_FAITH_REQ, &ChooseGod);
  answers.Add(TALENT_VERSION_UPGRADE_REQ, &MarkTalentsSeen);
  answers.Add(GET_ROLE_LIST_REQ, &SendRoles);
  answers.Add(GET_SERVER_LIST_REQ, &SendServers);
  answers.Add(DELETE_GS_ROLE_REQ, &DeleteRole);
  answers.Add(CANCEL_DELETE_GS_ROLE_REQ, &TakeRoleBack);
  answers.Add(FB_LOGIN_SHOW_REWARD_REQ, &ShowBindingReward);
  answers.everyFrame.push_back(&GiveBindingReward);
}

}  // namespace practice
