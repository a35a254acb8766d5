/*
 * Keeps the amounts of the player's items and remembers which are new, and calls
 * ShopBag_RefreshFromC for the tabs concerned. The same tabs divide the goods of the shop, which
 * are collected from the data tables and served by the same query as the owned items.
 */
#include "Enum/DataFile.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/calls.h"

// The player's items, and the lists of the bag page.
namespace zgame {
namespace {
constexpr int kTabs = 5;

int TabOf(int item) { return CDataManager::GetInstance().GetGameData(DataFileItem, item).GetInt("INT_Type"); }
}  // namespace

void CAccountData::ReplaceProItemData(std::map<int, int64_t> amounts) {
  m_items = std::move(amounts);
  std::erase_if(m_items, [](const auto& item) { return item.second <= 0; });
  // Marks survive only for items still owned. Items that first arrive through this full
  // replacement aren't marked as new.
  std::erase_if(m_newItems, [this](int item) { return !m_items.contains(item); });
  for (int tab = 1; tab <= kTabs; ++tab) ShopBag_RefreshFromC(tab, 0);
}

void CAccountData::UpdateProItemData(int id, int64_t amount) {
  if (amount <= 0) {
    m_items.erase(id);
    m_newItems.erase(id);
  } else if (m_items.insert_or_assign(id, amount).second) {
    // Reached only if the item wasn't in the map: going from none to 5 marks it as new, going from
    // 3 to 5 doesn't.
    m_newItems.insert(id);
  }
  ShopBag_RefreshFromC(TabOf(id), id);
}

CProItem CAccountData::GetProItemById(int id) const {
  const auto found = m_items.find(id);
  if (found == m_items.end()) return {};
  CProItem item(id, found->second);
  item.m_isNew = m_newItems.contains(id);
  return item;
}

void CAccountData::ShopBag_ItemInit(int tabs) {
  m_goods.assign(tabs, {});
  const CDataManager& data = CDataManager::GetInstance();
  for (int i = 0; i < data.GetDataSize(DataFileItem); ++i) {
    const DataRow item = data.GetGameDataByIndex(DataFileItem, i);
    const int tab = item.GetInt("INT_Type");
    if (tab < 1 || tab > tabs || !data.GetGameDataStrKey(DataFileShop, item.GetChar("ItemID"))) continue;
    m_goods[tab - 1].push_back(item.GetInt("ID"));
  }
  for (std::vector<int>& goods : m_goods) std::ranges::sort(goods);
}

std::vector<int> CAccountData::ShopBag_GetItemIDs(int list) {
  if (m_goods.empty()) ShopBag_ItemInit(kTabs);
  const int tabs = static_cast<int>(m_goods.size());
  // Lists up to the number of tabs hold owned items, and as many after them hold shop goods. With
  // 5 tabs, list 7 is m_goods[1], the goods of tab 2, and list 11 is empty.
  if (list > tabs) return list <= 2 * tabs ? m_goods[list - tabs - 1] : std::vector<int>();
  std::vector<int> owned;
  for (const auto& [item, amount] : m_items)
    if (TabOf(item) == list) owned.push_back(item);
  return owned;
}

bool CAccountData::ShopBag_HasNewItem(int tab) const {
  return std::ranges::any_of(m_newItems, [=](int item) { return TabOf(item) == tab; });
}

}  // namespace zgame
