/*
 * Connects the material page and other pages to the one server request that composes and dissolves
 * things. The material page calls RequestMaterial through kMaterials, which sends its request with
 * GearForge_Ask, as other pages do. The response arrives in GearForge_MATIRAL_COMPOSE_ACK, which
 * refreshes the page that fits its function. All these requests share materialRequest, which tells
 * whether a response was awaited.
 */
#include "Gear/ItemForge.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Skin/SkinPage.h"
#include "UISystem/Making.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "outside/Material.h"
#include "protobuf/gear2.pb.h"

namespace {
Wanted materialRequest;

void RequestMaterial(int type, int itemId, int count) {
  protocol::MaterialCompose request;
  request.set_type(type);
  request.set_itemid(itemId);
  request.set_cnt(count);
  GearForge_Ask(request);
}

constexpr MaterialKind kMaterials{.composeKey = "LC_OTHER_Material_Synthesis_Title",
                                  .decomposeKey = "LC_OTHER_Material_Decompose_Title",
                                  .ownKey = "LC_COMMON_Own",
                                  .descriptionColumn = "STR_LC_D",
                                  .line = 100,
                                  .browsed = true,
                                  .ask = RequestMaterial};
}  // namespace

void GearItemForge_Open(int itemID, bool compose) { MaterialPage_Open(kMaterials, itemID, compose); }
void GearItemForge_Refresh(bool made) {
  if (made) MaterialPage_PlayMade(kMaterials);
  MaterialPage_Refresh(kMaterials);
}
void GearForge_MatItemChange() {}  // does nothing: the material pages refresh when the player's items change

void GearForge_Ask(const protocol::MaterialCompose& request) { Request(MATIRAL_COMPOSE_REQ, request, materialRequest); }

// Late and duplicate responses refresh the page, but play no effect.
void GearForge_MATIRAL_COMPOSE_ACK(const protocol::MaterialCompose& answer) {
  // Taken before the switch, so that the request is settled for each kind of response, including
  // the one for skins, which plays no effect here.
  const bool awaited = Answered(materialRequest);
  switch (answer.whichfunc()) {
    case MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE: return SkinSystem_RefreshCurViewSkinPage();
    case MATERIAL_COMPOSE_ITEM_COMPOSE:
      if (awaited) ItemCompose_PlayEff();
      return ItemCompose_RefreshPage();
    // Responses with another function belong to the gear material page.
    default: GearItemForge_Refresh(awaited);
  }
}

MODULE(Features, GearItemForge) {
  materialRequest = {};
  Await_Outside(MATIRAL_COMPOSE_REQ, materialRequest);
  HANDLE(MATIRAL_COMPOSE_ACK, GearForge_MATIRAL_COMPOSE_ACK);
}
