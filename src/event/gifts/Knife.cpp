/*
 * Runs a knife lottery on a board of 13 slots, with single and tenfold throws and a special board
 * during the fever. The server's list supplies the prizes, the offers and the fever flag, and
 * PaintBoard draws them. A throw sends a request, its answer starts a knife, and the landing shows
 * the prize. When a list turns the fever on or off, m_needChange goes from kNone to kWaits,
 * kSweeps and back. Meanwhile throws are refused and the old board stays until the curtain covers
 * it.
 */
#include "event/gifts/Knife.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Jump.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Draws.h"
#include "event/gifts/FateKnife.h"
#include "event/gifts/Knives.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "outside/Material.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"

using protocol::KnifeNode;

// While true, Knife_OpenCheck requests the knives of fate instead of opening this page, and their
// bubble can appear in the city.
bool g_EventKnifeOpen = false;

namespace {
constexpr char kPage[] = "UI/Event_FlyCutter";
constexpr int kOne = 1, kTen = 10, kSlots = 13;
Knives knives("EventDardosAnimation");

// The steps of a change between the normal and the fever board: waits for the last hit, then plays the effect.
enum Change { kNone, kWaits, kSweeps };

struct State {
  // Empty until the first list arrives. PaintBoard and Knife_KNIFE_ACK do nothing with the board
  // before that.
  Held<protocol::KnifeList> m_knifeList;
  int64_t m_timeLastRun = 0;
  Change m_needChange = kNone;
  Wanted m_throwRequest, m_boardRequest, m_newBoardRequest;
} state;

Page Opened() { return UI_GetPageLayerByName(kPage); }
Node SlotOf(const Page& page, int number) { return UI_GetNode(page, "Slot" + std::to_string(number)); }

// Finds an offer by its number of knives, not by its position. If there is none, the default
// instance gives counts of 0, so callers need no check. The result refers into the list and
// mustn't be kept across a change of it.
const KnifeNode& ThrowOf(const protocol::KnifeList& list, int count) {
  const auto found = std::ranges::find(list.knife(), count, &KnifeNode::index);
  return found == list.knife().end() ? KnifeNode::default_instance() : *found;
}

// Returns the first throw (kOne or kTen) that is free or belongs to the fever, or 0 if there is none. Such throws must be
// used before the player can pay for the other one.
int FirstThrow() {
  for (const int count : {kOne, kTen}) {
    const KnifeNode& offer = ThrowOf(*state.m_knifeList, count);
    if (offer.specialcnt() > 0 || offer.leftfreecnt() > 0) return count;
  }
  return 0;
}
// If only the single throw is free, the tenfold one is dimmed. If both are free, FirstThrow
// returns kOne, but the tenfold one stays bright because of its own free throws.
bool IsDimmed(int count) {
  const int first = FirstThrow();
  return first && first != count && ThrowOf(*state.m_knifeList, count).leftfreecnt() <= 0;
}

void RequestBoard() { Request(KNIFE_LIST_REQ, state.m_boardRequest); }
void ConfirmNewBoard() {
  MessageBox_CreateDiamondConfirm(state.m_knifeList->refreshcost(),
                                  [] { Request(KNIFE_REFRESH_REQ, state.m_newBoardRequest); });
}

void PaintBoard(const Page& page);

// ---- The change between the boards: an effect, then a curtain that hides the board while it is refreshed

void EndSweep() {
  // Reset before the refresh, which does nothing during a change. The refresh also shows a list
  // that arrived after the curtain covered the board.
  state.m_needChange = kNone;
  UI_GetNode(Opened(), "Mask").setVisible(false);
  Knife_Refresh();
}
void RefreshBehindCurtain() {
  knives.Land();
  // Paints directly, because Knife_Refresh does nothing until EndSweep.
  PaintBoard(Opened());
  Knife_RefreshHisItems();
}
void Sweep() {
  const Page page = Opened();
  if (!page) return;
  // Moving in, standing still and moving out take 0.8 / 3 seconds each, about 0.27. The curtain
  // stands in the middle from 0.27 to 0.53 seconds, so the repaint at 0.4 falls halfway through
  // the pause.
  constexpr double kLeg = 0.8 / 3, kCovered = 0.4, kWidth = 1280;
  const Node mask = UI_GetNode(page, "Mask");
  // Uses the position from the layout, because an earlier sweep has left the curtain itself off to
  // one side.
  const Point middle = mask.getLayoutPosition();
  // When the fever begins, the curtain starts 1280 to the left and moves right. When it ends, the
  // curtain comes from the right.
  const double way = state.m_knifeList->isspecial() ? kWidth : -kWidth;
  mask.setVisible(true);
  mask.setPosition(middle.x - way, middle.y);
  mask.runAction(zgame::Sequence({zgame::MoveTo(kLeg, middle), zgame::DelayTime(kLeg),
                                  zgame::MoveTo(kLeg, {middle.x + way, middle.y}), zgame::CallFunc(EndSweep)}));
  mask.runAction(zgame::Sequence({zgame::DelayTime(kCovered), zgame::CallFunc(RefreshBehindCurtain)}));
}
void ShowChange(const Page& page) {
  // Set before the effect plays, so that another list or landing knife doesn't start the change
  // twice.
  state.m_needChange = kSweeps;
  const bool begins = state.m_knifeList->isspecial();
  // At the end of the fever, the count is set to 0 by hand, because the repaint comes only behind
  // the curtain.
  if (begins) zgame::PlayEffect("Fever.ogg");
  else Write(page, "Special", "0");
  UI_PlayEffect(UI_GetNode(page, "Effects"), begins ? "UI_fever.bin" : "UI_fever_end.bin").AddParticleEndEvent(Sweep);
}

// ---- Throws

void ShowHit(const Node& knife, const protocol::KnifeAck& won, int slotNumber) {
  const Page page = Opened();
  if (!page) return;
  const Node slot = SlotOf(page, slotNumber), holder = UI_GetNode(slot, "Holder");
  zgame::PlayEffect("Knife.ogg");
  UI_PlayEffect(holder, "UI_knife.bin").setPosition(knife.getPosition());
  slot.runAction(zgame::Shake(0.13, 5, 5));
  // The glow fits a slot 92 wide. The last slot has a width of its own, so the effect is scaled to
  // it: a width of 184 would give 2.
  constexpr double kUsualWidth = 92;
  UI_PlayEffect(holder, won.index() == kTen ? "UI_knife_glow_x10.bin" : "UI_knife_glow.bin",
                slotNumber == kSlots ? slot.getContentSize().width / kUsualWidth : 1);
  Strip_Win(page, UI_GetNode(slot, "Icon").getWorldPosition(), {won.item().id(), won.item().amount()});
  // Outside a change, each hit repaints the board. While a change waits, the last knife to land
  // starts it instead.
  if (!state.m_needChange) return Knife_Refresh();
  if (state.m_needChange == kWaits && !knives.Fly()) ShowChange(page);
}

void Throw(int count) {
  constexpr int64_t kPause = 1000;
  if (state.m_needChange) return;
  // Checked before the pause, so the tip about which throw comes first appears even while knives
  // fly.
  if (IsDimmed(count)) return Tip(count == kOne ? "LC_EVENT_Lucky_Roulette_Awards_2" : "LC_EVENT_Lucky_Roulette_Awards_1");
  if (knives.Fly() && GetCurrServerTime() - state.m_timeLastRun <= kPause) return;
  state.m_timeLastRun = GetCurrServerTime();
  Request(KNIFE_REQ, count, state.m_throwRequest);
}

// ---- The page

void ShowThrow(const Node& panel, int count, std::string_view captionKey) {
  const KnifeNode& offer = ThrowOf(*state.m_knifeList, count);
  // Each offer has its own cost, so the count passed is 1 even for the tenfold throw. The knives
  // of fate pass one cost with the real count.
  KnifeThrow_Show(panel, {offer.cost(), 1, offer.leftfreecnt() > 0, captionKey}, [count] { Throw(count); });
  // The button only looks disabled. It still takes touches, so that Throw can explain the refusal.
  // The free button needs no dimming, because a throw with free uses left isn't dimmed.
  UI_GetButton(panel, "Paid").setBright(!IsDimmed(count));
}

void ShowSlot(const Node& slot, const protocol::TurntableNode& prize) {
  // A prize without an entry in the game data hides its slot.
  slot.setVisible(bool(GetGameData(DataFileItem, prize.item().id())));
  if (!slot.isVisible()) return;
  UI_ShowItem(slot, {prize.item().id(), prize.item().amount()}, {.icon = "Icon"});
  Show(slot, "Frame", !prize.color().empty());
  UI_GetImageView(slot, "Frame").loadTexture(prize.color());
}

// Shows whether the fever is active, and the time until the board changes. The time is 0 if the fever has no throws left.
void ShowFever(const Page& page) {
  const protocol::KnifeList& list = *state.m_knifeList;
  const KnifeNode& first = ThrowOf(list, FirstThrow());
  const bool special = list.isspecial();
  UI_GetImageView(page, "Paper").loadTexture(special ? "FlyCutter_paper_2.png" : "FlyCutter_paper.png");
  Show(page, "Ribbon", special);
  Show(page, "Special", special);
  Write(page, "Special", std::to_string(first.specialcnt()));
  const int64_t specialEnd = first.specialcnt() > 0 ? first.resettime() : 0;
  // When the time is up, RequestBoard fetches the list that can bring the next board.
  UI_ShowPeriod(UI_GetNode(page, "Time"), 0, special ? specialEnd : list.resettime(), "LC_EVENT_Turntable_Description_1",
                RequestBoard);
}

void PaintBoard(const Page& page) {
  if (!state.m_knifeList) return;
  const protocol::KnifeList& list = *state.m_knifeList;
  ShowFever(page);
  UI_GetButton(page, "Renew").setEnabled(!list.isspecial());
  Write(page, "Renew", Short(list.refreshcost()));
  ShowThrow(UI_GetNode(page, "One"), kOne, "LC_EVENT_EVENT_Treasures_2");
  ShowThrow(UI_GetNode(page, "Ten"), kTen, "LC_EVENT_Turntable_Name_1");
  ShowTickets(UI_GetNode(page, "Tickets"), ThrowOf(list, kOne).cost());
  // Slots count from 1 and prizes from 0. With 10 prizes, slots 11 to 13 get the default prize,
  // whose item ID is 0.
  for (int slot = 1; slot <= kSlots; ++slot)
    ShowSlot(SlotOf(page, slot),
             slot <= list.nodes_size() ? list.nodes(slot - 1) : protocol::TurntableNode::default_instance());
}

void ShowControls(const Page& page) {
  constexpr int kKnife = 4028;
  Say(page, "Title", "LC_EVENT_Turntable_Name");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Turntable_Name", "LC_EVENT_Turntable_Description");
  OnTouch(page, "Buy", [] { Material_SingleMain_SumOpValueItem(kKnife); });
  OnTouch(page, "Renew", ConfirmNewBoard);
  UI_LastingEffect(UI_GetNode(page, "Ribbon"), "UI_turntable_ribbon.bin");
  Show(page, "Mask", false);
}

// Updates the numbers of throws. The server sends this list without prizes if the board stays the same.
void UpdateThrows(const protocol::KnifeList& news) {
  const Page page = Opened();
  const auto granted = std::ranges::find_if(news.knife(), [](const KnifeNode& offer) { return offer.freecnt() > 0; });
  if (page && granted != news.knife().end()) {
    Write(page, "FreeCount", std::to_string(granted->freecnt()));
    zgame::PlayTimeline(page, false);
  }
  // Compared with the old numbers, so this must come before they are replaced below. The effect
  // plays when an offer goes from 0 free throws to 1, but not from 1 to 2.
  const bool isFree = std::ranges::any_of(news.knife(), [](const KnifeNode& offer) {
    return offer.leftfreecnt() > 0 && ThrowOf(*state.m_knifeList, offer.index()).leftfreecnt() == 0;
  });
  if (page && isFree) {
    constexpr int kLock = 555;
    constexpr double kShown = 2;
    UI_PlayEffect(UI_GetNode(page, "Effects"), "UI_free.bin");
    zgame::PlayEffect("Free.ogg");
    WaitingConnnect_Start(kShown, {.hidden = true, .lock = kLock});
  }
  *state.m_knifeList.edit().mutable_knife() = news.knife();
  // With knives in the air, the numbers wait for ShowHit, which refreshes the board as they land.
  if (!knives.Fly()) Knife_Refresh();
}
}  // namespace

void Knife_OpenCheck() { g_EventKnifeOpen ? FateKnife_OpenReq() : Knife_Open(); }

void Knife_Open() {
  const Page page = UI_OpenFullPage(kPage);
  if (!page) return zgame::Log("Can't open the page of the knife lottery");
  Packet_Cmd(KNIFE_LIST_REQ);
  // Drops a change that a closed page left unfinished. Sweep stops without a page and leaves
  // m_needChange set, so without this line the board wouldn't be painted and throws would be
  // refused.
  state.m_needChange = kNone;
  knives.Land();
  ShowControls(page);
  UI_SetOnTopListener(page, Knife_Refresh);
  Items_Changed.on(page, Knife_Refresh);
  Outdated.on(page, [] { Packet_Cmd(KNIFE_LIST_REQ); });
  Resources_Changed.on(page, Knife_RefreshDiamond);
  Knife_Refresh();
  Knife_RefreshDiamond();
  Knife_RefreshHisItems();
}

// Does nothing while the board changes: the old one must stay visible until the curtain covers it.
void Knife_Refresh() {
  if (const Page page = Opened(); page && !state.m_needChange) PaintBoard(page);
}

void Knife_RefreshHisItems() {
  if (const Page page = Opened()) Strip_Show(page, state.m_knifeList->history());
}
void Knife_RefreshDiamond() {
  if (const Page page = Opened()) Write(page, "Diamonds", Short(CommUIFunc_GetResNumByResType(RES_DIAMOND)));
}
bool Knife_HasKnife(int) { return false; }
void Knife_Clear() { knives.Clear(); }

// If the list starts or ends the fever, the change is shown once no knife is in the air.
void Knife_KNIFE_LIST_NTF(Held<protocol::KnifeList> list) {
  // The result is ignored, because lists also come without this request and are accepted all the
  // same.
  Answered(state.m_boardRequest);
  if (state.m_knifeList && list->nodes().empty()) return UpdateThrows(*list);
  // Compared before the old list is replaced. The first list has nothing to compare with, so it
  // doesn't count as a change.
  const bool changes = state.m_knifeList && state.m_knifeList->isspecial() != list->isspecial();
  state.m_knifeList = list;
  const Page page = Opened();
  if (!page) return;
  // A change under way isn't started again: its curtain uncovers whatever list is stored by then.
  if (changes && !state.m_needChange) state.m_needChange = kWaits;
  // If knives are still flying, the change is left to the hit of the last one.
  if (state.m_needChange == kWaits && !knives.Fly()) return ShowChange(page);
  if (state.m_needChange) return;
  Knife_Refresh();
  // The history already holds prizes that are still on their way, so redrawing the strip now would
  // show them too early.
  if (!knives.Fly() && !UI_GetNode(page, "Flight").getChildrenCount()) Knife_RefreshHisItems();
}

void Knife_KNIFE_ACK(const protocol::KnifeAck& won) {
  constexpr int kAround = 45;
  // Answered comes first, so that the request is settled even if there is no list yet.
  if (!Answered(state.m_throwRequest) || !state.m_knifeList) return;
  *state.m_knifeList.edit().add_history() = won.item();
  const Page page = Opened();
  if (!page) return;
  // A position outside the board goes to the nearest slot, 0 to 1 and 20 to 13, so that SlotOf
  // names an existing slot. The normal board uses knives 1 to 3, the fever knives 4 to 6.
  const int slot = std::clamp(won.pos(), 1, kSlots), first = state.m_knifeList->isspecial() ? 4 : 1;
  const Point at(zgame::Random(-kAround, kAround), zgame::Random(-kAround, kAround));
  knives.Throw(UI_GetNode(SlotOf(page, slot), "Holder"), at, "dardos_" + std::to_string(zgame::Random(first, first + 2)),
               [won, slot](const Node& knife) { ShowHit(knife, won, slot); });
}

void Knife_KNIFE_REFRESH_ACK() { Answered(state.m_newBoardRequest); }  // the server sends the new board separately

namespace {
// Opens a knife lottery if the player's city has a theater.
void OpenInTheatre(void (*open)()) {
  if (Util_getMainCityBuildingLvByType(MainCity_Type_Treater) == 0) {
    return Tip("LC_ALERT_Jump_prompt");
  }
  // Runs only after the check, so a player without the building keeps the open pages.
  // Knife_OpenCheck may merely send a request, and then the page follows with the answer.
  UI_CloseAllPageLayerByZOrder();
  open();
}
}  // namespace

MODULE(Events, Knife) {
  state = {};
  Knife_Clear();
  // Until this is set again, "openfateknife" leads to the ordinary lottery.
  g_EventKnifeOpen = false;
  Jump_On("openknife", [] { OpenInTheatre(Knife_Open); });
  Jump_On("openfateknife", [] { OpenInTheatre(Knife_OpenCheck); });
  Logout_OnCleanUp(LogoutPlace::Knife, Knife_Clear);
  HANDLE(KNIFE_LIST_NTF, Knife_KNIFE_LIST_NTF);
  HANDLE(KNIFE_ACK, Knife_KNIFE_ACK);
  HANDLE(KNIFE_REFRESH_ACK, Knife_KNIFE_REFRESH_ACK);
}
