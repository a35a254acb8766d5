/*
 * Keeps the host's progress records in step with the server's march messages. AddMarch fills a new
 * or existing record, hands it to the store for the player's own marches or to the one for others,
 * and refreshes what shows them. IDs of marches that can't be shown yet wait in a set, and a timed
 * check adds their armies to the map once CheckProgCanShow allows it. The module also keeps the
 * start and end of other players' marches by ID, and reacts to the server's answers to march
 * requests.
 */
#include "ProgManager/Marches.h"

#include <map>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "Fight/FightFunction.h"
#include "Olympus/Garrison.h"
#include "SceneMap/map/MarchPage.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "core/CommonAck.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Text.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Audio.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "host/calls.h"
#include "outside/MainMenuBar.h"
#include "outside/Soldier.h"
#include "outside/SpeedUp.h"
#include "outside/Union.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"

using zgame::CArmy;
using zgame::CFightUserData;
using zgame::CWildMapBuilding;
using zgame::ZGProperty;

namespace {
constexpr int64_t kShownEarly = 500;  // in ms: how long before its start a march can be shown

// Lives from one message to the next. The MODULE block replaces it as a whole, so neither times
// nor hidden marches are left over from before.
struct State {
  std::map<int, MarchTimes> m_otherMarches;
  std::set<int> m_hidden;  // IDs of marches that can't be shown yet
} state;

// The subtype counts only together with the march type: the same number under another march type
// doesn't make a ship.
bool IsShip(const protocol::MarchNtfInfo& message) {
  return message.simplemarch().marchtype() == MARCH_OCCUPY &&
         (message.subtype() == SEA_PVP_MOVE || message.subtype() == SEA_PVP_BOX_SEARCH);
}

// A ship counts as a single soldier, whatever it carries.
CFightUserData CreateArmy(const protocol::MarchNtfInfo& message) {
  if (!IsShip(message)) return FightFunction_CreateArmyData(message.troops());
  google::protobuf::RepeatedPtrField<protocol::ProFightTroop> ship;
  protocol::ProFightTroop& troop = *ship.Add();
  troop.set_warriorresid(4);
  troop.set_attacktype(1);
  troop.set_totalcount(1);
  return FightFunction_CreateArmyData(ship);
}

// Runs for each message, so an existing record gets the new times and destination too. What is set
// only once, such as the type, the ID and the lists of heroes and titans, is in AddMarch.
void SetFields(ZGProperty fields, const protocol::MarchNtfInfo& message) {
  const protocol::SimpleMarch& march = message.simplemarch();
  fields.SetInt64("ProgStart", march.progstart());
  fields.SetInt64("ProgEnd", march.progend());
  fields.SetInt("MarchType", march.marchtype());
  fields.SetInt("SrcTilePosX", march.srcpos().xpos());
  fields.SetInt("SrcTilePosY", march.srcpos().ypos());
  fields.SetInt("EndTilePosX", message.dstx());
  fields.SetInt("EndTilePosY", message.dsty());
  fields.SetInt("DstTileType", message.dsttiletype());
  fields.SetInt("OccupyType", message.occupytype());
  fields.SetInt("SubType", message.subtype());
  fields.SetInt("MarchFlag", message.marchflag());
  fields.SetInt64("UserID", march.userid());
  fields.SetInt("ArmyID", message.mapgroupid());
  fields.SetBoolean("CanEnter", message.canenter());
  // The fight is at the destination, so these are the same values as in EndTilePosX and
  // EndTilePosY.
  fields.SetInt("FightTilePosX", message.dstx());
  fields.SetInt("FightTilePosY", message.dsty());
  fields.SetInt("HomeServerID", message.homeserverid());
  fields.SetString("DstName", message.dstname());
  fields.SetInt("Icon", message.icon());
  fields.SetString("Avatar", message.avatar());
  fields.SetString("Name", message.name());
  fields.SetString("Abbr", message.abbr());
  fields.SetInt("DstTargetType", message.targettype());
  fields.SetInt("LocationServerID", message.locationserverid());
  fields.SetInt("MarchExtParam", message.extparam());
  fields.SetInt("MidX", message.pos().xpos());
  fields.SetInt("MidY", message.pos().ypos());
  fields.SetInt("TileLevel", message.tilelevel());
  // If the message has no alliance ID, the record keeps the one it had.
  if (message.has_allianceid()) fields.SetInt("AllianceID", message.allianceid());
  // Only the first hero and the first titan are stored here, or -1 if there is none. The full
  // lists go to AddHeroes and AddTitans.
  fields.SetInt("HeroID", message.herolist_size() ? message.herolist(0).heroid() : -1);
  fields.SetInt("TitanID", message.titanlist_size() ? message.titanlist(0).id() : -1);
}

// Prevents the map from removing the monster that the player's army is going to attack.
void KeepMonster(int x, int y) {
  CWildMapBuilding target = GetActorManager().FindWildMapBuildingByTilePos(x, y);
  const int type = target.GetType();
  if (type == enActorType_WildGroupWarrior || type == enActorType_WildSingleWarrior) target.SetWillNotRemove(true);
}

// Adds or updates the record of one march. The flag selects both the store that is searched and
// the one that is written; if they differed, an update would not find the record and would create
// a second one.
bool AddMarch(const protocol::MarchNtfInfo& message, bool own) {
  const int id = message.simplemarch().marchid();
  zgame::Log("March ID : " + std::to_string(id));
  CFightUserData march =
      own ? CFightUserData(GetProgManager().GetProgData(enProgType_March, id)) : GetProgManager().GetOtherMarchProgObj(id);
  const bool isNew = !march;
  // The army is built from the first message about a march. Later messages change only the fields
  // in SetFields, not the troops.
  if (isNew) {
    march = CreateArmy(message);
    march.GetSubParam().SetInt("ProgType", enProgType_March);
    march.GetSubParam().SetInt("ProgID", id);
    march.GetSubParam().SetBoolean("IsPrivilege", message.isprivilege());
  }
  SetFields(march.GetSubParam(), message);
  if (isNew) {
    AddHeroes(march, message.herolist());
    AddTitans(march, message.titanlist(), "TitanStartLevel");
  }
  // Runs for a record that was found as well, unlike Queue::Store in Queues.cpp, which adds only
  // new ones.
  own ? GetProgManager().AddProgData(march) : GetProgManager().AddOtherMarchData(march);
  if (isNew && own) KeepMonster(message.dstx(), message.dsty());
  if (own) {
    MainMenu_RefreshMarchProgressBar();
    SpeedUp_UpdateData();
  }
  GameLevel_RefreshMapArmyDetail({}, id);
  return true;
}
}  // namespace

// The user ID in the march decides whether it is the player's own.
bool AddMarchProgByNet(const protocol::MarchNtfInfo& message) {
  return AddMarch(message, message.simplemarch().userid() == GetAccountData().GetInt64Param(Account::ID));
}
bool AddShownMarch(const protocol::MarchNtfInfo& message) { return AddMarch(message, false); }

// Records of other types can be shown at once. A march is held back if it has the slave subtype,
// if it starts too far in the future, or if its army on the map reports this march as cached.
bool CheckProgCanShow(const zgame::CZGBaseData& record) {
  if (!record) return false;
  const ZGProperty fields = record.GetSubParam();
  if (fields.GetInt("ProgType") != enProgType_March) return true;
  if (fields.GetInt("SubType") == ATK_MARCH_SUBTYPE_SLAVE) return false;
  // With a ProgStart of 10000 the march is held back until the server time is 9500; at exactly
  // 9500 the sum is no longer smaller.
  if (GetCurrServerTime() + kShownEarly < fields.GetInt64("ProgStart")) return false;
  return !GetActorManager().FindArmyByUniID(fields.GetInt("ArmyID")).CheckThisMarchIsCached(fields.GetInt("ProgID"));
}

void ProgManager_AddUnshowMarch(int marchID) { state.m_hidden.insert(marchID); }

// Tries each hidden march again. The lists are refreshed once at the end, however many marches
// have appeared, and not at all if none has.
void ProgManager_UpdateCheckMarchProg() {
  bool refresh = false;
  std::erase_if(state.m_hidden, [&refresh](int id) {
    const CFightUserData march = GetProgManager().GetMarch(id);
    // A march without a record is gone, so its ID is dropped. One that exists but can't be shown
    // yet stays in the set for the next check.
    if (!CheckProgCanShow(march)) return !march;
    GetProgManager().AddMarchArmyInWildMap(march);
    // The value of the assignment is true, so this also removes the ID from the set and the army
    // is added only once.
    return refresh = true;
  });
  if (!refresh) return;
  MainMenu_RefreshMarchProgressBar();
  TroopProgList_RefreshInfoPage();
}

// A second call for the same march replaces its times.
void ProgManager_AddUpdateOtherMarchProg(int marchID, int64_t start, int64_t end) {
  state.m_otherMarches[marchID] = {start, end};
}

// The pages of the garrison and of rallies have newer data than this module.
std::optional<MarchTimes> ProgManager_GetOtherMarchDataByID(int marchID) {
  if (auto garrison = Olympus_Garrison_GetMarchProgData(marchID)) return garrison;
  if (auto rally = union_rally_GetMarchProgData(marchID)) return rally;
  const auto found = state.m_otherMarches.find(marchID);
  return found == state.m_otherMarches.end() ? std::nullopt : std::optional(found->second);
}

void ProgManager_ClearOtherMarchProgData() { state.m_otherMarches.clear(); }

namespace {
// Returns true only for what it has dealt with: success, and the refusal to move a ship again.
// Other codes give false.
bool OnMarch(const protocol::CommonAckInfo& answer) {
  if (answer.code() == ErrorCode::ERROR_SEA_PVP_MOVING) {
    Tip("LC_EVENT_Sea_MovingAgain_tips");
    return true;
  }
  if (answer.code() != 0) return false;
  if (answer.type() == SEND_TYPE_REINFORCE + kSendTypes) Tip("LC_COMMON_REINFORCE_gotitle");
  // Only the normal scout has a sound of its own. Reinforcements get the sound of sent troops in
  // addition to their tip.
  zgame::PlayEffect(answer.type() == SEND_TYPE_NORMAL_SCOUT + kSendTypes ? "Sfx_Scout.ogg" : "UI_Sending_Troops.ogg");
  return true;
}

void OfferToFindLostMarches(const protocol::CommonAckInfo& answer, const std::string&) {
  MessageBox_CreateOneWithType(MSG_SEP_TYPE_INVALID_MARCH, GetGameTextChar(answer.msg()),
                               GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"));
}

// Returns true after a failure too, since the tip has already told the player about it.
bool OnLostMarch(const protocol::CommonAckInfo& answer) {
  Answered();
  Tip(answer.code() == 0 ? "LC_OTHER_Find_Miss_Units3" : "LC_OTHER_Find_Miss_Units2");
  return true;
}
}  // namespace

MODULE(Maps, Marches) {
  state = {};
  Frame_On(FramePlace::Marches, 500, [](double) { ProgManager_UpdateCheckMarchProg(); });
  Ack_On(MARCH_REQ, OnMarch);
  Ack_On(REMOVE_MY_INVALID_MARCH_GROUP_REQ, OnLostMarch);
  // These four refusals share one message box, which shows the text that the answer names.
  for (const int code : {ErrorCode::RELOCATE_COND_EXIST_MAPGROUP, ErrorCode::RELOCATE_COND_EXIST_MARCH,
                         ErrorCode::RELOCATE_COND_RALLY_LIMIT, ErrorCode::MARCH_PROG_LIMIT})
    Refusal_On(code, OfferToFindLostMarches);
}
