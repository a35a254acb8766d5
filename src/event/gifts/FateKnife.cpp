/*
 * Keeps the last event record from the server and draws the page, the target and its life bar from
 * it. A throw only sends a request. The answer updates the record at once and starts a knife, and
 * the hit, the prize and the new health are shown when that knife lands. If the answer reports
 * that the target is dead, m_needChange blocks further throws until the death animation ends and
 * ChangeTarget brings in the next target. While the page is open, the diamonds and winners of the
 * pool are polled and merged into the same record.
 */
#include "event/gifts/FateKnife.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/AwardBox.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Scene.h"
#include "core/Waiting.h"
#include "event/Draws.h"
#include "event/Event.h"
#include "event/gifts/Knife.h"
#include "event/gifts/Knives.h"
#include "host/Actions.h"
#include "host/Audio.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/Particle.h"
#include "outside/Harvest.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "store/DiamondShop.h"
#include "store/Purchase.h"

using protocol::EventKnifeLottery;

namespace {
constexpr char kPage[] = "UI/Event_FateFlyCutter", kPoolPage[] = "UI/Event_FateFlyCutter_chest";
constexpr int kOne = 1, kTen = 10;
Knives knives("Event_Flycutter2");

enum Change { kNone, kKilled, kEmptied };  // how the last target ended; kNone once the next one is shown

struct State {
  // The answers to throws and to pool requests edit this record in place, so it can be ahead of
  // the page while a knife is in the air.
  Held<protocol::EventKnife> m_knifeList;
  int64_t m_timeLastRun = 0;
  // Set by the answer to a throw, before its knife lands. While it isn't kNone, Throw refuses new
  // requests and ShowHit leaves the life bar to the knife that ended the target.
  Change m_needChange = kNone;
  zgame::Armature m_monsterAnim;
  zgame::Particle m_fever;
  // Mark requests whose answers are awaited. An unrequested record doesn't open the page, and an
  // unrequested throw answer is dropped.
  Wanted m_openRequest, m_throwRequest;
} state;

Page Opened() { return UI_GetPageLayerByName(kPage); }
bool IsMonster() { return state.m_knifeList->monster().type() == EVENT_KNIFE_MONSTER; }

// ---- The target

void ShowTarget(const Page& page, bool shown) {
  // Monsters and chests have different armatures, so the old one is removed and a new one created.
  // A hidden target already plays "stand", so making it visible is enough to show it later.
  const Node place = UI_GetNode(page, "Target");
  place.removeAllChildren();
  zgame::Armature& target = state.m_monsterAnim;
  target = Util_GetArmature(IsMonster() ? "Event_Flycutter" : "Event_FlycutterBox");
  place.addChild(target);
  target.setVisible(shown);
  target.play("stand", true);
}

// Also runs when the appearance effect hits, so the bar that ChangeTarget hid comes back together
// with the target.
void ShowStandingTarget() {
  state.m_monsterAnim.setVisible(true);
  FateKnife_RefreshHp(state.m_knifeList->monster().curhp(), state.m_knifeList->monster().totalhp());
}
void PlayAppearance() {
  UI_PlayEffect(UI_GetNode(Opened(), "Born"), "knife_monster_born.bin").AddParticleHitEvent(ShowStandingTarget);
}

// Shows the current target. It may have changed while the connection was lost.
void ReplaceTarget() {
  const Page page = Opened();
  if (!page) return;
  ShowTarget(page, true);
  ShowStandingTarget();
  FateKnife_RefreshHisItems();
}

// Shows the next target. The fever effect plays before a chest appears.
void ChangeTarget() {
  const Page page = Opened();
  if (!page) return;
  // Cleared first: from here on, the next target is the current one. A knife that reported the
  // death of the old target but lands only now then returns early in ShowHit and doesn't end the
  // new one.
  state.m_needChange = kNone;
  FateKnife_Refresh();
  FateKnife_RefreshHp(0, 0);
  ShowTarget(page, false);
  if (IsMonster()) return PlayAppearance();
  // The effect is kept in the state because Throw refuses while it plays.
  state.m_fever = UI_PlayEffect(UI_GetNode(page, "Fever"), "UI_fever.bin");
  state.m_fever.AddParticleEndEvent(PlayAppearance);
}

void PlayTargetMovement(std::string_view movement, Action end) {
  // Set before the movement starts. A second hit during "hurt" replaces the callback, so only the
  // end of the latest movement has a consequence.
  state.m_monsterAnim.setMovementEventCallFunc(
      [end = std::move(end)](const zgame::Armature&, zgame::MovementEvent event, const std::string&) {
        if (event != zgame::MovementEvent::Complete) return;
        const Action next = end;  // a copy, because the call may replace this callback
        next();
      });
  state.m_monsterAnim.play(movement);
}

// ---- Throws

// Shows the hit of a knife. The prize pops out of the target and flies into the strip of won prizes.
void ShowHit(const Node& knife, const EventKnifeLottery& won) {
  constexpr double kPoolWait = 3;
  const Page page = Opened();
  if (!page) return;
  zgame::PlayEffect("Knife.ogg");
  UI_PlayEffect(UI_GetNode(page, "Knives"), "knife_monster_hit.bin").setPosition(knife.getPosition());
  // Diamonds mean that the pool paid out. The strip then gets a wait of 3 instead of 0, and the
  // target gets a larger effect and another death movement.
  const bool fromPool = won.diamond() > 0;
  Strip_Win(page, knife.getWorldPosition(), {won.items().id(), won.items().amount()}, fromPool ? kPoolWait : 0);
  if (!won.dead()) {
    FateKnife_Refresh();
    if (state.m_needChange) return;  // another knife has killed the target
    // Takes the health from this knife's own answer, not from the record, which later answers may
    // already have changed. If two answers leave 80 and then 50, the first knife to land shows 80
    // and the second 50.
    FateKnife_RefreshHp(won.monster().curhp(), won.monster().totalhp());
    return PlayTargetMovement("hurt", [] { state.m_monsterAnim.play("stand", true); });
  }
  if (!state.m_needChange) return;  // the next target is already shown
  FateKnife_RefreshHp(0, 0);
  if (fromPool) UI_PlayEffect(UI_GetNode(page, "Born"), "knife_monster_Chest_big.bin");
  else if (state.m_needChange == kEmptied) UI_PlayEffect(UI_GetNode(page, "Born"), "knife_monster_Chest.bin");
  // The next target waits for the end of this movement. Until then m_needChange stays set and
  // Throw stays closed.
  PlayTargetMovement(fromPool ? "die_1" : "die", ChangeTarget);
}

void Throw(int count) {
  constexpr int64_t kPause = 1000;
  // Nothing can be hit while the old target dies, before there is an armature, or during the fever
  // effect.
  if (state.m_needChange || !state.m_monsterAnim || state.m_fever.IsPlay()) return;
  // Ten at once also need a visible target, so they are refused until the appearance effect has
  // hit. Single knives are accepted earlier.
  if (count == kTen && !state.m_monsterAnim.isVisible()) return;
  // The pause applies only while knives fly. After a request at 5000, one at 6000 is refused and
  // one at 6001 passes.
  if (knives.Fly() && GetCurrServerTime() - state.m_timeLastRun <= kPause) return;
  state.m_timeLastRun = GetCurrServerTime();
  Request(EVENT_KNIFE_LOTERRY_REQ, count, state.m_throwRequest);
}

// Returns the only throw that is enabled (kOne or kTen), or 0 if both are. A chest accepts either only single knives or only
// ten at once. At monsters, free throws must be used first.
int OnlyEnabledThrow() {
  const protocol::EventKnife& list = *state.m_knifeList;
  if (list.monster().type() == EVENT_KNIFE_CHEST_ONE) return kOne;
  if (list.monster().type() == EVENT_KNIFE_CHEST_TEN) return kTen;
  // Free single throws come before free tenfold ones. With 2 and 1 left, only single throws are
  // enabled; with 0 and 1, only tenfold ones. The knives in sendcnt don't count here, so they
  // don't lock the tenfold throw.
  return list.onefreecnt() > 0 ? kOne : list.tenfreecnt() > 0 ? kTen : 0;
}

void ShowThrow(const Node& panel, int count, bool isFree, std::string_view captionKey) {
  KnifeThrow_Show(panel, {state.m_knifeList->cost(), count, isFree, captionKey}, [count] { Throw(count); });
  // For a chest that takes ten at once, the call for kTen returns here, and the one for kOne
  // disables both of its buttons, whichever of them is on view.
  if (const int only = OnlyEnabledThrow(); !only || only == count) return;
  for (const char* button : {"Paid", "Free"}) UI_GetButton(panel, button).setEnabled(false);
}

// ---- The page

void ShowPreview() {
  const ItemList items = GetItemList(GetConstText(IsMonster() ? "Event_knife_chestdisplay" : "Super_Chest_Preview"));
  if (items.empty()) return;
  Event_OpenAwardBoxByID(items, GetGameTextChar("LC_EVENT_EVENT_Monster_siege_8"), GetGameTextChar("LC_OTHER_PVE_Loot"));
}
void BuyKnives() {
  constexpr int m_fateKnifePackageKind = 30000;
  g_IAPJumpKind = m_fateKnifePackageKind;
  GameLogic_IapListReq();
}
void RequestPool() { Packet_Cmd(EVENT_KNIFE_DIAMOND_REQ); }

void ShowControls(const Page& page) {
  Say(page, "Title", "LC_EVENT_DestinyKnife_Name");
  Say(page, "BuyTitle", "LC_COMMON_Super_Chest_add");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_DestinyKnife_Name", "LC_EVENT_DestinyKnife_Help");
  OnTouch(page, "Buy", BuyKnives);
  OnTouch(page, "Board", Knife_Open);
  OnTouch(page, "Event", [] { Event_GotoByType(ALLIANCE_EVENT_KNIFE); });
  OnTouch(page, "Pool", FateKnife_ChestOpen);
  OnTouch(page, "Preview", ShowPreview);
}

// Joins the serialized winners into one string, so that two lists can be compared as a whole,
// including their order. The partial form doesn't insist on required fields.
std::string Winners(const protocol::EventKnife& list) {
  std::string all;
  for (const protocol::KnifeUser& user : list.user()) all += user.SerializePartialAsString();
  return all;
}
void ShowWinners(const Page& page) {
  const ListView list = UI_GetListView(page, "Winners");
  list.removeAllItems();
  for (const protocol::KnifeUser& winner : state.m_knifeList->user()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Winner"));
    Say(row, "Name", "LC_EVENT_DestinyKnife_Notice_1", {winner.user()});
    Write(row, "Diamonds", Short(winner.diamond()));
  }
  // The rows follow the order of the list, so the bottom shows its last entries.
  list.jumpToBottom();
}
}  // namespace

void FateKnife_OpenReq() { Request(EVENT_KNIFE_REQ, state.m_openRequest); }

void FateKnife_Open() {
  constexpr double kPoolSeconds = 10;
  const Page page = UI_OpenFullPage(kPage);
  if (!page) return zgame::Log("Can't open the page of the knives of fate");
  const Node poll = UI_GetNode(page, "Fever");
  // A poll left from an earlier call on the same node would double the requests, so it is stopped
  // first.
  poll.stopAllActions();
  poll.runAction(zgame::Every(kPoolSeconds, RequestPool));
  Packet_Cmd(KNIFE_LIST_REQ);
  // Drops a change left over from a closed page. ChangeTarget returns before its reset when there
  // is no page, so without this line Throw would stay blocked.
  state.m_needChange = kNone;
  knives.Land();
  ShowControls(page);
  ShowTarget(page, true);
  UI_SetOnTopListener(page, FateKnife_Refresh);
  Items_Changed.on(page, FateKnife_Refresh);
  // Doesn't use m_openRequest, so an answer that arrives after the page was closed doesn't open it
  // again.
  Outdated.on(page, [] { Packet_Cmd(EVENT_KNIFE_REQ); });
  FateKnife_Refresh();
  ShowWinners(page);
  FateKnife_RefreshDiamond();
  FateKnife_RefreshHisItems();
  ShowStandingTarget();
}

void FateKnife_Refresh() {
  const Page page = Opened();
  if (!page) return;
  const protocol::EventKnife& list = *state.m_knifeList;
  const Node one = UI_GetNode(page, "One"), ten = UI_GetNode(page, "Ten");
  ShowThrow(one, kOne, list.onefreecnt() > 0 || list.sendcnt() > 0, "LC_COMMON_ATK_Formation");
  ShowThrow(ten, kTen, list.tenfreecnt() > 0, "LC_EVENT_DestinyKnife_10X_attack");
  const std::string gifts = std::to_string(list.sendcnt()) + "/" + std::to_string(GetConstInt("Event_knife_freetimes", 5));
  // The knives in sendcnt are counted only once the free single throws are used up. With
  // onefreecnt 0, sendcnt 3 and the default limit of 5, the text is "3/5"; with onefreecnt 1, it
  // is empty.
  Write(one, "Gifts", list.onefreecnt() <= 0 && list.sendcnt() > 0 ? gifts : "");
  ShowTickets(UI_GetNode(page, "Tickets"), list.cost());
  UI_ShowPeriod(UI_GetNode(page, "Time"), 0, list.monster().runtime(),
                IsMonster() ? "LC_EVENT_DestinyKnife_MonTime" : "LC_EVENT_Time_Activity_End");
  const Node more = UI_GetNode(page, "AddTime");
  more.setVisible(UI_ShowPeriod(more, 0, list.addtime(), "", [more] { more.setVisible(false); }));
}

void FateKnife_RefreshHp(int64_t curHp, int64_t totalHp) {
  const Node bar = UI_Find(Opened(), "Life");
  if (!bar) return;
  const int percent = static_cast<int>(Percent(curHp, totalHp));
  // A chest has no life bar, whatever health is passed. The calls with 0 hide the bar of a monster
  // too.
  bar.setVisible(IsMonster() && curHp > 0);
  UI_GetLoadingBar(bar, "Bar").setPercent(percent);
  Write(bar, "Percent", std::to_string(percent) + "%");
}

void FateKnife_RefreshHisItems() {
  if (const Page page = Opened()) Strip_Show(page, state.m_knifeList->history());
}

void FateKnife_RefreshDiamond() {
  if (const Page page = Opened()) Write(page, "Diamonds", Whole(state.m_knifeList->totaldiamond()));
}

void FateKnife_ChestOpen() {
  const Page page = UI_OpenPage(kPoolPage, "LC_EVENT_LuckyCard_Info_Title");
  if (!page) return zgame::Log("Can't open the page of the diamond pool");
  Say(page, "Text", "LC_EVENT_DestinyKnife_Des");
  Write(page, "Diamonds", Whole(state.m_knifeList->totaldiamond()));
}

bool FateKnife_HasFree() {
  const protocol::EventKnife& list = *state.m_knifeList;
  // All three counts must be present: a partial record gives false even if one of its counts is
  // positive.
  if (!list.has_onefreecnt() || !list.has_tenfreecnt() || !list.has_sendcnt()) return false;
  return list.onefreecnt() > 0 || list.tenfreecnt() > 0 || list.sendcnt() > 0;
}

void FateKnife_Clear() { knives.Clear(); }

void FateKnife_EVENT_KNIFE_NTF(Held<protocol::EventKnife> list) {
  state.m_knifeList = list;
  // Answered is evaluated only for a whole record, so another kind of update leaves the request to
  // open the page waiting.
  const bool isWhole = list->optype() == TOTAL_CLIENT_REQ, wanted = isWhole && Answered(state.m_openRequest);
  if (wanted && !Opened()) return FateKnife_Open();
  if (list->optype() == SERVER_PUSH_MONSTER) return ChangeTarget();
  FateKnife_Refresh();
  FateKnife_RefreshDiamond();
  // Replacing the target during a flight or a death movement would remove the armature whose
  // movement leads to ChangeTarget.
  if (isWhole && !knives.Fly() && !state.m_needChange) ReplaceTarget();
}

// Each knife keeps its own prize, because several can be in the air at once. If the page is closed, the prize is in the
// strip when it opens again.
void FateKnife_EVENT_KNIFE_LOTERRY_ACK(const EventKnifeLottery& won) {
  if (!Answered(state.m_throwRequest)) return;
  // Must run before the record takes over won.monster(), because IsMonster has to describe the
  // target that was hit.
  if (won.dead()) state.m_needChange = IsMonster() ? kKilled : kEmptied;
  protocol::EventKnife& list = state.m_knifeList.edit();
  list.set_onefreecnt(won.onefreecnt());
  list.set_tenfreecnt(won.tenfreecnt());
  list.set_sendcnt(won.sendcnt());
  list.set_addtime(won.addtime());
  *list.mutable_monster() = won.monster();
  *list.add_history() = won.items();
  const Page page = Opened();
  if (!page) return;
  // A random offset, -20 to 20 across and 20 to 60 up, keeps the knives from sticking in one spot.
  const Point at(zgame::Random(-20, 20), zgame::Random(20, 60));
  knives.Throw(UI_GetNode(page, "Knives"), at, "Flycutter2_" + std::to_string(zgame::Random(1, 3)),
               [won](const Node& knife) { ShowHit(knife, won); });
}

void FateKnife_EVENT_KNIFE_DIAMOND_ACK(const protocol::EventKnife& pool) {
  // Compared before the winners are overwritten. ShowWinners jumps to the bottom, so rebuilding an
  // unchanged list at each poll would undo the player's scrolling every ten seconds.
  const bool hasNew = Winners(pool) != Winners(*state.m_knifeList);
  protocol::EventKnife& list = state.m_knifeList.edit();
  *list.mutable_user() = pool.user();
  list.set_totaldiamond(pool.totaldiamond());
  FateKnife_RefreshDiamond();
  if (const Page page = Opened(); page && hasNew) ShowWinners(page);
}

MODULE(Events, FateKnife) {
  state = {};
  // The bubble needs both an open event and a free throw, including those counted in sendcnt.
  Bubble_On(MainCity_Type_Treater, {.icon = "ui_button_Bubble_Freespear.png", .tap = Harvest_Res_EventOpenKnife, .when = [] {
                                      return g_EventKnifeOpen && FateKnife_HasFree();
                                    }});
  FateKnife_Clear();
  HANDLE(EVENT_KNIFE_NTF, FateKnife_EVENT_KNIFE_NTF);
  HANDLE(EVENT_KNIFE_LOTERRY_ACK, FateKnife_EVENT_KNIFE_LOTERRY_ACK);
  HANDLE(EVENT_KNIFE_DIAMOND_ACK, FateKnife_EVENT_KNIFE_DIAMOND_ACK);
}
