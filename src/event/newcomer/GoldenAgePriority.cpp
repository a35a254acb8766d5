#include "event/newcomer/GoldenAgePriority.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Purchase.h"

namespace {
Held<protocol::PandoraBox> priority;
}

Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg() { return priority; }

void Event_GoldenAge_OpenSpecialPriority() {
  WaitingConnnect_Start();
  Packet_Number(PANDORA_BOX_REQ, SOLO_GOLDEN_AGE);
}

void GoldenAge_PANDORA_BOX_NTF(Held<protocol::PandoraBox> box) {
  WaitingConnnect_End();
  priority = box;
}

static void OnBought(const protocol::IAPPackageInfo& bought) {
  if (!priority || priority->pkg().id() != bought.id()) return;
  Tip("LC_STORE_ITM_Golden_18");
  UI_ClosePageLayerByName("UI/Event_GoldenAgePriority");
  Event_GoldenAge_OpenSpecialPriority();
}

MODULE(Events, GoldenAgePriority) {
  priority = {};
  HANDLE(PANDORA_BOX_NTF, GoldenAge_PANDORA_BOX_NTF);
  Purchase_On("GoldenAge", OnBought);
}
