/*
 * Shows the player's chests in the arena and lets him purify, delete and open them. The server
 * owns all changes: taps only send requests, and the list or notice that comes back replaces the
 * data and repaints the page. A chest's index tells its state, since index 0 is the one being
 * purified or ready to open and higher ones wait in the slots. The page opens from the answer to
 * Barbarian_Open, not from the tap itself, and its close listener undoes what opening did to the
 * camera, the menu and the arena.
 */
#include "event/quests/Barbarian.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/AppStore.h"
#include "UISystem/Attention.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/CommonAck.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "host/ActorManger.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "protobuf/common.pb.h"
#include "protobuf/item.pb.h"
#include "store/DiamondShop.h"

using protocol::BarbarianChest;

namespace {
constexpr char kPage[] = "UI/Barbarian_chests", kChestPage[] = "UI/Barbarian_chests_popup";
constexpr int kSlots = 4;
// Indexed by the grade of the chest's item.
constexpr Numbered<std::string_view, 6> kBalls{{"Heretic_ball_white.bin", "Heretic_ball_green.bin", "Heretic_ball_blue.bin",
                                                "Heretic_ball_purple.bin", "Heretic_ball_gold.bin", "Heretic_ball_red.bin"}};

// The last list from the server, and the two requests that may still be waiting for an answer.
struct State {
  Held<protocol::BarbarianChestList> m_list;
  Wanted m_listRequest, m_openRequest;
} state;

// Returns the chest in slot `index`, or null. Index 0 is the chest that is being purified; it keeps this index until it is
// opened or deleted.
const BarbarianChest* Find(int index) {
  // The result points into m_list, so it must not be kept across a new list. Callbacks therefore
  // keep the index and search again.
  const auto chest = std::ranges::find(state.m_list->chests(), index, &BarbarianChest::index);
  return chest == state.m_list->chests().end() ? nullptr : &*chest;
}
// The chest at index 0 runs until its end time. With an end of 5000 it still runs at 4999 and is
// ready to open at 5000.
bool IsRunning(const BarbarianChest& chest) { return !chest.index() && chest.progend() > GetCurrServerTime(); }
zgame::DataRow ItemOf(const BarbarianChest& chest) { return GetGameData(DataFileItem, chest.id()); }

// Keeps the progress bar of the arena in step with the list. A chest that is ready counts as no
// progress, so its bar is removed.
void ShowProgress() {
  const BarbarianChest* active = Find(0);
  if (active && IsRunning(*active)) AddProgByType(active->progstart(), active->progend(), enProgType_Chest);
  else RemoveProgByType(enProgType_Chest);
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Arena);
}

// ---- One chest

void Delete(int index) {
  // The popup shows the chest that is about to go, so it closes before the request.
  UI_ClosePageLayerByName(kChestPage);
  Packet_Number(DELETE_CHEST_REQ, index);
}

// Changes no data here: the chest stays in its slot until the server sends a new list.
void Purify(const Node& slot, int index) {
  UI_ClosePageLayerByName(kChestPage);
  UI_PlayEffect(slot, "Heretic_fly.bin");
  Packet_Number(UNLOCK_CHEST_REQ, index);
}

void OpenChest(const Node& slot, int index) {
  const BarbarianChest* chest = Find(index);
  // The list may have changed between painting the slot and the tap.
  if (!chest) return;
  const zgame::DataRow item = ItemOf(*chest);
  if (!item) return Util_ItemIDNotFoundAndGoToStore();
  const Page page = UI_OpenAnew(kChestPage);
  // Three cases: index 0 shows the remaining time; index 2 with nothing at index 0 can start;
  // index 2 while index 0 is taken shows the "Busy" text instead. A finished chest that is not yet
  // opened also blocks the start.
  const bool waits = index != 0, canStart = waits && !Find(0);
  Say(page, "Title", item.GetChar("STR_LC_T"));
  Util_SetIcon(UI_GetNode(page, "Icon"), item);
  Say(page, "Delete", "LC_COMMON_Delete");
  // The price is copied, because the chest may be replaced while the popup is open. The request
  // goes out only after the player confirms.
  OnTouch(page, "Delete", [index, price = chest->price()] {
    MessageBoxCost_Create(
        GetGameTextChar("LC_OTHER_Heretic_Purify_Text3"), GetGameTextChar("LC_POPBOX_Titile_Notice"),
        GetGameTextChar("LC_COMMON_Delete"), [index] { Delete(index); }, price, RES_COIN);
  });
  Show(page, "Time", !waits);
  UI_ShowPeriod(UI_GetNode(page, "Time"), 0, chest->progend());
  Show(page, "Busy", waits && !canStart);
  Say(page, "Busy", "LC_OTHER_Heretic_Purify_Text1");
  Show(page, "Times", canStart);
  Say(page, "CostTitle", "LC_BUILD_Main_originaltime");
  // The times are in ms and the formatter gets seconds: 90,000 becomes 90.
  Write(page, "Cost", GetFormatTimeString(chest->costtime() / 1000.0));
  Say(page, "RealTitle", "LC_BUILD_Main_realtime");
  Write(page, "Real", GetFormatTimeString(chest->realtime() / 1000.0));
  Say(page, "Ok", canStart ? "LC_BUILD_Arena_Purify" : "LC_COMMON_Ok");
  // One button for two jobs: it starts the purification if that is possible, and otherwise just
  // closes the popup.
  OnTouch(page, "Ok", [=] { canStart ? Purify(slot, index) : UI_ClosePageLayerByName(kChestPage); });
}

// ---- The page

void Refresh();

// Hides the ball before the server has agreed. The handler for a refusal, set up at the end,
// brings it back through Refresh.
void OpenBall(const Node& place) {
  Show(place, "Ball", false);
  UI_PlayEffect(UI_GetNode(place, "End"), "Heretic_ball_end.bin");
  // Starts the wait before the delayed request, so that a second tap can't send another one.
  Await(OPEN_CHEST_REQ, state.m_openRequest);
  AddSchedule([] { Packet_Cmd(OPEN_CHEST_REQ); }, 0.1, 0);
}

void ShowActive(const Node& place) {
  const BarbarianChest* chest = Find(0);
  // Without a chest at index 0 the whole area is hidden, and the rest needs no update.
  place.setVisible(chest != nullptr);
  if (!chest) return;
  const zgame::DataRow item = ItemOf(*chest);
  const bool runs = IsRunning(*chest);
  Say(place, "Name", item.GetChar("STR_LC_T"));
  Show(place, "Mask", runs);
  Show(place, "Time", runs);
  // Refresh runs when the time is up, so the area changes from cleaning to the finished ball.
  UI_ShowPeriod(UI_GetNode(place, "Time"), 0, chest->progend(), "", Refresh);
  Show(place, "Ready", !runs);
  Say(place, "Ready", "LC_BUILD_Arena_Purify_D");
  UI_GetImageView(place, "Box").loadTexture(runs ? item.GetChar("STR_PIC") : "");
  const Node cleaning = UI_GetNode(place, "Cleaning"), ball = UI_GetNode(place, "Ball");
  cleaning.setVisible(runs);
  ball.setVisible(!runs);
  if (runs) {
    for (const char* effect : {"Heretic_clean.bin", "Heretic_clean_top.bin"}) UI_LastingEffect(cleaning, effect);
  } else {
    // Removes the ball of an earlier paint, whose chest may have had another grade.
    ball.removeAllChildren();
    UI_LastingEffect(ball, kBalls[item.GetInt("INT_Grade")]);
  }
  // Decides at the time of the tap, since the purification may have ended after the last paint. A
  // running chest shows its popup and a finished one opens.
  OnTouch(place, "Open", [place] {
    const BarbarianChest* active = Find(0);
    if (!active) return;
    IsRunning(*active) ? OpenChest(place, 0) : OpenBall(place);
  });
}

void ShowSlot(const Node& slot, int index, int usable) {
  // Locked slots show no chest.
  const BarbarianChest* chest = index <= usable ? Find(index) : nullptr;
  // The empty row is false, so an empty slot and a chest with unknown item take the same paths
  // below; only the latter calls Util_ItemIDNotFoundAndGoToStore.
  const zgame::DataRow item = chest ? ItemOf(*chest) : zgame::DataRow();
  const ImageView icon = UI_GetImageView(slot, "Icon");
  Show(slot, "Locked", index > usable);
  Show(slot, "Open", index <= usable);
  Show(slot, "Hours", static_cast<bool>(item));
  if (chest && !item) Util_ItemIDNotFoundAndGoToStore();
  // Resets the icon first, or a slot whose chest has gone would keep the old picture.
  icon.removeAllChildren();
  icon.loadTexture(s_IConGradeBG[1]);
  if (item) Util_SetIcon(icon, item);
  // Whole hours, rounded down: 10,800,000 ms shows 3, and 5,400,000 ms shows 1.
  if (chest) Write(slot, "Hours", std::to_string(chest->costtime() / 3'600'000) + " " + GetGameTextChar("LC_COMMON_Hour2"));
  OnTouch(slot, "Open", [=, has = static_cast<bool>(item)] {
    if (has) OpenChest(slot, index);
    else Tip("LC_OTHER_Heretic_Purify_Text2");
  });
}

void Paint(const Page& page) {
  // Slots above this number are locked. With a base of 3, a privilege value of 1 makes all four
  // usable, and 0 locks the fourth.
  const int usable = GetConstInt("HERETIC_BOX_MAX", 3) + MaiMenuBar_IAPActivePrivilege();
  Show(page, "None", !Barbarian_CheckNotice());
  Say(page, "None", "LC_OTHER_Heretic_Purify_Text2");
  ShowActive(UI_GetNode(page, "Active"));
  for (int index = 1; index <= kSlots; ++index) ShowSlot(UI_GetNode(page, "Slot" + std::to_string(index)), index, usable);
}
void Refresh() {
  if (const Page page = UI_GetPageLayerByName(kPage)) Paint(page);
}

void OpenPage() {
  constexpr zgame::Point kOnScreen{320, 850}, kAbove{15, 50};
  constexpr double kZoom = 2, kSeconds = 0.25;
  const auto arena = GetActorManager().FindMainCityBuildingByType(MainCity_Type_Arena);
  // Moves the camera only if both the arena and its place are found; the page opens in any case.
  if (const zgame::BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByPosId(arena.GetBuildPosId()); arena && place)
    zgame::CZGUtils::FocusDesByScale(kOnScreen, place.GetPosition() + kAbove, kZoom, kSeconds);
  arena.SetBuildingStateVisible(false);
  const Page page = UI_OpenPage(kPage, "LC_BUILD_Arena_Purify");
  page.addSubFlag(EUIWidgetFlag_NeedHideMainMenuBar);
  page.addSubFlag(EUIWidgetFlag_BlockMultiTouch);
  MainMenu_HideMainMenuBar();
  // Reverses the steps above when the page closes. A new change to the scene in OpenPage needs its
  // counterpart here.
  UI_SetCloseListener(page, [] {
    zgame::CZGUtils::FocusDesBack(0.2);
    MainMenu_ShowMainMenuBar();
    Barbarian_RefreshProg();
  });
  // The page is open by then, so the new list repaints it instead of opening it again.
  Outdated.on(page, [] { Packet_Cmd(BARBARIAN_CHEST_REQ); });
  Say(page, "Text", "LC_BUILD_Arena_Purify_information_detail");
  UI_HelpOnTouch(page, "Help", "LC_BUILD_Arena_Purify_Help_tittle", "LC_BUILD_Arena_Purify_Help_detail");
  Paint(page);
}
}  // namespace

void Barbarian_Open() { Request(BARBARIAN_CHEST_REQ, state.m_listRequest); }
bool Barbarian_CheckNotice() { return !state.m_list->chests().empty(); }
// True both for a finished chest at index 0 and for chests that wait while nothing runs. In either
// case the player has something to do in the arena.
bool Barbarian_NeedShow() { return Barbarian_CheckNotice() && std::ranges::none_of(state.m_list->chests(), IsRunning); }
void Barbarian_RefreshProg() {
  GetActorManager().FindMainCityBuildingByType(MainCity_Type_Arena).SetBuildingStateVisible(true);
}

void Barbarian_ListInfoNtf(Held<protocol::BarbarianChestList> list) {
  state.m_list = list;
  ShowProgress();
  // Lists also come unasked, and those must not open the page. Answered is tested first so that
  // the wait ends even if the page is already open.
  if (Answered(state.m_listRequest) && !UI_HasPageLayer(kPage)) return OpenPage();
  Refresh();
}

// Relies on the server's word that the time is over and removes the bar without comparing times.
void Barbarian_UnlockCompleteNtf() {
  if (const Page page = UI_GetPageLayerByName(kPage)) UI_PlayEffect(UI_GetNode(page, "Effect"), "Heretic_clean_end.bin");
  UI_ClosePageLayerByName(kChestPage);
  RemoveProgByType(enProgType_Chest);
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Arena);
  // The finished chest stays at index 0 until it is opened, so its name and picture can still be
  // read here.
  const BarbarianChest* active = Find(0);
  if (const zgame::DataRow item = active ? ItemOf(*active) : zgame::DataRow()) {
    TipsManager_ShowTips(GetGameTextChar(item.GetChar("STR_LC_T")) + GetGameTextChar("LC_OTHER_Heretic_Purified_Tips"));
    Util_BuildingComplete(GetGameTextChar("LC_OTHER_Heretic_Purify_complete_title"), item.GetChar("STR_PIC"));
  }
  Refresh();
}

void Barbarian_OpenAck(const protocol::OpenBarbarian& opened) {
  // Shows the reward only as the answer to the player's own request, and only if there is an item
  // to read.
  if (Answered(state.m_openRequest) && !opened.items().empty())
    Reward_ShowSpecil(opened.items(0).id(), opened.items(0).amount());
  Refresh();
}

MODULE(Events, Barbarian) {
  state = {};
  // The bubble above the arena follows Barbarian_NeedShow, so it is absent while a chest is being
  // purified.
  Bubble_On(
      MainCity_Type_Arena,
      {.icon = "ui_button_Bubble_Purifiedball.png", .tap = Harvest_Res_EventOpenBarbarian, .when = Barbarian_NeedShow});
  // The ball has already disappeared, so show it again after a refusal.
  Ack_On(OPEN_CHEST_REQ, [](const protocol::CommonAckInfo&) {
    Refresh();
    return false;
  });
  HANDLE(BARBARIAN_CHEST_NTF, Barbarian_ListInfoNtf);
  HANDLE(UNLOCK_CHEST_COMPLETE_NTF, Barbarian_UnlockCompleteNtf);
  HANDLE(OPEN_CHEST_ACK, Barbarian_OpenAck);
}
