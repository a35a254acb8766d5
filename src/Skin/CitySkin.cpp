#include "Skin/CitySkin.h"

#include "Enum/Cmd.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "outside/NotAvailable.h"
#include "protobuf/gear2.pb.h"

int g_curSelSkinID = 0;

namespace {
Held<protocol::SkinList> skins;
}

void Skin_ReqSkinList() { NotAvailable(__func__); }
void Skin_JustReqSkinList() {
  if (!skins) Packet_Cmd(SKIN_LIST_REQ);
}

void Skin_List_Ack(Held<protocol::SkinList> list) { skins = list; }

MODULE(Features, CitySkin) {
  g_curSelSkinID = 0;
  skins = {};
  HANDLE(SKIN_LIST_ACK, Skin_List_Ack);
}
