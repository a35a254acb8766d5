#include "Fight/FightFunction.h"

#include "Enum/Cmd.h"
#include "Enum/March.h"
#include "ProgManager/Marches.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "host/ProgManager.h"
#include "protobuf/march.pb.h"

using zgame::CFightUserData;
using zgame::ZGProperty;

CFightUserData FightFunction_CreateArmyData(const google::protobuf::RepeatedPtrField<protocol::ProFightTroop>& troops) {
  CFightUserData army = CFightUserData::create();
  int64_t total = 0;
  for (const protocol::ProFightTroop& troop : troops) {
    ZGProperty fields = ZGProperty::create();
    fields.SetInt("WarriorResID", troop.warriorresid());
    fields.SetInt64("WarriorNum", troop.totalcount());
    if (troop.skillid() > 0) {
      fields.SetInt("SkillResID", troop.skillid());
      fields.SetInt("SkillLv", troop.skilllevel());
    }
    army.AddProArmyList(fields);
    total += troop.totalcount();
  }
  army.GetSubParam().SetInt64("MarchTotalCount", total);
  return army;
}

void FightFunction_DealMarchNtfSC(const protocol::MarchNtfInfo& message) {
  if (Util_IsOnSeaBattleServer() && message.subtype() == ATK_TITAN_MARCH_SUBTYPE) return;
  if (AddMarchProgByNet(message))
    GetProgManager().AddMarchArmyInWildMap(GetProgManager().GetMarch(message.simplemarch().marchid()));
}

MODULE(Features, FightFunction) { HANDLE(MARCH_NTF, FightFunction_DealMarchNtfSC); }
