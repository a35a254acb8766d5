#pragma once
#include <functional>
#include <vector>

#include "UISystem/UIManager.h"
#include "core/ItemList.h"
#include "host/OldSprite.h"

namespace protocol {
class ProItemInfo;
}

// The parts that both knife lotteries share: flying knives, the buttons that throw them, and the strip of won prizes.

// The knives on a page. Their figures are reused.
class Knives {
 public:
  explicit Knives(const char* figure) : m_figure(figure) {}
  zgame::Armature Free();
  // Lets a knife fly to a point in `holder`. Calls `hit` when it arrives, and removes the knife when its animation ends.
  void Throw(const Node& holder, Point at, const std::string& movement, std::function<void(const Node& knife)> hit);
  bool Fly() const;   // returns whether a knife is still in the air
  void Land() const;  // removes all knives from the page, without calling `hit`
  void Clear() { m_knives.clear(); }

 private:
  const char* m_figure;
  std::vector<zgame::Armature> m_knives;
};

// A throw. Its panel has the buttons Paid (with Ticket and Price) and Free, and shows one of them.
struct KnifeThrow {
  const protocol::ProItemInfo& cost;
  int times = 1;  // how many times the cost is paid
  bool isFree = false;
  std::string_view captionKey;
};
void KnifeThrow_Show(const Node& panel, const KnifeThrow& offer, Action touched);

// The strip of won prizes. The page has the list Strip, its template Prize with an Icon, and the node Flight, in which
// prizes fly to the strip.
void Strip_Show(const Page& page, const ItemList& won);
// `from` is a position on the screen, `wait` is in seconds.
void Strip_Win(const Page& page, Point from, ItemCount prize, double wait = 0);
