#pragma once
#include <functional>
#include <vector>

#include "UISystem/UIManager.h"
#include "core/ItemList.h"
#include "host/OldSprite.h"

namespace protocol {
class ProItemInfo;
}

// What the two lotteries with knives share: the knives that fly, the buttons that throw them, and the strip of what was won.

// Knives are used again: a figure that has flown is free.
class Knives {
 public:
  explicit Knives(const char* figure) : m_figure(figure) {}
  zgame::Armature Free();
  // One flies into the holder, calls back as it hits, and is gone when its movement is over.
  void Throw(const Node& holder, Point at, const std::string& movement, std::function<void(const Node& knife)> hit);
  bool Fly() const;   // some haven't hit yet
  void Land() const;  // takes them from the page: their prizes are known
  void Clear() { m_knives.clear(); }

 private:
  const char* m_figure;
  std::vector<zgame::Armature> m_knives;
};

// The panel's buttons Paid, with its Ticket and Price, and Free, of which one is seen.
struct KnifeThrow {
  const protocol::ProItemInfo& cost;
  int times = 1;  // that it is paid
  bool isFree = false;
  std::string_view captionKey;
};
void KnifeThrow_Show(const Node& panel, const KnifeThrow& offer, Action touched);

// The page has the list Strip, its template Prize with an Icon, and the node Flight in which prizes fly there.
void Strip_Show(const Page& page, const ItemList& won);
void Strip_Win(const Page& page, Point from, ItemCount prize, double wait = 0);  // from a point on the screen
