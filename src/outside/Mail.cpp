// The lists of mails, and the page for letters. MailReport.cpp shows the battle reports.
#include "outside/Mail.h"

#include <ranges>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Fight.h"
#include "Enum/MailKind.h"
#include "Enum/MenuBar.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MapLookups.h"
#include "UISystem/MessageBox.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Share.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/Log.h"
#include "outside/Chat.h"
#include "outside/ChatWindow.h"
#include "outside/MailPages.h"
#include "outside/MainMenuBar.h"
#include "protobuf/mail2.pb.h"

using protocol::OneMail;
using zgame::Note;

// Runs after the stored mails change. The open list and letter pages register their repaint here,
// so handlers needn't know which pages are open.
Changed Mails_Changed;

namespace {
constexpr char kMails[] = "UI/Mail_Main_List", kReports[] = "UI/Mail_Combat_ShareCacheList",
               kLetter[] = "UI/Mail_Main_Detail";
// A response with this many mails may not be the last one, so Mail_GET_MAIL_LIST_ACK then asks for
// more.
constexpr int kMailsPerResponse = 50;
constexpr int kMaxTitleLength = 30;  // a letter without a title shows this many characters of its text

struct State {
  // Sorted by ID. PaintList and Mail_Main_GetMailsBySubType walk it backwards to meet the highest
  // ID first.
  std::map<int64_t, OneMail> m_mails;
  // Mail_GET_MAIL_LIST_ACK skips these IDs, or cleared reports would come back when all mails are
  // requested again.
  std::map<int64_t, bool> m_clearedReports;  // by ID: whether the server counts this report as unread
  OneMail m_shared;                          // the mail of another player that was opened last
  int64_t m_newestID = 0;                    // the highest ID that was received
  // The start of the latest list request. The handler compares the answer with it to see whether
  // the answer brought higher IDs.
  int64_t m_requestedAfter = 0;
  int m_unread = 0;      // the server's count of unread mails; 0 after the comparison with the received mails
  // Shared by the player's own mails and those of other players, see RequestMail and OpenShared.
  Wanted m_openRequest;  // the response opens the mail
  Wanted m_deleteRequest;
  bool m_keptOnly = false;
  int64_t m_changingMailID = 0;           // the mail whose state (read or saved) is being changed; 0 for none
  // Filled when the player confirms and emptied by the server's answer, so that a reconnection can
  // repeat the request.
  protocol::MailReqInfo m_pendingDelete;  // the mails that are being deleted
} state;

// The list is the mail type without its last two digits: type 312 belongs to list 3. Requests send
// this number as the subtype.
int ListOf(const OneMail& mail) { return mail.baseinfo().mailtype() / 100; }

// Returns whether a list shows this mail. The reports of events (sea battle, dungeon, tower) have their own list.
bool IsInList(std::string_view list, const OneMail& mail) {
  // If either the mail is an event report or the list is the one for reports, both must be true.
  // The filter for saved mails therefore doesn't affect reports.
  if (ListOf(mail) == EVENT_REPORT || list == kReports) return ListOf(mail) == EVENT_REPORT && list == kReports;
  return !state.m_keptOnly || mail.baseinfo().saved();
}
// Counts either the event reports or all other mails, not both. Cleared reports are no longer in
// m_mails and need to be added separately.
int CountUnread(bool reports) {
  return static_cast<int>(std::ranges::count_if(state.m_mails | std::views::values, [=](const OneMail& mail) {
    return (ListOf(mail) == EVENT_REPORT) == reports && !mail.baseinfo().readed();
  }));
}

// Call this after a change to the mails. The mark in the menu bar ignores event reports, which
// have their own count.
void Refresh() {
  Mails_Changed();
  MainMenuBar_Mark(MenuBar::kMails, CountUnread(false) > 0);
}

// Asks for one batch of mails with IDs above this one. 0 starts from the beginning. The handler of
// the answer requests the next batch, so one call can lead to several requests.
void RequestMailsAfter(int64_t id) {
  state.m_requestedAfter = id;
  protocol::GetMailListReqInfo request;
  request.set_startid(id);
  request.set_mailcnt(kMailsPerResponse);
  Packet_Full(GET_MAIL_LIST_REQ, request);
}
void RequestNewMails() { RequestMailsAfter(state.m_newestID); }

// ---- The texts of a mail

std::string FormatText(bool isTable, const std::string& text,
                       const google::protobuf::RepeatedPtrField<std::string>& values) {
  // With isTable, the text is a key of the game texts and the values fill its placeholders.
  // Otherwise the text is shown as it is and the values are ignored.
  return isTable ? GameTextStringReplaceTab(GetGameTextChar(text), {values.begin(), values.end()}) : text;
}

// A mail counts as a battle report if it has fight content, and as a letter otherwise. Both kinds
// have a substitute for a missing title: the start of the text, or a line that names the enemy.
std::string TitleOf(const OneMail& mail) {
  if (!mail.has_fightcontent()) {
    const protocol::InBoxMailContent& letter = mail.inboxcontent();
    const std::string title = FormatText(letter.istable(), letter.title(), letter.titlepara());
    return title.empty() ? std::string(FirstCharacters(letter.content(), kMaxTitleLength)) : title;
  }
  const protocol::FightMailContent& fight = mail.fightcontent();
  if (!fight.title().empty()) return FormatText(fight.istable(), fight.title(), fight.titlepara());
  // A defid other than 0 means a monster. Otherwise the enemy is a player, shown with the
  // alliance.
  const std::string enemy =
      fight.defid() ? Mail_MonsterName(fight.defid()) : FullName(fight.enemyname(), fight.alliancename(), 0);
  return GameTextStringReplace(GetGameTextChar(fight.isattack() ? "LC_MAIL_Attack_on" : "LC_MAIL_Attack_by"), enemy, 1);
}

std::string SenderOrResult(const OneMail& mail) {
  if (!mail.has_fightcontent()) return FullName(mail.inboxcontent().sendername(), mail.inboxcontent().senderabbr(), 0);
  const int result = mail.fightcontent().result();
  if (result != ATK_WIN && result != DEF_WIN) return "";
  // The result names the winning side, not the player's own success. A player who defends and gets
  // DEF_WIN has won: both sides of the comparison are false, thus equal. With DEF_WIN after an
  // attack they differ, which is a defeat. Other results must leave before this line, or they
  // would count as DEF_WIN.
  return GetGameTextChar((result == ATK_WIN) == mail.fightcontent().isattack() ? "LC_MAIL_Victory" : "LC_MAIL_Defeat");
}

std::string TimeOf(const OneMail& mail) { return GetFormatTimeYMDHMString(mail.baseinfo().createtime() / 1000, "/"); }

// ---- Gifts in letters

struct Gifts {
  ItemList items;
  google::protobuf::RepeatedPtrField<protocol::SimpleRes> resources;
};
// Gathers the items from three places in the mail and the resources from one. Parts that a mail
// doesn't have read as empty messages, so this works for letters and reports alike.
Gifts GiftsOf(const OneMail& mail) {
  const protocol::SystemReport& report = mail.content().sysreport();
  Gifts gifts{.items = {}, .resources = report.common().resinfo()};
  for (const ItemList& items : {ItemList(report.custom().items()), ItemList(report.common().items()),
                                ItemList(mail.content().inbox().sysmail().itemlist())})
    gifts.items.insert(gifts.items.end(), items.begin(), items.end());
  return gifts;
}
// Returns whether the mail contains gifts that the player hasn't received. The player receives them by reading it.
bool HasGifts(const OneMail& mail) {
  const Gifts gifts = GiftsOf(mail);
  return !mail.baseinfo().geted() && (!gifts.items.empty() || !gifts.resources.empty());
}

void ShowGifts(const Page& page, const OneMail& mail) {
  const Gifts gifts = GiftsOf(mail);
  UI_ShowItems(UI_GetListView(page, "Gifts"), UI_GetNode(page, "GiftRow"), gifts.items,
               {.icon = "Icon", .name = "Name", .count = "Count"});
  Write(page, "Resources", Mail_Resources(gifts.resources));
}

// ---- A letter

// Lists the troops that a scout has seen.
void AddScouting(const Page& page, const protocol::ScoutReportDetail& seen) {
  const auto add = [&](const std::string& line) { AddText(page, "Text", "Words", line); };
  if (seen.troops().empty()) add(GetGameTextChar("LC_MAIL_Scouted_nobody"));
  for (const protocol::ProArmyInfo& troops : seen.troops())
    add(GetGameTextChar(GetGameData(DataFileWarriorData, troops.armytype()).GetChar("STR_LC_T")) + ": " +
        Whole(troops.armycount()));
}

// Takes the ID and looks the mail up at each repaint, because the stored mail may have been
// replaced or deleted since the page opened.
void PaintLetter(MailID id) {
  const Page page = UI_GetPageLayerByName(kLetter);
  const OneMail& mail = Mail_Get(id);
  // Closes the page when its mail is gone. This is how the letter disappears after the server
  // confirms a deletion.
  if (!mail.has_baseinfo()) return UI_ClosePageLayerByName(kLetter);
  const protocol::InBoxMailContent& letter = mail.inboxcontent();
  Write(page, "Title", TitleOf(mail));
  Write(page, "From", SenderOrResult(mail));
  Write(page, "Time", TimeOf(mail));
  const ListView text = UI_GetListView(page, "Text");
  text.removeAllItems();
  const std::string words = FormatText(letter.istable(), letter.content(), letter.contentpara());
  if (!words.empty()) AddText(page, "Text", "Words", words);
  const protocol::CombatReport& report = mail.content().comreport();
  if (report.has_scout()) AddScouting(page, report.scout());
  // Without a scout report, the position is an empty message without a server ID, and
  // Mail_ShowPlace hides the controls.
  Mail_ShowPlace(page, report.scout().baseinfo().pos());
  ShowGifts(page, mail);
  Mail_ShowButtons(page, id);
}

// The mail must already be stored in m_mails or m_shared, because the page reads it through
// Mail_Get.
void Open(MailID mail) {
  if (Mail_Get(mail).has_fightcontent()) return MailReport_Open(mail);
  const Page page = UI_OpenAnew(kLetter);
  Mails_Changed.on(page, [=] { PaintLetter(mail); });
  PaintLetter(mail);
}

// ---- The lists

void RequestMail(int64_t id) {
  // Remembered in case the connection breaks before the answer, see
  // Mail_Main_List_ReconnectReqNewMail.
  state.m_changingMailID = id;
  protocol::ReadMailReqInfo request;
  request.set_mailid(id);
  request.set_subtype(ListOf(Mail_Get({id})));
  Request(READ_MAIL_REQ, request, state.m_openRequest);
}

void Delete(const std::vector<int64_t>& mails) {
  if (mails.empty()) return Tip("LC_MAIL_Nothing_read");
  // Copies the IDs, because the player confirms after this function has returned and the caller's
  // list is gone. m_pendingDelete is filled only then, so a question that the player declines
  // leaves nothing to repeat.
  const auto send = [mails] {
    state.m_pendingDelete.mutable_idlist()->Assign(mails.begin(), mails.end());
    Request(DELETE_MAIL_REQ, state.m_pendingDelete, state.m_deleteRequest);
  };
  MessageBox_Ask(GameTextStringReplace(GetGameTextChar("LC_MAIL_Delete_ask"), mails.size(), 1), "LC_POPBOX_Titile_Notice",
                 "LC_MAIL_Delete", send);
}

// Offers to delete the mails that were read, except saved ones and the reports of events.
void DeleteRead() {
  std::vector<int64_t> read;
  for (const auto& [id, mail] : state.m_mails)
    if (ListOf(mail) != EVENT_REPORT && mail.baseinfo().readed() && !mail.baseinfo().saved()) read.push_back(id);
  Delete(read);
}

void PaintList(std::string_view name) {
  const Page page = UI_GetPageLayerByName(name);
  const ListView list = UI_GetListView(page, "Mails");
  // The pointers lead into m_mails, which must not change until the rows are filled.
  std::vector<std::pair<int64_t, const OneMail*>> shown;
  // Going backwards puts the higher ID first, and the stable sort keeps this order for mails
  // created at the same time.
  for (const auto& [id, mail] : state.m_mails | std::views::reverse)
    if (IsInList(name, mail)) shown.emplace_back(id, &mail);
  // Newest first. The order of the IDs isn't enough, because an old letter can get new contents.
  std::ranges::stable_sort(shown, std::greater(), [](const auto& entry) { return entry.second->baseinfo().createtime(); });
  // Keeps the rows if the list has the same mails, because most changes only mark one as read.
  const std::vector<Node> old = list.getItems();
  // Each row carries the ID of its mail as user data, set below. Rows 9, 7, 4 match mails 9, 7, 4
  // and stay. If mail 10 arrives, the list is built anew.
  const auto isOf = [](const Node& row, const auto& entry) { return row.getInt64UserData() == entry.first; };
  const bool same = std::ranges::equal(old, shown, isOf);
  if (!same) list.removeAllItems();
  for (size_t i = 0; i < shown.size(); ++i) {
    const auto& [id, held] = shown[i];
    const OneMail& mail = *held;
    const Layout row = same ? Layout(old[i]) : UI_AddRow(list, UI_GetNode(page, "Mail"));
    row.setInt64UserData(id);
    Show(row, "Red", !mail.baseinfo().readed());
    Write(row, "Title", TitleOf(mail));
    Write(row, "About", SenderOrResult(mail));
    Write(row, "Time", TimeOf(mail));
    Say(row, "Gift", "LC_MAIL_Gift");
    Show(row, "Gift", HasGifts(mail));
    // Captures the ID and not the mail, which may be replaced or erased before the tap.
    row.addTouchEventListener([id = id] { RequestMail(id); });
  }
  Show(page, "Nothing", list.getItemsCount() == 0);
  if (name != kMails) return;
  // The button of the current filter is disabled, so the player sees which one is active.
  UI_GetButton(page, "All").setEnabled(state.m_keptOnly);
  UI_GetButton(page, "Kept").setEnabled(!state.m_keptOnly);
  Show(page, "DeleteRead", !state.m_keptOnly);  // it doesn't delete saved mails
}

// The repaint handler keeps just a view of the name. Pass a string that outlives the page, such as
// kMails or kReports.
void OpenList(std::string_view name) {
  const Page page = UI_OpenAnew(name, name == kReports ? "LC_MAIL_Mail_Combat" : "LC_MAIL_Title");
  Say(page, "Nothing", "LC_MAIL_Nothing");
  if (name == kMails) {
    Say(page, "All", "LC_MAIL_All");
    Say(page, "Kept", "LC_MAIL_Kept");
    Say(page, "DeleteRead", "LC_MAIL_Delete_read");
    for (const bool keptOnly : {false, true})
      OnTouch(page, keptOnly ? "Kept" : "All", [=] {
        state.m_keptOnly = keptOnly;
        PaintList(kMails);
      });
    OnTouch(page, "DeleteRead", DeleteRead);
  }
  Mails_Changed.on(page, [name] { PaintList(name); });
  PaintList(name);
  // The page first shows the mails already known. The answer to this request repaints it through
  // Mails_Changed.
  RequestNewMails();
}
// Sets the filter before the first paint. Mail_WayBack calls OpenList directly instead, which
// leaves the player's filter as it was.
void OpenMails(bool keptOnly) {
  state.m_keptOnly = keptOnly;
  OpenList(kMails);
}

// ---- Messages from the server

void Mail_UNREAD_MAIL_COUNT_NTF(const protocol::UnreadMailCountNtfInfo& unread) {
  // Each message brings complete counts, so the sum starts at 0 again. It is compared with the
  // stored mails once the new ones have arrived.
  state.m_unread = 0;
  for (const protocol::UnreadMailCountInfo& list : unread.list()) state.m_unread += list.num();
  RequestNewMails();
}

void Mail_GET_MAIL_LIST_ACK(const protocol::GetMailListAckInfo& answer) {
  // Starts at the requested ID, so that an empty answer doesn't look like progress.
  int64_t last = state.m_requestedAfter;
  for (const OneMail& mail : answer.list()) {
    const int64_t id = mail.baseinfo().mailid();
    // A cleared report isn't stored, but its ID still moves `last` forward, or the next request
    // would begin too early.
    if (!state.m_clearedReports.contains(id)) state.m_mails[id] = mail;
    last = std::max(last, id);
  }
  // The maximum matters when all mails are requested again from 0: the first batches have low IDs
  // and must not lower m_newestID.
  state.m_newestID = std::max(state.m_newestID, last);
  Refresh();
  // If 50 mails with IDs up to 150 arrive after a request from 100, the next request starts at
  // 150. The second condition prevents an endless loop if a full answer brings no higher ID.
  if (answer.list_size() >= kMailsPerResponse && last > state.m_requestedAfter) return RequestMailsAfter(last);
  // If a mail is missing, its ID is lower than one that was received before. So request all mails again.
  const auto cleared = std::ranges::count(state.m_clearedReports | std::views::values, true);
  // If the server counts 7 unread mails, but there are 4 letters, 1 report and 1 cleared report, 7
  // > 6 shows that one is missing. The exchange sets the count to 0, so the full request can't
  // trigger itself again.
  if (std::exchange(state.m_unread, 0) > CountUnread(false) + CountUnread(true) + cleared) RequestMailsAfter(0);
}

void Mail_READ_MAIL_ACK(const protocol::ReadMailAckInfo& answer) {
  state.m_changingMailID = 0;
  const int64_t id = answer.mailcontent().baseinfo().mailid();
  // Comes before the check of the ID, so that an answer without a mail also ends the waiting.
  const bool asked = Answered(state.m_openRequest);
  if (!id) return;
  // The exchange stores the new mail and returns the old one. Gifts were received just now if the
  // old copy still had some to give and the new copy is marked as received. For a mail that wasn't
  // stored, the old copy is empty and no reward is shown.
  const bool gave =
      HasGifts(std::exchange(state.m_mails[id], answer.mailcontent())) && answer.mailcontent().baseinfo().geted();
  Refresh();
  if (asked) Open({id});
  if (gave) RewardShowManager_ShowItemReward(GiftsOf(answer.mailcontent()).items);
}

void Mail_DELETE_MAIL_ACK(const protocol::MailReqInfo& deleted) {
  Answered(state.m_deleteRequest);
  // The request is answered, so a reconnection must not repeat it.
  state.m_pendingDelete.Clear();
  // Erases the mails that the server names, not those that were requested. The refresh then closes
  // an open letter among them.
  for (const int64_t id : deleted.idlist()) state.m_mails.erase(id);
  Refresh();
}

void Mail_SAVE_MAIL_ACK(const protocol::SaveMailAckInfo& saved) {
  state.m_changingMailID = 0;
  const auto mail = state.m_mails.find(saved.mailid());
  if (mail == state.m_mails.end()) return;
  // An action of 0 means that the mail is no longer saved. Mail_ShowButtons sends the same values.
  mail->second.mutable_baseinfo()->set_saved(saved.action() != 0);
  Refresh();
}

// ---- Mails shared by other players

void OpenShared(const zgame::ChatMessage& message) {
  protocol::ReadReplayInfo request;
  request.set_replayid(message.about<zgame::SharedMail>().replay);
  Request(READ_REPLAY_REQ, request, state.m_openRequest);
}
void Mail_READ_REPLAY_ACK(const protocol::ReplayDetailInfo& answer) {
  if (!Answered(state.m_openRequest) || !answer.mail().has_baseinfo()) return;
  // Must come before Open, whose page finds the mail through Mail_Get.
  state.m_shared = answer.mail();
  Open({answer.mail().baseinfo().mailid(), true});
}
}  // namespace

// Returns an empty mail if none is found, so callers check has_baseinfo. For shared mails the ID
// is compared too, because m_shared holds just the last one and an older page may still ask for
// another. The reference is valid until the stored mail is erased.
const OneMail& Mail_Get(MailID mail) {
  if (mail.shared) return state.m_shared.baseinfo().mailid() == mail.id ? state.m_shared : OneMail::default_instance();
  const auto found = state.m_mails.find(mail.id);
  return found == state.m_mails.end() ? OneMail::default_instance() : found->second;
}

std::string Mail_MonsterName(int enemyID) {
  const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, enemyID);
  if (!monster) return "";
  return LevelText(monster.GetInt("Level")) + " " + GetGameTextChar(monster.GetChar("Name"));
}

std::string Mail_Resources(const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& resources) {
  std::string list;
  for (const protocol::SimpleRes& resource : resources)
    list += (list.empty() ? "" : ", ") + GetGameTextChar(CommUIFunc_GetNameByResType(resource.type())) + " " +
            Whole(resource.amount());
  return list;
}

// Hides both controls if the position has no server ID, so callers can pass an empty position.
void Mail_ShowPlace(const Page& page, const protocol::TilePos& place) {
  for (const char* control : {"Place", "GoTo"}) Show(page, control, place.has_serverid());
  Write(page, "Place", PlaceText(place.serverid(), place.xpos(), place.ypos()));
  Say(page, "GoTo", "LC_COMMON_Position");
  OnTouch(page, "GoTo", [place] { CommUIFunc_JumpToWorldMap(place.xpos(), place.ypos(), place.serverid()); });
}

// Mails of other players can't be saved or deleted, so both buttons are hidden for them.
void Mail_ShowButtons(const Page& page, MailID mail) {
  const bool kept = Mail_Get(mail).baseinfo().saved();
  for (const char* button : {"Keep", "Delete"}) Show(page, button, !mail.shared);
  Say(page, "Keep", kept ? "LC_MAIL_Keep_no_longer" : "LC_MAIL_Mail_button11");
  Say(page, "Delete", "LC_MAIL_Delete");
  OnTouch(page, "Delete", [=] { Delete({mail.id}); });
  // `kept` is the state at the last paint. The confirmation changes the stored mail and triggers a
  // repaint, which gives the button a handler with the new value.
  OnTouch(page, "Keep", [=] {
    state.m_changingMailID = mail.id;
    protocol::SaveMailReqInfo request;
    request.set_mailid(mail.id);
    request.set_subtype(ListOf(Mail_Get(mail)));
    request.set_action(!kept);
    Packet_Full(SAVE_MAIL_REQ, request);
  });
}

// Notes which windows are open now and returns an action that opens them again. The check can't
// wait until the action runs, because the windows may be closed by then.
Action Mail_WayBack() {
  const bool chat = Chat_Main_IsOpen(), mails = UI_HasPageLayer(kMails), reports = UI_HasPageLayer(kReports);
  return [=] {
    if (chat) Chat_Main_OpenMainWindow();
    if (mails) OpenList(kMails);
    if (reports) OpenList(kReports);
  };
}

void Mail_Main_List_InitLimitData() { Note(__func__); }
// Also requests the mail that was being changed, because its response may be lost, and repeats the request to delete mails.
void Mail_Main_List_ReconnectReqNewMail() {
  const int64_t changing = std::exchange(state.m_changingMailID, 0);
  // Requests return IDs above the start, so for mail 40 this asks from 39. That brings back mail
  // 40 and all later ones, including new mails.
  RequestMailsAfter(changing ? changing - 1 : state.m_newestID);
  if (state.m_pendingDelete.idlist_size()) Packet_Full(DELETE_MAIL_REQ, std::exchange(state.m_pendingDelete, {}));
}
void Mail_Save_List_OpenMailPage() { OpenMails(true); }

// The title of a report about a tower floor has the floor as its first parameter. For a round of the dungeon, this is the
// round.
int64_t Mail_Main_GetMailsBySubType(int subType, int floor) {
  // The highest ID comes first, so the result is the latest matching report. Without a match it is
  // 0.
  for (const auto& [id, mail] : state.m_mails | std::views::reverse) {
    const protocol::FightMailContent& fight = mail.fightcontent();
    if (ListOf(mail) != subType || fight.title() != "LC_EVENT_tower_floor" || fight.titlepara().empty()) continue;
    if (fight.titlepara(0) == std::to_string(floor)) return id;
  }
  return 0;
}

void Mail_TellOfFloor(int64_t mailID) {
  const OneMail& mail = Mail_Get({mailID});
  // Appends the ID to the title after a "#". Nothing is sent if the mail isn't stored.
  if (mail.has_baseinfo())
    Chat_Helper_ShareMail2PublicChannel(CHAT_CHANNEL_TYPE_WORLD, TitleOf(mail) + "#" + std::to_string(mailID), "");
}

void Mail_Main_List_EventGoTo(const zgame::Node& button) {
  // The button's text holds x, y and server: "120#340#7" jumps to x 120, y 340 in kingdom 7. Texts
  // with fewer than three parts are ignored.
  const std::vector<std::string> place = Split(button.getStringUserData(), '#');
  if (place.size() < 3) return;
  CommUIFunc_JumpToWorldMap(ToInt(place[0]), ToInt(place[1]), ToInt(place[2]));
}

void Mail_Combat_ShareCacheList_Open() { OpenList(kReports); }
int Mail_Main_List_GetShareCacheTotalUnreadCount() { return CountUnread(true); }
void Mail_Main_List_ClearCacheMailListData() {
  std::erase_if(state.m_mails, [](const auto& entry) {
    const auto& [id, mail] = entry;
    if (ListOf(mail) != EVENT_REPORT) return false;
    // Notes whether the report was unread before it goes. The server still counts it, and without
    // this the comparison in Mail_GET_MAIL_LIST_ACK would find a mail missing.
    state.m_clearedReports[id] = !mail.baseinfo().readed();
    return true;
  });
  // Refresh isn't needed, because the mark in the menu bar doesn't count reports.
  Mails_Changed();
}

void Mail_Combat_List_Detail_Fight_ClosePage() { UI_ClosePageLayerByName(kMailReport); }
void Mail_Main_List_ClearMailData() { state = {}; }
void Mail_Main_List_ClearDataForVMBug() { state = {}; }

MODULE(Pages, Mail) {
  state = {};
  HANDLE(UNREAD_MAIL_COUNT_NTF, Mail_UNREAD_MAIL_COUNT_NTF);
  HANDLE(GET_MAIL_LIST_ACK, Mail_GET_MAIL_LIST_ACK);
  HANDLE(READ_MAIL_ACK, Mail_READ_MAIL_ACK);
  HANDLE(DELETE_MAIL_ACK, Mail_DELETE_MAIL_ACK);
  HANDLE(SAVE_MAIL_ACK, Mail_SAVE_MAIL_ACK);
  HANDLE(READ_REPLAY_ACK, Mail_READ_REPLAY_ACK);
  MainMenuBar_OnTouch(MenuBar::kMails, [] { OpenMails(false); });
  Chat_OnMessageTouched(SHARE_MAIL_MESSAGE, OpenShared);
}
