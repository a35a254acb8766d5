// Materials are composed of other materials, and dissolved into them. Skin fragments can be dissolved into dust.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/gear2.pb.h"

namespace practice {
namespace {
// Returns the dust into which a skin fragment is dissolved; {} for other items. Dust can upgrade any skin.
ItemCount DustOf(int piece) {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileSkin); ++i) {
    const zgame::DataRow skin = GetDataManager().GetGameDataByIndex(DataFileSkin, i);
    if (skin.GetInt("Upgrade") == piece) return {6321, skin.GetInt("Exch_Num")};
  }
  return {};
}

void Transmute(Session& session, const protocol::MaterialCompose& request) {
  const bool isSkin = request.whichfunc() == MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE,
             dissolves = request.type() == MATERIAL_DECOMPOSE;
  const ItemList parts = GetItemList(GetGameData(DataFileItem, request.itemid()).GetChar("Material_Synthesis"));
  const ItemCount part = isSkin ? DustOf(request.itemid()) : parts.empty() ? ItemCount() : parts.front();
  const ItemCount whole{request.itemid(), 1};
  const ItemCount &taken = dissolves ? whole : part, &given = dissolves ? part : whole;
  if (request.cnt() <= 0 || part.count <= 0 || session.role->ItemAmount(taken.id) < taken.count * request.cnt())
    return session.Refuse(MATIRAL_COMPOSE_REQ, "You have too few of these.");
  GiveItem(session, taken.id, -taken.count * request.cnt());
  GiveItem(session, given.id, given.count * request.cnt());
  session.Send(MATIRAL_COMPOSE_ACK, request);
}
}  // namespace

ANSWERS(Materials) { answers.Add(MATIRAL_COMPOSE_REQ, &Transmute); }

}  // namespace practice
