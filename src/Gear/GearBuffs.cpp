#include "Gear/GearBuffs.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"

std::vector<GearBuff> GearForge_GetBuffs(int gearId) {
  std::vector<GearBuff> buffs;
  for (const auto& fields : GetEntries(GetGameData(DataFileEquipment, gearId).GetChar("Buff"))) {
    if (fields.size() != 2) continue;
    buffs.push_back({ToInt(fields[0]), ToInt(fields[1])});
  }
  return buffs;
}

GearBuffText Gear_GetBuffNameAndNumber(int buffId, int number) {
  const zgame::DataRow buff = GetGameData(DataFileEquipmentBuffDes, buffId);
  if (!buff) return {};
  const bool isPlain = buffId == 633 || buffId == 668;  // the others are stored in hundredths of a percent
  const std::string value = isPlain ? std::to_string(number) : ToText(number / 100.0) + "%";
  return {GetGameTextChar(buff.GetChar("Buff_Desc")), (number < 0 ? "" : "+") + value,
          GetGameTextChar(buff.GetChar("Extra_Notes"))};
}

MODULE(Features, GearBuffs) {
  ItemInfo_On(ITEM_OP_GEAR, [](const TappedItem& tapped) {
    std::string text;
    for (const GearBuff& buff : GearForge_GetBuffs(tapped.value() * 100 + tapped.item.GetInt("INT_Grade"))) {
      const GearBuffText shown = Gear_GetBuffNameAndNumber(buff.BuffID, buff.BuffNum);
      text += shown.name + "     " + shown.number + "\n";
    }
    tapped.showText(text);
  });
}
