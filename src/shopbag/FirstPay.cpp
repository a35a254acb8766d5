/*
 * Shows the two packs of gifts for paying players and the tasks that belong to them. A
 * notification from the server stores both packs in state.m_gifts, updates the menu bar and may
 * open the page at once. The page has a tab for each pack; a tap on one sets state.m_type and
 * calls FirstPay_RefreshPage, which fills the page again from the stored packs and the game data.
 */
#include "shopbag/FirstPay.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Task.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "hero/Overview.h"
#include "host/ListContents.h"
#include "outside/MainMenuBar.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "store/Price.h"
#include "store/Purchase.h"

namespace {
constexpr char kPage[] = "UI/diamond_FirstPay";

struct State {
  // Null until the first notification arrives.
  Held<protocol::FirstNewRewardNtf> m_gifts;
  int m_type = FIRST_PAY_NORMAL;
} state;

// Needs state.m_gifts to be set. A type other than FIRST_PAY_SPECIAL gives the first pack.
const protocol::FirstPack& PackOf(int type) {
  return type == FIRST_PAY_SPECIAL ? state.m_gifts->secondpacklist() : state.m_gifts->firstpacklist();
}

// Prefers the price for the pack's product ID and falls back to the price text sent by the server
// if that one is empty.
std::string PriceOf(const protocol::FirstPack& pack) {
  const std::string price = Util_GetPriceStrByProductID(pack.iapid());
  return price.empty() ? pack.disprice() : price;
}

void AddTask(const Page& page, const protocol::FirstPackTask& task, const std::string& price) {
  const zgame::DataRow data = GetGameData(DataFileFirstPackTask, task.id());
  if (!data) return;
  const Layout row = UI_AddRow(UI_GetListView(page, "Gifts"), UI_GetNode(page, "Row"));
  // The data counts Time from 0 and the player sees it from 1: a Time of 0 is shown as 1.
  Say(row, "Name", data.GetChar("Name"), {data.GetInt("Time") + 1});
  Write(row, "Worth",
        GetGameTextChar("LC_EVENT_FirstPack_Desc2") + " " + Util_GetDiscountPrice(price, data.GetInt("Proportion")));
  UI_ShowFirstItems(UI_GetNode(row, "Items"), GetItemList(data.GetChar("Item")), {});
  // Both marks appear only once the task's reward has been awarded.
  Show(row, "Cover", task.taskstatus() == TASK_STATUS_AWARD);
  Show(row, "Done", task.taskstatus() == TASK_STATUS_AWARD);
}

void GoToShop() {
  MainMenuBar_SetForceTypeDiamondShop(0);
  GameLogic_IapListReq();
  UI_ClosePageLayerByName(kPage);
}
}  // namespace

// Before the first notification there is nothing to get, so the result is false.
bool FisrtPay_HasFirstPayReward() { return state.m_gifts && state.m_gifts->isshow() != FIRST_PAY_BOUNS_HIDE; }
void FirstPay_SetPackType(int type) { state.m_type = type; }

void FirstPay_OpenMainPage() {
  if (!state.m_gifts) return;
  const Page page = UI_OpenPage(kPage);
  // The page opens on the normal pack, whichever was selected when it was last open.
  FirstPay_SetPackType(FIRST_PAY_NORMAL);
  for (const int type : {FIRST_PAY_NORMAL, FIRST_PAY_SPECIAL}) {
    const std::string tab = "Tab" + std::to_string(type);
    Say(page, tab, GetGameData(DataFileFirstPack, PackOf(type).id()).GetChar("Name"));
    // The type is copied into the callback, so each tab keeps its own.
    OnTouch(page, tab, [type] {
      FirstPay_SetPackType(type);
      FirstPay_RefreshPage();
    });
  }
  Say(page, "Recommend", "LC_EVENT_FirstPack_Recommend");
  Say(page, "Packs", "LC_IAP_Package1");
  Say(page, "Go", "LC_MAP_coordinate_find_botton");
  OnTouch(page, "Go", GoToShop);
  FirstPay_RefreshPage();
}

// Does nothing while the page is closed, so it can be called at any time.
void FirstPay_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  for (const int type : {FIRST_PAY_NORMAL, FIRST_PAY_SPECIAL})
    Show(UI_GetNode(page, "Tab" + std::to_string(type)), "Mark", type == state.m_type);
  const protocol::FirstPack& pack = PackOf(state.m_type);
  const zgame::DataRow data = GetGameData(DataFileFirstPack, pack.id());
  // Without data for the pack only the marks on the tabs change, and the rest of the page keeps
  // its contents.
  if (!data) return;
  const std::string price = PriceOf(pack);
  UI_GetImageView(page, "Picture").loadTexture("generalFightUI/" + data.GetChar("Pic"));
  Say(page, "WorthLabel", "LC_EVENT_FirstPack_Totalvalue");
  Write(page, "Worth", price);
  OnTouch(page, "Hero", [hero = data.GetInt("HeroID")] { Hero_Overview_Open(hero); });
  UI_ShowRichText(UI_GetNode(page, "Description"),
                  GameTextStringReplace(GetGameTextChar(data.GetChar("DESC")), pack.needvippoint(), 1), {});
  const ListView gifts = UI_GetListView(page, "Gifts");
  SetContents(gifts, {state.m_type});
  // The rows of the other pack must go first, because AddTask only appends.
  gifts.removeAllItems();
  for (const protocol::FirstPackTask& task : pack.firstpacktasklist()) AddTask(page, task, price);
}

void FisrtPay_FIRST_PAY_NEW_REWARD_NTF(Held<protocol::FirstNewRewardNtf> gifts) {
  // Stored before the calls below, since FirstPay_OpenMainPage returns at once without gifts.
  state.m_gifts = gifts;
  MainMenuBar_RefreshFirstPay();
  // A running guide keeps the page from opening by itself; the gifts stay stored, so it can still
  // be opened later.
  if (gifts->isshow() == FIRST_PAY_BOUNS_SHOW_AND_JUMP && !Gamelogic_IsGuideRunning()) FirstPay_OpenMainPage();
}

MODULE(Features, FirstPay) {
  state = {};
  HANDLE(FIRST_PAY_NEW_REWARD_NTF, FisrtPay_FIRST_PAY_NEW_REWARD_NTF);
}
