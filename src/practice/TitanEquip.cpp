/*
 * Keeps a player's titan equipment in one Store in the role's records, and answers the requests to
 * list, wear, forge, dissolve, convert and buy. Handlers check the request, take payment, change
 * the Store and then tell the game, so a refused request changes nothing. The shop is filled only
 * when the player opens it, and Buy works on that stock without renewing it. EquipBonus reads the
 * same record to turn worn pieces into bonuses in fights and elsewhere.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Titan.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/Titans.h"
#include "protobuf/titan3.pb.h"

// Equipment of titans. Players forge, equip and dissolve it, and buy drawings and materials for it.
namespace practice {
namespace {
using protocol::TitanEquip;
using zgame::DataRow;

constexpr int kPositions = 4;
// One day in milliseconds: 24 * 60 * 60 * 1000.
constexpr int64_t kShopPeriod = 86'400'000;
// The value is sent to the game as the type of an update, so the order must not change.
enum Change { kChanged, kAdded, kRemoved };

struct Store {
  protocol::TitanEquipList pieces;
  // The last id given to a piece. It only goes up, so a dissolved piece's id is not given to a new
  // one.
  int64_t lastPiece = 0;
  protocol::TitanEquipShopList shop;
  // Whether GiveFirstEquipment has already run for this player.
  bool greeted = false;
};
void Keep(Saved& saved, Store& store) { KEEP_ALL(saved, store, pieces, lastPiece, shop, greeted); }
// EquipBonus reads the record under the same key, so the two must stay alike.
Store& StoreOf(Session& session) { return session.role->records.Of<Store>("titanEquip"); }

// Returns the bonus of the equipment of the titan that fights. Pieces for the titan's crew give more, and so do two or four
// pieces of a series.
double EquipBonus(const Role& role, int attribute) {
  const int titan = TitanAtArms(role), crew = GetGameData(DataFileTitanBase, titan).GetInt("LineupID");
  double bonus = 0;
  std::map<int, int> series;
  for (const TitanEquip& piece : role.records.Of<Store>("titanEquip").pieces.list()) {
    // Pieces in the bag or on other titans don't count. If no titan fights, titan is 0 and nothing
    // counts.
    if (!titan || piece.wear() <= 0 || piece.titanid() != titan) continue;
    const DataRow kind = GetGameData(DataFileTitanEquipment, piece.equipid());
    // Counts the pieces of this series up to now, so the tests for 2 and 4 below each hold just
    // once per series. Three pieces give the double bonus; four give it at the second piece and
    // the quadruple bonus on top at the fourth.
    const int worn = ++series[kind.GetInt("Series")];
    bonus += BonusIn(kind.GetChar("Buff"), attribute);
    if (crew == kind.GetInt("LineupID")) bonus += BonusIn(kind.GetChar("SameLineupBuff"), attribute);
    if (worn == 2) bonus += BonusIn(kind.GetChar("DoubleSeriesBuff"), attribute);
    if (worn == 4) bonus += BonusIn(kind.GetChar("QuadraSeriesBuff"), attribute);
  }
  return bonus;
}

// Returns a reference into the Store, so the caller can still change the piece, as
// GiveFirstEquipment does to put it on a titan. It sends nothing; Forge reports the new piece
// itself.
TitanEquip& Add(Session& session, int kind) {
  Store& store = StoreOf(session);
  const DataRow row = GetGameData(DataFileTitanEquipment, kind);
  TitanEquip& piece = *store.pieces.add_list();
  piece.set_id(++store.lastPiece);
  piece.set_equipid(kind);
  piece.set_quality(row.GetInt("Quality"));
  piece.set_pos(row.GetInt("Type"));
  return piece;
}

// Returns null if the player doesn't have the piece. The pointer leads into the Store, so changes
// through it last, but it must not be used after the piece is erased.
TitanEquip* Find(Session& session, int64_t id) {
  auto& pieces = *StoreOf(session).pieces.mutable_list();
  const auto found = std::ranges::find(pieces, id, &TitanEquip::id);
  return found == pieces.end() ? nullptr : &*found;
}

void SendChange(Session& session, Change change, const TitanEquip& piece) {
  protocol::TitanEquipUpdate update;
  update.set_type(change);
  *update.mutable_equip() = piece;
  session.Send(TITAN_EQUIP_NTF, update);
}

// A grown player starts with a titan that wears a complete series, more pieces, and materials to forge others.
void GiveFirstEquipment(Session& session) {
  Store& store = StoreOf(session);
  // Sets the flag before it looks at the beginning, so a player who didn't start as grown is
  // marked too and gets nothing at a later login.
  const bool hasThem = std::exchange(store.greeted, true);
  if (hasThem || session.practice.world.beginning != Beginning::Grown) return;
  constexpr int kWearer = 5;
  for (int position = 1; position <= kPositions; ++position) {
    TitanEquip& worn = Add(session, 500 + position);
    worn.set_titanid(kWearer);
    worn.set_wear(1);
  }
  for (const int kind : {101, 102, 201, 203, 204, 301, 401, 403, 602}) Add(session, kind);
  // The item id is the line plus the quality, from 17911 to 17916 for the first line. Higher
  // qualities are rarer: 60 of quality 1, but 60 / 6 = 10 of quality 6.
  for (int line = 17910; line <= 17930; line += 10)
    for (int quality = 1; quality <= 6; ++quality) GiveItem(session, line + quality, 60 / quality);
  for (const auto& [item, count] : {std::pair{18101, 2}, {18105, 1}, {18001, 1}, {18201, 25}, {18501, 7}, {4510, 500}})
    GiveItem(session, item, count);
}

void SendPieces(Session& session) { session.Send(TITAN_EQUIP_LIST_ACK, StoreOf(session).pieces); }

// Returns copies, so changes to the result don't reach the Store. ChangeWearer depends on this.
protocol::TitanEquipList WornBy(Session& session, int titan) {
  protocol::TitanEquipList worn;
  for (const TitanEquip& piece : StoreOf(session).pieces.list())
    if (piece.wear() > 0 && piece.titanid() == titan) *worn.add_list() = piece;
  return worn;
}
void SendWorn(Session& session, const protocol::SingleInt32& request) {
  session.Send(TITAN_EQUIP_OF_TITAN_ACK, WornBy(session, request.id()));
}

// Titan 0 takes the piece off. The titan and the wear flag are set together, because WornBy and
// EquipBonus test both.
void SetWearer(Session& session, TitanEquip& piece, int titan) {
  piece.set_titanid(titan);
  piece.set_wear(titan > 0);
  SendChange(session, kChanged, piece);
}

// Puts a piece on a titan or takes it off. A titan wears at most one piece per position, so the
// old one comes off first, and the game hears of each piece that changes before it gets the
// titan's new list.
void ChangeWearer(Session& session, const protocol::TitanEquipWear& request) {
  constexpr int kOn = 1;
  TitanEquip* piece = Find(session, request.id());
  if (!piece) return session.Refuse(TITAN_EQUIP_WEAR_REQ, "You no longer have this piece.");
  const int titan = request.titanid();
  if (request.type() == kOn) {
    const DataRow kind = GetGameData(DataFileTitanEquipment, piece->equipid());
    // A piece that is worn, even by this titan, has to be taken off before it can be put on.
    if (piece->wear() > 0 || LevelOfTitan(session, titan) < kind.GetInt("LevelLimit"))
      return session.Refuse(TITAN_EQUIP_WEAR_REQ, "This titan can't wear it.");
    // The loop walks this copy while SetWearer changes the originals. Find can't return null here,
    // because the ids come straight from the Store.
    const protocol::TitanEquipList before = WornBy(session, titan);
    for (const TitanEquip& worn : before.list())
      if (worn.pos() == piece->pos()) SetWearer(session, *Find(session, worn.id()), 0);
  }
  SetWearer(session, *piece, request.type() == kOn ? titan : 0);
  session.Send(TITAN_EQUIP_OF_TITAN_NTF, WornBy(session, titan));
}

void Forge(Session& session, const protocol::TitanEquipCompose& request) {
  const DataRow kind = GetGameData(DataFileTitanEquipment, request.equipid());
  if (!kind) return session.Refuse(TITAN_EQUIP_COMPOSE_REQ, "Nobody knows how to forge this.");
  // Payment comes before Add, so a player who can't pay gets no piece.
  if (!PayItems(session, TITAN_EQUIP_COMPOSE_REQ, GetItemList(kind.GetChar("Equipment_Composition")))) return;
  SendChange(session, kAdded, Add(session, request.equipid()));
  session.Send(TITAN_EQUIP_COMPOSE_ACK, request);
}

void Dissolve(Session& session, const protocol::TitanEquipCompose& request) {
  auto& pieces = *StoreOf(session).pieces.mutable_list();
  const auto piece = std::ranges::find(pieces, request.id(), &TitanEquip::id);
  if (piece == pieces.end()) return session.Refuse(TITAN_EQUIP_COMPOSE_REQ, "You no longer have this piece.");
  for (const ItemCount& item :
       GetItemList(GetGameData(DataFileTitanEquipment, piece->equipid()).GetChar("Equipment_Decomposition")))
    GiveItem(session, item.id, item.count);
  // The message has to be built before the erase, which makes the iterator invalid.
  SendChange(session, kRemoved, *piece);
  pieces.erase(piece);
  session.Send(TITAN_EQUIP_COMPOSE_ACK, request);
}

// Type 1 forges and any other type dissolves. Forging reads equipid, the kind to make, while
// dissolving reads id, the piece to destroy.
void ForgeOrDissolve(Session& session, const protocol::TitanEquipCompose& request) {
  constexpr int kForge = 1;
  request.type() == kForge ? Forge(session, request) : Dissolve(session, request);
}

// Converts in both directions by one recipe, that of the better material, which itemid names
// either way. If it takes 3 parts and cnt is 2, composing pays 6 parts for 2 items, and
// decomposing pays 2 items for 6 parts.
void ConvertMaterial(Session& session, const protocol::TitanEquipMaterialCompose& request) {
  const auto parts = GetItemList(GetGameData(DataFileItem, request.itemid()).GetChar("Material_Synthesis"));
  const int count = request.cnt();
  // An item without a recipe has no parts, so the test for empty must come before parts[0] is
  // read. The upper limit on count bounds the product below.
  if (parts.empty() || parts[0].count <= 0 || count <= 0 || count > 100'000)
    return session.Refuse(TITAN_EQUIP_MATERIAL_COMPOSE_REQ, "This can't be made.");
  const ItemCount made{request.itemid(), count}, used{parts[0].id, parts[0].count * count};
  const bool breaksUp = request.type() == MATERIAL_DECOMPOSE;
  if (!PayItems(session, TITAN_EQUIP_MATERIAL_COMPOSE_REQ, {breaksUp ? made : used})) return;
  const ItemCount& gained = breaksUp ? used : made;
  GiveItem(session, gained.id, gained.count);
  session.Send(TITAN_EQUIP_MATERIAL_COMPOSE_ACK, request);
}

// ---- The shop

void RenewGoods(Session& session) {
  protocol::TitanEquipShopList& shop = StoreOf(session).shop;
  // In a new Store the time is 0, so the first call fills the shop. Later calls keep the stock,
  // and what was bought from it, until the period is over.
  if (shop.nextrefreshtime() > zgame::DeviceTime()) return;
  shop.Clear();
  shop.set_nextrefreshtime(zgame::DeviceTime() + kShopPeriod);
  struct Good {
    int item, coin, price, page, count;
  };
  constexpr Good kGoods[] = {{18201, COIN_TYPE_1, 10, NORMAL_SHOPTYPE, 5},
                             {17912, COIN_TYPE_1, 20, NORMAL_SHOPTYPE, 10},
                             {17922, COIN_TYPE_2, 30, NORMAL_SHOPTYPE, 10},
                             {18501, COIN_TYPE_1, 60, HONOR_SHOPTYPE, 3},
                             {18001, COIN_TYPE_2, 900, HONOR_SHOPTYPE, 1}};
  for (const Good& good : kGoods) {
    protocol::TitanEquipShopItem& offer = *shop.add_list();
    // The size already includes the new offer, so the ids run from 1 to 5. Buy finds an offer by
    // this id.
    offer.set_id(shop.list_size());
    offer.set_itemid(good.item);
    offer.set_num(1);
    offer.set_costcointype(good.coin);
    offer.set_costcoincount(good.price);
    offer.set_shoppage(good.page);
    offer.set_remaincount(good.count);
    offer.set_totalcount(good.count);
  }
}
void SendShop(Session& session) {
  RenewGoods(session);
  session.Send(TITAN_EQUIP_SHOP_LIST_ACK, StoreOf(session).shop);
}

void Buy(Session& session, const protocol::TitanEquipShopBuy& request) {
  enum { kDone = 1, kNeedsDiamonds, kFailed };
  auto& goods = *StoreOf(session).shop.mutable_list();
  const auto good = std::ranges::find(goods, request.id(), &protocol::TitanEquipShopItem::id);
  protocol::TitanEquipShopBuyReply answer;
  answer.set_id(request.id());
  answer.set_cnt(request.cnt());
  answer.set_buystate(kFailed);
  // The test for the end comes first, since good may only be read after it. The limit by
  // remaincount also keeps the price small: at most 10 * 30 = 300 for the drawings' rows with ten
  // pieces, and 900 for the dearest offer.
  if (good == goods.end() || request.cnt() <= 0 || request.cnt() > good->remaincount())
    return session.Refuse(TITAN_EQUIP_SHOP_BUY_REQ, "It is sold out.");
  const int price = good->costcoincount() * request.cnt();
  // Goods for diamonds need a second request with confirm set. The first one only returns the
  // price, and neither the purse nor the stock has changed yet.
  if (good->costcointype() == COIN_TYPE_2 && !request.confirm()) {
    answer.set_buystate(kNeedsDiamonds);
    answer.set_diamondcount(price);
    return session.Send(TITAN_EQUIP_SHOP_BUY_ACK, answer);
  }
  // COIN_TYPE_2 is paid in diamonds and other coins with the item that the constant
  // EquipCoinItemID names. A failed payment ends here, before the goods are given and the stock is
  // reduced.
  if (good->costcointype() == COIN_TYPE_2
          ? !PayDiamonds(session, TITAN_EQUIP_SHOP_BUY_REQ, price)
          : !PayItems(session, TITAN_EQUIP_SHOP_BUY_REQ, {{GetConstInt("EquipCoinItemID"), price}}))
    return;
  GiveItem(session, good->itemid(), int64_t{good->num()} * request.cnt());
  good->set_remaincount(good->remaincount() - request.cnt());
  session.Send(TITAN_EQUIP_SHOP_LIST_NTF, StoreOf(session).shop);
  answer.set_buystate(kDone);
  session.Send(TITAN_EQUIP_SHOP_BUY_ACK, answer);
}
}  // namespace

ANSWERS(TitanEquip) {
  Bonus_On(&EquipBonus);
  // Runs at each login; the flag greeted makes it give its presents only once.
  answers.atLogin.push_back(&GiveFirstEquipment);
  answers.Add(TITAN_EQUIP_LIST_REQ, &SendPieces);
  answers.Add(TITAN_EQUIP_OF_TITAN_REQ, &SendWorn);
  answers.Add(TITAN_EQUIP_WEAR_REQ, &ChangeWearer);
  answers.Add(TITAN_EQUIP_COMPOSE_REQ, &ForgeOrDissolve);
  answers.Add(TITAN_EQUIP_MATERIAL_COMPOSE_REQ, &ConvertMaterial);
  answers.Add(TITAN_EQUIP_SHOP_LIST_REQ, &SendShop);
  answers.Add(TITAN_EQUIP_SHOP_BUY_REQ, &Buy);
}

}  // namespace practice
