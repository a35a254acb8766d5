#include "event/shops/BuyOneGiveOne.h"

#include "Enum/EventType.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/PackRows.h"
#include "protobuf/event.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"
#include "store/Price.h"

namespace {
constexpr int kType = SOLO_EVENT_TWO_FOR_ONE_PKG, kList = IAP_SPECIAL_EVENT_C;
// Gifts whose button doesn't wait for the pack before them, and a pack whose gift doesn't wait for it.
constexpr int kGifts[] = {1601, 1650}, kOpener = 1471;

bool IsSoldOut(const Pack& pack) { return pack->limit() <= 0; }

// Returns whether the button of a pack or gift is enabled. A gift waits until the pack before it is sold out.
bool IsUnlocked(const Pack& pack, const Pack& before) {
  const bool waits = before && pack->price() <= 0 && !TableFind(kGifts, pack->id()) && before->id() != kOpener;
  return !IsSoldOut(pack) && (!waits || IsSoldOut(before));
}

// Buys a pack or claims a gift. From the third one on, this requires that the one before it is sold out.
void BuyInOrder(int id) {
  const std::vector<Pack> packs = Pack_All(kList);
  const auto pack = std::ranges::find(packs, id, [](const Pack& one) { return one->id(); });
  if (pack == packs.end()) return;
  if (pack - packs.begin() >= 2 && !IsSoldOut(*std::prev(pack))) return Tip("LC_EVENT_Gratitude_return_limit");
  Util_BuyPacket(**pack, (*pack)->price() <= 0);
}

void ShowPack(const Node& row, const Pack& pack, const Pack& before, bool last) {
  const bool free = pack->price() <= 0, soldOut = IsSoldOut(pack);
  UI_GetImageView(row, "Picture").loadTexture(free ? "UI_Event_Gift_1.png" : "UI_Event_Gift_2.png");
  UI_ShowFirstItems(row, PackItems(*pack), "");
  Write(row, "Diamonds", Short(pack->diamonds()));
  Write(row, "Vip", "+" + std::to_string(pack->vipexp()));
  Show(row, "Vip", pack->vipexp() > 0);
  Say(row, "LimitTitle", "LC_IAP_Limit_D");
  Write(row, "Limit", std::to_string(pack->baglimit() - pack->limit()) + "/" + std::to_string(pack->baglimit()));
  for (const char* control : {"LimitTitle", "Limit"}) Show(row, control, pack->baglimit() > 0);
  UI_GetLoadingBar(row, "Next").setPercent(soldOut ? 100 : 0);
  Show(row, "Next", !last);
  for (const char* control : {"SoldOut", "Dot"}) Show(row, control, soldOut);
  Show(row, "Take", !soldOut);
  Write(row, "Take", free ? GetGameTextChar("LC_OTHER_Simulator_free4") : Util_GetPriceStr(*pack).price);
  UI_GetButton(row, "Take").setEnabled(IsUnlocked(pack, before));
  OnTouch(row, "Take", [id = pack->id()] { BuyInOrder(id); });
}

void Paint(const EventPage& page) {
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  const std::vector<Pack> packs = Pack_All(kList);
  for (size_t i = 0; i < packs.size(); ++i)
    ShowPack(UI_AddRow(list, UI_GetNode(page, "Pack")), packs[i], i ? packs[i - 1] : Pack(), i + 1 == packs.size());
}
}  // namespace

void Event_BuyOneGiveOnetOpen() {
  if (g_eventEventDetail) EventPage_Open(kType);
}

MODULE(Events, BuyOneGiveOne) {
  Event_Is({kType}, {.asks = {AskPacks(kList), AskDetail}, .page = "UI/Event_BuyOneGiveOne", .paint = Paint});
}
