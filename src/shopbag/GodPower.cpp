/*
 * Asks the server whether the player may change gods and passes the answer to the page for
 * choosing one. Shop_GodPowerReq sends the request; Shop_GodPowerAck then shows the waiting time
 * or fills g_godStateListInGodSelPage and opens the choice.
 */
#include "shopbag/GodPower.h"

#include "Cinematic/GodSelection.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/God.h"
#include "UISystem/MessageBox.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/hero.pb.h"

int g_FreeChangeGodDays = 0;

static Wanted godPowerRequest;

void Shop_GodPowerReq() { Request(GOD_POWER_REQ, godPowerRequest); }

void Shop_GodPowerAck(const protocol::GodPowerList& gods) {
  // A response that no request is waiting for is dropped, so the choice doesn't open by surprise.
  if (!Answered(godPowerRequest)) return;
  if (gods.cooldowndays() > 0)
    return MessageBox_CreateOne(
        GameTextStringReplace(GetGameTextChar("LC_ALERT_Change_Faith_Not_ColdDown"), gods.cooldowndays(), 1),
        GetGameTextChar("LC_ALERT_CommonNoticeTitle"), GetGameTextChar("LC_COMMON_Ok"));
  g_FreeChangeGodDays = gods.freechangecooldowndays();
  // The loop reads a status for each god from 1 to enGodCount, so a shorter list ends here.
  if (gods.statuslist_size() < enGodCount) return;
  const int own = GetAccountData().GetIntParam(Account::GodID);
  // The player's own god is disabled whatever status the server sent.
  for (int god = 1; god <= enGodCount; ++god)
    g_godStateListInGodSelPage[god] = god == own ? int{GOD_STATUS_DISABLE} : At(gods.statuslist(), god);
  UserOption_FastUseOrBuyFaith();
}

MODULE(Features, GodPower) {
  g_FreeChangeGodDays = 0;
  godPowerRequest = {};
  HANDLE(GOD_POWER_ACK, Shop_GodPowerAck);
}
