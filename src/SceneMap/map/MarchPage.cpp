// The page of an army: its owner, purpose, target, arrival time and commands.
#include "SceneMap/map/MarchPage.h"
#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/Progress.h"
#include "SceneMap/map/GameLevel.h"
#include "SceneMap/tile/TilePages.h"
#include "Titan/Roster.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "gamestate/WorldMapState.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "outside/Mail.h"
#include "outside/MainMenuBar.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"

using zgame::ZGProperty;

namespace {
constexpr char kPage[] = "UI/WildMapTroopInfo";
constexpr int kTitanGuide = 38;

// Two IDs are needed: the army ID finds the army on the map again, and the march ID tells whether
// a refresh concerns this page. Closing the page leaves both in place, so code that uses them must
// first check that the page is open.
struct State {
  int m_nFocusArmyID = 0, m_nFocusArmyMarchID = 0;  // the army of the open page
} state;

// Returns the march of an army. Empty for the ball of the football event, which also moves as an army.
ZGProperty MarchOf(int armyID) {
  // Both conditions are needed to recognise the ball: the robot's user ID and an occupying march.
  // The empty result makes callers treat the ball as if there were no march, so it gets no page.
  const ZGProperty march = GetActorManager().FindArmyByUniID(armyID).GetArmyData().GetSubParam();
  const bool ball = march.GetInt("MarchType") == MARCH_OCCUPY && march.GetInt64("UserID") == FOOTBALL_ROBOT_UID;
  return ball ? ZGProperty() : march;
}

// Decides both the text of the purpose and which buttons appear. A new kind of returning march
// must be added here, or its page would offer a recall.
bool IsReturnMarch(int type) {
  return type == MARCH_OCCUPY_BACK || type == MARCH_REINFORCE_BACK || type == MARCH_SCOUT_BACK ||
         type == MARCH_SEND_RES_BACK;
}
std::string OwnerOf(const ZGProperty& march) {
  const int64_t user = march.GetInt64("UserID");
  // The invaders' user IDs get the event's name just on occupying marches. With another march
  // type, the name in the march itself is shown.
  const bool invader = user == PERSIAN_INVASION_UID || user == PERSIAN_INVASOION_ELITE_UID;
  const bool named = march.GetInt("MarchType") != MARCH_OCCUPY || !invader;
  return FullName(named ? march.GetString("Name") : GetGameTextChar("LC_EVENT_Persian_Invasion_open"),
                  march.GetString("Abbr"), 0);
}

void ShowLeader(const Page& page, const ZGProperty& march) {
  const ImageView icon = UI_GetImageView(page, "Icon");
  const bool titan = march.GetInt("SubType") == ATK_TITAN_MARCH_SUBTYPE;
  // The row stays empty for marches that are not a titan's, and also if the table lacks this
  // titan. Both cases then fall back to the owner's name and to the scouting icon or the avatar.
  const zgame::DataRow row = titan ? GetGameData(DataFileTitanBase, march.GetInt("MarchExtParam")) : zgame::DataRow();
  Write(page, "Title", row ? GetGameTextChar(row.GetChar("Name")) : OwnerOf(march));
  if (row) return icon.loadTexture(row.GetChar("Titan_Icon"));
  if (march.GetInt("MarchType") == MARCH_SCOUT) return icon.loadTexture("icon_Scouting.png");
  CommUIFunc_SetPlayerAvatar(march.GetInt64("UserID"), march.GetInt("Icon"), march.GetString("Avatar"), icon);
}

void CancelRally() {
  Packet_Cmd(RALLY_CANCEL_REQ);
  GameLevel_MapArmyDetailClose();
}
void Recall(int marchID, int type) {
  // A rally is cancelled as a whole after a question, without an item. Other marches go to the
  // recall item box, which needs the march ID.
  if (type != MARCH_RALLY) return TroopProgList_OpenRecallItemMessageBox(marchID);
  MessageBox_Ask(GetGameTextChar("LC_POPBOX_Confirm_RallyCancel"), "LC_COMMON_Warning", "LC_COMMON_Ok", CancelRally);
}
void OpenTitan(int titanID) {
  // While the titan guide runs, the army page is closed before the titan's page opens. Otherwise
  // it is left as it is.
  if (Cinematic_Guide_IsGuideRunning(kTitanGuide)) GameLevel_MapArmyDetailClose();
  Titan_OpenDetailPageByID(titanID);
}

// The buttons depend on the owner and the direction. An own march on its way out shows Recall and
// SpeedUpRight, an own returning march shows SpeedUp alone, and a foreign march shows none of the
// three. The Titan button depends on the subtype, whoever owns the march.
void ShowCommands(const Page& page, const ZGProperty& march) {
  const int id = march.GetInt("ProgID"), type = march.GetInt("MarchType"), titanID = march.GetInt("MarchExtParam");
  const bool mine = march.GetInt64("UserID") == GetAccountData().GetPlayerUserID(), back = IsReturnMarch(type);
  const bool titan = march.GetInt("SubType") == ATK_TITAN_MARCH_SUBTYPE;
  Show(page, "Recall", mine && !back);
  Say(page, "Recall", "LC_COMMON_Recall");
  // The handlers run long after this function has returned, so they capture the IDs by value.
  OnTouch(page, "Recall", [=] { Recall(id, type); });
  for (const char* button : {"SpeedUp", "SpeedUpRight"}) {
    Say(page, button, "LC_COMMON_Speed_Up");
    OnTouch(page, button, [=] { SpeedUp_OpenSpeedUpPage(enProgType_March, id); });
  }
  Show(page, "SpeedUp", mine && back);
  Show(page, "SpeedUpRight", mine && !back);
  Show(page, "Titan", titan);
  Say(page, "Titan", "LC_COMMON_View");
  OnTouch(page, "Titan", [=] { OpenTitan(titanID); });

  const Node background = UI_GetNode(page, "Background");
  // Starts from the original size rather than the current one, because each refresh paints the
  // page again and would otherwise shrink it further. With an original height of 400 and a button
  // height of 60, a foreign army without a titan gets 340 after every refresh.
  const Size full = background.GetOrigSize();
  const double unused = mine || titan ? 0 : UI_GetNode(page, "Recall").getContentSize().height;
  background.setContentSize(full.width, full.height - unused);
}

void Paint(const Page& page, const ZGProperty& march) {
  const std::string x = std::to_string(march.GetInt("EndTilePosX")), y = std::to_string(march.GetInt("EndTilePosY"));
  ShowLeader(page, march);
  Say(page, "Kind", GameLevel_GetMarchKind(march.GetInt("MarchType")));
  Write(page, "Position", "(X:" + x + " Y:" + y + ")");
  Say(page, "TimeTitle", "LC_COMMON_Marching1");
  // The button carries its destination as x#y#server, for example 120#340#7, with the server in
  // view as the last part.
  UI_GetNode(page, "GoTo").setStringUserData(x + "#" + y + "#" + std::to_string(GetAccountData().GetCurrentViewServerID()));
  Say(page, "GoTo", "LC_EVENT_FreeGoTo");
  OnTouch(page, "GoTo", Mail_Main_List_EventGoTo);
  OnTouch(page, "Back", GameLevel_MapArmyDetailClose);
  ShowCommands(page, march);
  // The close function is handed over as the callback of the period, so that the page goes away
  // when the march arrives.
  UI_ShowPeriod(page, march.GetInt64("ProgStart"), march.GetInt64("ProgEnd"), {}, GameLevel_MapArmyDetailClose);
}
}  // namespace

const char* GameLevel_GetMarchKind(int marchType) {
  // Returning marches are sorted out first and share one text. Kinds without a case of their own,
  // such as MARCH_OCCUPY, get the general marching text.
  if (IsReturnMarch(marchType)) return "LC_COMMON_Returning";
  switch (marchType) {
    case MARCH_SCOUT: return "LC_MAP_Map_act_scout";
    case MARCH_RALLY: return "LC_COMMON_Rally";
    case MARCH_RALLY_REINFORCE: return "LC_MAP_Joining_Rally";
    default: return "LC_COMMON_Marching1";
  }
}

void GameLevel_OpenMapArmyDetail(int armyID) {
  if (armyID <= 0) return;
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) return GameLevel_OpenMapArmyDetailInner(armyID);
  MainMenuBar_SwitchToWMState();
  // Just the army ID is kept until the map is entered. The march is looked up then, so an army
  // that has disappeared in the meantime opens no page.
  gamestate_worldmapstate_SetEnterFunc([=] { GameLevel_OpenMapArmyDetailInner(armyID); });
}

void GameLevel_OpenMapArmyDetailInner(int armyID) {
  const ZGProperty march = MarchOf(armyID);
  const bool walks = GetActorManager().FindArmyByUniID(armyID).IsCurrentActionAt(enActionState_Move);
  // These checks come before anything is closed, so a refused call leaves the player's open pages
  // alone. An army that stands still gets no page, although GameLevel_RefreshMapArmyDetail keeps
  // updating one that is already open.
  if (Util_IsOnSeaBattleServer() || !march || !walks) return;
  TilePages_Close();
  const Page page = UI_OpenAnew(kPage);
  if (!page) return;
  state = {armyID, march.GetInt("ProgID")};
  // Army ID 0 ends the following. Tying this to the closing of the page releases the camera
  // whether the player closes it or the march ends.
  UI_SetCloseListener(page, [] { GameLevel_SetWildLevelCameraFollowArmyID(0); });
  GameLevel_SetWildLevelCameraFollowArmyID(armyID);
  Paint(page, march);
}

// Also refreshes the page if the army has stopped in front of its target, because it can still be recalled then.
void GameLevel_RefreshMapArmyDetail(const Page& given, int marchID) {
  const Page page = given ? given : UI_GetPageLayerByName(kPage);
  if (!page || marchID != state.m_nFocusArmyMarchID) return;
  // If the army no longer has a march, the page keeps what was painted last.
  if (const ZGProperty march = MarchOf(state.m_nFocusArmyID)) Paint(page, march);
}

void GameLevel_MapArmyDetailClose() { UI_ClosePageLayerByName(kPage); }

MODULE(Maps, MarchPage) { state = {}; }
