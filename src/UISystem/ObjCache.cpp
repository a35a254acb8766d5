/*
 * Lends out copies of template nodes from three pools, each with its own layout page. The page
 * opens when the first copy is needed, and further copies are made only while no free one exists.
 * The tag of a copy is its position in the pool plus one; callers hand it back to release the
 * copy. Clearing a pool closes its page and forgets the copies, and the next request starts
 * afresh.
 */
#include "UISystem/ObjCache.h"

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Icon.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"

namespace {
enum { kDropImage = 3, kPanel = 999, kPanelButton = 999 };
constexpr int kMost = 50;

struct Pool {
  const char* m_layout;
  int m_zorder;
  bool m_except;  // the page stays open when the other pages of its layer are closed
  int m_template;
  bool m_shown;  // new copies are visible

  struct Entry {
    bool used = false;
    Node widget;
  };
  Page m_page = {};
  Node m_original = {};
  std::vector<Entry> m_entries = {};

  Node Get() {
    if (!m_page) m_entries.clear();  // they closed together with the page
    for (Entry& entry : m_entries) {
      if (entry.used) continue;
      entry.used = true;
      return entry.widget;
    }
    return m_entries.size() < kMost ? Make() : Node();
  }

  Node Make() {
    if (!m_page) {
      m_page = UI_CreatePageLayerByFileName(m_layout, EUIOpenAction_None, m_zorder, m_except);
      m_original = UI_GetNode(m_page, m_template);
    }
    Node copy = m_original.clone();
    // Leaves before an entry is added, so a failed copy uses up none of the 50 places.
    if (!copy) return {};
    // The template is hidden after the first copy, and later copies would take that over.
    if (m_shown) copy.setVisible(true);
    m_original.setVisible(false);
    m_page.addChild(copy);
    m_entries.push_back({true, copy});
    // The entry is already added, so the first copy gets tag 1. Release subtracts 1 again, so
    // users must not change the tag.
    copy.setTag(static_cast<int>(m_entries.size()));
    return copy;
  }

  void Release(int tag) {
    if (tag < 1 || tag > static_cast<int>(m_entries.size())) return;
    m_entries[tag - 1].used = false;
    m_entries[tag - 1].widget.setVisible(false);
  }

  // The copies are children of the page and go with it. m_original may keep its old value, because
  // Make sets it again whenever it opens a page.
  void Clear() {
    UI_ClosePageLayerByName(m_layout);
    Forget();
  }
  void Forget() {
    m_page = {};
    m_entries.clear();
  }
};

Pool bubbles{"UI/Bubble", enZorderUI, false, kPanel, true};
Pool drops{"UI/Res_Drop", enZorderAwardDrop, true, kDropImage, false};
Pool flights{"UI/Harvest_Res", enZorderAwardDrop, true, kPanel, true};
}  // namespace

Layout BubbleObjCacheSystem_GetUnusedFromCache() { return Layout(bubbles.Get()); }
void BubbleObjCacheSystem_ReleaseCacheByIndex(int tag) { bubbles.Release(tag); }
void BubbleObjCacheSystem_ClearCache() { bubbles.Clear(); }

ImageView DropObjCacheSystem_GetUnusedFromCache() { return ImageView(drops.Get()); }
void DropObjCacheSystem_ReleaseCacheByIndex(int tag) { drops.Release(tag); }
void DropObjCacheSystem_ClearCache() { drops.Clear(); }

Layout FlyObjCacheSystem_GetUnusedFromCache() {
  const Layout panel(flights.Get());
  UI_Find(panel, kPanelButton).removeChildByTag(kItemIcon);
  return panel;
}
void FlyObjCacheSystem_ReleaseCacheByIndex(int tag) { flights.Release(tag); }
void FlyObjCacheSystem_ReleaseAllCache() {
  // Copies that are already free are released again, which changes nothing.
  for (size_t i = 1; i <= flights.m_entries.size(); ++i) flights.Release(static_cast<int>(i));
}
void FlyObjCacheSystem_ClearCache() { flights.Clear(); }

MODULE(Maps, ObjCache) {
  for (Pool* pool : {&bubbles, &drops, &flights}) pool->Clear();
}
