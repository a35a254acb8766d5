/*
 * Guides a player through moving the account to the edition on Google Play, and hands out the
 * reward for it. Everything rests on one shared record, set from outside, whose status decides
 * between the page that explains the move and the page that claims the reward. The first page
 * shows a panel for guests or one for bound accounts, and guests can go on to a page with four
 * steps by mail. Responses from the server, the web and the device platform arrive later and
 * update a page that may be closed by then, so the refreshing functions look it up by name.
 */
#include "login/StoreMove.h"

#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "Enum/Login.h"
#include "UISystem/Changed.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "core/PortalSettings.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Cjson.h"
#include "host/Http.h"
#include "host/Platform.h"
#include "login/AccountCentre.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "outside/BindMail.h"
#include "protobuf/login.pb.h"

namespace {
constexpr int kOfferedFromSenate = 5;
constexpr int kSlots = 4;
enum { kFirstSlot = 11 };  // the tags of the slots for the rewards are 11 to 14

constexpr char kMovePage[] = "UI/Amazon_GetOutTips";

constexpr char kClaimPage[] = "UI/Amazon_GetOutSuccAward";

constexpr char kMailPage[] = "UI/Amazon_GetOutMailPathProcess";
enum { kStep1 = 21, kStep2 = 22, kStep3 = 23, kStep4 = 24 };
enum { kFirstPicture = 11, kFirstPictureText = 21 };

// Supplies the status and the rewards for both pages. It must be set before Amazon_GetOut_Show is
// called.
Held<protocol::AWSQuit> record;
Wanted claimRequest;

void OpenListing() { zgame::openURL(kGooglePlayListing); }

// Shows one slot per reward, in the center. Shows at most four.
void ShowRewards(const Page& page, double gap) {
  Layout panel = UI_GetLayout(page, "Rewards");
  const int shown = std::min(record->items_size(), kSlots);
  for (int i = 0; i < kSlots; ++i) {
    Layout slot = UI_GetLayout(panel, kFirstSlot + i);
    slot.setVisible(i < shown);
    // This check also protects the access below, since a hidden slot has no item at its index.
    if (i >= shown) continue;
    const protocol::ProItemInfo& item = record->items(i);
    UI_ShowItem(slot, {item.id(), item.amount()}, {.icon = "Icon", .tells = false});
    UI_ShowItemInfoOnTouch(slot, item.id());
  }
  // Without rewards, the formula below would give a negative width of -gap, so the panel stays
  // where it is.
  if (!shown) return;
  const double slot = UI_GetLayout(panel, kFirstSlot).getContentSize().width;
  // There is one gap fewer than slots. With three slots of width 100 and a gap of 38, the width is
  // 100 + 2 * 138 = 376, and the panel goes 188 to the left of the middle.
  const double width = slot + (shown - 1) * (gap + slot);
  panel.setPositionX(UI_GetNode(page, "Middle").getPositionX() - width / 2);
}

void OpenGuestPanel(const Layout& panel) {
  UI_SetButton(panel, "Bind", "BindCaption", "LC_EVENT_Version_Off_Button_1", Login_AccountCenterOpen);
  UI_SetButton(panel, "Download", "DownloadCaption", "LC_EVENT_Version_Off_Button", OpenListing);
  Text link = UI_GetText(panel, "ByMail");
  link.setString(GetGameTextChar("LC_EVENT_Version_Off_Button_2"));
  // The text must get its real size first, because the line below takes its width from it.
  link.setContentSize(link.GetTextRealSize());
  link.addTouchEventListener(Amazon_GetOut_OpenMailPathProcessPage);
  ImageView line = UI_GetImageView(panel, "Line");
  line.setContentSize(link.getContentSize().width, line.getContentSize().height);
}

void OpenBoundPanel(const Layout& panel) {
  UI_SetButton(panel, "BoundDownload", "BindCaption", "LC_EVENT_Version_Off_Button", OpenListing);
  Say(panel, "Text1", "LC_EVENT_Version_Off_Description_9");
  Say(panel, "Text2", "LC_EVENT_Version_Off_Description_10");
  UI_SetButton(panel, "Refresh", "RefreshCaption", "LC_ALLIANCE_FactionGift_Button1", Util_RefreshThirdUserName);
  // Writes the name known so far. The button above asks for a new one, and the platform's answer
  // runs the same function again.
  Amazon_GetOut_RefreshThirdUserName();
}

// Runs when the move page opens and again when the player's data change. It sets both panels each
// time, because a guest may have bound the account in the meantime. The move page must be open.
void ShowAccount() {
  const Page page = UI_GetPageLayerByName(kMovePage);
  const Layout guest = UI_GetLayout(page, "Guest"), bound = UI_GetLayout(page, "Bound");
  Node(guest).setVisible(g_isGuestAcc);
  Node(bound).setVisible(!g_isGuestAcc);
  g_isGuestAcc ? OpenGuestPanel(guest) : OpenBoundPanel(bound);
}

// A code is requested only once a mail address is bound. Otherwise the player gets a tip and no
// request is sent.
void RequestCodeIfMailIsBound() {
  if (BindMail_IsBindedMail()) return Amazon_GetOut_RequestTransformCode();
  Tip("LC_EVENT_Version_Off_Description_13");
}

// Adds the row for a step, counted from 1. The templates have consecutive tags, so step 3 uses 21
// + 3 - 1 = 23, which is kStep3.
Layout AddStep(const Page& page, int number) {
  const Layout step = UI_AddRow(UI_GetListView(page, "Steps"), UI_GetNode(page, kStep1 + number - 1));
  Write(step, "Step", GameTextStringReplace(GetGameTextChar("LC_EVENT_Version_Off_Description_15"), number, 1));
  return step;
}

void OnCode(const zgame::HttpAnswer& answer) {
  const zgame::Cjson reply = zgame::Cjson::Create(answer.body);
  // A reply without a result doesn't count as success. In both cases the step stays open and the
  // player can press the button again.
  if (!reply.FindValue("Result") || reply.GetValueInt("Result") != 0) return;
  Tip("LC_EVENT_Version_Off_Bind_mailbox_prompt");
  Amazon_GetOut_RefreshMailPathProcessPage(true);
}

// A status above AWS_NO_AWARD means that the move concerns this player. The functions that open
// the two main pages check it themselves, as they can also be called directly.
bool HasMove() { return record->status() > AWS_NO_AWARD; }
}  // namespace

void Amazon_GetOut_SetAmazonToGoogleTipsInfo(Held<protocol::AWSQuit> move) { record = move; }
Held<protocol::AWSQuit> Amazon_GetOut_GetAmazonToGoogleTipsInfo() { return record; }

void Amazon_GetOut_Show() {
  // The level of the senate limits only this automatic offer. The functions that open the pages
  // don't check it.
  if (!HasMove() || GetSenateBuildLevel() < kOfferedFromSenate) return;
  if (record->status() == AWS_CAN_AWARD) Amazon_GetOut_OpenTransformSuccAwardPage();
  if (record->status() == AWS_HAVE_AWARD) Amazon_GetOut_OpenTransformPage();
}

void Amazon_GetOut_OpenTransformPage() {
  if (!HasMove()) return;
  const Page page = UI_OpenPage(kMovePage, "LC_EVENT_Version_Off_Name");
  Say(page, "Notice", "LC_EVENT_Version_Off_Description");
  Say(page, "Description", "LC_EVENT_Version_Off_Description_3");

  // The list is emptied and filled at each opening, so it gets a clone and the original text
  // remains as the template.
  Text introduction = UI_GetCloneText(UI_GetText(page, "IntroductionText"));
  introduction.setVisible(true);
  introduction.setString(GetGameTextChar("LC_EVENT_Version_Off_intro"));
  // The width stays fixed and the height follows the wrapped text, with 10 to spare.
  introduction.setContentSize(introduction.getContentSize().width, introduction.GetTextRealSize().height + 10);
  ListView list = UI_GetListView(page, "Introduction");
  list.removeAllItems();
  list.pushBackCustomItem(introduction);

  ShowRewards(page, 38);
  ShowAccount();
  // If the player binds the account while this page is open, the guest's panel gives way to the
  // other one.
  Player_Changed.on(page, ShowAccount);
}

void Amazon_GetOut_RefreshThirdUserName() {
  const Page page = UI_GetPageLayerByName(kMovePage);
  // The platform may answer after the player has closed the page.
  if (!page) return;
  const std::string name = Login_GetThirdName();
  Write(UI_GetLayout(page, "Bound"), "Name", name.empty() ? GetGameTextChar("LC_EVENT_Version_Off_Description_11") : name);
}

void Amazon_GetOut_OpenTransformSuccAwardPage() {
  if (!HasMove()) return;
  const Page page = UI_OpenPage(kClaimPage, "LC_EVENT_Version_Off_title");
  Say(page, "Text1", "LC_EVENT_Version_Off_Description_6");
  Say(page, "Text2", "LC_EVENT_Version_Off_Description_7");
  // Only sends the request. The page stays open until Amazon_GetOut_OnAwardSuccAck closes it.
  UI_SetButton(page, "Claim", "ClaimCaption", "LC_COMMON_Ok",
               [] { Request(AWS_TRANSFER_AWARD_REQ, GetAccountData().GetPlayerUserID(), claimRequest); });
  UI_SetButton(page, "Switch", "SwitchCaption", "LC_POPBOX_Switch_Role_Title", Login_AccountCenterOpen);
  ShowRewards(page, 30);
}

void Amazon_GetOut_OnAwardSuccAck() {
  UI_ClosePageLayerByName(kClaimPage);
  // The page closes on every such message, but the tip appears only if the claim was sent from
  // here.
  if (Answered(claimRequest)) Tip("LC_EVENT_It_can_be_common");
}

// Builds the four rows in a fixed order, on which the refresh at the end relies. Only the first
// two can be marked as done, since the game learns nothing about the installation.
void Amazon_GetOut_OpenMailPathProcessPage() {
  const Page page = UI_OpenPage(kMailPage, "LC_EVENT_Version_Off_Description_21");
  UI_GetListView(page, "Steps").removeAllItems();

  const Layout mail = AddStep(page, 1);
  Say(mail, "Text", "LC_EVENT_Version_Off_Bind_mailbox_1");
  UI_SetButton(mail, "Do", "Caption", "LC_EVENT_Version_Off_Bind_mailbox_3", [] { BindMail_OpenPage(BIND_MAILBOX); });
  Say(mail, "Done", "LC_COMMON_Mail_got_1");

  const Layout code = AddStep(page, 2);
  Say(code, "Text", "LC_EVENT_Version_Off_Bind_mailbox_2");
  UI_SetButton(code, "Do", "Caption", "LC_EVENT_Version_Off_Bind_mailbox_4", RequestCodeIfMailIsBound);
  Say(code, "Done", "LC_EVENT_Version_Off_Description_16");

  const Layout install = AddStep(page, 3);
  Say(install, "Text", "LC_EVENT_Version_Off_Description_14");
  UI_SetButton(install, "Do", "Caption", "LC_EVENT_Version_Off_Button", OpenListing);

  const Layout last = AddStep(page, 4);
  for (int i = 0; i < 3; ++i)
    UI_GetImageView(last, kFirstPicture + i).loadTexture("Step4_" + std::to_string(i + 1) + ".png");
  // The keys end in 17 to 20 and the tags run from 21 to 24, so there is one text more than there
  // are pictures.
  for (int i = 0; i < 4; ++i) Say(last, kFirstPictureText + i, "LC_EVENT_Version_Off_Description_" + std::to_string(17 + i));
  Amazon_GetOut_RefreshMailPathProcessPage();
}

// Whether a code was sent isn't stored. When the page is opened again, the second step therefore
// offers its button again, while the first step depends on the bound mail.
void Amazon_GetOut_RefreshMailPathProcessPage(bool codeSent) {
  const Page page = UI_GetPageLayerByName(kMailPage);
  if (!page) return;
  const ListView steps = UI_GetListView(page, "Steps");
  // The order must match the rows: item 0 is the mail and item 1 the code.
  const bool done[] = {BindMail_IsBindedMail(), codeSent};
  for (int i = 0; i < 2; ++i) {
    const Node step = steps.getItem(i);
    Show(step, "Do", !done[i]);
    Show(step, "Done", done[i]);
  }
}

void Amazon_GetOut_RequestTransformCode() {
  zgame::Cjson request = zgame::Cjson::Create();
  request.SetValueStr("UserID", std::to_string(GetAccountData().GetPlayerUserID()));
  request.SetValueStr("ServerID", std::to_string(GetAccountData().GetLocationServerID()));
  request.SetValueStr("Account", GetGameRecordConf("account"));
  // The answer comes later in OnCode, which marks the second step as done if the result is 0.
  zgame::Http_Post(m_curUseHttpData->httpUrl + "UserGenerateTransferCode", request.toString(), OnCode);
}

// The platform's answer ends the waiting even if the move page is closed, because the refresh then
// simply returns.
MODULE(Account, StoreMove) {
  record = {};
  claimRequest = {};
  HANDLE(AWS_TRANSFER_AWARD_ACK, Amazon_GetOut_OnAwardSuccAck);
  OnPlatformCommand("RefreshThirdUserNameBack", [](const zgame::Cjson&) {
    Amazon_GetOut_RefreshThirdUserName();
    WaitingConnnect_End();
  });
}
