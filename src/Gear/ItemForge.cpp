#include "Gear/ItemForge.h"

#include "UISystem/Making.h"
#include "core/Module.h"
#include "outside/Material.h"
#include "protobuf/gear2.pb.h"

namespace {
void Ask(int type, int itemId, int count) {
  protocol::MaterialCompose request;
  request.set_type(type);
  request.set_itemid(itemId);
  request.set_cnt(count);
  Material_Ask(request);
}

constexpr MaterialKind kMaterials{.composeKey = "LC_OTHER_Material_Synthesis_Title",
                                  .decomposeKey = "LC_OTHER_Material_Decompose_Title",
                                  .ownKey = "LC_COMMON_Own",
                                  .descriptionColumn = "STR_LC_D",
                                  .line = 100,
                                  .browsed = true,
                                  .ask = Ask};
}  // namespace

void GearItemForge_Open(int itemID, bool compose) { MaterialPage_Open(kMaterials, itemID, compose); }
void GearItemForge_Refresh(bool made) {
  if (made) MaterialPage_PlayMade(kMaterials);
  MaterialPage_Refresh(kMaterials);
}
void GearForge_MatItemChange() {}  // pages of the materials follow the player's items by themselves

MODULE(Features, GearItemForge) {
  MaterialAck_On(0, [](const protocol::MaterialCompose&) { GearItemForge_Refresh(true); });
}
