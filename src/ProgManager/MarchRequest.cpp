/*
 * Fills the request for a march, either from what was chosen on the send page or for a plain
 * occupation that starts at the player's city.
 */
#include "ProgManager/MarchRequest.h"

#include "Enum/March.h"
#include "core/City.h"
#include "outside/SendPage.h"
#include "protobuf/march3.pb.h"

protocol::MarchReqInfo MarchRequest_Of(const SendPage& page) {
  protocol::MarchReqInfo request;
  request.set_srcx(page.srcX);
  request.set_srcy(page.srcY);
  request.set_dstx(page.dstX);
  request.set_dsty(page.dstY);
  request.set_marchtype(page.marchType);
  request.set_subtype(page.subType);
  // OnMarch in Marches.cpp adds the same offset when it compares an answer's type with a send
  // type, so the two must change together.
  request.set_sendtype(page.sendType + kSendTypes);
  request.set_needcheckshield(!page.forceBreakShield);
  if (!page.params.empty()) request.set_param(static_cast<int>(page.params[0]));
  // A boss replaces the parameter set from the page's list, because both use the same field.
  if (page.boss) request.set_param(page.boss);
  for (const auto& [id, count] : page.costs) {
    protocol::ProItemInfo& item = *request.add_items();
    item.set_id(id);
    item.set_amount(count);
  }
  return request;
}

protocol::MarchReqInfo MarchRequest_To(int x, int y, int subType) {
  protocol::MarchReqInfo request;
  request.set_srcx(GetHome().x);
  request.set_srcy(GetHome().y);
  request.set_dstx(x);
  request.set_dsty(y);
  request.set_marchtype(MARCH_OCCUPY);
  request.set_subtype(subType);
  request.set_heroid(0);
  request.set_param(0);
  request.set_needcheckshield(false);
  return request;
}
