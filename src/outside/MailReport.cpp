// The page of a battle report: both sides with their losses, the place and time, and the winner's loot.
#include <map>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Fight/ArmyBattle.h"
#include "Fight/BattleResult.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/UI.h"
#include "chat/ShareQuestion.h"
#include "core/GameData.h"
#include "core/Packet.h"
#include "hero/HeroCell.h"
#include "outside/MailPages.h"
#include "protobuf/hero.pb.h"
#include "protobuf/mail2.pb.h"

using protocol::FightUser;
using protocol::SimpleFightReport;

namespace {
// Looks the mail up on each call, so a repaint reads its current state. For a missing mail the
// protobuf getters return default messages all the way down, so the chain needs no null checks.
// Callbacks keep the MailID, not this reference.
const SimpleFightReport& ReportOf(MailID mail) { return Mail_Get(mail).content().comreport().fight(); }

// ---- The two sides

void SetSide(zgame::ZGProperty record, const FightUser& user) {
  record.SetInt64("UserID", user.userid());
  record.SetString("Name", user.name());
  record.SetString("Abbr", user.abbr());
}

// A side counts as a monster only if it has no user ID and `monster` is not 0. User ID 0 with
// monster 12 takes the name and icon of enemy 12; user ID 77 with monster 12 still shows player
// 77, and user ID 0 with monster 0 keeps the given name.
Fighter FighterOf(const FightUser& user, std::string name, int monster) {
  if (user.userid() || !monster)
    return {.name = std::move(name), .userID = user.userid(), .icon = user.icon(), .avatar = user.avatar()};
  return {.name = Mail_MonsterName(monster), .headPng = GetGameData(DataFileTypePVEEnemy, monster).GetChar("Icon")};
}

struct Sides {
  Fighter attacker, defender;
};
// GetAttackNameAndDefendName reads a CFightData, so the needed fields are copied into a temporary
// record. Only the defender can be a monster: the attacker is passed 0, the defender extradata1.
Sides SidesOf(const SimpleFightReport& report) {
  const zgame::CFightData record = zgame::CFightData::create();
  record.GetBaseParam().SetInt64("ExtraData1", report.extradata1());
  SetSide(record.GetAttacker().GetSubParam(), report.attacker());
  SetSide(record.GetDefender().GetSubParam(), report.defender());
  const SideNames names = GetAttackNameAndDefendName(record);
  return {FighterOf(report.attacker(), names.attacker, 0),
          FighterOf(report.defender(), names.defender, report.extradata1())};
}

void ShowHeroes(const Node& side, const Node& templates, const FightUser& user) {
  const ListView list = UI_GetListView(side, "Heroes");
  // Paint runs again whenever mails change. Without clearing the list, each run would add the same
  // heroes once more.
  list.removeAllItems();
  for (int i = 0; i < user.herolist_size(); ++i) {
    protocol::BaseHero hero;
    hero.set_id(user.herolist(i).heroid());
    hero.set_level(user.herolist(i).level());
    hero.set_quality(user.herolist(i).quanlity());
    UI_ShowHero(UI_AddCell(list, UI_GetNode(templates, "HeroRow"), i), hero);
  }
}

void ShowTroops(const Node& side, const Node& templates, const FightUser& user) {
  const ListView list = UI_GetListView(side, "Army");
  list.removeAllItems();
  for (const protocol::ProFightTroop& troop : user.troop()) {
    const Layout row = UI_AddRow(list, UI_GetNode(templates, "Troop"));
    Say(row, "Name", GetGameData(DataFileWarriorData, troop.warriorresid()).GetChar("STR_LC_T"));
    Write(row, "Count", Whole(troop.totalcount()));
    // Both the killed and the repairable soldiers count as lost: 30 and 12 give "-42". Without
    // losses the text stays empty instead of showing a zero.
    const int64_t lost = troop.killedcnt() + troop.repaircnt();
    Write(row, "Lost", lost ? "-" + Whole(lost) : "");
  }
}

// `templates` is the page itself, which holds the row templates for both sides. `result` is a text
// key, or an empty string if the outcome is unknown.
void ShowSide(const Node& side, const Node& templates, const FightUser& user, const Fighter& fighter, const char* result) {
  ShowFace(UI_GetImageView(side, "Portrait"), fighter);
  Write(side, "Name", fighter.name);
  Say(side, "Result", result);
  Say(side, "Troops", "LC_MAIL_Troops", {Whole(user.stat().troopcnt())});
  Say(side, "Dead", "LC_MAIL_Dead", {Whole(user.stat().trooplostcnt())});
  Say(side, "Wounded", "LC_MAIL_Wounded", {Whole(user.stat().trooprepaircnt())});
  // Heroes can fight without soldiers.
  for (const char* count : {"Troops", "Dead", "Wounded"}) Show(side, count, user.stat().troopcnt() > 0);
  ShowHeroes(side, templates, user);
  ShowTroops(side, templates, user);
}

// ---- The winner's loot

void ShowLoot(const Page& page, const FightUser& winner) {
  // Adds up equal items from all loot entries: item 5 with amounts 2 and 3 becomes one row with 5.
  // The map also sorts the rows by item ID.
  std::map<int, int64_t> items;
  for (const protocol::ItemLoot& loot : winner.itemdetail())
    for (const protocol::ProItemInfo& item : loot.items()) items[item.id()] += item.amount();
  ItemList list;
  for (const auto& [item, amount] : items) list.push_back({item, amount});
  UI_ShowItems(UI_GetListView(page, "Loot"), UI_GetNode(page, "LootRow"), list,
               {.icon = "Icon", .name = "Name", .count = "Count"});
  const std::string resources = Mail_Resources(winner.loot().resource());
  // Written even if empty, so that a repaint replaces the earlier text.
  Write(page, "Resources", resources);
  Show(page, "LootTitle", !list.empty() || !resources.empty());
}

// ---- Replay and sharing

void Replay(MailID mail) {
  const SimpleFightReport& report = ReportOf(mail);
  const Sides sides = SidesOf(report);
  // Mail_WayBack has to run now, because it notes which lists are open at this moment. After the
  // fight it would be too late to ask.
  const auto back = [mail, before = Mail_WayBack()] {
    before();
    // The mail may be deleted during the replay. Mail_Get then returns an empty mail without base
    // info, and only the chat and lists are opened again.
    if (Mail_Get(mail).has_baseinfo()) MailReport_Open(mail);
  };
  wildPVPFight_FAKE_MAIL_FIGHT_REPORT_REQ({.mailID = mail.id,
                                           .isShareMail = mail.shared,
                                           .fightServerID = report.pos().serverid(),
                                           .attacker = sides.attacker,
                                           .defender = sides.defender,
                                           .back = back});
}

std::string TitleOf(const Sides& sides) { return sides.attacker.name + " - " + sides.defender.name; }

// Asks where to share the report. The request allows other players to read it.
void ShareReport(MailID mail) {
  // The title is made before the question is asked, so the function below holds its own text and
  // doesn't need the mail again.
  const std::string title = TitleOf(SidesOf(ReportOf(mail)));
  ShareQuestion_Ask({.caption = title, .limit = SHARE_FIGHTMAIL, .what = [=] {
                       protocol::ShareFightReportInfo request;
                       request.set_mailid(mail.id);
                       Packet_Full(SHARE_FIGHT_REPORT_REQ, request);
                       // The subject carries both the title and the ID, such as "Ann - Bob#123"
                       // for mail 123.
                       return Share{.kind = SHARE_MAIL_MESSAGE, .subject = title + "#" + std::to_string(mail.id)};
                     }});
}

// Fills in whatever depends on the mail, both at the opening and after every change of the mails,
// so each step must replace what an earlier run has shown.
void Paint(MailID mail) {
  const Page page = UI_GetPageLayerByName(kMailReport);
  // Must come before the report is read: a deleted mail would otherwise be painted as an empty
  // report. The page closes instead.
  if (!Mail_Get(mail).has_baseinfo()) return UI_ClosePageLayerByName(kMailReport);
  const SimpleFightReport& report = ReportOf(mail);
  const Sides sides = SidesOf(report);
  Write(page, "Title", TitleOf(sides));
  Write(page, "Time", GetFormatTimeYMDHMString(report.fighttime() / 1000, "/"));
  Mail_ShowPlace(page, report.pos());
  // Compares the one result with the winning value of each side. With ATK_WIN the attacker gets
  // the victory text and the defender the defeat text.
  const auto resultOf = [&](int victory) {
    if (!report.result()) return "";  // the result is unknown
    return report.result() == victory ? "LC_MAIL_Victory" : "LC_MAIL_Defeat";
  };
  ShowSide(UI_GetNode(page, "Side1"), page, report.attacker(), sides.attacker, resultOf(ATK_WIN));
  ShowSide(UI_GetNode(page, "Side2"), page, report.defender(), sides.defender, resultOf(DEF_WIN));
  ShowLoot(page, report.result() == ATK_WIN ? report.attacker() : report.defender());
  Mail_ShowButtons(page, mail);
}
}  // namespace

// Sets the fixed texts and touch handlers once and leaves the rest to Paint. The handlers capture
// the MailID by value, so they outlive this call.
void MailReport_Open(MailID mail) {
  const Page page = UI_OpenAnew(kMailReport);
  Say(UI_GetNode(page, "Side1"), "Title", "LC_MAIL_Attacker");
  Say(UI_GetNode(page, "Side2"), "Title", "LC_MAIL_Defender");
  Say(page, "LootTitle", "LC_OTHER_PVE_Loot");
  Say(page, "Replay", "LC_MAIL_Replay");
  Say(page, "Share", "LC_MAIL_Mail_button4");
  Show(page, "Share", !mail.shared);
  OnTouch(page, "Replay", [mail] { Replay(mail); });
  OnTouch(page, "Share", [mail] { ShareReport(mail); });
  Mails_Changed.on(page, [mail] { Paint(mail); });
  // Mails_Changed reports only later changes, so the first painting is done here. If the mail is
  // already gone, this closes the page again at once.
  Paint(mail);
}
