// The players' mails: reports of fights and scouts, gifts, and letters from the king.
#include "practice/Mail.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/MailKind.h"
#include "core/GameData.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Fights.h"
#include "practice/Purse.h"
#include "practice/Saved.h"
#include "practice/Sea.h"
#include "practice/Session.h"
#include "protobuf/event.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/march3.pb.h"

namespace practice {
// A stored mail. Only reports of fights fill the battle; for gifts, letters and scouting reports
// it stays empty.
struct Mail {
  protocol::OneMail mail;        // as the player reads it
  protocol::FightReport battle;  // for the replay of a fight
};
// The mails of one role. Since the map is sorted by ID, its order is also the order in which List
// hands them out.
struct Mailbox {
  std::map<int64_t, Mail> mails;  // by ID
  int64_t lastFight = 0;          // mail ID of the last fight that was added
};
// The members are named one by one here and below, so a new member has to be added to its list as
// well.
void Keep(Saved& saved, Mail& one) { KEEP_ALL(saved, one, mail, battle); }
void Keep(Saved& saved, Mailbox& mailbox) { KEEP_ALL(saved, mailbox, mails, lastFight); }

namespace {
constexpr int kMostSaved = 20;
constexpr int kSharedMail = -1;  // a request's subtype for a mail that another player has shared

// Creates the mailbox at the first use. Code that needs to know whether there was one before has
// to look at the record itself, as OnLogin does.
Mailbox& MailboxOf(Role& role) {
  auto& mailbox = role.records.Of<std::optional<Mailbox>>("mailbox");
  return mailbox ? *mailbox : mailbox.emplace();
}

// Builds the report from the reader's point of view. The head names the enemy and the result,
// while the body holds both armies; List leaves out the body, and Read sends it.
protocol::OneMail ReportOf(const MapFight& fight, int64_t reader) {
  const protocol::FightReport& report = fight.report;
  // A reader who isn't the attacker is taken as the defender, so the enemy is the other side in
  // both cases.
  const bool isAttacker = report.attacker().userid() == reader;
  const protocol::FightUser& enemy = isAttacker ? report.defender() : report.attacker();

  protocol::OneMail mail;
  protocol::MailBaseInfo& base = *mail.mutable_baseinfo();
  base.set_mailid(fight.mail);
  // The mail dates from the end of the fight: a start at 1000 that lasts 30 gives 1030.
  base.set_createtime(report.fighttime() + report.totallast());
  // This is the type for fights on the usual map. Fights at sea and on floors replace it below, so
  // those checks have to come later.
  base.set_mailtype(report.cfgid() ? REPORT_REBEL : REPORT_PLAYER_BATTLE);

  protocol::FightMailContent& head = *mail.mutable_fightcontent();
  *head.mutable_pos() = report.pos();
  head.set_result(report.result());
  head.set_isattack(isAttacker);
  head.set_defid(report.cfgid());
  head.set_enemyname(enemy.name());
  head.set_alliancename(enemy.abbr());
  if (fight.server == kSeaServer) base.set_mailtype(REPORT_EVENT_BATTLE);
  // Floor 0 means that the fight didn't take place on a floor.
  if (fight.floor) {
    base.set_mailtype(REPORT_EVENT_BATTLE);
    head.set_istable(true);
    // Floors below 0 are rounds of the dungeon.
    head.set_title(fight.floor > 0 ? "LC_EVENT_tower_floor" : "LC_EVENT_Roguelike_round");
    // The title's parameters go in order: first the number, then the enemy. Round 3 of the dungeon
    // is stored as -3, and is shown as 3.
    head.add_titlepara(std::to_string(std::abs(fight.floor)));
    head.add_titlepara(enemy.name());
  }

  protocol::SimpleFightReport& body = *mail.mutable_content()->mutable_comreport()->mutable_fight();
  body.set_fighttime(report.fighttime());
  body.set_totallast(report.totallast());
  *body.mutable_pos() = report.pos();
  body.set_result(report.result());
  *body.mutable_attacker() = report.attacker();
  *body.mutable_defender() = report.defender();
  body.set_extradata1(report.cfgid());
  return mail;
}

void SendUnreadCounts(Session& session) {
  std::map<int, int> unread;  // by list of mails
  // The hundreds of a mail's type give its list, so types 200 to 299 would share list 2. A read
  // mail adds 0 but still creates the entry, so a list without unread mails is reported with 0.
  for (const auto& [id, entry] : MailboxOf(*session.role).mails)
    unread[entry.mail.baseinfo().mailtype() / 100] += !entry.mail.baseinfo().readed();
  protocol::UnreadMailCountNtfInfo news;
  for (const auto& [list, count] : unread) {
    protocol::UnreadMailCountInfo& entry = *news.add_list();
    entry.set_type(list);
    entry.set_num(count);
  }
  session.Send(UNREAD_MAIL_COUNT_NTF, news);
}

// Welcomes a new player with a letter and a gift. Sends others the number of their unread mails.
void OnLogin(Session& session) {
  // Checks the record directly, since MailboxOf would create the mailbox. PostGift creates it
  // below, so the next login only sends the counts. Worlds that begin grown skip the welcome.
  if (session.role->records.Of<std::optional<Mailbox>>("mailbox") || session.practice.world.beginning == Beginning::Grown)
    return SendUnreadCounts(session);
  PostGift(session, "Welcome, lord of Sparta",
           "Your builders wait in the senate, and your soldiers in the barracks. Take this to begin with.",
           {{201, 3}, {202, 1}});
}

// Turns new fights of the role into mails. It runs in every frame, so it first compares just the
// last fight with the mark and usually ends there.
void AddFightReports(Session& session) {
  Role& role = *session.role;
  Mailbox& box = MailboxOf(role);
  // The check for an empty list must come first, because back() needs an element. The comparison
  // relies on mail IDs that rise along the list. With the mark at 40 and fights 38, 41 and 43, it
  // adds 41 and 43.
  if (FightsOf(role).empty() || FightsOf(role).back().mail <= box.lastFight) return;
  for (const MapFight& fight : FightsOf(role))
    if (fight.mail > box.lastFight) box.mails[fight.mail] = {ReportOf(fight, role.user.id()), fight.report};
  // The mark is kept apart from the mails, so a report that the player deletes isn't added again.
  box.lastFight = FightsOf(role).back().mail;
  SendUnreadCounts(session);
}

// Sends the oldest mails that the game hasn't loaded yet. The details of a fight follow when the player reads its report.
void List(Session& session, const protocol::GetMailListReqInfo& request) {
  const auto& mails = MailboxOf(*session.role).mails;
  protocol::GetMailListAckInfo list;
  // Starts after startid, which the game already has. With mails 5, 8 and 9, a start of 5 and a
  // count of 2, it sends 8 and 9.
  for (auto mail = mails.upper_bound(request.startid()); mail != mails.end() && list.list_size() < request.mailcnt();
       ++mail) {
    *list.add_list() = mail->second.mail;
    // Clears only the copy in the answer. The stored mail keeps the details for Read.
    list.mutable_list()->rbegin()->mutable_content()->clear_comreport();
  }
  session.Send(GET_MAIL_LIST_ACK, list);
}

// Returns a mail of the player, or with `shared` one that any player has shared. If there is none, refuses the request and
// returns null.
Mail* Find(Session& session, int request, int64_t id, bool shared = false) {
  // Looks in the mailbox of one role, and gives null if the ID isn't there. The pointer leads to
  // the stored mail, so callers can change its marks through it.
  const auto in = [&](Role& role) -> Mail* {
    const auto mail = MailboxOf(role).mails.find(id);
    return mail == MailboxOf(role).mails.end() ? nullptr : &mail->second;
  };
  if (!shared) {
    if (Mail* mail = in(*session.role)) return mail;
  } else {
    // Goes through the mailboxes of all roles. A mail with this ID that isn't shared doesn't end
    // the search, so private mails stay hidden.
    for (auto& [player, role] : session.practice.world.roles)
      if (Mail* mail = in(role); mail && mail->mail.baseinfo().shared()) return mail;
  }
  session.Acknowledge(request, ErrorCode::BAD_PARAM, "This mail is gone.");
  return nullptr;
}

void Read(Session& session, const protocol::ReadMailReqInfo& request) {
  Mail* mail = Find(session, READ_MAIL_REQ, request.mailid());
  if (!mail) return;
  protocol::MailBaseInfo& base = *mail->mail.mutable_baseinfo();
  base.set_readed(true);
  // The first reading hands out the gift, and the mark set afterwards keeps later readings from
  // giving it again. Mails without a gift have an empty list here.
  if (!base.geted()) GiveItems(session, mail->mail.content().sysreport().custom().items());
  base.set_geted(true);
  // The answer is filled after both marks are set, so the game gets the mail as read and
  // collected.
  protocol::ReadMailAckInfo answer;
  answer.set_subtype(request.subtype());
  *answer.mutable_mailcontent() = mail->mail;
  session.Send(READ_MAIL_ACK, answer);
}

void Delete(Session& session, const protocol::MailReqInfo& request) {
  // IDs that aren't in the mailbox are passed over, and the request is still confirmed.
  for (const int64_t id : request.idlist()) MailboxOf(*session.role).mails.erase(id);
  session.Send(DELETE_MAIL_ACK, request);
}

void Save(Session& session, const protocol::SaveMailReqInfo& request) {
  Mail* mail = Find(session, SAVE_MAIL_REQ, request.mailid());
  if (!mail) return;
  const auto& mails = MailboxOf(*session.role).mails;
  const auto saved =
      std::count_if(mails.begin(), mails.end(), [](const auto& entry) { return entry.second.mail.baseinfo().saved(); });
  // The limit only applies to saving, so a player with 20 saved mails can still release one. The
  // count covers all kinds of mail together.
  if (request.action() && saved >= kMostSaved) return session.Acknowledge(SAVE_MAIL_REQ, ErrorCode::ERROR_MAIL_SAVE_MAX);
  mail->mail.mutable_baseinfo()->set_saved(request.action());
  protocol::SaveMailAckInfo answer;
  answer.set_mailid(request.mailid());
  answer.set_action(request.action());
  session.Send(SAVE_MAIL_ACK, answer);
}

void Replay(Session& session, const protocol::FakeMailFightReportReq& request) {
  // The subtype decides where to look: only in the player's own mailbox, or among the shared mails
  // of all players.
  const Mail* mail = Find(session, GET_FAKE_MAIL_FIGHT_REPORT_REQ, request.mailid(), request.subtype() == kSharedMail);
  if (!mail) return;
  protocol::FakeMailFightReport answer;
  answer.set_mailid(request.mailid());
  answer.set_subtype(request.subtype());
  *answer.mutable_report() = mail->battle;
  session.Send(GET_FAKE_MAIL_FIGHT_REPORT_ACK, answer);
}

void ShareReport(Session& session, const protocol::ShareFightReportInfo& request) {
  Mail* mail = Find(session, SHARE_FIGHT_REPORT_REQ, request.mailid());
  if (!mail) return;
  // The mail isn't copied. Others read it from this player's mailbox, so it is gone for them too
  // once he deletes it.
  mail->mail.mutable_baseinfo()->set_shared(true);
  session.Acknowledge(SHARE_FIGHT_REPORT_REQ, ErrorCode::OK);
}
void ReadShared(Session& session, const protocol::ReadReplayInfo& request) {
  // The replay ID is the ID of the shared mail.
  const Mail* mail = Find(session, READ_REPLAY_REQ, request.replayid(), true);
  if (!mail) return;
  protocol::ReplayDetailInfo answer;
  answer.set_replayid(request.replayid());
  *answer.mutable_mail() = mail->mail;
  session.Send(READ_REPLAY_ACK, answer);
}
// Returns the name of the monster or owner, or else the coordinates.
std::string NameOfTarget(const protocol::ProTile& tile, const protocol::FightUser& found, zgame::Tile place) {
  // A monster's name comes first, then that of a defender with his alliance in brackets. A place
  // with neither is named by its coordinates, such as X:12 Y:34.
  if (const int monster = MonsterOn(tile))
    return GetGameTextChar(GetGameData(DataFileTypePVEEnemy, monster).GetChar("Name"));
  if (!found.name().empty()) return "(" + found.abbr() + ")" + found.name();
  return "X:" + std::to_string(place.x) + " Y:" + std::to_string(place.y);
}
}  // namespace

// The report shows who would defend the tile at this moment.
void PostScouting(Session& session, const March& march) {
  World& world = session.practice.world;
  const protocol::ProTile tile = TileAt(world, march.server, march.to());
  // Works out the fight only to learn about the other side: the defender and the position are read
  // from it, and nothing of it is stored as a battle.
  const protocol::FightReport fight = FightOf(world, march, tile).report;
  const protocol::FightUser& found = fight.defender();

  // Raises the world's counter first, so the new number is the key in the mailbox. The same number
  // has to go into the mail, because the game asks for mails by it.
  protocol::OneMail& mail = MailboxOf(*session.role).mails[++world.lastMail].mail;
  mail.mutable_baseinfo()->set_mailid(world.lastMail);
  mail.mutable_baseinfo()->set_createtime(zgame::ServerTime());
  mail.mutable_baseinfo()->set_mailtype(REPORT_PLAYER_SCOUT);
  mail.mutable_inboxcontent()->set_istable(true);
  mail.mutable_inboxcontent()->set_title("LC_MAIL_Scouted");
  mail.mutable_inboxcontent()->add_titlepara(NameOfTarget(tile, found, march.to()));
  protocol::ScoutReportDetail& report = *mail.mutable_content()->mutable_comreport()->mutable_scout();
  report.mutable_baseinfo()->set_userid(found.userid());
  report.mutable_baseinfo()->set_name(found.name());
  *report.mutable_baseinfo()->mutable_pos() = fight.pos();
  for (const protocol::ProFightTroop& troop : found.troop()) {
    protocol::ProArmyInfo& army = *report.add_troops();
    army.set_armytype(troop.warriorresid());
    army.set_armycount(troop.totalcount());
  }
  SendUnreadCounts(session);
}

void PostGift(Session& session, const std::string& title, const std::string& text, const ItemList& items) {
  PostGift(session.practice, *session.role, title, text, items);
}
// Gifts with the same title are added to one mail until the player reads it. Each one renews the mail's time.
void PostGift(Practice& practice, Role& to, const std::string& title, const std::string& text, const ItemList& items) {
  auto& mails = MailboxOf(to).mails;
  // Looks for an unread gift with the same title. Once it is read its items are handed out, so
  // later gifts need a new mail.
  const auto waiting = std::ranges::find_if(mails, [&](const auto& entry) {
    const protocol::OneMail& mail = entry.second.mail;
    return mail.baseinfo().mailtype() == SYSTEM_CUSTOM_MAIL && !mail.baseinfo().readed() &&
           mail.inboxcontent().title() == title;
  });
  // An added gift keeps the ID of the waiting mail. Inserting into the map leaves the iterator
  // valid, so the comparison below still tells whether the mail is new.
  const int64_t id = waiting != mails.end() ? waiting->first : ++practice.world.lastMail;
  protocol::OneMail& mail = mails[id].mail;
  mail.mutable_baseinfo()->set_mailid(id);
  mail.mutable_baseinfo()->set_createtime(zgame::ServerTime());
  mail.mutable_baseinfo()->set_mailtype(SYSTEM_CUSTOM_MAIL);
  mail.mutable_inboxcontent()->set_title(title);
  // The newest text replaces the older one, while the items are added to those that already wait
  // in the mail.
  mail.mutable_inboxcontent()->set_content(text);
  AddItems(*mail.mutable_content()->mutable_sysreport()->mutable_custom()->mutable_items(), items);
  protocol::GetMailListAckInfo known;  // the changed mail; the game itself only requests newer ones
  *known.add_list() = mail;
  for (const std::shared_ptr<Session>& session : practice.sessions()) {
    // A player who isn't connected has no session here, and finds the gift at his next login.
    if (session->role != &to) continue;
    if (waiting != mails.end()) session->Send(GET_MAIL_LIST_ACK, known);
    SendUnreadCounts(*session);
  }
}

void PostLetter(Session& session, const std::string& title, const std::string& text) {
  const int server = session.role->user.homeserverid();
  World& world = session.practice.world;
  const protocol::UserInfo& sender = session.role->user;
  // Each player of the sender's home kingdom gets his own copy with its own ID, even if he is
  // offline, so reading or deleting one doesn't affect the others. The sender gets one too.
  for (auto& [player, role] : world.roles) {
    if (role.user.homeserverid() != server) continue;
    protocol::OneMail mail;
    mail.mutable_baseinfo()->set_mailid(++world.lastMail);
    mail.mutable_baseinfo()->set_createtime(zgame::ServerTime());
    mail.mutable_baseinfo()->set_mailtype(INBOX_RECIVED_PRES);
    protocol::InBoxMailContent& letter = *mail.mutable_inboxcontent();
    letter.set_title(title);
    letter.set_content(text);
    letter.set_sendername(sender.name());
    letter.set_senderabbr(sender.alliance().abbr());
    MailboxOf(role).mails[world.lastMail].mail = mail;
  }
  // Runs after all copies are stored. A session has no role before its login or after another
  // device has replaced it, so the pointer is checked first.
  for (const std::shared_ptr<Session>& other : session.practice.sessions())
    if (other->role && other->role->user.homeserverid() == server) SendUnreadCounts(*other);
}

ANSWERS(Mail) {
  answers.Add(GET_MAIL_LIST_REQ, &List);
  answers.Add(READ_MAIL_REQ, &Read);
  answers.Add(DELETE_MAIL_REQ, &Delete);
  answers.Add(SAVE_MAIL_REQ, &Save);
  answers.Add(GET_FAKE_MAIL_FIGHT_REPORT_REQ, &Replay);
  answers.Add(SHARE_FIGHT_REPORT_REQ, &ShareReport);
  answers.Add(READ_REPLAY_REQ, &ReadShared);
  answers.atLogin.push_back(&OnLogin);
  // New fights are found by looking for them in every frame, so the reports also arrive while the
  // player is online.
  answers.everyFrame.push_back(&AddFightReports);
}

}  // namespace practice
