/*
 * Animates the throws and the won prizes of a page. A knife is a child of the page's node only
 * while its movement runs; having no parent marks it as free for the next throw. The integer on
 * each figure tells a flying knife from one that has hit. Strip_Show has to fill the strip before
 * Strip_Win, which relies on the empty cell at its end.
 */
#include "event/gifts/Knives.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Scene.h"
#include "event/Draws.h"
#include "host/Actions.h"
#include "host/Log.h"
#include "protobuf/item.pb.h"

using zgame::Armature;
using zgame::MovementEvent;

namespace {
constexpr int kInFlight = 1;  // the integer of a knife that hasn't hit yet
}

// Reuses the first knife without a parent, and makes a new figure only if there is none. The
// retain keeps a figure alive while it has no parent.
Armature Knives::Free() {
  for (const Armature& knife : m_knives)
    if (!knife.getParent()) return knife;
  m_knives.push_back(Util_GetArmature(m_figure));
  m_knives.back().retain();
  return m_knives.back();
}

void Knives::Throw(const Node& holder, Point at, const std::string& movement, std::function<void(const Node&)> hit) {
  Armature knife = Free();
  // The further left a knife lands, the higher its draw order: x 200 gives 800 and x 300 gives
  // 700, so the left knife covers the right one.
  holder.addChild(knife, static_cast<int>(1000 - at.x));
  knife.setPosition(at);
  knife.setIntUserData(kInFlight);
  knife.setFrameEventCallFunc([hit = std::move(hit)](const Armature& knife, const std::string& event) {
    // The integer is cleared before `hit` runs, so a second hit event of the same throw is
    // ignored, and Fly no longer counts this knife inside `hit`.
    if (event != "hit" || knife.getIntUserData() != kInFlight) return;
    knife.setIntUserData(0);
    hit(knife);
  });
  knife.setMovementEventCallFunc([](const Armature& knife, MovementEvent event, const std::string&) {
    if (event == MovementEvent::Complete) knife.removeFromParent();
  });
  knife.play(movement);
}

// The parent has to be checked too: a knife that Land removed in mid-air keeps kInFlight until its
// next throw.
bool Knives::Fly() const {
  return std::ranges::any_of(m_knives,
                             [](const Armature& knife) { return knife.getParent() && knife.getIntUserData() == kInFlight; });
}
void Knives::Land() const {
  for (const Armature& knife : m_knives) knife.removeFromParent();
}

void KnifeThrow_Show(const Node& panel, const KnifeThrow& offer, Action touched) {
  constexpr Color kEnough{254, 249, 158}, kShort{255, 67, 67};
  const Button paid = UI_GetButton(panel, "Paid"), free = UI_GetButton(panel, "Free");
  const bool enough = ShowTickets(paid, offer.cost, offer.times);
  UI_GetText(paid, "Price").setTextColor(enough ? kEnough : kShort);
  Say(panel, "Paid", offer.captionKey);
  Say(panel, "Free", "LC_OTHER_Simulator_free4");
  paid.setVisible(!offer.isFree);
  free.setVisible(offer.isFree);
  paid.setEnabled(enough);
  free.setEnabled(true);
  paid.addTouchEventListener(touched);
  free.addTouchEventListener(std::move(touched));
}

// Fills the strip with the won prizes, and adds an empty cell for the next one.
void Strip_Show(const Page& page, const ItemList& won) {
  const ListView strip = UI_GetListView(page, "Strip");
  const Node prize = UI_GetNode(page, "Prize");
  // Drops prizes that are still on their way, which would otherwise insert themselves into the
  // refilled strip.
  UI_GetNode(page, "Flight").removeAllChildren();
  strip.removeAllItems();
  for (const ItemCount& item : won)
    if (GetGameData(DataFileItem, item.id)) UI_ShowItem(UI_AddRow(strip, prize), item, {.icon = "Icon"});
  UI_AddRow(strip, prize);
  strip.jumpToPercentHorizontal(100);
}

void Strip_Win(const Page& page, Point from, ItemCount prize, double wait) {
  constexpr int kLastSeen = 6;
  const ListView strip = UI_GetListView(page, "Strip");
  const Node flight = UI_GetNode(page, "Flight");
  const Layout icon = UI_GetCloneLayout(UI_GetNode(page, "Prize"));
  if (GetGameData(DataFileItem, prize.id)) UI_ShowItem(icon, prize, {.icon = "Icon"});
  else zgame::Log("A knife has won an unknown item: " + std::to_string(prize.id));
  flight.addChild(icon);
  icon.setPosition(flight.convertToNodeSpace(from));
  icon.setVisible(false);
  // Aims at the last cell, or at the sixth of a longer strip: 3 cells give index 2, 10 cells give
  // index 5.
  const Node place = strip.getItem(std::min(kLastSeen, strip.getItemsCount()) - 1);
  icon.runAction(zgame::Sequence({zgame::DelayTime(0.2), zgame::Show(), zgame::DelayTime(wait),
                                  zgame::MoveTo(0.3, flight.convertToNodeSpace(place.getWorldPosition())),
                                  zgame::CallFunc([strip](const Node& icon) {
                                    // Goes before the empty last cell: with 3 cells the prize
                                    // takes index 2, and the empty cell moves to 3.
                                    strip.insertCustomItem(icon, std::max(strip.getItemsCount() - 1, 0));
                                    strip.jumpToPercentHorizontal(100);
                                  })}));
}
