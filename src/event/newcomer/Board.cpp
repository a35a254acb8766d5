/*
 * Keeps the list of boxes from the server and works out from box IDs, prices and opened flags what
 * each cell shows and what a tap does. A tap that may open a box leads either straight to Open or
 * there by way of the price page. The answer marks the box as open in the kept list, may move the
 * current round on and announces the change through Event_Came. The current round and the shown
 * round are separate, so looking at another round does not change which boxes can be opened.
 */
#include "event/newcomer/Board.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventTabs.h"
#include "event/Quests.h"
#include "host/Actions.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "store/DiamondShop.h"
#include "store/Purchase.h"

using protocol::BlissBoxInfo;

namespace {
constexpr int kType = SOLO_EVENT_BLISS_MONUMENT;
constexpr int kSide = 5, kCells = kSide * kSide;
constexpr char kPage[] = "UI/Event_SuperHighMonumentCanyon", kPayPage[] = "UI/Event_SuperHighMonumentCanyon_ExgPop";

struct State {
  Held<protocol::BlissList> m_board;
  int m_round = 1;                  // the current round
  int m_shown = 1;                  // the round that the page shows
  bool m_showsSecondStage = false;  // true: the visible panel for rounds is Stage2, not Stage1
  Wanted m_openRequest;
} state;

// ---- The rules. The IDs of the boxes continue from round to round. Within a round, they go row by row.

int CellOf(int box) { return (box - 1) % kCells + 1; }
// The result points into the kept list and is null for an unknown ID. Code that runs later keeps
// the ID and searches again, because a new list may have replaced this one.
const BlissBoxInfo* Find(int id) {
  const auto& boxes = state.m_board->boxes();
  const auto box = std::ranges::find(boxes, id, &BlissBoxInfo::id);
  return box == boxes.end() ? nullptr : &*box;
}
// Gives 1 even for an empty list, which keeps the bounds of the clamp in EVENT_BlISS_LIST_ACK
// valid.
int LastRound() {
  int last = 1;
  for (const BlissBoxInfo& box : state.m_board->boxes()) last = std::max(last, box.round());
  return last;
}

// Returns the cells that must be open before this cell can be opened for free. Empty for inner cells.
std::vector<int> RequiredCells(int cell) {
  // The corner must be tested first, because 25 also matches both conditions below. Cell 10 needs
  // 6 to 9, the rest of its row, and cell 22 needs 2, 7, 12 and 17, the rest of its column.
  if (cell == kCells) return {5, 10, 15, 20, 21, 22, 23, 24};
  if (cell % kSide == 0) return {cell - 4, cell - 3, cell - 2, cell - 1};
  if (cell > kCells - kSide) return {cell - 20, cell - 15, cell - 10, cell - 5};
  return {};
}
bool IsInner(const BlissBoxInfo& box) { return RequiredCells(CellOf(box.id())).empty(); }
// Box 35 is cell 10 of round 2, so the offset is 25 and the needed boxes are 31 to 34. A needed
// box that the list lacks does not block. An inner box needs none, so it passes this test at once.
bool IsFree(const BlissBoxInfo& box) {
  const int offset = box.id() - CellOf(box.id());
  return std::ranges::all_of(RequiredCells(CellOf(box.id())), [=](int cell) {
    const BlissBoxInfo* needed = Find(offset + cell);
    return !needed || needed->isopened();
  });
}
bool IsPaid(const BlissBoxInfo& box) { return box.costitem().id() != 0; }
// A price lifts the row and column condition: a priced box can be paid for while the others are
// still closed.
bool IsUnlocked(const BlissBoxInfo& box) { return IsPaid(box) || (!IsInner(box) && IsFree(box)); }

void Open(int box) {
  protocol::BlissOpenBoxReq request;
  request.set_id(box);
  request.set_eventtype(kType);
  Request(BLISS_OPEN_BOX_REQ, request, state.m_openRequest);
}

// The order of the checks matters: an open box shows its item in whichever round it lies, a closed
// one outside the current round gives only a tip, and a price is asked for before the free way is
// tried.
void TapBox(const Node& cell, int id) {
  const BlissBoxInfo* box = Find(id);
  if (!box) return;
  if (box->isopened()) {
    cell.setIntUserData(box->item().id());
    return Click_ShowItemInfo(cell);
  }
  if (box->round() != state.m_round) return Tip("LC_ALERT_PRE_DUNGEON_NOT_FINISH");
  if (IsPaid(*box)) return Event_SuperHighMonumentCanyon_OpenExgPop(box->costitem(), id);
  if (IsFree(*box)) Open(id);  // also opens inner boxes without a price
}

// ---- The board

// Shows the effect of the large box in the corner. The panel may have shown another round before, so this removes the other
// effect.
void ShowGrandEffect(const Node& light, int round) {
  const std::string_view effect = round == 1 ? "UI_BigTree.bin" : "UI_star.bin";
  for (const Node& child : light.getChildren())
    if (child.getKind() == zgame::WidgetKind::Particle && zgame::Particle(child).GetName() != effect)
      child.removeFromParent();
  UI_LastingEffect(light, effect);
}

// An inner box hides its item behind a common picture until it is open, while a box at the end of
// a row or column shows it from the start. Only the latter can be marked as locked or opened.
void ShowBox(const Node& cell, const BlissBoxInfo& box) {
  const ImageView icon = UI_GetImageView(cell, "Icon");
  const bool opened = box.isopened(), inner = IsInner(box), locked = !inner && !opened && !IsUnlocked(box);
  icon.removeAllChildren();
  if (opened || !inner) Util_SetIconByItemID(icon, box.item().id(), box.item().amount());
  else icon.loadTexture("icon_box1.png");
  icon.setTouchEnabled(true);
  icon.addTouchEventListener([id = box.id()](const Node& touched) { TapBox(touched, id); });
  Show(cell, "Mask", !opened && (inner || locked));
  Show(cell, "Locked", locked);
  Show(cell, "Opened", opened && !inner);
  const Node light = UI_GetNode(cell, "Light");
  light.setVisible(!opened && !inner);
  if (CellOf(box.id()) != kCells || !light.isVisible()) return;
  ShowGrandEffect(light, box.round());
  Show(cell, "Ready", !locked);
}

// Returns whether `cell` lights the line to the neighbor `other`. An open inner box lights the lines to other inner boxes. A
// box at the end of a row or column lights all its lines as soon as it can be opened.
bool Lights(int round, int cell, int other) {
  const int offset = (round - 1) * kCells;
  const BlissBoxInfo* box = Find(offset + cell);
  if (!box) return false;
  return IsInner(*box) ? box->isopened() && RequiredCells(other).empty() : IsUnlocked(*box);
}

void ShowRound(const Node& stage, int round) {
  for (const Node& part : stage.getChildren()) {
    const std::vector<std::string> name = Split(part.getName(), '_');
    if (name.size() != 3) continue;
    const int from = ToInt(name[1]), to = ToInt(name[2]);
    // Lights is not symmetric, so both directions are asked. For the line between cells 4 and 5,
    // an open box 4 is not enough, since 5 ends its row; the line shows once box 5 is unlocked.
    part.setVisible(Lights(round, from, to) || Lights(round, to, from));
  }
  for (int number = 1; number <= kCells; ++number) {
    const Node cell = UI_GetNode(stage, "Cell" + std::to_string(number));
    const BlissBoxInfo* box = Find((round - 1) * kCells + number);
    cell.setVisible(box != nullptr);
    if (box) ShowBox(cell, *box);
  }
}

Node Stage(const Page& page, bool second) { return UI_GetNode(page, second ? "Stage2" : "Stage1"); }

// Slides the next round (`by` is 1) or the previous one (-1) into view, and the old one out.
void SlideToRound(const Page& page, int by) {
  constexpr double kSeconds = 0.5;
  const Node leaves = Stage(page, state.m_showsSecondStage), comes = Stage(page, !state.m_showsSecondStage);
  const int round = state.m_shown + by;
  // A slide that still runs blocks the next one; otherwise the panels would swap roles halfway.
  if (round < 1 || round > LastRound() || leaves.hasAction() || comes.hasAction()) return;
  const double home = Stage(page, false).getLayoutPosition().x, width = leaves.getContentSize().width + 20;
  // The state changes before the refresh below, as PaintBoard takes the panel and the round from
  // it. So the refresh fills the incoming panel, and the outgoing one keeps its old round while it
  // slides away.
  state.m_shown = round;
  state.m_showsSecondStage = !state.m_showsSecondStage;
  comes.setVisible(true);
  comes.setPositionX(home + by * width);
  comes.runAction(zgame::MoveTo(kSeconds, {home, comes.getPositionY()}));
  leaves.runAction(zgame::Sequence({zgame::MoveTo(kSeconds, {home - by * width, leaves.getPositionY()}),
                                    zgame::CallFunc([](Node gone) { gone.setVisible(false); })}));
  EventPage_Refresh(kType);
}

void ShowCurrency(const Node& panel, int item) {
  constexpr int kPackKind = 30003;
  UI_GetImageView(panel, "Icon").loadTexture(GetGameData(DataFileItem, item).GetChar("STR_PIC"));
  Write(panel, "Count", Whole(Util_GetItemCount(item)));
  OnTouch(panel, "Add", [] {
    // GameLogic_IapListReq takes no argument, so the kind of pack is left in this global first.
    g_IAPJumpKind = kPackKind;
    GameLogic_IapListReq();
  });
}

void PaintBoard(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Board");
  ShowCurrency(UI_GetNode(panel, "Currency1"), 16262);
  ShowCurrency(UI_GetNode(panel, "Currency2"), 16263);
  Say(panel, "Hint", "LC_EVENT_Bliss_Monument_11");
  Say(panel, "Round", "LC_EVENT_Ancient_Tree_Other1", {state.m_shown});
  UI_HelpOnTouch(panel, "Rules", "LC_EVENT_Bliss_Monument_13", "LC_EVENT_Bliss_Monument_14");
  ShowRound(Stage(page, state.m_showsSecondStage), state.m_shown);
  Show(panel, "Previous", state.m_shown > 1);
  Show(panel, "Next", state.m_shown < LastRound());
  OnTouch(panel, "Previous", [open = Page(page)] { SlideToRound(open, -1); });
  OnTouch(panel, "Next", [open = Page(page)] { SlideToRound(open, 1); });
}

void PaintQuests(const EventPage& page) {
  const Node panel = UI_GetNode(page, "Quests");
  UI_GetListView(panel, "List").removeAllItems();
  Quest_AddRows(panel, page.type);
}

void Paint(const EventPage& page) {
  // Only an opening jumps to the current round and back to Stage1. A repaint for another cause
  // keeps the round that the player has moved to.
  if (page.cause == kPageOpened) {
    zgame::PlayTimeline(page, true);
    state.m_shown = state.m_round;
    state.m_showsSecondStage = false;
  }
  state.m_shown = std::min(state.m_shown, LastRound());  // the event may have started again with fewer rounds
  EventTabs_Show(page, {{"LC_OTHER_Activity_title", "Board", PaintBoard}, {"LC_QUEST_Quest", "Quests", PaintQuests}});
  Show(UI_GetNode(page, "Tab2"), "Red", Quest_CanClaim(kType));
}

// ---- The page that asks for the price of a box

void PaintPrice(const Page& page, const protocol::ProItemInfo& cost, int box) {
  const zgame::DataRow item = GetGameData(DataFileItem, cost.id());
  Say(page, "Title", "LC_BUILD_Senate_information_unlock");
  Util_SetIconByItemID(UI_GetNode(page, "Icon"), cost.id());
  std::vector<TextValue> values{cost.amount()};
  if (item) values.push_back(GetGameTextChar(item.GetChar("STR_LC_T")));
  Say(page, "Text", "LC_EVENT_Bliss_Monument_10", item ? values : std::vector<TextValue>());
  Say(page, "Use", "LC_COMMON_Use");
  UI_GetImageView(page, "PriceIcon").loadTexture(item.GetChar("STR_PIC"));
  Write(page, "Price", Whole(cost.amount()));
  UI_GetButton(page, "Use").setEnabled(Util_GetItemCount(cost.id()) >= cost.amount());
  OnTouch(page, "Use", [box] {
    UI_ClosePageLayerByName(kPayPage);
    Open(box);
  });
}
}  // namespace

void Event_SuperHighMonumentCanyon_OpenExgPop(const protocol::ProItemInfo& cost, int box) {
  const Page page = UI_OpenPage(kPayPage);
  PaintPrice(page, cost, box);
  // The lambda keeps its own copy of the cost, because the reference may point into a list of
  // boxes that is replaced while the page is open. Repainting when items change lets the button
  // follow what the player holds.
  Items_Changed.on(page, [=] { PaintPrice(page, cost, box); });
}

void EVENT_BlISS_LIST_ACK(Held<protocol::BlissList> board) {
  if (board->eventtype() && board->eventtype() != kType) return;
  state.m_board = board;
  // The list must be stored first, since LastRound reads it. With 5 rounds, a received 0 becomes 1
  // and a 7 becomes 5.
  state.m_round = std::clamp(board->curround(), 1, LastRound());
  Event_Came(kType, BlISS_LIST_ACK);
}

// The next round starts when all boxes of the current one are open.
void EVENT_BLISS_OPEN_BOX_ACK(const protocol::SingleInt32& opened) {
  // Comes before the check for a board, so that it happens in either case.
  Answered(state.m_openRequest);
  if (!state.m_board) return;
  auto& boxes = *state.m_board.edit().mutable_boxes();
  const auto box = std::ranges::find(boxes, opened.id(), &BlissBoxInfo::id);
  if (box != boxes.end()) box->set_isopened(true);
  const auto isLeft = [](const BlissBoxInfo& one) { return one.round() == state.m_round && !one.isopened(); };
  // Opening the last closed box of round 2 of 5 makes 3 the current round, while the final round
  // stays current when it is done. The shown round is left alone, so the player moves on with
  // Next.
  if (std::ranges::none_of(boxes, isLeft) && state.m_round < LastRound()) ++state.m_round;
  Event_Came(kType, BLISS_OPEN_BOX_ACK);
}

MODULE(Events, Board) {
  state = {};
  // The reward mark depends on the quests alone; a box that can be opened for free does not count.
  Event_Is({kType}, {.asks = {AskFor(BlISS_LIST_REQ, BlISS_LIST_ACK), AskQuests},
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = Quest_CanClaim});
  HANDLE(BlISS_LIST_ACK, EVENT_BlISS_LIST_ACK);
  HANDLE(BLISS_OPEN_BOX_ACK, EVENT_BLISS_OPEN_BOX_ACK);
}
