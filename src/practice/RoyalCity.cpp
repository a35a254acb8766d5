// The royal cities. Their first king is the computer player Alexander. Only in the first kingdom, it is the first player who
// logs in there, if that player is in an alliance.
#include <climits>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/God.h"
#include "Enum/Royal.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Kingdom.h"
#include "practice/Mail.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "practice/TopBattle.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/map.pb.h"
#include "protobuf/server.pb.h"

namespace practice {
namespace {
// The titles have the IDs 1 to 10. In a new kingdom, kAlly holds the herald's title and the others
// are vacant until Crown sets the king.
constexpr int kLastTitle = 10, kHerald = 5;
constexpr int64_t kDay = 86'400'000;

// User 0 makes a vacant title.
protocol::TitleInfo MakeTitle(const World& world, int id, int64_t user, int server) {
  const protocol::SimpleUserInfo holder = UserOf(world, user);
  protocol::TitleInfo title;
  title.set_titleid(id);
  title.set_userid(user);
  title.set_name(holder.name());
  title.set_icon(holder.icon());
  title.mutable_alliance()->set_abbr(holder.abbr());
  title.set_serverid(server);
  return title;
}

// Declared here because SetTitle needs it; the definition follows TitlesOf, which it uses.
void SendTitles(Session& session);

// Fills a new kingdom. KingdomOf calls it once, when the kingdom is first needed.
void InitKingdom(const World& world, Kingdom& kingdom, int server, int64_t king) {
  protocol::MonumentDetailInfo& city = kingdom.city;
  city.set_serverid(server);
  city.set_god(enGodApollo);
  city.mutable_status()->set_status(MONUMENT_STAT_CLOSE);
  // Two days after the kingdom was first needed, not after a fixed date.
  city.mutable_status()->set_opentime(zgame::DeviceTime() + 2 * kDay);
  city.set_donatepoint(4200);
  kingdom.government.set_serverid(server);
  for (int title = 1; title <= kLastTitle; ++title)
    *kingdom.government.add_list() = MakeTitle(world, title, title == kHerald ? kAlly.id : 0, server);
  // Must follow the loop, because Crown overwrites the first title in the list.
  Crown(world, kingdom, king);
  kingdom.announcement = "Welcome to kingdom #" + std::to_string(server) + ".";
  protocol::ServerImmigrationPowerList& limits = kingdom.immigration;
  limits.set_isopen(true);
  for (const int64_t power : {0, 10000, 100000}) {
    protocol::PairValueInt64& choice = *limits.add_limitpowerlist();
    // The size already includes the new choice, so the keys start at 1: key 1 for 0, key 2 for
    // 10000 and key 3 for 100000.
    choice.set_key(limits.limitpowerlist_size());
    choice.set_value(power);
  }
}

bool Refused(Session& session, int server, int request) { return RefusedBy(session, KingdomOf(session, server), request); }

// The game lets the king change the limits until the expiry time, so this is always the next midnight.
void SendImmigrationLimits(Session& session) {
  // A copy, so the expiry time is calculated for each message and not stored in the kingdom.
  protocol::ServerImmigrationPowerList limits = HomeKingdom(session).immigration;
  // Rounds down to whole days and adds one: at 2.5 days the result is 3 days, and exactly at
  // midnight it is the midnight after.
  limits.set_expiretime((zgame::ServerTime() / kDay + 1) * kDay);
  session.Send(SERVER_IMMIGRATION_POWER_LIST_NTF, limits);
}

void SendRequestedCity(Session& session, const protocol::MonumentReqInfo& request) {
  SendRoyalCity(session, request.serverid());
}

// ---- Titles and announcements

void SendGovernment(Session& session, const protocol::NewGovermentReq& request) {
  // A copy, because the flag belongs to this request and is only sent back to the game.
  protocol::GovernmentInfo government = KingdomOf(session, request.serverid()).government;
  government.set_flag(request.clientflag());
  session.Send(GOVERNMENT_ACK, government);
}

// Gives the title to a player; 0 makes it vacant. Notifies the kingdom and the player who gave it. The old and the new
// holder receive their own titles, because these decide what they may do.
void SetTitle(Session& session, protocol::TitleInfo& title, int64_t user) {
  // Read before the title is replaced, because the former holder must be notified too.
  const int64_t before = title.userid();
  // MakeTitle builds a complete new title from the old ID and server before the assignment, so
  // nothing of the former holder remains.
  title = MakeTitle(session.practice.world, title.titleid(), user, title.serverid());
  protocol::CommonNoticeInfo notice;
  notice.set_type(MONUMENT_NOTICE_TITLE_CHANGE);
  *notice.mutable_title() = title;
  for (const std::shared_ptr<Session>& player : session.practice.sessions()) {
    // Clients that haven't logged in yet are connected but have no role.
    if (!player->role) continue;
    // The second condition reaches a giver whose current kingdom is another one.
    if (ServerOf(*player) == title.serverid() || player.get() == &session) player->Send(MAP_NOTICE, notice);
    const int64_t id = player->role->user.id();
    if (id == before || id == user) SendTitles(*player);
  }
}

// The king has rank 1 and gives all other titles. Players of rank 2 give lower titles, but not to players of rank 1 or 2.
int RankOf(int title) { return GetGameData(DataFileTitle, title).GetInt("Rank"); }
// A lower number is a higher rank, and a player without a title gets INT_MAX, which fails the
// first condition. For example, a player of rank 2 may give a title of rank 3 to a player without
// a title, but not to another player of rank 2. The king passes without the check of the target's
// rank.
bool MayChange(const Session& session, const Kingdom& kingdom, const protocol::TitleChangeInfo& request) {
  constexpr int kOfficer = 2;
  const auto rankOf = [&](int64_t user) {
    const auto& titles = kingdom.government.list();
    const auto held = std::ranges::find(titles, user, &protocol::TitleInfo::userid);
    return held == titles.end() ? INT_MAX : RankOf(held->titleid());
  };
  const int own = rankOf(session.role->user.id());
  // The rank of the title must be greater than the player's own, so the king can't give away his
  // own title here.
  return own <= kOfficer && RankOf(request.titleid()) > own && (own < kOfficer || rankOf(request.targetid()) > kOfficer);
}

// A player who receives a title loses the previous one.
void ChangeTitle(Session& session, const protocol::TitleChangeInfo& request) {
  if (!MayChange(session, KingdomOf(session, request.serverid()), request))
    return session.Refuse(TITLE_CHANGE_REQ, "You can't give or take this title.");
  // Visits the whole list, because the new title and the previous one can be in either order. If
  // the holder of title 7 gets title 4, title 4 is set first and title 7 becomes vacant later in
  // the same loop. SetTitle changes entries in place and adds none, so the loop stays valid.
  for (protocol::TitleInfo& title : *KingdomOf(session, request.serverid()).government.mutable_list()) {
    if (title.titleid() == request.titleid()) SetTitle(session, title, request.targetid());
    else if (request.targetid() && title.userid() == request.targetid()) SetTitle(session, title, 0);
  }
}

// The type tells the game why it gets the text: 0 after a change, 1 at login and 2 on request.
void SendAnnouncement(Session& session, const std::string& text, int type) {
  protocol::MonumentNote note;
  note.set_note(text);
  note.set_type(type);
  session.Send(MONUMENT_NOTE_NTF, note);
}
void ReadAnnouncement(Session& session, const protocol::SingleInt32& server) {
  constexpr int kRequested = 2;
  SendAnnouncement(session, KingdomOf(session, server.id()).announcement, kRequested);
}
void WriteAnnouncement(Session& session, const protocol::ChangeMonumentNoteInfo& request) {
  constexpr int kChanged = 0;
  // Refused has already answered the request if it returns true.
  if (Refused(session, request.serverid(), MONUMENT_NOTE_MODIFY_REQ)) return;
  // Only the king who wrote it gets the new text at once. Others get it when they ask for it or at
  // their next login.
  KingdomOf(session, request.serverid()).announcement = request.note();
  SendAnnouncement(session, request.note(), kChanged);
}
void SendMail(Session& session, const protocol::CreateMailInfo& mail) {
  if (Refused(session, mail.serverid(), CREATE_MAIL_REQ)) return;
  PostLetter(session, mail.title(), mail.content());
  session.Acknowledge(CREATE_MAIL_REQ, ErrorCode::OK);
}

void LimitImmigration(Session& session, const protocol::SingleInt32& key) {
  // Takes the server from the session, so a king can only limit the kingdom that he is in.
  if (Refused(session, ServerOf(session), SERVER_IMMIGRATION_SET_POWER_REQ)) return;
  protocol::ServerImmigrationPowerList& limits = HomeKingdom(session).immigration;
  // Keeps the power value of the choice, not the number from the request.
  limits.set_curlimitpower(At(limits.limitpowerlist(), key.id()).value());
  limits.set_isclick(true);
  // Sends the whole list again, with the new limit and a new expiry time.
  SendImmigrationLimits(session);
}
}  // namespace

void Keep(Saved& saved, Invasion& invasion) { KEEP_ALL(saved, invasion, status, wave, next, beatenBy); }
void Keep(Saved& saved, Donor& donor) { KEEP_ALL(saved, donor, day, times, today, week); }
void Keep(Saved& saved, Spell& spell) { KEEP_ALL(saved, spell, skill, changes); }
// Kingdom contains invasions, donors and spells, which is why these have their own overloads
// above.
void Keep(Saved& saved, Kingdom& kingdom) {
  KEEP_ALL(saved, kingdom, city, wars, government, immigration, announcement, invasion, donors, spells, powers);
}

Kingdoms& KingdomsOf(World& world) { return world.records.Of<Kingdoms>("kingdoms"); }
// For code with a const world, such as TitlesOf, which can read the kingdoms but not create them.
const Kingdoms& KingdomsOf(const World& world) { return world.records.Of<Kingdoms>("kingdoms"); }

// Returns the kingdom and creates it on first use, so callers needn't check for a missing one. The
// reference leads into the world's records, and changes through it are kept.
Kingdom& KingdomOf(Session& session, int server) {
  World& world = session.practice.world;
  // A server that the world doesn't have, for example from a request, is replaced by the player's
  // home server.
  if (std::ranges::find(World::kServers, server) == std::end(World::kServers)) server = session.role->user.homeserverid();
  std::optional<Kingdom>& kingdom = KingdomsOf(world)[server];
  if (kingdom) return *kingdom;
  kingdom.emplace();
  const protocol::UserInfo& user = session.role->user;
  // Depends on the player whose session first needs the kingdom: a player at home in the first
  // kingdom and in an alliance becomes king. Later calls return above and don't change the king.
  const bool isHis = server == World::kServers[0] && user.homeserverid() == server && user.alliance().allianceid();
  InitKingdom(world, *kingdom, server, isHis ? user.id() : kKing.id);
  return *kingdom;
}
Kingdom& HomeKingdom(Session& session) { return KingdomOf(session, ServerOf(session)); }

// A king from another kingdom has the title of a conqueror.
static int RulersTitle(const Kingdom& kingdom) {
  const bool isHis = kingdom.city.simple().allianceserverid() == kingdom.city.serverid();
  return isHis ? GOVERNMENT_TITLE_PRES : TITLE_CONQUEROR_ID;
}
// Collects the titles from all kingdoms, because a player can hold titles in several. Each one
// comes with its server.
Titles TitlesOf(const World& world, int64_t user) {
  Titles titles;
  for (const auto& [server, kingdom] : KingdomsOf(world)) {
    // Kingdoms that nobody has needed yet are empty.
    if (!kingdom) continue;
    for (const protocol::TitleInfo& title : kingdom->government.list()) {
      const int id = title.titleid() == GOVERNMENT_TITLE_PRES ? RulersTitle(*kingdom) : title.titleid();
      if (title.userid() == user) titles.emplace_back(id, server);
    }
  }
  return titles;
}
// Adds the percentages of all titles and returns a fraction: 5 and 10 percent give 0.15.
double TitleBonus(const World& world, int64_t user, int attribute) {
  double percent = 0;
  for (const auto& [id, server] : TitlesOf(world, user))
    for (const ItemCount& bonus : GetItemList(GetGameData(DataFileTitle, id).GetChar("Buff")))
      if (bonus.id == attribute) percent += static_cast<double>(bonus.count);
  // Divided once at the end, after the whole percentages are added.
  return percent / 100;
}

namespace {
void SendTitles(Session& session) {
  protocol::UserTitleInfo titles;
  for (const auto& [id, server] : TitlesOf(session.practice.world, session.role->user.id())) {
    protocol::ShowTitleInfo& title = *titles.add_titlelist();
    title.set_titletype(TITLE_TYPE_KING);
    title.set_titleid(id);
    title.set_param(server);
  }
  session.Send(USER_TITLE_NTF, titles);
  // Titles carry bonuses, so a change of titles also changes these.
  SendBonuses(session);
}

// Also sends the king's announcement, which the chat then shows, if it has changed since the player's last login.
void SendAtLogin(Session& session) {
  constexpr int kAtLogin = 1;
  TellKingdom(session);
  const std::string& current = HomeKingdom(session).announcement;
  // A reference into the role's records, so the assignment below is kept until the next login.
  std::string& lastSent = session.role->records.Of<std::string>("kingsWord");
  // Empty before the first login, when the text is only stored. The order of this check and the
  // assignment matters: the other way round, the two would always be equal.
  if (!lastSent.empty() && lastSent != current) SendAnnouncement(session, current, kAtLogin);
  lastSent = current;
}
}  // namespace

// Sends the full state of the kingdom that the player is in, in separate messages.
void TellKingdom(Session& session) {
  SendRoyalCity(session, ServerOf(session));
  SendImmigrationLimits(session);
  SendTitles(session);
}

// Compares with the president of the city and not with the list of titles. Crown sets both, so
// they agree.
bool IsKingOf(const Session& session, const Kingdom& kingdom) {
  return kingdom.city.simple().presidentid() == session.role->user.id();
}
// Returns true if the request was refused, so callers can stop without sending anything more.
bool RefusedBy(Session& session, const Kingdom& kingdom, int request) {
  if (!IsKingOf(session, kingdom)) session.Refuse(request, "Only the king may do this.");
  return !IsKingOf(session, kingdom);
}

// Changes the city and the first title together. It sends nothing, so connected players learn of
// the new king only from later messages.
void Crown(const World& world, Kingdom& kingdom, int64_t king) {
  protocol::SimpleMonument& holder = *kingdom.city.mutable_simple();
  // For example, in kingdom 3 a home of 0 becomes 3 below, so a computer player counts as a native
  // king and not as a conqueror.
  const int home = UserOf(world, king).homeserverid();  // 0 for a computer player, who lives in this kingdom
  holder.set_presidentid(king);
  holder.set_godid(king);
  holder.set_allianceserverid(home ? home : kingdom.city.serverid());
  // Reads back the value set in the line before, so the order matters.
  holder.set_ownerhomeserverid(holder.allianceserverid());
  *kingdom.government.mutable_list(0) = MakeTitle(world, GOVERNMENT_TITLE_PRES, king, kingdom.city.serverid());
}

// Adds the king's current name and position, and the alliance that holds the city.
protocol::MonumentDetailInfo RoyalCityOf(const World& world, const Kingdom& kingdom) {
  // A copy, because the king's name and position can change. The kingdom stores only his ID, and
  // the rest is looked up for each message.
  protocol::MonumentDetailInfo city = kingdom.city;
  protocol::SimpleMonument& holder = *city.mutable_simple();
  const protocol::SimpleUserInfo king = UserOf(world, holder.presidentid());
  holder.set_name(king.name());
  holder.set_icon(king.icon());
  *holder.mutable_alliance() = AllianceOf(TileAt(world, city.serverid(), kRoyalTile).common().allianceid());
  holder.mutable_pos()->set_serverid(city.serverid());
  holder.mutable_pos()->mutable_pos()->set_xpos(kRoyalTile.x);
  holder.mutable_pos()->mutable_pos()->set_ypos(kRoyalTile.y);
  *holder.mutable_presidentpos()->mutable_pos() = HomeOf(world, king.userid());
  // Must follow the line above, which fills in the king's home position with its server.
  holder.mutable_presidentpos()->set_serverid(holder.presidentpos().pos().serverid());
  return city;
}

// Includes the player's own donations.
void SendRoyalCity(Session& session, int server) {
  // Returns before KingdomOf, so no kingdom is looked up or created for this map.
  if (server == kTopBattleServer) {  // this map has a temple in place of the royal city
    protocol::MonumentDetailInfo none;
    none.set_serverid(server);
    none.mutable_status()->set_status(MONUMENT_STAT_LOCK);
    return session.Send(MONUMENT_ACK, none);
  }
  Kingdom& kingdom = KingdomOf(session, server);
  protocol::MonumentDetailInfo city = RoyalCityOf(session.practice.world, kingdom);
  // Added to the copy, because the donations differ for each player.
  AddDonations(session, kingdom, city);
  session.Send(MONUMENT_ACK, city);
}

ANSWERS(RoyalCity) {
  answers.atLogin.push_back(&SendAtLogin);
  // The expiry time sent earlier is reached at midnight, so players who stay online need the next
  // one.
  answers.atMidnight.push_back(&SendImmigrationLimits);
  answers.Add(MONUMENT_REQ, &SendRequestedCity);
  answers.Add(NEW_GOVERMENT_REQ, &SendGovernment);
  answers.Add(TITLE_CHANGE_REQ, &ChangeTitle);
  answers.Add(MONUMENT_NOTE_NEW_REQ, &ReadAnnouncement);
  answers.Add(MONUMENT_NOTE_MODIFY_REQ, &WriteAnnouncement);
  answers.Add(CREATE_MAIL_REQ, &SendMail);
  // The same function answers requests, since it needs nothing from their contents.
  answers.Add(SERVER_IMMIGRATION_POWER_LIST_REQ, &SendImmigrationLimits);
  answers.Add(SERVER_IMMIGRATION_SET_POWER_REQ, &LimitImmigration);
}

}  // namespace practice
