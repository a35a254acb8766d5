/*
 * Runs the menu bar that the player sees during a sea battle. Opening it marks the battle as
 * begun, creates the page, connects the buttons and subscribes to changes of the battle data and
 * the mails. Messages from the server are stored in g_seaBattle first, and each change then
 * refreshes the whole bar from there. A frame handler adds what changes with the clock alone: the
 * current phase and the blinking bonus time. Several controls keep the shown value as user data or
 * visibility, so that repeated refreshes do not restart their countdowns. Logging out ends the
 * battle and deletes its data.
 */
#include "SeaPVP/Mainmenubar.h"

#include <algorithm>

#include "Enum/Chat.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "Enum/SeaPVP.h"
#include "Enum/Zorder.h"
#include "Gear/GearHero.h"
#include "SceneMap/map/MapCamera.h"
#include "SceneMap/map/MapLabel.h"
#include "SceneMap/map/WorldMapJump.h"
#include "SceneMap/moves/Relocate.h"
#include "SeaPVP/Bag.h"
#include "SeaPVP/Battle.h"
#include "SeaPVP/Settlement.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/Channels.h"
#include "core/City.h"
#include "core/Frame.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Session.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "outside/Chat.h"
#include "outside/Hospital.h"
#include "outside/Mail.h"
#include "outside/MailPages.h"
#include "outside/MainMenuBar.h"
#include "outside/MapSearch.h"
#include "outside/Soldier.h"
#include "outside/UserOption.h"

using protocol::SeaNews;

namespace {
// Tags of the page's buttons. kPoison and kBonuses are also the parents of the time labels that
// the refreshes look up.
enum {
  kLeave = 2,
  kBag = 24,
  kPoison = 31,
  kBonuses = 33,
  kHome = 39,
  kSearch = 40,
  kDefence = 46,
  kPrivateChat = 50,
  kGodHero = 52,
  kHospital = 54,
  kReports = 56
};
constexpr zgame::Color kWhole{255, 255, 255}, kReduced{255, 120, 120}, kLampOn{70, 255, 118}, kLampOff{120, 120, 120};

Page Bar() { return UI_GetPageLayerByName(kSeaBar); }

// ---- Buttons

// While others are still arriving, the ship can leave without a settlement. The phase may have changed during the dialog.
void Leave() {
  if (!Event_SeaPVP_Mainmenubar_CanQuicklyExit()) return SeaPVPMinorFuncs_RequestBattleResult();
  Relocate(worldmap_GetAwsomeRelocateType(), GetAccountData().GetHomeServerID());
}
void AskToLeave() {
  // Chooses only the text. Leave checks the phase anew once the player confirms.
  const bool early = Event_SeaPVP_Mainmenubar_CanQuicklyExit();
  MessageBox_Ask(GetGameTextChar(early ? "LC_EVENT_Sea_Exit_Early_Text" : "LC_EVENT_Sea_Quit_Text"), "LC_COMMON_Warning",
                 "LC_COMMON_Ok", Leave);
}

void ShowPoisonLine() {
  const protocol::SeaMapCircle& circle = *g_seaBattle.circle;
  Tip(!SeaBattle_IsEndKnown()                           ? "LC_EVENT_Sea_tips_2"
      : GetCurrServerTime() >= circle.startcircletime() ? "LC_EVENT_Sea_tips_4"
                                                        : "LC_EVENT_Sea_tips_3");
  // A tap toggles what the player sees, not just the stored choice. If the line is wanted but
  // hidden because the ship sails, the tap shows it and does not switch it off.
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(!g_seaBattle.line || g_seaBattle.isLineHidden);
}

void GoHome() {
  const auto [x, y] = GetHome();
  const int location = GetAccountData().GetLocationServerID();
  // The camera can only move within the server in view. From another one, the switch takes the
  // ship's tile along as its target.
  if (GetAccountData().GetCurrentViewServerID() != location)
    return Call_SwitchServerByID(location, enGameState_WildMap, x, y);
  worldmpa_SetToCamera(x, y);
  CommUIFunc_PlayMapFocusAnim(x, y);
}

void OpenPrivateChat() {
  Chat_Main_SetCurrentActiveChannelType(CHAT_CHANNEL_TYPE_PRIVATE);
  Chat_Main_OpenMainWindow();
}

// ---- Contents

void ShowTroops(const Page& bar) {
  constexpr int kParts = 4;
  const int64_t now = Event_SeaPVP_Mainmenubar_GetArmyNum(g_seaBattle.troops->totaltroops()),
                all = g_seaBattle.troops->totalcnt();
  // A total of 0 counts as full, so the bars are not empty before there is a number to compare
  // with.
  const double percent = all ? Percent(now, all) : 100;
  for (int part = 0; part < kParts; ++part) {
    // Each bar stands for a quarter of the soldiers. At 60 percent the product is 240, so the four
    // bars get 100, 100, 40 and 0.
    const double filled = std::clamp(percent * kParts - part * 100, 0.0, 100.0);
    UI_GetLoadingBar(bar, "Quarter" + std::to_string(part + 1)).setPercent(filled);
  }
  Write(bar, "Soldiers", Short(now));
  UI_GetTextBMFont(bar, "Soldiers").setColor(now < all ? kReduced : kWhole);
  Write(bar, "Total", "/" + Short(all));
}

void ShowBag(const Page& bar) {
  constexpr int kSlots = 8;
  const int filled = SeaPVPBag_GetBagItemCnt();
  for (int slot = 1; slot <= kSlots; ++slot)
    UI_GetNode(bar, "Lamp" + std::to_string(slot)).setColor(slot <= filled ? kLampOn : kLampOff);
  const SeaChests chests = SeaPVPBag_GetChestCnt();
  Show(bar, "ChestBadge", chests.count > 0);
  Write(bar, "Chests", std::to_string(chests.count));
  // firstGoes is 0 without chests, which hides the time and its background.
  for (const char* part : {"ChestTimeBack", "ChestTime"}) Show(bar, part, chests.firstGoes > 0);
  UI_GetTextBMFont(bar, "ChestTime").startTimer(GetSecondsLeft(chests.firstGoes));
}

Layout NewsRow(const Page& bar, const SeaNews& news) {
  constexpr const char* kTexts[] = {"LC_EVENT_SeaBattle_information1", "LC_EVENT_SeaBattle_information2",
                                    "LC_EVENT_SeaBattle_information3"};
  const Layout row = UI_AddRow(UI_GetListView(bar, "News"), UI_GetNode(bar, "NewsRow"));
  // Types count from 1 and the texts from 0, so type 2 takes the second text. Any other type
  // leaves the row as it was cloned.
  if (news.type() < 1 || news.type() > std::ssize(kTexts)) return row;
  std::vector<TextValue> names;
  for (const std::string& name : news.content()) names.emplace_back(PlainText(name));
  UI_ShowRichText(UI_GetNode(row, "Text"), GameTextStringReplaceTab(GetGameTextChar(kTexts[news.type() - 1]), names),
                  {.size = 18});
  return row;
}

// Lets the remaining time of a bonus blink red if it ends soon.
void BlinkBonusTime() {
  const TextBMFont time = UI_Find<TextBMFont>(UI_Find(Bar(), kBonuses), "TimeLeft");
  // RefreshBuffRedPoint stores the limit here. A negative limit makes the time blink for as long
  // as it is visible.
  const int limit = time.getIntUserData();
  const bool ends = time.isVisible() && (limit < 0 || time.getRemainTime() <= limit);
  // The current colour is the only memory of the blinking: each call swaps white and red, and a
  // time that does not end soon goes back to white.
  time.setColor(ends && time.getColor() == kWhole ? kReduced : kWhole);
}
}  // namespace

int64_t Event_SeaPVP_Mainmenubar_GetArmyNum(const google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops) {
  int64_t count = 0;
  for (const protocol::ProArmyInfo& troop : troops) count += troop.armycount();
  return count;
}

void Event_SeaPVP_Mainmenubar_Open() {
  // Comes first, because it deletes the reports left from before the battle if the ship was at
  // home until now.
  SeaBattle_Begin();
  const Page bar = UI_CreatePageLayerByFileName(kSeaBar, EUIOpenAction_None, enZorderMainMenuBar, true);
  for (const auto& [button, touched] :
       std::initializer_list<std::pair<int, Action>>{{kLeave, AskToLeave},
                                                     {kBag, SeaPVPBag_RequestPlayerBag},
                                                     {kPoison, ShowPoisonLine},
                                                     {kBonuses, MainMenuBar_OpenBuildingBuffList},
                                                     {kHome, GoHome},
                                                     {kSearch, MapSearchPage_OpenPage},
                                                     {kDefence, Soldier_Defence_SeaPVPDefenseOpenPage},
                                                     {kPrivateChat, OpenPrivateChat},
                                                     {kGodHero, [] { GearHero_OpenPage(); }},
                                                     {kHospital, Hospital_Repair_OpenRepairPage},
                                                     {kReports, Mail_Combat_ShareCacheList_Open}})
    OnTouch(bar, button, touched);
  OnTouch(bar, "Settings", OptionPage_OpenMusicOption);
  Say(UI_GetNode(bar, "Sinking"), "Text", "LC_EVENT_Sea_SunkenShip_Time");
  Mails_Changed.on(bar, Event_SeaPVP_Mainmenubar_RefreshBottom);
  SeaBattle_Changed.on(bar, Event_SeaPVP_MainmenubarOpen_Refresh);
  // Without an argument this fills the new list with the news that arrived while the bar was
  // closed.
  Event_SeaPVP_Mainmenubar_PushNotify();
  // The bar opens with the line switched off, until the player taps the poison button.
  Event_SeaPVP_Mainmenubar_ShowFinalPoisonLine(false);
  // The arrow is a child of the bar, so a new bar needs a new one.
  Event_SeaPVP_Mainmenubar_UpdateAirDrop();
  // Data may have arrived before the bar subscribed above, so the first refresh is called
  // directly.
  Event_SeaPVP_MainmenubarOpen_Refresh();
  SeaPVPMinorFuncs_ShowWaiting();
}

// Runs after any change of the battle data, whichever part it was. Whatever is added here must
// therefore bear being repeated with unchanged values.
void Event_SeaPVP_MainmenubarOpen_Refresh() {
  const Page bar = Bar();
  if (!bar) return;
  // Before the first report of troops there are no numbers to show, and the page keeps its initial
  // contents.
  if (g_seaBattle.troops) ShowTroops(bar);
  ShowBag(bar);
  Event_SeaPVP_Mainmenubar_RefreshBottom();
  Event_SeaPVP_Mainmenubar_RefreshBuffRedPoint();
  Event_SeaPVP_Mainmenubar_RefershMiscInfo();
  Event_SeaPVP_Mainmenubar_RefershPoisonStartTime();
  Event_SeaPVP_Mainmenubar_RefreshEmptyArmyDieTimeCount();
  Event_SeaPVP_Mainmenubar_RefershPoisonEffert();
  Event_SeaPVP_Mainmenubar_RefershStatus();
}

void Event_SeaPVP_Mainmenubar_Update() {
  // A phase begins and ends by the server's clock without a new message, so it has to be looked up
  // regularly.
  Event_SeaPVP_Mainmenubar_RefershStatus();
  BlinkBonusTime();
}
void Event_SeaPVP_Mainmenubar_PerClear() { SeaBattle_End(); }

// Restarts the countdown only if the phase or its end has changed.
void Event_SeaPVP_Mainmenubar_RefershStatus() {
  constexpr const char* kTexts[] = {"", "LC_EVENT_Sea_Information1", "LC_EVENT_Sea_Information2",
                                    "LC_EVENT_Sea_Information3"};
  const Node panel = UI_Find(Bar(), "Status");
  const protocol::SeaDelayMessage& phase = SeaBattle_Phase();
  // Between two phases SeaBattle_Phase returns an empty message with type 0, which hides the
  // panel.
  panel.setVisible(phase.type() > 0);
  // Type and end together identify the phase on show. The end is compared too, because the server
  // may move it within the same phase.
  if (!panel || (panel.getIntUserData() == phase.type() && panel.getInt64UserData() == phase.endtime())) return;
  panel.setIntUserData(phase.type());
  panel.setInt64UserData(phase.endtime());
  // The type is the index into kTexts, whose four entries suffice only while SEA_WAR_END is at
  // most 3.
  Say(panel, "Text", phase.type() > 0 && phase.type() <= SEA_WAR_END ? kTexts[phase.type()] : "");
  UI_ShowPeriod(panel, phase.starttime(), phase.endtime());
}

void Event_SeaPVP_Mainmenubar_RefershMiscInfo() {
  const Page bar = Bar();
  if (!bar || !g_seaBattle.figures) return;
  const protocol::SeaMiscInfo& figures = *g_seaBattle.figures;
  // A negative maximum is treated as 0.
  const int most = std::max(WorldMapView_GetSeaBattleMaxHP(), 0);
  Write(bar, "PlayersLeft", std::to_string(figures.curplayernum()));
  Write(bar, "Kills", std::to_string(figures.killplyernum()));
  UI_GetLoadingBar(bar, "Points").setPercent(Percent(figures.cityhp(), most));
  Write(bar, "HullPoints", Whole(figures.cityhp()) + "/" + Whole(most));
}

int Event_SeaPVP_Mainmenubar_GetEmptyArmyDieCountTime() { return GetConstInt("Sea_Shipwreck_Time"); }

void Event_SeaPVP_Mainmenubar_RefreshEmptyArmyDieTimeCount() {
  const Node panel = UI_Find(Bar(), "Sinking");
  if (!panel || !g_seaBattle.troops) return;
  // Once the battle is settled for the player, a ship without soldiers no longer counts as
  // sinking.
  const bool sinks =
      Event_SeaPVP_Mainmenubar_GetArmyNum(g_seaBattle.troops->totaltroops()) <= 0 && !SeaPVPMinorFuncs_IsSettled();
  // The countdown starts only when the panel appears. Later refreshes of a ship still without
  // soldiers leave it running, and new soldiers hide it.
  if (panel.isVisible() == sinks) return;
  panel.setVisible(sinks);
  if (sinks) UI_GetTextBMFont(panel, "TimeLeft").startTimer(Event_SeaPVP_Mainmenubar_GetEmptyArmyDieCountTime());
}

// Shows the number of the player's bonuses, and the time until the first one ends.
void Event_SeaPVP_Mainmenubar_RefreshBuffRedPoint() {
  const Page bar = Bar();
  if (!bar) return;
  const std::vector<BuffInfo> buffs = MainMenuBar_GetBuffListInfo();
  // The list can hold the entry for the golden age although no such bonus is active. That entry is
  // not counted: three entries including it give 2.
  const bool noGoldenAge = MainMenuBar_GetGoldenAgeBuffList().empty() &&
                           std::ranges::find(buffs, BUFF_TYPE_GOLDEN_AGE_SHOW, &BuffInfo::BuffType) != buffs.end();
  const int64_t count = std::ssize(buffs) - noGoldenAge;
  const Node button = UI_GetNode(bar, kBonuses);
  Show(button, "Red", count > 0);
  Write(button, "Count", std::to_string(count));
  // Bonuses without an end have no positive endTime and are sorted last. Of the ends 0, 500 and
  // 300, the smallest is thus 300 and not 0.
  const auto end = [](const BuffInfo& buff) { return buff.endTime > 0 ? buff.endTime : INT64_MAX; };
  const auto first = std::ranges::min_element(buffs, {}, end);
  // If no bonus has an end, min_element still returns one of them, so its endTime needs this
  // check.
  const bool ends = first != buffs.end() && first->endTime > 0;
  Button(button).loadTextureNormal(ends && !first->icon.empty() ? first->icon : "ui_button_BuffEntrance.png");
  for (const char* part : {"TimeBack", "TimeLeft"}) Show(button, part, ends);
  if (!ends) return;
  UI_ShowPeriod(button, 0, first->endTime, {}, Event_SeaPVP_Mainmenubar_RefreshBuffRedPoint);
  // BlinkBonusTime reads this as the remaining time from which the label blinks.
  UI_GetNode(button, "TimeLeft").setIntUserData(first->blinkSeconds);
}

void Event_SeaPVP_Mainmenubar_RefreshBottom() {
  const Page bar = Bar();
  if (!bar) return;
  // Also called when only the mails change, so it reads all its counts anew and needs no battle
  // data.
  const int unread = Mail_Main_List_GetShareCacheTotalUnreadCount();
  Show(UI_GetNode(bar, kPrivateChat), "Red", Chat_Helper_GetChatChannelNewMessageNum(CHAT_CHANNEL_TYPE_PRIVATE) > 0);
  Show(UI_GetNode(bar, kHospital), "Red", GetAccountData().GetRepairInfo().GetRepairLen() > 0);
  Show(UI_GetNode(bar, kReports), "Red", unread > 0);
  Write(bar, "NewReports", std::to_string(unread));
}

void Event_SeaPVP_Mainmenubar_PushNotify(const std::vector<SeaNews>& news) {
  const Page bar = Bar();
  if (!bar) return;
  const ListView list = UI_GetListView(bar, "News");
  // An empty argument means a rebuild from the stored news, anything else is appended. The handler
  // of SEA_STAT_NTF returns early on an empty message, which would otherwise clear the list.
  if (news.empty()) list.removeAllItems();
  for (const SeaNews& entry : news.empty() ? g_seaBattle.news : news) NewsRow(bar, entry);
  // The newest entries are at the end.
  list.jumpToBottom();
}

MODULE(Events, SeaPVP_Mainmenubar) {
  Frame_On(FramePlace::SeaBattle, 1001, [](double) {
    // The server decides, not the page: away from the battle the same handler keeps the shortcut
    // in the normal menu bar up to date.
    Util_IsOnSeaBattleServer() ? Event_SeaPVP_Mainmenubar_Update() : MainMenuBar_RefreshSeaPVPShortCut();
  });
  Logout_OnCleanUp(LogoutPlace::Event_SeaPVP_Mainmenubar, Event_SeaPVP_Mainmenubar_PerClear);
}
