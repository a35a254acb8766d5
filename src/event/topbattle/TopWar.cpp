/*
 * Shows the fights for temples as a row of cards with one temple in the middle, and tells other
 * pages and the main menu bar about these fights. The event data keeps the details; TemplesOf
 * reads a filtered copy, and positions in it, counted from 1, are the tags of the cards. Paint
 * builds the row when needed, and Event_TheTopWar_Refresh fills it. A slide changes the middle
 * temple at once, moves the cards and refreshes when it ends. The page's functions share the event
 * type and the middle temple in State, so the type must be set before they run.
 */
#include "event/topbattle/TopWar.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/MenuBar.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MapLookups.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "event/EventPage.h"
#include "event/topbattle/SignUp.h"
#include "event/topbattle/TopWarRanks.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event.pb.h"

using Temple = protocol::EventTopBattleTemple;
using Temples = protocol::EventTopBattleTempleDetail;

namespace {
constexpr char kPage[] = "UI/Event_Peakwar_status", kServers[] = "UI/TopBattle_Lord_Section";
// Searches over both types go in this order, so a normal temple is found before a final one.
constexpr int kTypes[] = {SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE};
constexpr double kSlides = 0.3, kSmall = 0.9;  // seconds of a slide, and the scale of all cards but the middle one

enum { kEnded, kFights, kSoon, kLater };  // the state of the fight for a temple

struct State {
  int m_type = 0;    // the type of the event that the page shows
  // An ID instead of a position, so the same temple stays in the middle when a new list shifts the
  // others.
  int m_middle = 0;  // the ID of the temple in the middle
  bool m_slides = false, m_viewsRanks = false;
} state;

Page Opened() { return UI_GetPageLayerByName(kPage); }
// Returns a copy. Callers keep it in a local variable for as long as they use references to its
// temples.
Temples TemplesOf(int type) { return Event_TheTopWar_GetEventTable(Event_Data(type).detail->info()); }

// Returns the position of a temple, from 1, or 0 if it isn't in the list.
int PlaceOf(const Temples& temples, int id) {
  const auto found = std::ranges::find(temples.info(), id, &Temple::templeid);
  return found == temples.info().end() ? 0 : static_cast<int>(found - temples.info().begin()) + 1;
}

// ---- The cards

// The state of a fight, and the server time in ms when that state ends (0 if the fight is over).
struct Standing {
  int state;
  int64_t until;
};
// Each check relies on the earlier ones having failed, so their order matters. For a fight from
// 1,000,000 to 4,600,000 ms, the time 600,000 gives kLater until 700,000, the time 700,000 gives
// kSoon until 1,000,000, then kFights lasts until 4,600,000, and from then on it is kEnded. The
// notice before a fight thus lasts five minutes.
Standing StandingOf(const Temple& temple) {
  constexpr int64_t kJustBefore = 300'000;
  const int64_t now = GetCurrServerTime();
  if (now >= temple.fightendms()) return {kEnded, 0};
  if (now >= temple.fightbeginms()) return {kFights, temple.fightendms()};
  if (now + kJustBefore >= temple.fightbeginms()) return {kSoon, temple.fightbeginms()};
  return {kLater, temple.fightbeginms() - kJustBefore};
}

std::string FightTime(const Temple& temple) {
  const double begin = static_cast<double>(temple.fightbeginms() / 1000),
               end = static_cast<double>(temple.fightendms() / 1000);
  return GetFormatTimeYMDHMString(begin, "/") + "-" + GetFormatTimeYMDHMString(end, "H:M");
}

// Runs when the state of a fight changes. Requests the event again, because the temple may have another holder now.
void FightStateChanged() {
  // This shows the new state at once from the details at hand. The second refresh follows when the
  // answer arrives.
  Event_TheTopWar_Refresh();
  Event_AskDetail(state.m_type, Event_TheTopWar_Refresh);
}

void ShowCard(const Node& card, const Temple& temple, bool own) {
  const Standing standing = StandingOf(temple);
  const bool fights = standing.state == kFights, counts = fights || standing.state == kSoon;
  Write(card, "Name", TopWar_Name(temple.templeid()));
  Write(card, "Window", FightTime(temple));
  Say(card, "Over", "LC_OTHER_Activity_time");
  Show(card, "Over", standing.state == kEnded);
  Show(card, "Sign", counts);
  UI_GetImageView(card, "Sign").loadTexture(fights ? "ui_button_attack.png" : "ui_sign_peace.png");
  Show(card, "TimeLeft", counts);
  UI_GetTextBMFont(card, "TimeLeft").setTextColor(fights ? Color{208, 33, 33} : Color{33, 131, 54});
  // The period is set for a later fight, too, although its TimeLeft is hidden: its end calls
  // FightStateChanged, which brings up the sign and the countdown five minutes before the fight.
  UI_ShowPeriod(card, 0, standing.until, {}, FightStateChanged);
  Show(card, "Own", own);
}

// Next marks the place right after the middle, so its distance from Middle is the step of the
// whole row. With Middle at 400, Next at 600 and the second card in the middle, card 1 lies at 200
// and card 4 at 800.
double CardX(const Page& page, int place, int middle) {
  const double x = UI_GetNode(page, "Middle").getPositionX();
  return x + (place - middle) * (UI_GetNode(page, "Next").getPositionX() - x);
}
void PlaceCards(const Page& page, int middle) {
  for (const Node& card : UI_GetNode(page, "Cards").getChildren()) {
    card.setPosition(CardX(page, card.getTag(), middle), UI_GetNode(page, "Middle").getPositionY());
    card.setScale(card.getTag() == middle ? 1 : kSmall);
  }
}

// ---- The temple in the middle

void ShowOverlord(const Page& page, const Temple& temple, bool shown) {
  const bool final = TopWar_IsFinal(temple.templeid());
  for (const char* control : {"Overlord", "Badge", "Portrait", "Frame", "Glow"}) Show(page, control, shown);
  UI_LastingEffect(UI_GetNode(page, "Glow"), "UI_wangcheng_touxiang.bin");
  if (!shown) return;
  const std::string& name = temple.overloardname();
  Write(page, "Overlord", name.empty() ? GetGameTextChar("LC_EVENT_warlord_event_Tips_1") : name);
  UI_GetImageView(page, "Badge").loadTexture(final ? "icon_wonderRune_50.png" : "icon_wonderRune_31.png");
  UI_GetImageView(page, "Frame").loadTexture(final ? "ui_headFrame_61.png" : "ui_sign_headCrown.png");
  CommUIFunc_SetPlayerFaceIconWidget(UI_GetImageView(page, "Portrait"), temple.overloardicon(), temple.overloardavatar(),
                                     temple.overloarduid());
}

void ShowFight(const Page& page, bool fights) {
  const Node battle = UI_GetNode(page, "Battle"), shield = UI_GetNode(page, "Shield");
  battle.setVisible(fights);
  shield.setVisible(!fights);
  UI_LastingEffect(shield, "TopBattleRoyal_Shield.bin");
  if (!fights) return;
  zgame::ActionTimeline fight = battle.getTimeline();
  // Each refresh comes through here. The timeline is therefore created only if the node has none,
  // and a running animation isn't started again, which would make it jump back to its beginning.
  if (!fight) battle.runAction(fight = zgame::ActionTimeline::create(kPage));
  if (!fight.isPlaying()) fight.play("animation1", true);
}

void GoThere(const protocol::TilePos& place) {
  MessageBox_Ask(GetGameTextChar("LC_TopBattlefield_warlord_event_text_3"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 [=] { CommUIFunc_JumpToWorldMap(place.xpos(), place.ypos(), place.serverid()); });
}

void ShowMiddle(const Page& page, const protocol::EventInfo& event, const Temple& temple, bool own) {
  const zgame::DataRow row = GetGameData(DataFileTopBattleTemple, temple.templeid());
  // Without a row in the data table, the middle keeps what it showed before.
  if (!row) return;
  const protocol::TilePos& place = temple.pos();
  const int standing = StandingOf(temple).state;
  Say(page, "Name", row.GetChar("Name_Big"));
  // Name and lord take turns: the name shows until the fight ends, the lord afterwards.
  Show(page, "Name", standing != kEnded);
  ShowOverlord(page, temple, standing == kEnded);
  ShowFight(page, standing == kFights);
  Event_TheTopWarProg(UI_GetNode(page, "Figure"), row.GetInt("TitleType"));
  Write(page, "Place",
        "[#" + std::to_string(place.serverid()) + " X: " + std::to_string(place.xpos()) +
            " Y: " + std::to_string(place.ypos()) + "]");
  Say(page, "Own", "LC_TopBattlefield_warlord_event_text_1", {place.serverid()});
  Show(page, "Own", own);
  Show(page, "OwnSign", own);
  // The listeners outlive the list of temples, which is a local copy in Event_TheTopWar_Refresh.
  // They must capture the place, temple and event by value.
  for (const char* control : {"Place", "Temple"}) OnTouch(page, control, [place] { GoThere(place); });
  OnTouch(page, "Servers", [temple] {
    Event_TheTopWar_ServerList({temple.serverlist().begin(), temple.serverlist().end()}, temple.templeid());
  });
  // Both requests name the first server of the temple. There is one, because
  // Event_TheTopWar_GetEventTable drops temples without servers.
  OnTouch(page, "Ranks", [event, server = At(temple.serverlist(), 1)] { Event_TheTopWar_RankReq(event, server); });
  OnTouch(page, "Rewards", [event, server = At(temple.serverlist(), 1)] { Event_TheTopWar_RankRewardReq(event, server); });
}

// ---- The page

void ShowHead(const EventPage& page, int temples) {
  // The number of temples, not the event type, picks the texts: with one temple or none, the page
  // uses those of the god lord.
  const bool many = temples > 1;
  const std::string title =
      GetGameTextChar(many ? "LC_TopBattlefield_warlord_event_name" : "LC_TopBattlefield_Godlord_event_N");
  Write(page, "Title", title);
  Say(page, "Ranks", "LC_EVENT_ZVZ_Activities_2");
  Say(page, "Rewards", "LC_EVENT_ZVZ_Activities_3");
  OnTouch(page, "Help", [=, type = page.type] {
    const std::string help = GetGameTextChar(many ? "LC_EVENT_warlord_event_Help" : "LC_TopBattlefield_God_temple_help");
    Util_ShowDescription(title, GameTextStringReplaceTab(help, {EventGetTopBattleLostLimitPower(type)}));
  });
}

void Drag(const Node& area) {
  constexpr double kFar = 20;
  const double by = area.getTouchEndPosition().x - area.getTouchBeganPosition().x;
  // A drag of 50 to the left gives -50 and slides the cards left. A distance of 20 or less in
  // either direction does nothing.
  if (std::abs(by) > kFar) Event_TheTopWar_Sliding(by < 0);
}

void Paint(const EventPage& page) {
  state.m_type = page.type;
  const Temples temples = TemplesOf(page.type);
  const int count = temples.info_size();
  // The row can stay only if it has one card for each temple and the chosen temple is still
  // listed. Otherwise tags could point to absent temples, so the row is built anew.
  const bool isKnown = UI_GetNode(page, "Cards").getChildrenCount() == count && PlaceOf(temples, state.m_middle);
  if (page.cause == kPageOpened || !isKnown) Event_TheTopWar_InitSliderPanel();
  ShowHead(page, count);
  OnTouch(page, "Left", [] { Event_TheTopWar_Sliding(false); });
  OnTouch(page, "Right", [] { Event_TheTopWar_Sliding(true); });
  OnTouch(page, "Drag", Drag);
  // Closing also clears m_slides, so that a slide cut short can't block sliding when the page
  // opens again. Only the choice to view the ranks is kept.
  UI_SetCloseListener(page, [] { state = {.m_viewsRanks = state.m_viewsRanks}; });
  Event_TheTopWar_Refresh();
}

// ---- The button in the main menu bar. It shows the time left of the current fight for a temple. It is hidden without a
// fight, and while the player views the kingdom where the city is.

bool ShowTimeLeft() {
  const int64_t left = CommUIFunc_IsCurrentViewServerEqualLocation() ? 0 : Event_TheTopWar_GetCurrentFightTime();
  const TextBMFont time =
      UI_Find<TextBMFont>(UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kTopWar), MenuBar::kTopWarTime);
  // When the time is up, the listener refreshes the button, which lets it disappear or turn to
  // another fight. The time left is in ms, but the timer takes seconds: 90,500 becomes 90.5.
  time.addTimerEndEventListener(MainMenuBar_RefreshTopWarRankButton);
  left > 0 ? time.startTimer(static_cast<double>(left) / 1000) : time.stopTimer();
  return left > 0;
}

void AskQuietly(int type) {
  // Asks only if the stored details belong to a different event than the current one of this type,
  // so repeated calls send nothing more once the right details have arrived.
  if (Event_HasEventByType(type) && Event_Data(type).detail->info().id() != Event_GetIDByType(type))
    Event_AskDetail(type, MainMenuBar_RefreshTopWarRankButton);
}
}  // namespace

void Event_JustReqTheTopWar() { std::ranges::for_each(kTypes, AskQuietly); }

void Event_TheTopWar_SetEventDetail(const Held<protocol::ProEventDetailInfo>& detail) {
  // Event_OpenTheTopWar opens the page for the type set here, so this has to run first.
  state.m_type = detail->info().type();
  Event_Keep(state.m_type, GET_EVENT_DETAIL_ACK, &EventData::detail, detail);
}
void Event_OpenTheTopWar() {
  if (Event_Data(state.m_type).detail) EventPage_Open(state.m_type);
}

// Removes the temples without servers. Positions and card tags count in this shortened list, so
// don't mix them with positions in the event itself: if the second of three temples has no
// servers, the third one gets position 2.
Temples Event_TheTopWar_GetEventTable(const protocol::EventInfo& event) {
  Temples temples = event.topbattletempleinfo();
  auto& list = *temples.mutable_info();
  list.erase(std::remove_if(list.begin(), list.end(), [](const Temple& temple) { return temple.serverlist().empty(); }),
             list.end());
  return temples;
}

// Returns the ms left of the first running fight found, or 0 without one. At 3,000,000, a fight
// that ends at 4,600,000 gives 1,600,000.
int64_t Event_TheTopWar_GetCurrentFightTime() {
  const int64_t now = GetCurrServerTime();
  for (const int type : kTypes) {
    const Temples temples = TemplesOf(type);
    for (const Temple& temple : temples.info())
      if (temple.fightbeginms() <= now && now <= temple.fightendms()) return temple.fightendms() - now;
  }
  return 0;
}

bool TopWar_IsKnown() {
  return std::ranges::any_of(kTypes, [](int type) { return TemplesOf(type).info_size() > 0; });
}
// Returns the temple named by fighttempleid with the first server in its list, or an empty result
// if neither event lists that temple.
TopWarTemple TopWar_OwnTemple() {
  for (const int type : kTypes) {
    const Temples temples = TemplesOf(type);
    if (const int place = PlaceOf(temples, temples.fighttempleid()))
      return {temples.fighttempleid(), At(temples.info(place - 1).serverlist(), 1)};
  }
  return {};
}
bool TopWar_IsAt(int server) {
  return std::ranges::any_of(kTypes, [=](int type) {
    const Temples temples = TemplesOf(type);
    return std::ranges::any_of(temples.info(), [=](const Temple& temple) { return temple.pos().serverid() == server; });
  });
}
// The ID alone decides: 9 is a normal temple, 10 a final one.
bool TopWar_IsFinal(int templeID) { return templeID >= 10; }
std::string TopWar_Name(int templeID) {
  return GetGameTextChar(GetGameData(DataFileTopBattleTemple, templeID).GetChar("Name_Big"));
}

int Event_TheTopWar_CurrViewTempleID() { return state.m_middle; }
bool Event_TheTopWar_IsCurViewTopWarEnded() {
  const Temples temples = TemplesOf(state.m_type);
  // A temple that isn't listed has position 0 and counts as not ended.
  const int place = PlaceOf(temples, state.m_middle);
  return place && StandingOf(temples.info(place - 1)).state == kEnded;
}
void Event_TheTopWar_SetViewRank(bool view) { state.m_viewsRanks = view; }
bool Event_TheTopWar_IsViewRank() { return state.m_viewsRanks; }

// ---- The row of cards

// Returns the position of the first temple that the player's home kingdom fights for, otherwise of the first one in the
// list.
int Event_TheTopWar_InitMidIndex(const Temples& temples) {
  const int home = GetAccountData().GetHomeServerID();
  const auto own =
      std::ranges::find_if(temples.info(), [=](const Temple& temple) { return TableFind(temple.serverlist(), home); });
  if (own != temples.info().end()) return static_cast<int>(own - temples.info().begin()) + 1;
  return temples.info().empty() ? 0 : 1;
}

// Also forgets which temple the player had slid to, so Paint calls it only for a newly opened page
// or a row that no longer fits the list.
void Event_TheTopWar_InitSliderPanel() {
  const Page page = Opened();
  const Node cards = UI_Find(page, "Cards");
  if (!cards) return;
  const Temples temples = TemplesOf(state.m_type);
  const int count = temples.info_size(), middle = Event_TheTopWar_InitMidIndex(temples);
  state.m_slides = false;
  state.m_middle = middle ? temples.info(middle - 1).templeid() : 0;
  cards.removeAllChildren();
  for (int place = 1; place <= count; ++place)
    cards.addChild(UI_GetCloneLayout(UI_GetNode(page, count == 1 ? "SingleCard" : "Card")), 0, place);
  PlaceCards(page, middle);
  Event_TheTopWar_ResetZOrder(middle);
}

void Event_TheTopWar_ResetZOrder(int middle) {
  for (const Node& card : UI_Find(Opened(), "Cards").getChildren()) card.setLocalZOrder(card.getTag() == middle ? 4 : 1);
}

void Event_TheTopWar_Refresh() {
  const Page page = Opened();
  const Temples temples = TemplesOf(state.m_type);
  const int middle = PlaceOf(temples, state.m_middle);
  // The answer to a request can arrive after the page was closed; then there is nothing to draw.
  if (!page) return;
  Show(page, "Left", middle > 1);
  Show(page, "Right", middle < temples.info_size());
  for (const Node& card : UI_GetNode(page, "Cards").getChildren()) {
    const Temple& temple = At(temples.info(), card.getTag());
    ShowCard(card, temple, temple.templeid() == temples.fighttempleid());
  }
  if (middle)
    ShowMiddle(page, Event_Data(state.m_type).detail->info(), temples.info(middle - 1),
               state.m_middle == temples.fighttempleid());
}

void Event_TheTopWar_Sliding(bool moveLeft) {
  const Page page = Opened();
  const Temples temples = TemplesOf(state.m_type);
  // Moving the cards left brings the next temple to the middle, for example from position 2 to 3.
  // Nothing happens at the ends of the row, during another slide, or if the middle temple isn't
  // listed.
  const int from = PlaceOf(temples, state.m_middle), to = from + (moveLeft ? 1 : -1);
  if (!page || !from || state.m_slides || to < 1 || to > temples.info_size()) return;
  state.m_slides = true;
  state.m_middle = temples.info(to - 1).templeid();
  for (const Node& card : UI_GetNode(page, "Cards").getChildren()) {
    card.runAction(zgame::MoveTo(kSlides, {CardX(page, card.getTag(), to), card.getPositionY()}));
    card.runAction(zgame::ScaleTo(kSlides, card.getTag() == to ? 1 : kSmall));
  }
  // Halfway, the old and the new middle card both have the scale 0.95, and the new one comes to
  // the front. The sequence runs on the page and not on the cards, so the slide ends once.
  page.runAction(zgame::Sequence({zgame::DelayTime(kSlides / 2), zgame::CallFunc([=] { Event_TheTopWar_ResetZOrder(to); }),
                                  zgame::DelayTime(kSlides / 2), zgame::CallFunc(Event_TheTopWar_SlideEnd)}));
}
void Event_TheTopWar_SlideEnd() {
  state.m_slides = false;
  Event_TheTopWar_Refresh();
}

void Event_TheTopWarProg(const Node& parent, int titleType) {
  constexpr int kLordOfTemple = 2;
  const std::string_view figure = titleType == kLordOfTemple ? "Node/Node_TopBattleTemple" : "Node/Node_TopBattleRoyal";
  // A figure of the right kind stays, so that refreshes don't build it again.
  if (parent.getChildByName(figure)) return;
  parent.removeAllChildren();
  parent.addChild(UI_CreatePageLayer(figure, false));
}

// ---- Kingdoms

void Event_TheTopWar_ServerList(std::vector<int> servers, int templeID) {
  std::ranges::sort(servers);
  TopWar_ShowServers(
      TopWar_IsFinal(templeID) ? "LC_TopBattlefield_Godlord_event_text20" : "LC_TopBattlefield_temple_button4", servers);
}

void TopWar_ShowServers(std::string_view titleKey, const std::vector<int>& servers) {
  const Page page = UI_OpenPage(kServers);
  Say(page, "Title", titleKey);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (size_t i = 0; i < servers.size(); ++i)
    Write(UI_AddCell(list, UI_GetNode(page, "Row"), i), "Server", "#" + std::to_string(servers[i]));
}

MODULE(Events, TopWar) {
  state = {};
  // Both event types share one page; Paint learns from page.type which of them it shows.
  Event_Is({SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE},
           {.page = kPage, .paint = Paint, .listed = AskQuietly});
  MainMenuBar_ShowWhen(MenuBar::kTopWar, ShowTimeLeft);
}
