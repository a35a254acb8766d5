#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Treasures.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/titan3.pb.h"

// The treasure chests, which are opened with keys. The first draw brings a treasure, and so does every tenth one after it.
// One draw per day and chest is free.
namespace practice {
namespace {
constexpr int kGreenChest = SOLO_EVENT_HALIDOM_CHEST, kMostDraws = 200, kTenDraws = 10;

struct Chest {
  int draws = 0;
  int64_t freeAt = 0;
};
void Keep(Saved& saved, Chest& chest) { KEEP_ALL(saved, chest, draws, freeAt); }
Chest& ChestOf(Session& session, int type) {
  auto& chests = session.role->records.Of<std::map<int, Chest>>("treasureChests");
  const auto [chest, isNew] = chests.try_emplace(type);
  if (isNew && type != kGreenChest) chest->second.freeAt = zgame::DeviceTime() + kDay;
  return chest->second;
}
int& DrawsInRound(Session& session, int type) {  // limited to kMostDraws per round
  return ThisRound(*session.role).Of<std::map<int, int>>("treasureDraws")[type];
}
int KeyOf(int type) {
  constexpr int kFirstKey = 19407;
  return kFirstKey + type - kGreenChest;
}
bool IsChest(int type) { return type >= kGreenChest && type <= SOLO_EVENT_HALIDOM_CHEST_3; }

void SendChest(Session& session, const protocol::SingleInt32& request) {
  if (!IsChest(request.id())) return session.Refuse(HALIDOM_RAFFLE_INFO_REQ, "There is no such chest.");
  const Chest& chest = ChestOf(session, request.id());
  protocol::HalidomRaffleInfo info;
  info.set_costcnt(DrawsInRound(session, request.id()));
  info.set_totalcnt(kMostDraws);
  info.set_refreshfreetime(chest.freeAt);
  info.mutable_costone()->set_id(KeyOf(request.id()));
  info.mutable_costone()->set_amount(1);
  info.mutable_costten()->set_amount(kTenDraws);
  info.set_mustcnt(1 + (kTenDraws - chest.draws % kTenDraws) % kTenDraws);
  session.Send(HALIDOM_RAFFLE_INFO_ACK, info);
}

int Prize(int type, const char* column, int number) {
  const std::string& text = GetGameData(DataFileTreasureLottery, type - kGreenChest + 1).GetChar(column);
  const std::vector<std::string> items = Split(text, '#');
  return ToInt(items[number % items.size()]);
}

// Gives a prize. If it is a treasure that the player already has, gives fragments instead. A box is opened at once: its
// first item is sent in a notification before the response.
void GivePrize(Session& session, ItemCount& item) {
  constexpr int kFragments = 10;
  const zgame::DataRow row = GetGameData(DataFileItem, item.id);
  if (row.GetInt("INT_OpType") == ITEM_OP_TREASURE) {
    const int treasure = row.GetInt("INT_OpValue");
    if (GiveTreasure(session, treasure)) return;
    item = {GetGameData(DataFileTreasureBase, treasure).GetInt("PiecesID"), kFragments};
  }
  const ItemList contents = GetItemList(row.GetChar("Box_Preview"));
  if (!IsChest(row.GetInt("Treasure_Rewards")) || contents.empty()) return GiveItem(session, item.id, item.count);
  GiveItems(session, {contents[0]}, REASON_OPEN_BOX_SPECIAL);
}

bool Draw(Session& session, int times, protocol::TurntableAck& won) {
  const int type = won.eventtype();
  Chest& chest = ChestOf(session, type);
  if (type != kGreenChest && !RunsNow(session, type)) {
    session.Refuse(TURNTABLE_NEW_REQ, "This chest is closed now.");
    return false;
  }
  int& draws = DrawsInRound(session, type);
  if (draws + times > kMostDraws) {
    session.Refuse(TURNTABLE_NEW_REQ, "You can't open any more of these.");
    return false;
  }
  const bool free = times == 1 && chest.freeAt <= zgame::DeviceTime();
  if (free) chest.freeAt = zgame::DeviceTime() + kDay;
  else if (!PayItems(session, TURNTABLE_NEW_REQ, {{KeyOf(type), times}})) return false;
  draws += times;
  ItemList items;
  for (int i = 0; i < times; ++i) {
    const int draw = chest.draws++;
    if (draw % kTenDraws == 0) items.push_back({Prize(type, "Item1", draw / kTenDraws), 1});
    else if (draw % 3 == 0) items.push_back({Prize(type, "Item3", draw / 3), 1});
    else items.push_back({Prize(type, "Item2", draw), 5});
    GivePrize(session, items.back());
  }
  AddItems(*won.mutable_awarditems(), items);
  return true;
}

// Sells the keys of all chests but the golden one, and lucky tickets, because the wheel of artifacts also opens these packs.
void SellKeys(protocol::IAPListInfo& packs) {
  SellEach(packs, {KeyOf(kGreenChest), kLuckyTicket}, kTenDraws);
  for (int chest = kGreenChest; chest < SOLO_EVENT_HALIDOM_CHEST_3; ++chest)
    packs.mutable_list(chest - kGreenChest)->mutable_list(0)->mutable_item()->set_id(KeyOf(chest));
}
}  // namespace

ANSWERS(Raffle) {
  EventOf(IAP_HALIDOM_EVENT).packs = &SellKeys;
  for (int type = kGreenChest; type <= SOLO_EVENT_HALIDOM_CHEST_3; ++type) {
    EventOf(type).draw = &Draw;
    EventOf(type).isHeld = [](const Session& session) { return HasPlaceFor(session, MainCity_Type_ArtGallery); };
  }
  EventOf(SOLO_EVENT_HALIDOM_CHEST_1).takes = {KeyOf(kGreenChest), KeyOf(SOLO_EVENT_HALIDOM_CHEST_1),
                                               KeyOf(SOLO_EVENT_HALIDOM_CHEST_2), KeyOf(SOLO_EVENT_HALIDOM_CHEST_3)};
  // The wheel of artifacts opens the page of the green chest to sell tickets, even to players without a gallery.
  EventOf(kGreenChest).isHeld = [](const Session& session) {
    return HasPlaceFor(session, MainCity_Type_ArtGallery) || IsOffered(session, SOLO_EVENT_TURN_TABLE_NEW_PLAY);
  };
  answers.Add(HALIDOM_RAFFLE_INFO_REQ, &SendChest);
}

}  // namespace practice
