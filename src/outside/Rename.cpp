#include "outside/Rename.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "protobuf/march3.pb.h"

namespace {
constexpr char kPage[] = "UI/Rename";

// Requests the new name. The response closes the page; if the server refuses the name, the player can correct it. Without
// input, the name that the field already shows is sent.
void Send() {
  const zgame::EditBox field = UI_GetTextField(UI_GetPageLayerByName(kPage), "Name");
  const std::string name = field.getString().empty() ? field.getPlaceHolder() : field.getString();
  if (name.empty()) return;
  protocol::RenameReqInfo request;
  request.set_newname(name);
  request.set_optype(MODIFY_NAME);
  WaitingConnnect_Start();
  Packet_Full(RENAME_REQ, request);
}
}  // namespace

// The opening and the trailer wait for a name, so the page has no close button there.
void Rename_OpenPage(bool) {
  const Page page = UI_OpenPage(kPage, "LC_COMMON_Name");
  UI_GetTextField(page, "Name").setPlaceHolder(GetAccountData().GetStringParam(Account::Name));
  Say(page, "Ok", "LC_COMMON_Ok");
  const int scene = GetGameLogicManager().GetCurrentStateType();
  Show(page, "Close", scene != enGameState_BeginMap && scene != enGameState_MapTrailer);
  OnTouch(page, "Ok", Send);
}

void Rename_Refresh_CostInfo() { zgame::Note(__func__); }
