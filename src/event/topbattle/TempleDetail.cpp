/*
 * Opens the main page of a temple and its page of honours, and tells the other temple pages which
 * temple is meant. Opening stores the tile and sequence ID and then requests the detail; the
 * answer is stored and opens the page if it was awaited. TopTemple_Kind, TopTemple_Detail and
 * TopTemple_Place read this shared state, so the award, title and history pages follow the temple
 * chosen last. The kind is worked out from the tile and changes at once, whereas the detail stays
 * that of the earlier temple until the new answer arrives.
 */
#include "event/topbattle/TempleDetail.h"

#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/Temples.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "event/topbattle/TempleKind.h"
#include "host/ActorManger.h"
#include "outside/Mail.h"
#include "outside/UserOption.h"

using protocol::TopBattleTempleDetailAck;

namespace {
constexpr char kPage[] = "UI/Event_Peakwar_mainmenubar", kHonour[] = "UI/TopBattle_Lord_Honour";

// The tile decides the kind and the place, and the sequence ID finds the building on the map. They
// describe the same temple and have to be set together.
struct State {
  zgame::Tile m_tile;
  int m_sequenceID = 0;
  Held<TopBattleTempleDetailAck> m_detail;
  Wanted m_wanted;
} state;

// Returns the data for the pages of the final temple, or the data that all other temples share.
constexpr TempleKind KindOf(bool final) {
  // Taking the arguments by value turns string literals of different lengths into plain pointers,
  // so one lambda can choose between texts as well as IDs and colours. For example,
  // KindOf(true).title is OVERLOARD_FINAL_TITLE_ID.
  const auto either = [final](auto temple, auto finalTemple) { return final ? finalTemple : temple; };
  return {
      .title = either(OVERLOARD_TITLE_ID, OVERLOARD_FINAL_TITLE_ID),
      .event = either(SERVER_EVENT_TOP_BATTLE_TEMPLE, SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE),
      .askDetail = either(TOP_BATTLE_GET_TEMPLE_DETAIL_REQ, TOP_BATTLE_FINAL_GET_TEMPLE_DETAIL_REQ),
      .askTitles = either(TOP_BATTLE_GET_OVERLOARD_TITLE_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_TITLE_REQ),
      .askHistory = either(TOP_BATTLE_GET_OVERLOARD_HISTORY_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_HISTORY_REQ),
      .askServers = either(TOP_BATTLE_GET_OVERLOARD_SERVER_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_SERVER_REQ),
      .askAwards = either(TOP_BATTLE_GET_OVERLOARD_AWARD_REQ, TOP_BATTLE_FINAL_GET_OVERLOARD_AWARD_REQ),
      .honour = either("LC_TopBattlefield_temple_button1", "LC_TopBattlefield_Godlord_event_text10"),
      .honourText = either("LC_TopBattlefield_temple_button1_text1", "LC_TopBattlefield_Godlord_event_text11"),
      .titles = either("LC_TopBattlefield_temple_button2", "LC_TopBattlefield_Godlord_event_text4"),
      .history = either("LC_TopBattlefield_temple_button3", "LC_TopBattlefield_Godlord_event_text3"),
      .lord = either("LC_TopBattlefield_temple_button1_text2", "LC_TopBattlefield_Godlord_event_text5"),
      .servers = either("LC_TopBattlefield_temple_button4", "LC_TopBattlefield_Godlord_event_text20"),
      .awards = either("LC_TopBattlefield_temple_button5", "LC_TopBattlefield_Godlord_event_text2"),
      .awardsHelp = either("LC_TopBattlefield_temple_help5", "LC_TopBattlefield_God_temple_help"),
      .honourPicture = either("ui_icon_fragment_monster13.png", "ui_button_Wonderfight.png"),
      .badge = either("icon_wonderRune_31.png", "icon_wonderRune_50.png"),
      .awardsPicture = either("icon_box25.png", "icon_box_Wonder.png"),
      .background = either("ui_OBG.png", "ui_OBG_2.png"),
      .frame = either("ui_sign_headCrown.png", "ui_headFrame_61.png"),
      .upperBand = either(Color{214, 153, 93}, Color{190, 67, 67}),
      .lowerBand = either(Color{133, 77, 31}, Color{99, 11, 11}),
  };
}
// Both sets are built at compile time and last as long as the program, so the pages can keep
// references to them in their touch handlers.
constexpr TempleKind kTemple = KindOf(false), kFinalTemple = KindOf(true);

void ShowState() {
  // The page and the building are looked up anew each time, because this function also runs as a
  // timer callback, when the page may be closed or the building no longer loaded.
  const Page page = UI_GetPageLayerByName(kPage);
  const zgame::CWildMapBuilding temple = GetActorManager().GetWildMapBuildingBySequnceId(state.m_sequenceID);
  if (!page || !temple) return;
  const CityState war = TopBattleState(temple);
  UI_GetImageView(page, "StateSign").loadTexture(war.sign);
  Say(page, "State", war.text);
  Show(page, "TimeLeft", war.end > GetCurrServerTime());
  // The function passes itself as the callback, so the end of one state paints the next and starts
  // its countdown.
  UI_ShowPeriod(page, 0, war.end, {}, ShowState);
}

void ShowHolder(const Page& page) {
  const TopBattleTempleDetailAck& temple = *state.m_detail;
  const protocol::TilePos& city = temple.occupypos();
  const int64_t holder = temple.occupyuid();
  const std::string x = std::to_string(city.xpos()), y = std::to_string(city.ypos()),
                    server = std::to_string(city.serverid());
  const ImageView portrait = UI_GetImageView(page, "Portrait");
  // The empty head is loaded first, so that a temple without a holder does not keep the portrait
  // of an earlier one.
  portrait.loadTexture("ui_icon_headNone.png");
  if (holder > 0) CommUIFunc_SetPlayerAvatar(holder, temple.occupyicon(), temple.occupyavatar(), portrait);
  Write(page, "Holder", holder > 0 ? temple.occupyname() : "");
  Write(page, "Place", "[#:" + server + " X:" + x + " Y:" + y + "]");
  Show(page, "Place", holder > 0);
  Show(page, "GoTo", holder > 0);
  // The touch handler reads its target from this string. For X 12, Y 34 on server 5 it is
  // "12#34#5", with the server last, although the visible text names the server first.
  UI_GetNode(page, "GoTo").setStringUserData(x + "#" + y + "#" + server);
  OnTouch(page, "GoTo", Mail_Main_List_EventGoTo);
  // The button works without a holder too, but then the touch does nothing.
  OnTouch(page, "Info", [holder] {
    if (holder > 0) UserOption_PlayerInfo_Request(holder);
  });
  // The crown frame and badge need both a holder and the overlord flag; a holder alone is not
  // enough.
  for (const char* control : {"Frame", "Badge"}) Show(page, control, holder > 0 && temple.isoverloard());
}

void ShowLook(const Page& page, const TempleKind& kind) {
  const std::pair<const char*, std::string_view> texts[] = {
      {"Honour", kind.honour}, {"Titles", kind.titles}, {"History", kind.history}, {"Awards", kind.awards}};
  // The badge picture is used twice, on the button for the titles and beside the holder, so the
  // two always match.
  const std::pair<const char*, std::string_view> pictures[] = {
      {"Background", kind.background}, {"HonourPicture", kind.honourPicture}, {"TitlesPicture", kind.badge},
      {"Badge", kind.badge},           {"AwardsPicture", kind.awardsPicture}, {"Frame", kind.frame}};
  for (const auto& [control, text] : texts) Say(page, control, text);
  for (const auto& [control, picture] : pictures) UI_GetImageView(page, control).loadTexture(picture);
  UI_GetNode(page, "UpperBand").setColor(kind.upperBand);
  UI_GetNode(page, "LowerBand").setColor(kind.lowerBand);
}
}  // namespace

// The final temple is recognised by its tile alone: both coordinates must equal kRoyalCity. Every
// other tile gets the shared set.
const TempleKind& TopTemple_Kind() { return state.m_tile == zgame::Tile{kRoyalCity, kRoyalCity} ? kFinalTemple : kTemple; }
// This may be called only after a detail has arrived, since the stored answer is dereferenced
// without a check.
const TopBattleTempleDetailAck& TopTemple_Detail() { return *state.m_detail; }
protocol::TilePos TopTemple_Place() {
  protocol::TilePos place;
  // The server is that of the top battle, not the player's own, because the tile belongs to the
  // battle's map.
  place.set_serverid(Util_GetTopBattleServerID());
  place.set_xpos(state.m_tile.x);
  place.set_ypos(state.m_tile.y);
  return place;
}

void TopBattle_PopMenuDetail_OpenPage(int x, int y, int sequenceID) {
  // The tile must be set before the request, as TopTemple_Kind reads it to choose the request ID.
  state.m_tile = {x, y};
  state.m_sequenceID = sequenceID;
  TopTemple_Ask<protocol::TopBattleTempleDetailReq>(TopTemple_Kind().askDetail, state.m_wanted);
}

void TopBattle_PopMenuDetail_OnDetailInfoAck(Held<TopBattleTempleDetailAck> temple) {
  state.m_detail = temple;
  // An answer that was not awaited only refreshes the data for pages that are opened later.
  if (Answered(state.m_wanted)) TopBattle_PopMenuDetail_OpenPageInner();
}
void TopBattle_PopFinalMenuDetail_OnDetailInfoAck(Held<TopBattleTempleDetailAck> temple) {
  // No separate handling is needed for the final temple, because the page takes its kind from the
  // tile.
  TopBattle_PopMenuDetail_OnDetailInfoAck(temple);
}

void TopBattle_PopMenuDetail_OpenPageInner() {
  const zgame::DataRow title = GetGameData(DataFileTitle, TopTemple_Kind().title);
  const zgame::TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(state.m_tile.x, state.m_tile.y);
  // No page opens if the detail, the title's data, the temple's map data or the building itself is
  // missing.
  if (!state.m_detail || !title || !info || !GetActorManager().GetWildMapBuildingBySequnceId(state.m_sequenceID)) return;
  const Page page = UI_OpenFullPage(kPage, info.GetNameStr());
  Say(page, "LordTitle", title.GetChar("Name_LC"));
  ShowLook(page, TopTemple_Kind());
  ShowHolder(page);
  // ShowState finds the page by name, so it can run only after the page has been opened.
  ShowState();
  UI_LastingEffect(UI_GetNode(page, "Frame"), "UI_wangcheng_touxiang.bin");
  UI_LastingEffect(UI_GetNode(page, "Light"), "wangcheng_touxiang_light.bin");
  // The honours are part of the detail and open at once; the other three buttons first send a
  // request of their own.
  OnTouch(page, "Honour", TopBattle_PopMenuDetail_OpenFunc1);
  OnTouch(page, "Titles", TopTemple_AskTitles);
  OnTouch(page, "History", TopTemple_AskHistory);
  OnTouch(page, "Awards", TopTemple_AskAwards);
}

void TopBattle_PopMenuDetail_OpenFunc1() {
  constexpr int kPlaces = 3;
  if (!state.m_detail) return;
  const TempleKind& kind = TopTemple_Kind();
  const ItemList items = state.m_detail->awarditem();
  const Page page = UI_OpenFullPage(kHonour, kind.honour);
  Say(page, "Text", kind.honourText);
  UI_GetImageView(page, "Background").loadTexture(kind.background);
  for (int i = 0; i < kPlaces; ++i) {
    const Node place = UI_GetNode(page, "Honour" + std::to_string(i + 1));
    // The three places are shown together or not at all: two items hide all of them, and of five
    // items only the first three appear.
    place.setVisible(items.size() >= kPlaces);
    if (items.size() < kPlaces) continue;
    const zgame::DataRow row = GetGameData(DataFileItem, items[i].id);
    UI_ShowItem(place, {items[i].id, 0}, {.icon = "Icon"});
    const std::string count = "x" + std::to_string(items[i].count);
    // The value is for the whole stack: an item worth 500 with a count of 3 gives 1500, with "x3"
    // beside it. The first place instead shows the item's name and count in one text and leaves
    // "Count" empty.
    const std::string value = " " + Whole(row.GetInt("INT_OpValue") * items[i].count);
    Write(place, "Value", i == 0 ? GetGameTextChar(row.GetChar("STR_LC_T")) + count : value);
    Write(place, "Count", i == 0 ? "" : count);
  }
}

MODULE(Events, TopBattleTemple) {
  state = {};
  HANDLE(TOP_BATTLE_GET_TEMPLE_DETAIL_ACK, TopBattle_PopMenuDetail_OnDetailInfoAck);
  HANDLE(TOP_BATTLE_FINAL_GET_TEMPLE_DETAIL_ACK, TopBattle_PopFinalMenuDetail_OnDetailInfoAck);
}
