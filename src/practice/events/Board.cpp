/*
 * Lets the player open boxes on three boards of 5 by 5, numbered through from 1 to 75. The only
 * stored state is the set of opened IDs; Describe calculates the round, reward and cost of a box
 * from its ID. SendBoard lists all boxes that way, and Open uses the same description to check and
 * charge the player, so both agree on the price.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"

// The monument of bliss: a board of 25 boxes per round. Inner boxes cost an item, or nothing. The box at the end of a line
// costs nothing, but can only be opened after the rest of its line.
namespace practice {
namespace {
constexpr int kSide = 5, kCells = kSide * kSide, kRounds = 3;
constexpr int kKey = 16262, kGoldenKey = 16263;

using Opened = std::set<int>;
Opened& OpenedBy(Session& session) { return ThisRound(*session.role).Of<Opened>("board"); }

// The last column (5, 10, 15, 20, 25) and the last row (21 to 25) hold the ends of the lines. The
// other 16 cells are inner ones.
bool IsInner(int cell) { return cell % kSide && cell <= kCells - kSide; }
protocol::BlissBoxInfo Describe(Session& session, int id) {
  // ID 28 is cell 3 of round 2: 27 % 25 + 1 = 3 and 27 / 25 + 1 = 2.
  const int cell = (id - 1) % kCells + 1, round = (id - 1) / kCells + 1;
  protocol::BlissBoxInfo box;
  box.set_id(id);
  box.set_round(round);
  box.set_isopened(OpenedBy(session).contains(id));
  box.mutable_item()->set_id(EventItem(cell));
  box.mutable_item()->set_amount(IsInner(cell) ? round : cell == kCells ? 50 * round : 10 * round);
  // The remainder selects the key: 1 for kKey, 2 for kGoldenKey. The inner cells 3, 6, 9, 12 and
  // 18 are free and leave the cost unset.
  if (IsInner(cell) && cell % 3) {
    box.mutable_costitem()->set_id(cell % 3 == 1 ? kKey : kGoldenKey);
    box.mutable_costitem()->set_amount(round);
  }
  return box;
}

void SendBoard(Session& session, const protocol::SingleInt32& type) {
  protocol::BlissList board;
  board.set_eventtype(type.id());
  for (int id = 1; id <= kCells * kRounds; ++id) *board.add_boxes() = Describe(session, id);
  // Counts the opened boxes of all rounds together: 25 lead to round 2, and 75 would give 4
  // without the limit.
  board.set_curround(std::min<int>(kRounds, 1 + static_cast<int>(OpenedBy(session).size()) / kCells));
  session.Send(BlISS_LIST_ACK, board);
}

bool IsUnlocked(Session& session, int id) {
  const int cell = (id - 1) % kCells + 1, offset = id - cell, row = (cell - 1) / kSide, column = (cell - 1) % kSide;
  if (IsInner(cell)) return true;
  for (int other = 1; other < kCells; ++other) {
    // The corner needs the nine... other ends, an end in the last column needs its row, and one in
    // the last row needs its column. ID 30 is cell 5 with offset 25, so it needs 26 to 29; cell 21
    // needs 1, 6, 11 and 16.
    const bool needed = cell == kCells        ? !IsInner(other)
                        : column == kSide - 1 ? (other - 1) / kSide == row && other != cell
                                              : (other - 1) % kSide == column && other != cell;
    if (needed && !OpenedBy(session).contains(offset + other)) return false;
  }
  return true;
}

void Open(Session& session, const protocol::BlissOpenBoxReq& request) {
  const int id = request.id();
  const protocol::BlissBoxInfo box = Describe(session, id);
  const protocol::ProItemInfo& cost = box.costitem();
  // For a free box, the unset cost has ID 0 and amount 0, so the comparison of amounts doesn't
  // stop it and the payment below is skipped.
  if (id < 1 || id > kCells * kRounds || box.isopened() || !IsUnlocked(session, id) ||
      session.role->ItemAmount(cost.id()) < cost.amount())
    return session.Refuse(BLISS_OPEN_BOX_REQ, "This box can't be opened yet.");
  OpenedBy(session).insert(id);
  if (cost.id()) GiveItem(session, cost.id(), -cost.amount());
  GiveItems(session, {{box.item().id(), box.item().amount()}}, REASON_COMMON_ITEM);
  protocol::SingleInt32 opened;
  opened.set_id(id);
  session.Send(BLISS_OPEN_BOX_ACK, opened);
}
}  // namespace

ANSWERS(Board) {
  EventOf(SOLO_EVENT_BLISS_MONUMENT).takes = {kKey, kGoldenKey};
  answers.Add(BlISS_LIST_REQ, &SendBoard);
  answers.Add(BLISS_OPEN_BOX_REQ, &Open);
}

}  // namespace practice
