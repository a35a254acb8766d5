/*
 * Maintains the list of city skins behind the skin page and sends the player's requests about
 * them. The server's list is stored on arrival, combined with the skin table into m_tabListSkin
 * when the page needs it, and then dropped. Later messages change single entries of m_tabListSkin
 * and refresh the pages. SkinSystem_FindExistSkin and SkinSystem_IsIapPkgSkin read the server's
 * list, so they are useful only between its arrival and the end of SkinSystem_LoadSkinFileData.
 */
#include "Skin/CitySkin.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Gear/ItemForge.h"
#include "Skin/SkinPage.h"
#include "UISystem/Tips.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/gear2.pb.h"

using protocol::ProSkin;
using zgame::DataRow;

int g_curSelSkinID = 0;

namespace {
struct State {
  Held<protocol::SkinList> m_received;  // empty again after the list is filled from it
  std::vector<CitySkin> m_tabListSkin;
  Wanted m_openRequest, m_useRequest, m_upgradeRequest;
  // Remembers between request and response whether the page is opened from the sale event.
  bool m_bViaEvent = false;
} state;

// Searches without the level, because a message can carry a different level from the one in the
// list.
auto Find(int skinID) { return std::ranges::find(state.m_tabListSkin, skinID, &CitySkin::skinID); }

void RequestSkins(bool viaEvent) {
  state.m_bViaEvent = viaEvent;
  Request(SKIN_LIST_REQ, state.m_openRequest);
}

void Refresh() {
  SkinSystem_RefreshSkinPageList();
  SkinSystem_RefreshCurViewSkinPage();
  SkinSystem_RefreshSkinUpgradePage();
}

void Skin_List_Ack(Held<protocol::SkinList> skins) {
  // Stored even if no page needs it now, so that owned and sold skins can be looked up before the
  // skin page is opened.
  state.m_received = skins;
  const bool opens = Answered(state.m_openRequest);
  // The response to Skin_JustReqSkinList ends here while the page is closed, and the server's list
  // stays stored.
  if (!opens && !SkinSystem_IsPageOpen()) return;
  SkinSystem_LoadSkinFileData();
  // Resets the flag as it is read, so that it applies to this opening only.
  opens ? SkinSystem_OpenSkinPage(std::exchange(state.m_bViaEvent, false)) : Refresh();
}

void Set_Skin_Ack(const ProSkin& skin) {
  // Skin 12 at level 3 gives 1203, the same form as CitySkin::id().
  g_curSelSkinID = skin.skinid() * 100 + skin.skinlv();
  Answered(state.m_useRequest);
  Refresh();
}

// The player now owns the skin. Ignores a late message about another level.
void MarkAsOwned(const ProSkin& skin) {
  const auto shown = Find(skin.skinid());
  if (shown == state.m_tabListSkin.end() || shown->level != skin.skinlv()) return;
  shown->isOwn = shown->isRead = true;
  shown->sale = {};
  Refresh();
}

void RaiseLevel(const ProSkin& skin) {
  const int id = skin.skinid() * 100 + skin.skinlv();
  // If the city wears this skin, its ID moves up as well: 1203 becomes 1204 when skin 12 reaches
  // level 4.
  if (g_curSelSkinID == id - 1) g_curSelSkinID = id;
  const auto upgraded = Find(skin.skinid());
  if (upgraded == state.m_tabListSkin.end()) return SkinSystem_AddSkinData(id, true, false);
  // A late or repeated message must not lower the level.
  if (upgraded->level >= skin.skinlv()) return;
  // Has to run before the level changes, because id() is computed from the level and would already
  // return the new ID.
  SkinSystem_ResetSkinPageListID(upgraded->id(), id);
  upgraded->level = skin.skinlv();
  upgraded->isOwn = true;
}

void Upgrade_Skin_Ack(const ProSkin& skin) {
  // Level 0 stands for composing: SkinSystem_Raise sends a skin that isn't owned at its listed
  // level, which is 0 for entries from the table.
  const bool isComposed = skin.skinlv() == 0;
  isComposed ? MarkAsOwned(skin) : RaiseLevel(skin);
  // An upgrade that the player requested isn't refreshed here. The end of the particle effect does
  // that, so the new star appears after it.
  if (!Answered(state.m_upgradeRequest)) return Refresh();
  isComposed ? Tip("LC_COMMON_Compo_Success_Tip") : SkinSystem_PlaySkinUpgradeParticle();
}

void Update_Skin_Ntf(const ProSkin& skin) {
  Answered();  // closes the spinner of a purchase
  MarkAsOwned(skin);
}
}  // namespace

void Skin_ReqSkinList() { RequestSkins(false); }
void SkinSystem_ReqSkinListViaEvent() { RequestSkins(true); }
void Skin_JustReqSkinList() {
  // Sent without a pending request, so the response doesn't open the page. Once the page has used
  // up the server's list, this asks for it again.
  if (!state.m_received) Packet_Cmd(SKIN_LIST_REQ);
}

std::optional<int> SkinSystem_FindExistSkin(int skinID) {
  const auto& owned = state.m_received->skins();
  const auto skin = std::ranges::find(owned, skinID, &ProSkin::skinid);
  // An empty result means not owned, while 0 means owned but not upgraded yet.
  return skin == owned.end() ? std::nullopt : std::optional(skin->skinlv());
}
Held<ProSkin> SkinSystem_IsIapPkgSkin(int skinID) {
  const auto& sold = state.m_received->eventskin();
  const auto skin = std::ranges::find(sold, skinID, &ProSkin::skinid);
  return skin == sold.end() ? Held<ProSkin>() : Held(*skin);
}

DataRow CitySkin::row() const { return GetGameData(DataFileSkin, id()); }

const std::vector<CitySkin>& SkinSystem_GetSkins() { return state.m_tabListSkin; }
CitySkin SkinSystem_GetSkinData(int id) {
  const auto skin = std::ranges::find(state.m_tabListSkin, id, &CitySkin::id);
  return skin == state.m_tabListSkin.end() ? CitySkin() : *skin;
}
void SkinSystem_AddSkinData(int id, bool own, bool isEvent, int index) {
  // Position 3 inserts before the third entry. The index may be at most the size of the list plus
  // 1.
  const auto at = index > 0 ? state.m_tabListSkin.begin() + index - 1 : state.m_tabListSkin.end();
  state.m_tabListSkin.insert(at, {.skinID = id / 100, .level = id % 100, .isOwn = own, .isEvent = isEvent});
}
std::pair<int, bool> SkinSystem_RemoveSkinData(int id) {
  const auto skin = std::ranges::find(state.m_tabListSkin, id, &CitySkin::id);
  if (skin == state.m_tabListSkin.end()) return {0, false};
  // Counts from 1, as SkinSystem_AddSkinData does, so a skin can be put back in the same place.
  const std::pair removed(static_cast<int>(skin - state.m_tabListSkin.begin()) + 1, skin->isEvent);
  state.m_tabListSkin.erase(skin);
  return removed;
}

void SkinSystem_AddListSkin(const DataRow& row) {
  const int skinID = row.GetInt("SkinID"), level = row.GetInt("Lv");
  const std::optional<int> owned = SkinSystem_FindExistSkin(skinID);
  const Held<ProSkin> sale = SkinSystem_IsIapPkgSkin(skinID);
  // Keeps one level of each skin: the owned one, or 0 if the player doesn't own it. For a skin
  // owned at level 3, the rows of all other levels are skipped. A skin that isn't owned and has to
  // be bought is left out while no pack contains it.
  if (level != owned.value_or(0) || (!owned && !sale && row.GetInt("Get") == enumSkinBuy)) return;
  // The packs are kept only while the skin isn't owned, and only such an offer can be unread.
  state.m_tabListSkin.push_back(
      {skinID, level, owned.has_value(), sale->event(), owned || !sale || sale->read(), owned ? Held<ProSkin>() : sale});
}

// Skins of the sale event come first, in descending order of their IDs. The others follow in ascending order.
bool SkinSystem_SortSkinList(const CitySkin& one, const CitySkin& other) {
  // false sorts before true, so !isEvent puts the sale first. The minus sign reverses the order
  // there: 1200 and 1500 become -1200 and -1500, so 1500 comes first.
  const auto key = [](const CitySkin& skin) { return std::pair(!skin.isEvent, skin.isEvent ? -skin.id() : skin.id()); };
  return key(one) < key(other);
}

void SkinSystem_LoadSkinFileData() {
  state.m_tabListSkin.clear();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileSkin); ++i)
    SkinSystem_AddListSkin(GetDataManager().GetGameDataByIndex(DataFileSkin, i));
  std::ranges::sort(state.m_tabListSkin, SkinSystem_SortSkinList);
  // Has to come last, because SkinSystem_AddListSkin looks up each row in the server's list.
  state.m_received = {};
}

void SkinSystem_Use(const CitySkin& skin) {
  ProSkin request;
  request.set_skinid(skin.skinID);
  request.set_skinlv(skin.level);
  Request(SET_SKIN_REQ, request, state.m_useRequest);
}

void SkinSystem_Raise(const CitySkin& skin, int way) {
  ProSkin request;
  request.set_skinid(skin.skinID);
  // Sends the level to reach: an owned skin at level 3 sends 4. A skin to be composed sends its
  // present level and no choice of cost.
  request.set_skinlv(skin.isOwn ? skin.level + 1 : skin.level);
  if (skin.isOwn) request.set_optype(way);
  Request(UPGRADE_SKIN_LEVEL_REQ, request, state.m_upgradeRequest);
}

void SkinSystem_Decompose(int item, int count) {
  protocol::MaterialCompose request;
  request.set_type(MATERIAL_DECOMPOSE);
  request.set_itemid(item);
  request.set_cnt(count);
  request.set_whichfunc(MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE);
  GearForge_Ask(request);
}

void SkinSystem_Read(int skinID) {
  const auto seen = Find(skinID);
  // Only an unread offer goes on, so calling this again for the same skin sends nothing.
  if (seen == state.m_tabListSkin.end() || !seen->isEvent || seen->isRead) return;
  seen->isRead = true;
  protocol::SkinReadList request;
  // The message carries the state of all skins in the sale event, not just this one, so isRead has
  // to be set before the loop.
  for (const CitySkin& skin : state.m_tabListSkin) {
    if (!skin.isEvent) continue;
    protocol::SkinRead& entry = *request.add_list();
    entry.set_skinid(skin.skinID);
    entry.set_read(skin.isRead);
  }
  Packet_Full(SKIN_RED_REQ, request);
}

MODULE(Features, CitySkin) {
  g_curSelSkinID = 0;
  state = {};
  HANDLE(SKIN_LIST_ACK, Skin_List_Ack);
  HANDLE(SET_SKIN_ACK, Set_Skin_Ack);
  HANDLE(UPGRADE_SKIN_LEVEL_ACK, Upgrade_Skin_Ack);
  HANDLE(UPDATE_SKIN_NTF, Update_Skin_Ntf);
  Event_Is({SOLO_EVENT_SKIN_SELL}, {.asks = {}, .open = [](int) { SkinSystem_ReqSkinListViaEvent(); }});
}
