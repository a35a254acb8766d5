#include "store/EventPacks.h"

#include <algorithm>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "core/Edition.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventData.h"
#include "outside/Union.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

using protocol::IAPListInfo;
using protocol::IAPPackageInfo;

Held<IAPListInfo> g_EventIAPList;
Held<IAPPackageInfo> g_unionFaithGodInfo;

namespace {
std::map<int, Held<IAPListInfo>> lists;
std::map<int, Wanted> requests;  // pending lists, by list type

void ChangeFaith(const Held<IAPListInfo>& packs) {
  g_unionFaithGodInfo = {packs, *packs.share()->mutable_list(0)};
  Union_ChangeFaith_Open();
}
}  // namespace

void Util_GetIAPListByType(int listType) {
  protocol::IAPListByType request;
  request.set_type(listType);
  request.set_iaptype(Util_GetCurIAPType());
  request.set_locale(0);
  Request(IAP_LIST_BY_TYPE_REQ, request, requests[listType], kQuietly);
}

Held<IAPListInfo> Event_Packs(int list) {
  const auto packs = lists.find(list);
  return packs == lists.end() ? Held<IAPListInfo>() : packs->second;
}

// Two lists don't belong to an event: the pack that changes the faith of the alliance, and a skin, whose purchase starts at
// once. Both need a pending request, so that a late or duplicate response doesn't open a page or start a payment.
void Event_IAP_LIST_BY_TYPE_ACK(Held<IAPListInfo> packs) {
  const int list = packs->type();
  const bool requested = requests[list].Take();
  const bool wanted = requested && !packs->list().empty();
  if (list == IAP_ALLIANCE_CHANGE_FAITH) {
    if (wanted) ChangeFaith(packs);
    return;
  }
  if (list == IAP_SKIN_PKG) {
    if (wanted) Util_BuyPacket(packs->list(0));
    return;
  }
  lists[list] = g_EventIAPList = packs;
  Event_Came(list, IAP_LIST_BY_TYPE_ACK);
  Packs_Changed();
}

ItemList Event_TakePack(const IAPPackageInfo& bought) {
  ItemList items;
  for (auto& [list, packs] : lists) {
    for (IAPPackageInfo& pack : *packs.edit().mutable_list()) {
      if (pack.id() != bought.id()) continue;
      pack.set_limit(pack.limit() - 1);
      items = PackItems(pack);
    }
  }
  return items;
}

MODULE(Events, EventPackages) {
  lists.clear();
  requests.clear();
  g_EventIAPList = {};
  g_unionFaithGodInfo = {};
  HANDLE(IAP_LIST_BY_TYPE_ACK, Event_IAP_LIST_BY_TYPE_ACK);
}
