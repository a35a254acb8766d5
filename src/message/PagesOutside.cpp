/*
 * Repaints pages when the data they show changes, and reacts to the common responses to certain
 * requests. The module block at the end makes all the connections: RefreshOn ties a list of
 * repaint functions to one kind of change, and Ack_On ties a request to a handler. A handler
 * returns true if it has dealt with the response completely, and false if the general handling
 * should still follow, for example to show the error.
 */
#include <map>
#include <utility>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RewardShow.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "outside/ArtGallery.h"
#include "outside/BuildingLvup.h"
#include "outside/Chat.h"
#include "outside/CityPages.h"
#include "outside/ClimbTower.h"
#include "outside/Library.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Material.h"
#include "outside/ResourceTransport.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"
#include "outside/Temple.h"
#include "outside/TrainPage.h"
#include "outside/Union.h"
#include "outside/UserOption.h"
#include "outside/Vip.h"
#include "protobuf/login.pb.h"

// External pages don't register for changes and common responses. So this file calls their functions.

namespace {
// Takes plain function pointers, so a page's function must have no parameters and return nothing.
void RefreshOn(Changed& changed, std::initializer_list<void (*)()> pages) {
  for (const auto repaint : pages) changed.always(repaint);
}

// Pages that show the amount of a resource are refreshed only when it has changed.
std::map<int, int64_t> knownAmounts;  // the last amounts, by resource type
// Stores the new amount while comparing it with the old one. A resource that isn't in the map yet
// starts at 0: a first amount of 500 counts as a change, a second 500 doesn't, and neither does a
// first amount of 0.
bool HasChanged(int resource) {
  const int64_t amount = AccountData_GetResNumByType(resource);
  return std::exchange(knownAmounts[resource], amount) != amount;
}
void RefreshAmounts() {
  // HasChanged forgets the old amount, so it may be asked only once per resource in each refresh.
  // A second call would return false.
  if (HasChanged(RES_DOMINO)) Union_ShopRefreshDomino();
  if (!HasChanged(RES_DIAMOND)) return;
  for (const auto repaint :
       {OptionPage_RefreshDiamond, OptionPage_RefreshMusicDiamond, SpeedUp_RefreshDiamond, Vip_RefreshDiamond,
        Material_List_RefreshOtherInfo, Material_Single_1_RefreshOtherInfo, Material_Single_RefreshOtherInfo,
        Material_SingleCommonItem_RefreshOtherInfo, DiamondHole_RefreshOtherInfo, ClimbTower_RefreshBottom})
    repaint();
}

Wanted researchRequest;

bool OnResearch(const protocol::CommonAckInfo& answer) {
  // Answered comes first, so the waiting also ends when the research is refused. The page then
  // stays open, because only code 0 closes it.
  if (Answered(researchRequest) && answer.code() == 0) UI_ClosePageLayerByName("UI/Library_ResearchLvup");
  return false;
}

bool OnSignature(const protocol::CommonAckInfo& answer) {
  Answered();
  if (answer.code() == 0) UserOption_SignOpenModifyOK();
  return false;
}

// Handles only the error for a full collection of saved mails. Instead of the general error, the
// player is offered the way to the list where mails can be deleted.
bool OnMailKept(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::ERROR_MAIL_SAVE_MAX) return false;
  MessageBox_Ask(GetGameTextChar("LC_MAIL_Collection_box_tips"), "LC_POPBOX_Titile_Notice", "LC_COMMON_GO_TO_DELETE",
                 Mail_Save_List_OpenMailPage);
  return true;
}

bool OnMissionRefused(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::ERROR_AM_USER_CANT_JOIN) return false;
  // The handler shows the error itself and returns true, so it also ends the waiting here.
  Answered();
  // The response carries the key of a text, not the text itself.
  Util_ShowDescription(GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar(answer.msg()));
  return true;
}

// If the rally has ended, closes its page. The player then sees the error.
bool OnRallyRefused(const protocol::CommonAckInfo& answer) {
  if (answer.code() != ErrorCode::USER_ID_ERROR) return false;
  MessageBox_EnableModalMessage();
  union_rally_CloseRallyDetailPage();
  return false;
}

bool OnTowerFight(const protocol::CommonAckInfo& answer) {
  // Only an error resets the flag. After code 0 the challenge is under way and the flag stays as
  // it is.
  if (answer.code() > 0) ClimbTower_SetIsChallenging(false);
  return false;
}
}  // namespace

MODULE(Messages, PagesOutside) {
  // With no known amounts, the next refresh treats every amount other than 0 as changed and
  // repaints its pages.
  knownAmounts = {};
  // Goes through RefreshAmounts instead of a list of pages, because a change of resources doesn't
  // say which amount is different.
  Resources_Changed.always(RefreshAmounts);
  RefreshOn(Items_Changed, {Union_ChangeFaith_Refresh, Chat_Window_RefreshRedBagCostInfo});
  // Pages that depend on several kinds of changes appear in several of these lists, so a new page
  // must be added to each list that affects it.
  RefreshOn(Items_Bought,
            {Material_Single_RefreshPage, Material_List_RefreshPage, Temple_GodExp_RefreshPage,
             Material_Single_1_RefreshPage, Batch_Single_Use_Res_RefreshPage, Material_SingleCommonItem_RefreshPage,
             ResourceTransport_RefreshPageNtf, UserOption_RefreshChangeGodItemPage, Material_ConstellationItem_RefreshPage});
  RefreshOn(Items_Used,
            {Material_List_RefreshPage, Material_Single_1_RefreshPage, Batch_Single_Use_Res_RefreshPage,
             Material_SingleCommonItem_RefreshPage, Temple_GodExp_RefreshPage, ResourceTransport_RefreshPageNtf,
             Material_ConstellationItem_RefreshPage, Material_ShowUseItem_Refresh, GodBloodAltar_RefreshCreateEquipPage});
  RefreshOn(Buildings_Changed, {MainMenuBar_RefreshBuildingProgList, BuildingLvup_RefreshPage, SpeedUp_UpdateData,
                                ArtGallery_RefreshCurrentGalleryPage, ArtGallery_RefreshStatueDetailPage});
  RefreshOn(Troops_Changed, {MainMenu_RefreshMarchListButton, TroopProgList_RefreshInfoPage, GodBloodAltar_SetSoldierByID,
                             SoldierCamp_Destory_RefreshHasInfo, SoldierCamp_Destory_RefreshTrainBtnState});
  RefreshOn(Bonuses_Changed, {BuildingLvup_RefreshPage, Library_Research_RefreshLvupPage,
                              SoldierCamp_Train_RefreshTrainBtnState, MainMenuBar_UpdateActionPointWarSpearStatus});
  RefreshOn(God_Changed, {Temple_Believe_RefreshCommanderInfo, Temple_GodExp_RefreshPage});
  RefreshOn(Player_Changed, {OptionPage_RefreshUserName});
  RewardShow_FlyTo(MainMenuBar_GetBagPos);

  researchRequest = {};
  // Ties the request to researchRequest, which OnResearch checks to see whether the response was
  // awaited.
  Await_Outside(UPGRADE_RESEARCH_REQ, researchRequest);
  Ack_On(UPGRADE_RESEARCH_REQ, OnResearch);
  Ack_On(SIGNATURE_REQ, OnSignature);
  // After a refusal the player's details are requested again, so the page can return to what the
  // server has stored.
  Refusal_Then(SET_SHOW_TITLE_REQ, [] { UserOption_PlayerInfo_Request(GetAccountData().GetPlayerUserID()); });
  Ack_On(SAVE_MAIL_REQ, OnMailKept);
  Ack_On(ALLIANCE_MISSION_REQ, OnMissionRefused);
  for (const int request : {RALLY_GET_TROOPS_REQ, RALLY_GET_DEFENDER_TROOPS_REQ}) Ack_On(request, OnRallyRefused);
  Ack_On(TOWER_FIGHT_REQ, OnTowerFight);
}
