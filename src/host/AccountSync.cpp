#include "Enum/Cmd.h"
#include "host/AccountData.h"
#include "host/Network.h"
#include "host/calls.h"
#include "protobuf/item.pb.h"

namespace zgame {
namespace {
// Handles the list of all items of the player. The game itself handles the messages about single items.
void OnUserItems(std::string_view body) {
  protocol::UserItems message;
  if (!message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()))) return;
  std::map<int, int64_t> amounts;
  for (const protocol::ProItemInfo& item : message.items()) amounts[item.id()] = item.amount();
  CAccountData::GetInstance().ReplaceProItemData(std::move(amounts));
  CommMsg_OnUSER_ITEMS_NTF_CPPCallback();
}

const bool registered = (ClientSinkCallbackMgr::GetInstance().RegisterHostHandler(USER_ITEMS_NTF, OnUserItems), true);
}  // namespace
}  // namespace zgame
