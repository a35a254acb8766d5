#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/God.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/map.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/server3.pb.h"
#include "protobuf/temple3.pb.h"

// The royal cities. Whoever founds the first city on the first server is its king; the second one has another.
namespace practice {
struct Kingdom {
  protocol::MonumentDetailInfo city;
  protocol::GovernmentInfo government;
  protocol::ServerImmigrationPowerList immigration;
  std::string announcement;
  int64_t garrisonArrives = 0;  // an ally is on his way
};

namespace {
constexpr int kLastTitle = 10;
constexpr int64_t kDay = 86400000, kAlly = 900, kStranger = 950;
constexpr int kDonationsOfEachKind = 5;

protocol::TitleInfo TitleOf(int id, int64_t user, const std::string& name, const std::string& abbr, int server) {
  protocol::TitleInfo title;
  title.set_titleid(id);
  title.set_userid(user);
  title.set_name(name);
  title.set_icon(user ? 1 : 0);
  title.mutable_alliance()->set_abbr(abbr);
  title.set_serverid(server);
  return title;
}

void Crown(Kingdom& kingdom, int server, const Role* player) {
  const int64_t king = player ? player->user.id() : kStranger;
  const std::string name = player ? player->user.name() : "Alexander",
                    abbr = player ? player->user.alliance().abbr() : "TTN";
  protocol::MonumentDetailInfo& city = kingdom.city;
  city.set_serverid(server);
  city.set_god(enGodApollo);
  city.mutable_status()->set_status(MONUMENT_STAT_CLOSE);
  city.mutable_status()->set_opentime(zgame::DeviceTime() + 2 * kDay);
  for (int kind = 0; kind < 3; ++kind) city.add_mydonatetimesbymode(kDonationsOfEachKind);
  city.set_donatepoint(4200);
  protocol::SimpleMonument& holder = *city.mutable_simple();
  holder.set_presidentid(king);
  holder.set_godid(king);
  holder.set_name(name);
  holder.set_icon(1);
  holder.mutable_alliance()->set_allianceid(player ? player->user.alliance().allianceid() : 901);
  holder.mutable_alliance()->set_abbr(abbr);
  holder.mutable_alliance()->set_name(player ? player->user.alliance().name() : "Titans");
  holder.set_allianceserverid(server);
  holder.set_ownerhomeserverid(server);
  for (protocol::ServerTilePos* place : {holder.mutable_pos(), holder.mutable_presidentpos()})
    place->set_serverid(server);
  holder.mutable_pos()->mutable_pos()->set_xpos(kRoyalCity);
  holder.mutable_pos()->mutable_pos()->set_ypos(kRoyalCity);
  holder.mutable_presidentpos()->mutable_pos()->set_xpos(player ? player->user.xpos() : 300);
  holder.mutable_presidentpos()->mutable_pos()->set_ypos(player ? player->user.ypos() : 300);

  kingdom.government.set_serverid(server);
  for (int title = 1; title <= kLastTitle; ++title) *kingdom.government.add_list() = TitleOf(title, 0, "", "", server);
  *kingdom.government.mutable_list(0) = TitleOf(GOVERNMENT_TITLE_PRES, king, name, abbr, server);
  *kingdom.government.mutable_list(4) = TitleOf(5, kAlly, "Ally", "PRC", server);
  kingdom.announcement = "Welcome to kingdom #" + std::to_string(server) + ".";
  kingdom.garrisonArrives = zgame::DeviceTime() + 600000;
  protocol::ServerImmigrationPowerList& limits = kingdom.immigration;
  limits.set_isopen(true);
  limits.set_expiretime(zgame::DeviceTime() + kDay);
  for (const int64_t power : {0, 10000, 100000}) {
    protocol::PairValueInt64& choice = *limits.add_limitpowerlist();
    choice.set_key(limits.limitpowerlist_size());
    choice.set_value(power);
  }
}

Kingdom& KingdomOf(Session& session, int server) {
  std::shared_ptr<Kingdom>& kingdom = session.practice.world.kingdoms[server];
  if (kingdom) return *kingdom;
  kingdom = std::make_shared<Kingdom>();
  const bool isFirst = server == World::kServers[0] && session.role->user.homeserverid() == server;
  Crown(*kingdom, server, isFirst ? session.role : nullptr);
  return *kingdom;
}
Kingdom& Home(Session& session) { return KingdomOf(session, session.role->user.homeserverid()); }
bool IsKing(Session& session) { return Home(session).city.simple().presidentid() == session.role->user.id(); }
bool Refused(Session& session, int request) {
  if (!IsKing(session)) session.Refuse(request, "Only the king may do this.");
  return !IsKing(session);
}

void Greet(Session& session) {
  SendRoyalCity(session, session.role->user.locationserverid());
  session.Send(SERVER_IMMIGRATION_POWER_LIST_NTF, Home(session).immigration);
  protocol::UserTitleInfo titles;
  if (IsKing(session)) {
    titles.add_titlelist()->set_titletype(TITLE_TYPE_KING);
    titles.mutable_titlelist(0)->set_titleid(GOVERNMENT_TITLE_PRES);
  }
  session.Send(USER_TITLE_NTF, titles);
}
void Tell(Session& session, const protocol::MonumentReqInfo& request) { SendRoyalCity(session, request.serverid()); }

// ---- Titles and words

void TellGovernment(Session& session, const protocol::NewGovermentReq& request) {
  protocol::GovernmentInfo government = KingdomOf(session, request.serverid()).government;
  government.set_flag(request.clientflag());
  session.Send(GOVERNMENT_ACK, government);
}

void SetTitle(Session& session, protocol::TitleInfo& title, int64_t user, const std::string& name) {
  title = TitleOf(title.titleid(), user, name, user ? "PRC" : "", title.serverid());
  protocol::CommonNoticeInfo notice;
  notice.set_type(MONUMENT_NOTICE_TITLE_CHANGE);
  *notice.mutable_title() = title;
  session.Send(MAP_NOTICE, notice);
}

// Nobody has two of them.
void ChangeTitle(Session& session, const protocol::TitleChangeInfo& request) {
  if (Refused(session, TITLE_CHANGE_REQ)) return;
  const auto role = session.practice.world.roles.find(request.targetid());
  const std::string name = role == session.practice.world.roles.end() ? "Ally" : role->second.user.name();
  for (protocol::TitleInfo& title : *Home(session).government.mutable_list()) {
    if (title.titleid() == request.titleid())
      SetTitle(session, title, request.targetid(), request.targetid() ? name : "");
    else if (request.targetid() && title.userid() == request.targetid()) SetTitle(session, title, 0, "");
  }
}

void TellAnnouncement(Session& session, const std::string& text, int type) {
  protocol::MonumentNote note;
  note.set_note(text);
  note.set_type(type);
  session.Send(MONUMENT_NOTE_NTF, note);
}
void ReadAnnouncement(Session& session, const protocol::SingleInt32& server) {
  constexpr int kAsked = 2;
  TellAnnouncement(session, KingdomOf(session, server.id()).announcement, kAsked);
}
void WriteAnnouncement(Session& session, const protocol::ChangeMonumentNoteInfo& request) {
  constexpr int kChanged = 0;
  if (Refused(session, MONUMENT_NOTE_MODIFY_REQ)) return;
  Home(session).announcement = request.note();
  TellAnnouncement(session, request.note(), kChanged);
}
void SendMail(Session& session, const protocol::CreateMailInfo& mail) {
  if (Refused(session, CREATE_MAIL_REQ)) return;
  PostLetter(session, mail.title(), mail.content());
  session.Acknowledge(CREATE_MAIL_REQ, ErrorCode::OK);
}

void LimitImmigration(Session& session, const protocol::SingleInt32& key) {
  if (Refused(session, SERVER_IMMIGRATION_SET_POWER_REQ)) return;
  protocol::ServerImmigrationPowerList& limits = Home(session).immigration;
  limits.set_curlimitpower(At(limits.limitpowerlist(), key.id()).value());
  limits.set_isclick(true);
  session.Send(SERVER_IMMIGRATION_POWER_LIST_NTF, limits);
}
void TellLimits(Session& session) { session.Send(SERVER_IMMIGRATION_POWER_LIST_NTF, Home(session).immigration); }

// ---- Donations and skills

void TellDonations(Session& session) {
  const protocol::MonumentDetailInfo& city = Home(session).city;
  protocol::MonumentDonatAck answer;
  answer.set_mydonatetimes(city.mydonatetimes());
  answer.set_donatepoint(city.donatepoint());
  *answer.mutable_mydonatetimesbymode() = city.mydonatetimesbymode();
  session.Send(MONUMENT_DONATE_ACK, answer);
}

// What a kind of donation brings and costs stands in the constants: the points, the price, then items.
void Donate(Session& session, const protocol::SingleInt32& kind) {
  Role& role = *session.role;
  protocol::MonumentDetailInfo& city = Home(session).city;
  const std::vector<ItemCount> way = GetItemList(GetConstText("MonumentDonateMode_" + std::to_string(kind.id())));
  if (way.size() < 2) return TellDonations(session);
  const ItemCount price = way[1];
  if (At(city.mydonatetimesbymode(), kind.id()) <= 0 || role.Amount(price.id) < price.count)
    return session.Refuse(MONUMENT_DONATE_REQ, "You can't donate this now.");
  role.Add(price.id, -price.count);
  session.Send(SYNC_RES_NTF, role.resources);
  city.set_mydonatetimes(city.mydonatetimes() + 1);
  city.set_mydonatetimesbymode(kind.id() - 1, city.mydonatetimesbymode(kind.id() - 1) - 1);
  city.set_donatepoint(city.donatepoint() + way[0].count);
  GiveItems(session, std::vector<ItemCount>(way.begin() + 2, way.end()), REASON_MONUMENT_DONATE);
  TellDonations(session);
}

void TellDonors(Session& session, const protocol::MonumentDonateListReq& request) {
  protocol::MonumentDonateList ranks;
  ranks.set_type(request.type());
  const int64_t factor =
      request.type() == MONUMENT_DONATE_MEMBER_WEEKLY || request.type() == MONUMENT_DONATE_ALLIANCE_WEEKLY ? 6 : 1;
  for (const char* name : {"Ally", session.role->user.name().c_str(), "Kora"}) {
    const int place = ranks.memlist().list_size() + 1;
    protocol::UserMDonate& player = *ranks.mutable_memlist()->add_list();
    player.set_name(name);
    player.set_icon(1);
    player.set_score(factor * 900 / place);
    protocol::AsMDonate& alliance = *ranks.mutable_alliancelist()->add_list();
    alliance.set_abbr(place == 2 ? "PRC" : place == 1 ? "TTN" : "ARG");
    alliance.set_name(place == 2 ? "Practice" : place == 1 ? "Titans" : "Argonauts");
    alliance.set_god(place);
    alliance.set_memcnt(40 / place);
    alliance.set_score(factor * 9000 / place);
  }
  ranks.mutable_memlist()->set_myrank(2);
  ranks.mutable_alliancelist()->set_myrank(2);
  session.Send(MONUMENT_DONATE_RANK_ACK, ranks);
}

void Cast(Session& session, const protocol::MonumentSkillRelease& request) {
  protocol::MonumentDetailInfo& city = Home(session).city;
  const int64_t cost = GetGameData(DataFilePresidentSkill, request.skillid()).GetInt64("CostPoint");
  if (Refused(session, MONUMENT_RELEASE_SKILL_REQ)) return;
  if (city.donatepoint() < cost)
    return session.Refuse(MONUMENT_RELEASE_SKILL_REQ, "There is too little divine power.");
  city.set_donatepoint(city.donatepoint() - cost);
  SendRoyalCity(session, city.serverid());
}

void TellGodLordSkills(Session& session) {
  protocol::GodSkillList skills;
  for (int id = 9; id <= 12; ++id) {
    protocol::GodSkillInfo& skill = *skills.add_list();
    skill.set_skillid(id);
    skill.set_skillstatus(1);
    skill.set_costdiamond(100 * (id - 8));
  }
  session.Send(GOD_SKILL_INFO_LIST_ACK, skills);
}

// ---- The garrison: the king's own, with an ally on his way

protocol::UserSimpleMarchGroup GroupOf(int id, int64_t user, const std::string& name, int64_t troops) {
  protocol::UserSimpleMarchGroup group;
  group.set_groupid(id);
  group.set_userid(user);
  group.set_username(name);
  group.set_icon(1);
  group.set_totalcount(troops);
  group.set_totalpower(troops * 20);
  return group;
}

protocol::SimpleTempleMonument GarrisonOf(Session& session) {
  const Kingdom& kingdom = Home(session);
  protocol::SimpleTempleMonument garrison;
  garrison.set_captainuid(kingdom.city.simple().presidentid());
  garrison.set_maxcnt(100000);
  garrison.set_curcnt(1500);
  *garrison.add_list() = GroupOf(1, garrison.captainuid(), kingdom.city.simple().name(), 1000);
  if (kingdom.garrisonArrives <= zgame::DeviceTime()) return garrison;
  protocol::UserSimpleMarchGroup& ally = *garrison.add_list() = GroupOf(2, kAlly, "Ally", 500);
  ally.set_marchid(7002);
  ally.set_starttime(kingdom.garrisonArrives - 900000);
  ally.set_endtime(kingdom.garrisonArrives);
  return garrison;
}
void TellGarrison(Session& session, const protocol::TilePos&) {
  session.Send(MONUMENT_REINFORCE_SIMPLE_ACK, GarrisonOf(session));
}
void StopTelling(Session&) {}

void SendHome(Session& session, const protocol::SingleInt32&) {
  if (Refused(session, MONUMENT_REINFORCE_KICK_GROUP_REQ)) return;
  protocol::SimpleTempleMonument change = GarrisonOf(session);
  change.clear_list();
  *change.add_list() = GroupOf(2, kAlly, "Ally", 500);
  change.mutable_list(0)->set_optype(DELETE_SIMPLE_MARCH_GROUP);
  Home(session).garrisonArrives = 0;
  session.Acknowledge(MONUMENT_REINFORCE_KICK_GROUP_REQ, ErrorCode::OK);
  session.Send(MONUMENT_REINFORCE_SYNC_NTF, change);
}

void TellGroup(Session& session, const protocol::TroopGroupDetailReq& request) {
  protocol::TroopGroupDetail group;
  group.set_groupid(request.groupid());
  for (const int id : {1, 2}) {
    protocol::GroupHeroInfo& hero = *group.add_hero();
    hero.set_heroid(id);
    hero.set_level(10 * id);
    hero.set_quanlity(id + 1);
  }
  for (const int type : {1, 2, 3, 4, 5}) {
    protocol::ProArmyInfo& troop = *group.add_troops();
    troop.set_armytype(type);
    troop.set_armycount(100);
  }
  session.Send(TROOP_GROUP_DETAIL_ACK, group);
}
}  // namespace

void Keep(Saved& saved, Kingdom& kingdom) {
  KEEP_ALL(saved, kingdom, city, government, immigration, announcement, garrisonArrives);
}
void Keep(Saved& saved, std::shared_ptr<Kingdom>& kingdom) { KeepShared(saved, kingdom); }

void SendRoyalCity(Session& session, int server) { session.Send(MONUMENT_ACK, KingdomOf(session, server).city); }

void RoyalCity_Answers(Answers& answers) {
  answers.atLogin.push_back(&Greet);
  answers.Add(MONUMENT_REQ, &Tell);
  answers.Add(NEW_GOVERMENT_REQ, &TellGovernment);
  answers.Add(TITLE_CHANGE_REQ, &ChangeTitle);
  answers.Add(MONUMENT_NOTE_NEW_REQ, &ReadAnnouncement);
  answers.Add(MONUMENT_NOTE_MODIFY_REQ, &WriteAnnouncement);
  answers.Add(CREATE_MAIL_REQ, &SendMail);
  answers.Add(SERVER_IMMIGRATION_POWER_LIST_REQ, &TellLimits);
  answers.Add(SERVER_IMMIGRATION_SET_POWER_REQ, &LimitImmigration);
  answers.Add(MONUMENT_DONATE_REQ, &Donate);
  answers.Add(MONUMENT_DONATE_RANK_REQ, &TellDonors);
  answers.Add(MONUMENT_RELEASE_SKILL_REQ, &Cast);
  answers.Add(GOD_SKILL_INFO_LIST_REQ, &TellGodLordSkills);
  answers.Add(MONUMENT_REINFORCE_SIMPLE_REQ, &TellGarrison);
  answers.Add(MONUMENT_REINFORCE_SYNC_FLAG_REQ, &StopTelling);
  answers.Add(MONUMENT_REINFORCE_KICK_GROUP_REQ, &SendHome);
  answers.Add(TROOP_GROUP_DETAIL_REQ, &TellGroup);
}

}  // namespace practice
