/*
 * Lets the player delete a role or take a deletion back. A deletion takes two pages: OK on the
 * role page opens the number page, and the number typed there goes into the request. A recovery is
 * requested directly from the role page. The handlers at the end act on the responses: they move
 * the player to another role or load the role list again.
 */
#include "login/RoleDeletion.h"

#include <charconv>

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "login/AccountCentre.h"
#include "login/RoleList.h"
#include "protobuf/account2.pb.h"
#include "protobuf/common.pb.h"

namespace {
constexpr char kRolePage[] = "UI/account_Delect_Info";

constexpr char kNumberPage[] = "UI/account_Delect_Tips";

// Request gets one of these, and the handler checks it with Answered. They are separate, so that
// one kind of response isn't taken for the other.
Wanted deletionRequest, recoveryRequest;

void CloseRolePage() { UI_ClosePageLayerByName(kRolePage); }
void CloseNumberPage() { UI_ClosePageLayerByName(kNumberPage); }

void OpenRolePage(const protocol::SimpleRole& role, const char* titleKey, const char* textKey, Action ok) {
  const Page page = UI_CreatePageLayerByFileName(kRolePage);
  Say(page, "Title", titleKey);
  Say(page, "Text", textKey);
  Write(page, "Name", role.name());
  Write(page, "Server", "#" + std::to_string(role.serverid()));
  Write(page, "Power", " " + std::to_string(role.power()));
  Node icon = UI_GetNode(page, "Icon");
  icon.removeAllChildren();
  CommUIFunc_SetPlayerAvatarAndFrame(icon, role.icon(), role.avatar(), role.userid(),
                                     GetAccountData().GetIntParam(Account::IconFrame));
  Say(page, "OkCaption", "LC_COMMON_Ok");
  Say(page, "CancelCaption", "LC_COMMON_Cancel");
  OnTouch(page, "Ok", std::move(ok));
  OnTouch(page, "Cancel", CloseRolePage);
}

// Returns the user ID in the box, which decides which role is deleted. Returns 0 if the text isn't a complete number.
int64_t TypedNumber(const EditBox& box) {
  const std::string digits = GetNotFormatNumStr(Util_Trim(box.getString()));
  const char* const end = digits.data() + digits.size();
  // The 0 stays if from_chars fails, as for an empty box. A number too large for int64_t also
  // gives 0, although the pointer reaches the end. With "12a", it stops at the "a", so the result
  // is 0 and not 12.
  int64_t number = 0;
  // A part of the number could be the ID of another role.
  return std::from_chars(digits.data(), end, number).ptr == end ? number : 0;
}

// Rewrites the box from the same value that OK sends, so the player sees how the input was
// understood.
void DeleteRole_WindowInputNum(EditBox box) {
  box.setString(GetFormatNumberString(std::to_string(TypedNumber(box)), false));
}

void OpenAccount_Delect_Tips() {
  const Page page = UI_CreatePageLayerByFileName(kNumberPage);
  Say(page, "Title", "LC_COMMON_Chara_delete_title");
  Say(page, "Text", "LC_COMMON_Chara_delete_text2");
  Say(page, "Hint", "LC_COMMON_Chara_delete_text3",
      {GetFormatNumberString(std::to_string(GetAccountData().GetPlayerUserID()), false)});
  EditBox number = UI_GetTextField(page, "Number");
  number.setString("");
  number.addReturnListener(DeleteRole_WindowInputNum);
  Say(page, "NumberOkCaption", "LC_COMMON_Ok");
  // Unlike on the role page, `OkCaption` shows the text for Cancel here, and `NumberOkCaption` the
  // one for OK.
  Say(page, "OkCaption", "LC_COMMON_Cancel");
  // The box is read at the touch, so its latest text counts. Both pages stay open until the
  // response closes them.
  OnTouch(page, "Ok", [number] { Request(DELETE_GS_ROLE_REQ, TypedNumber(number), deletionRequest); });
  OnTouch(page, "Cancel", CloseNumberPage);
  OnTouch(page, "Back", CloseNumberPage);
}
}  // namespace

void OpenAccount_Delect_Info(const protocol::SimpleRole& role) {
  OpenRolePage(role, "LC_COMMON_Chara_delete_title", "LC_COMMON_Chara_delete_text1", OpenAccount_Delect_Tips);
}

void OpenAccountRecoverInfo(const protocol::SimpleRole& role) {
  // Only the user ID is captured, because `role` is a reference and may no longer exist when the
  // player touches OK.
  OpenRolePage(role, "LC_COMMON_Chara_recover_title", "LC_COMMON_Chara_recover_text1", [user = role.userid()] {
    Request(CANCEL_DELETE_GS_ROLE_REQ, user, recoveryRequest);
    CloseRolePage();
  });
}

void Login_DeletAcountInfoAck(const protocol::SingleInt64& deleted) {
  CloseNumberPage();
  CloseRolePage();
  // The pages close even if no deletion was requested here, but the player is moved only after a
  // request.
  if (!Answered(deletionRequest)) return;
  const RolePlace next = Login_Swtich_NewAcount(deleted.id());
  // User ID 0 means that there is no other role to switch to.
  if (!next.userID) return Login_MoveAfterDeletion();
  Login_SwitchTo(next.serverID, next.userID);
}

void Login_RecoverAcountInfoAck() {
  if (Answered(recoveryRequest)) Login_GetRoleList();
}

MODULE(Account, RoleDeletion) {
  // A response to a request from before the reset no longer counts as an answer.
  deletionRequest = recoveryRequest = {};
  HANDLE(DELETE_GS_ROLE_ACK, Login_DeletAcountInfoAck);
  HANDLE(CANCEL_DELETE_GS_ROLE_ACK, Login_RecoverAcountInfoAck);
}
