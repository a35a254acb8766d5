#include "Titan/Roster.h"

#include <map>

#include "Enum/Cmd.h"
#include "Enum/Progress.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "outside/NotAvailable.h"
#include "protobuf/titan3.pb.h"

namespace {
std::map<int, Held<protocol::BaseTitanInfo>> own;  // by ID
}

Held<protocol::BaseTitanInfo> Titan_GetOwnTitanData(int titanId) {
  const auto found = own.find(titanId);
  return found == own.end() ? Held<protocol::BaseTitanInfo>() : found->second;
}

bool Titan_HasRepairTitan() { return false; }  // the titans' missions aren't kept yet, so titans count as not open
bool Titan_HasRepairProg() { return GetProgManager().GetProgDataCount(enProgType_TitanRepair) > 0; }
void Titan_OpenDetailPageByID(int) { NotAvailable(__func__); }
void Titan_InitTitanDataAfterSecWaveMsg() { zgame::Note(__func__); }

static void Titan_TITAN_INFO_NTF(const protocol::BaseTitanInfo& titan) { own[titan.id()] = Held(titan); }
static void Titan_TITAN_LIST_NTF(const protocol::ProTitanList& list) {
  for (const protocol::BaseTitanInfo& titan : list.list()) Titan_TITAN_INFO_NTF(titan);
}

MODULE(Features, TitanRoster) {
  own.clear();
  HANDLE(TITAN_LIST_NTF, Titan_TITAN_LIST_NTF);
  HANDLE(TITAN_INFO_NTF, Titan_TITAN_INFO_NTF);
}
