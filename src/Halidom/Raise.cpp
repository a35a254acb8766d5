/*
 * Raises treasures: sends the requests for levels, stars and favourites, and shows what was
 * gained. Before a level or star request the treasure is stored in m_before, and the response is
 * compared with it, because the response itself tells only the new state. A level is gained either
 * by tapping a single item, or through Treasure_AskForNextLevel, which calculates the items and
 * asks for confirmation. Composing a treasure takes the same path as raising a star.
 */
#include "Halidom/Raise.h"

#include "Enum/Cmd.h"
#include "Halidom/Buffs.h"
#include "Halidom/Detail.h"
#include "Halidom/Exchange.h"
#include "Halidom/Growth.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "protobuf/titan3.pb.h"

namespace {
constexpr char kConfirm[] = "UI/Halidom_useexp", kSuccess[] = "UI/Ui_Halidom_LevelUPSucc";

struct State {
  Wanted m_levelRequest, m_starRequest, m_favouriteRequest;
  Treasure m_before;  // the treasure as it was at the last request or response
} state;

protocol::HalidomLevelReq LevelRequest(int id, int item, int count) {
  protocol::HalidomLevelReq request;
  request.set_id(id);
  request.set_itemid(item);
  request.set_cnt(count);
  // Item 0 stands for the automatic choice, which the confirmation dialog sends. A tap on an item
  // sends its ID with the count 1.
  request.set_auto_(item == 0);
  return request;
}

// Returns the treasure as it was before the request, and stores its current state for the next response. A notification may
// have updated the treasure before the response arrived. Empty if the request was for another treasure.
Treasure ReplaceBefore(const protocol::HalidomInfo& info) {
  // Example: two taps in a row at level 4. The first answer returns level 4 and stores 5, so the
  // second answer, with level 6, is compared with 5. The callers update the treasure first,
  // otherwise the old state would be stored again.
  return info.id() == state.m_before.id ? std::exchange(state.m_before, Treasure_Get(info.id())) : Treasure();
}

// Shows the success only if the page of this treasure is open.
void ShowSuccess(const Treasure& before, const Treasure& now, int type) {
  if (UI_HasPageLayer(kHalidomDetail) && HalidomDetail_Shown().id == now.id)
    HalidomDetail_ShowSuccPageByType(before, now, type);
}

void HalidomDetail_HALIDOM_LEVEL_ACK(const protocol::HalidomInfo& info) {
  // The result isn't checked, because Treasure_UseExpItem sends its requests without this mark,
  // and their answers must be handled too.
  Answered(state.m_levelRequest);
  if (!Treasure_Get(info.id()).own) return;
  Halidom_UpdateHalidomData(Treasure_Of(info));
  const Treasure before = ReplaceBefore(info);
  // Experience that doesn't reach the next level changes the data but shows no success.
  if (before && info.level() > before.level) ShowSuccess(before, Treasure_Get(info.id()), kLevelGained);
}

void HalidomDetail_HALIDOM_STAR_LEVEL_ACK(const protocol::HalidomInfo& info) {
  Halidom_UpdateHalidomData(Treasure_Of(info));
  // The data above is updated in any case. Only an answer to the player's own request may show a
  // page or a tip.
  if (!Answered(state.m_starRequest)) return;
  const Treasure before = ReplaceBefore(info);
  if (!before) return;
  // If the treasure wasn't owned before, it has just been composed: the detail page switches to it
  // and a tip appears instead of the success page.
  if (before.own) {
    if (info.starlv() > before.star) ShowSuccess(before, Treasure_Get(info.id()), kStarGained);
    return;
  }
  HalidomDetail_ResetViewList(Treasure_Get(info.id()));
  HalidomDetail_RefreshPage();
  Tip("LC_COMMON_Compo_Success_Tip");
}

void Halidom_COLLECT_ACK(const protocol::SingleInt32& answer) {
  const Treasure treasure = Treasure_Get(answer.id());
  if (!Answered(state.m_favouriteRequest) || !treasure.own) return;
  // The answer contains only the ID, so the mark is reversed here.
  Treasure_SetFavourite(treasure.id, !treasure.favourite);
  // The local copy was taken before the change, so a favourite in it means that the mark has just
  // been removed.
  Tip(treasure.favourite ? "LC_TREASURE_T_Treasure_cancel_like" : "LC_TREASURE_T_Treasure_click_like");
}

// ---- The page after a success

void ShowLevels(const Page& page, const Treasure& before, const Treasure& now) {
  const TreasureBuffs old = HalidomDetail_GetLevelBuff(before.id, before.level),
                      risen = HalidomDetail_GetLevelBuff(now.id, now.level);
  // The bonuses of both levels are paired by position. The shorter list sets the limit.
  for (size_t i = 0; i < std::min(old.size(), risen.size()); ++i) {
    const Layout row = UI_AddRow(UI_GetListView(page, "Buffs"), UI_GetNode(page, "Row"));
    Write(row, "BuffName", old[i].name());
    Write(row, "Now", old[i].value());
    Write(row, "Next", risen[i].value());
  }
}

void ShowStars(const Page& page, const Treasure& now) {
  const bool blessed = now.star > kStars;
  for (int i = 1; i <= kStars; ++i) {
    const ImageView star = UI_GetImageView(page, "Star" + std::to_string(i));
    // Blessings are drawn over the same five stars: with 4 stars four normal ones are visible,
    // with 7 two red ones.
    star.setVisible(i <= (blessed ? now.star - kStars : now.star));
    star.loadTexture(blessed ? "ui_icon_RedStar_light.png" : "ui_icon_Skin_star_light.png");
  }
  // Blessings don't change the cap, so both numbers are kAwakensAtLevel then. Otherwise the table
  // gives the cap for the star before and the new one.
  const auto cap = [&](int star) { return blessed ? kAwakensAtLevel : Treasure_LevelCap(now.quality(), star); };
  Say(page, "CapText", "LC_COMMON_Titan_Star_Up_Detail");
  Write(page, "CapNow", std::to_string(cap(now.star - 1)));
  Write(page, "CapNext", std::to_string(cap(now.star)));
}
}  // namespace

void Treasure_UseExpItem(int id, int item) {
  if (Util_GetItemCount(item) <= 0) return HalidomDetail_OpenItemSourcePage(item);
  state.m_before = Treasure_Get(id);
  Packet_Full(HALIDOM_LEVEL_REQ, LevelRequest(id, item, 1));  // in the background, so the player can tap again at once
}
void Treasure_AskForNextLevel() {
  const Treasure treasure = HalidomDetail_Shown();
  const zgame::DataRow next = Treasure_LevelRow(treasure.id, treasure.level + 1);
  if (!next || treasure.level >= Treasure_LevelCap(treasure)) return;
  // Experience already gained counts: if the next level needs 500 and the treasure has 180, items
  // for 320 are calculated.
  const ExpItems items = HalidomDetail_CalculateNeedExpItems(next.GetInt64("NeedExp") - treasure.exp);
  HalidomDetail_ShowExpItemsConfirmPage(items.items, treasure.level + 1, items.enough);
}
void Treasure_RaiseStar(int id) {
  state.m_before = Treasure_Get(id);
  Request(HALIDOM_STAR_LEVEL_REQ, id, state.m_starRequest);
}
void HalidomDetail_Collect(const Node& sender) {
  Request(HALIDOM_COLLECT_REQ, sender.getIntUserData(), state.m_favouriteRequest);
}

void HalidomDetail_ShowExpItemsConfirmPage(const ItemList& items, int toLevel, bool canLevelUp) {
  const Treasure treasure = HalidomDetail_Shown();
  if (!treasure) return;
  const std::string text = canLevelUp
                               ? GameTextStringReplace(GetGameTextChar("LC_TREASURE_T_Treasure_levelup_confirm"), toLevel, 1)
                               : GetGameTextChar("LC_TREASURE_T_Treasure_Auto_Upgrade_Des");
  // Captures the ID and not the treasure, so that the level is read when the player confirms.
  const auto rise = [id = treasure.id, toLevel] {
    // The treasure has leveled up while the dialog was open: the next level has another price.
    if (Treasure_Get(id).level + 1 != toLevel) return Treasure_AskForNextLevel();
    state.m_before = Treasure_Get(id);
    Request(HALIDOM_LEVEL_REQ, LevelRequest(id, 0, 0), state.m_levelRequest);
  };
  ExpItems_Confirm(kConfirm, text, {items, canLevelUp}, rise, Treasure_AskForNextLevel);
}

void HalidomDetail_ShowSuccPageByType(const Treasure& before, const Treasure& now, int type) {
  constexpr Color kPlain{255, 255, 255};
  // Both need their table rows, because the icon, the name and the bonuses come from there.
  if (!before.row || !now.row) return;
  const Page page =
      UI_OpenAnew(kSuccess, type == kLevelGained ? "LC_HERO_Hero_UpgradeShow" : "LC_TREASURE_T_Treasure_starup_success");
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_UpgradeShow.bin");
  Say(page, "Hint", "LC_HERO_Hero_CloseShow");
  Util_SetIconInWidget(UI_GetNode(page, "Icon"), now.row.GetChar("Icon"), now.quality());
  UI_ShowRichText(UI_GetNode(page, "Name"),
                  GetGameTextChar(now.row.GetChar("Name")) + " //[{41, 255, 36}]" + LevelText(now.level) + "/", {kPlain});
  Show(page, "StarPanel", type == kStarGained);
  type == kLevelGained ? ShowLevels(page, before, now) : ShowStars(page, now);
}

MODULE(Features, HalidomRaise) {
  state = {};
  HANDLE(HALIDOM_LEVEL_ACK, HalidomDetail_HALIDOM_LEVEL_ACK);
  HANDLE(HALIDOM_STAR_LEVEL_ACK, HalidomDetail_HALIDOM_STAR_LEVEL_ACK);
  HANDLE(HALIDOM_COLLECT_ACK, Halidom_COLLECT_ACK);
}
