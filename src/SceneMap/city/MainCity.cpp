/*
 * Keeps the actors of the city scene in step with the account data. maincity_setCityBuildings
 * fills the scene with buildings, sites, effects and level signs. Later changes come in for one
 * building through maincity_refreshCityDisplay, or for the whole city through the two
 * subscriptions in the module block at the end. A free place gets a site actor with ID 0, which
 * becomes the real building once the account has one there. The art gallery also stands in for the
 * statues, so their free finish is offered on the gallery's actor.
 */
#include "SceneMap/city/MainCity.h"

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Guide.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "Enum/Zorder.h"
#include "SceneMap/city/AllianceHelp.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "actor/BuildLink.h"
#include "actor/BuildingFloat.h"
#include "actor/FloatLayer.h"
#include "actor/ProgressBars.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Particle.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "outside/ArtGallery.h"
#include "outside/Soldier.h"
#include "outside/UserOption.h"
#include "protobuf/building.pb.h"

using zgame::BuildingPosInfo;
using zgame::CMainCityBuilding;
using zgame::TouchWidgetInfo;
using zgame::ZGProperty;

namespace {
constexpr int kWallsPlace = 82;
constexpr double kBubbleSeconds = 1;  // interval of the bubble updates
constexpr int kCanBuildOpacity = 180;
constexpr int kControlPanelBuilding = 1000;  // widget that stores the building type of the open building menu
constexpr Point kStadium = {3137, 1255};

struct State {
  bool m_night = false;
} state;

// Returns the city scene, or an empty one while the player is elsewhere: the server sends changes of the city even then.
zgame::CGameMapLevel City() {
  const zgame::CGameMapLevel level = GetGameLogicManager().GetCurGameMapLevel();
  return level.GetMapLevelType() == zgame::GameMapLevelType_City ? level : zgame::CGameMapLevel();
}
ZGProperty Building(int id) { return GetAccountData().GetBuildingInfoById(id).GetSubParam(); }
CMainCityBuilding ArtGallery() { return GetActorManager().FindMainCityBuildingByType(MainCity_Type_ArtGallery); }

// Returns whether other buildings must not cover this building.
bool StandsInFront(int type) {
  return type == MainCity_Type_Agora || type == MainCity_Type_Dock || type == MainCity_Type_SiegeWorkshop ||
         type == MainCity_Type_Walls;
}

// Creates the actor, gives it the touch widget and the transform of its place, and adds it to the
// map. If the place or its touch widget is missing, nothing is created and the result is an empty
// building.
CMainCityBuilding AddBuildingActor(const BuildingPosInfo& place, int buildingID, int type, int showState) {
  const TouchWidgetInfo touch = GetMapManager().GetBuildingTouchWidgetInfoByPosId(place.PosID);
  if (!place || !touch) return {};
  CMainCityBuilding building = GetActorManager().CreateMainCityBuilding(buildingID, type, place.PosID, showState);
  building.SetMainCityBuildingTouchWidget(touch);
  Node node = building.GetNode();
  node.setPosition(place.position);
  node.setScale(place.scaleX, place.scaleY);
  GetActorManager().AddActorInMap(building);
  return building;
}

void maincity_createBuildingNormal(const ZGProperty& info) {
  const int type = info.GetInt("Type");
  CMainCityBuilding building = AddBuildingActor(GetMapManager().GetBuildingPosInfoByPosId(info.GetInt("Pos")),
                                                info.GetInt("ID"), type, enMainCityBuildingNormal);
  if (StandsInFront(type)) building.SetMapLayer(enMapZorder_NormalUI);
  if (type == MainCity_Type_Parterre) building.PlaySpecialParticle("city_Statue.bin");
}

// The actor gets ID 0 because the account has no building here yet. ShowCompleted or
// ShowConstruction sets the real ID on the same actor later.
void maincity_createBuildingCanBuilt(const BuildingPosInfo& place) {
  CMainCityBuilding building = AddBuildingActor(place, 0, place.BuildType, enMainCityBuildingCanBuild);
  building.SetBuildingCanBuiltEffect(kCanBuildOpacity);
  // This comparison relies on the order of the type constants: a type added before
  // MainCity_Type_Shelter also gets this layer.
  if (place.BuildType <= MainCity_Type_Shelter) building.SetMapLayer(enMapZorder_Paricle);
}

void maincity_SetNationFlagInMainCity() {
  const std::string image = userOption_Language_GetCurFlagImage();
  if (!City() || image.empty()) return;
  ImageView(City().GetNodeFromContainerByTag(enMapZorder_NormalUI, kNationFlag)).loadTexture(image);
}

void maincity_setTouchAreas() {
  for (int i = 0; i < GetMapManager().GetMCTouchAreaTouchWidgetInfoCount(); ++i)
    GetActorManager().CreateMainCityTouchArea(GetMapManager().GetMCTouchAreaTouchWidgetInfoByIndex(i));
}

// Restores the effect and the help button of each running build when the scene is filled. The
// ProgID of a build is the ID of its building, so the actors must exist before this runs.
void maincity_setBuildingEffect() {
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Build); ++i) {
    const int id = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i).GetSubParam().GetInt("ProgID");
    CMainCityBuilding building = GetActorManager().FindMainCityBuildingById(id);
    // The gallery is left out here. Its help button is set by
    // maincity_RefreshArtGalleryBuildingAllianceHelp, which maincity_setCityBuildings calls a
    // little later.
    if (!building || building.GetBuildType() == MainCity_Type_ArtGallery) continue;
    building.PlayInBuildingEffect();
    maincity_openBuildingAllianceHelp(building, enProgType_Build, building.GetUniID());
  }
}

void maincity_initFocusStadiumParticle() {
  zgame::Particle particle = GetParticleManager().CreateParticleEffect("UI_focus_stadium.bin", true);
  zgame::CZGUtils::AddInMap(particle, enMapZorder_Sky);
  particle.setPosition(kStadium);
  particle.Play();
}

void maincity_updateBubbles() {
  for (int i = 0; i < GetActorManager().GetMainCityBuildingLen(); ++i)
    MainCityBuilding_Update(GetActorManager().GetMainCityBuildingByIndex(i));
}

void StopBuildEffect(CMainCityBuilding building, bool withEffect) {
  building.StopInBuildingEffect();
  if (withEffect) building.PlayBuildingFinishEffect();
}

// Shows that a build or an upgrade is complete.
void ShowCompleted(CMainCityBuilding building, const ZGProperty& info, bool withEffects) {
  building.FinishBuildingCanBuiltEffect();
  // An actor that began as a building site still has ID 0 at this point, and lookups by ID would
  // miss it.
  building.SetUniID(info.GetInt("ID"));
  // Both states are cleared before the one refresh of the display, so the finish and the help
  // button go together.
  building.SetTopFloatState(enMainCityTopFloatFinish, false);
  building.SetTopFloatState(enMainCityTopFloatAllianceHelp, false);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
  // The running effect stops in any case, but the finishing effect is left out while the speed-up
  // page is open.
  StopBuildEffect(building, withEffects && !UI_HasPageLayer("UI/ui_SpeedUpList"));
  // A building site doesn't get this layer when it is created, so it has to be set once the
  // building is complete.
  if (StandsInFront(building.GetBuildType())) building.SetMapLayer(enMapZorder_NormalUI);
  // The library's help button also serves research. It was just cleared for the build, so it is
  // set again in case research is running.
  if (building.GetBuildType() == MainCity_Type_Library) maincity_setlibraryAllianceHelpButtonForResearch(0);
}

void ShowConstruction(CMainCityBuilding building, const ZGProperty& info, bool withEffects) {
  building.FinishBuildingCanBuiltEffect();
  // The ID must be set before the help button is opened, because GetUniID is passed on as the ID
  // of the queue.
  building.SetUniID(info.GetInt("ID"));
  if (withEffects) building.PlayInBuildingEffect();
  maincity_openBuildingAllianceHelp(building, enProgType_Build, building.GetUniID());
}

// Unlike ShowConstruction, this leaves the actor's ID alone, since a building that is upgraded
// already has one.
void ShowUpgrading(CMainCityBuilding building, bool withEffects) {
  building.FinishBuildingCanBuiltEffect();
  if (withEffects) building.PlayInBuildingEffect();
  maincity_openBuildingAllianceHelp(building, enProgType_Build, building.GetUniID());
}

// A type or level of 0 means that the table names no building here, so the requirement counts as
// met. HasItem treats an item ID or count of 0 in the same way.
bool HasBuilding(int type, int level) {
  return type == 0 || level == 0 || GetAccountData().GetBuildingInfoByTypeGreaterOrEqualLevel(type, level);
}
bool HasItem(int id, int count) {
  return id == 0 || count == 0 || GetAccountData().GetProItemById(id).GetItemCnt() >= count;
}

// Returns the ID of a building whose running build can be finished for free: the gallery or else a statue. Returns 0 if
// there is none.
int ArtGalleryBuildToFinish() {
  // Returns the first finishable build whose building type matches. It takes a plain function
  // pointer, so a lambda passed to it can't capture anything.
  const auto first = [](bool (*matches)(int type)) {
    for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_Build); ++i) {
      const ZGProperty build = GetProgManager().GetProgDataByTypeIndex(enProgType_Build, i).GetSubParam();
      if (maincity_CanFinishForFree(build) && matches(Building(build.GetInt("ProgID")).GetInt("Type")))
        return build.GetInt("ProgID");
    }
    return 0;
  };
  // The whole list is searched for the gallery before the statues get a turn. If statue 12 comes
  // before gallery 5 and both can be finished, the result is 5.
  const int gallery = first([](int type) { return type == MainCity_Type_ArtGallery; });
  return gallery ? gallery : first(&ArtGallery_CheckBuildingTypeIsStatue);
}

// Runs on every change of the buildings, even while the player is elsewhere. The check matters for
// maincity_RefreshFinishOfArtGalleryBuilding, which doesn't test for the city itself.
void RefreshBuildings() {
  if (!City()) return;
  maincity_refreshBuildingCanBuild();
  maincity_refreshBuildingLvSignInfo();
  maincity_RefreshFinishOfArtGalleryBuilding();
  maincity_RefreshArtGalleryBuildingAllianceHelp();
}

// The button on the gallery may stand for the build of a statue, so the building to finish is
// looked up at the touch instead of using the gallery's own ID.
void maincity_touchFreeFinish(const CMainCityBuilding& building) {
  if (building.GetBuildType() == MainCity_Type_ArtGallery) return maincity_CallFinishOfArtGalleryBuilding();
  maincity_FinishForFree(building.GetUniID());
}
}  // namespace

// The actors come first, because the effects, help buttons and level signs below find them by ID,
// type or place. An account entry with any other status gets no actor.
void maincity_setCityBuildings() {
  for (int i = 0; i < GetAccountData().GetBuildingInfoLen(); ++i) {
    const ZGProperty info = GetAccountData().GetBuildingInfoByIndex(i).GetSubParam();
    const int status = info.GetInt("Status");
    if (status == BSTATUS_NORMAL || status == BSTATUS_BUILD || status == BSTATUS_UPGRADE)
      maincity_createBuildingNormal(info);
  }
  maincity_SetNationFlagInMainCity();
  maincity_setTouchAreas();
  maincity_setBuildingEffect();
  maincity_setlibraryAllianceHelpButtonForResearch(0);
  maincity_RefreshArtGalleryBuildingAllianceHelp();
  maincity_refreshBuildingCanBuild();
  maincity_refreshBuildingLvSignInfo();
  maincity_initFocusStadiumParticle();
  MainCityBuilding_RefreshProgress();
  City().GetRootNode().runAction(zgame::Every(kBubbleSeconds, maincity_updateBubbles));
  City().SetSortScrollViewContainer();
}

// Only the touch areas 1 to 4 open the soldier overview; a touch on another one does nothing.
void maincity_clickTouchAreaObj(int posID) {
  if (posID >= 1 && posID <= 4) Soldier_Overview_EventOpen();
}

// Goes through the places without a building in the account and shows a site where level 1 can be
// built. A site that no longer qualifies is hidden, not removed, so it can be shown again later.
void maincity_refreshBuildingCanBuild() {
  if (!City()) return;
  for (int i = 0; i < GetMapManager().GetBuildingPosInfoCount(); ++i) {
    const BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByIndex(i);
    if (GetAccountData().GetBuildingInfoByPosId(place.PosID)) continue;
    const int condition = maincity_checkBuildingCanBuildOrLvUp(place.BuildType, 1);
    // A missing first item doesn't hide the site, but missing resources or a missing second item
    // do. As the first unmet condition is returned, LackItem1 also tells that the needed buildings
    // and resources are there.
    const bool shown = condition == MainCity_LvUpConditionOK || condition == MainCity_LvUpConditionLackItem1;
    // The search goes by type, because a site has no ID of its own.
    if (CMainCityBuilding building = GetActorManager().FindMainCityBuildingByType(place.BuildType)) {
      building.GetNode().setVisible(shown);
    } else if (shown) {
      maincity_createBuildingCanBuilt(place);
    }
  }
}

// Checks the conditions in a fixed order and returns the first one that isn't met, so callers
// learn of one obstacle at a time. The level is the one to be reached, not the current one.
int maincity_checkBuildingCanBuildOrLvUp(int buildingType, int level) {
  const zgame::DataRow row = GetGameData(DataFileCityBuildingData, buildingType, level);
  // A level without a row in the table, such as one beyond the last, can't be built.
  if (!row) return MainCity_LvUpConditionOtherReason;
  const auto [first, second] = GetNeededBuildings(row);
  if (!HasBuilding(first.type, first.level)) return MainCity_LvUpConditionLackBuild1;
  if (!HasBuilding(second.type, second.level)) return MainCity_LvUpConditionLackBuild2;
  // An exact amount is enough: with 500 needed and 500 in stock, the check goes on to the next
  // resource.
  if (row.GetInt64("INT_FoodReq") > AccountData_GetResNumByType(RES_FOOD)) return MainCity_LvUpConditionLackFood;
  if (row.GetInt64("INT_WoodReq") > AccountData_GetResNumByType(RES_WOOD)) return MainCity_LvUpConditionLackWood;
  if (row.GetInt64("INT_IronReq") > AccountData_GetResNumByType(RES_IRON)) return MainCity_LvUpConditionLackIron;
  if (row.GetInt64("INT_CoinReq") > AccountData_GetResNumByType(RES_COIN)) return MainCity_LvUpConditionLackCoin;
  if (!HasItem(row.GetInt("INT_Item1Req"), row.GetInt("INT_Item1ReqCnt"))) return MainCity_LvUpConditionLackItem1;
  if (!HasItem(row.GetInt("INT_Item2Req"), row.GetInt("INT_Item2ReqCnt"))) return MainCity_LvUpConditionLackItem2;
  return MainCity_LvUpConditionOK;
}

// Brings one building up to date with its status in the account. The actor is found by place,
// because a site still has ID 0 when its first build starts.
void maincity_refreshCityDisplay(int buildingID, int posID, bool justRefresh) {
  const ZGProperty info = Building(buildingID);
  if (!info || !City()) return;
  const int status = info.GetInt("Status");
  if (status != BSTATUS_NORMAL && status != BSTATUS_BUILD && status != BSTATUS_UPGRADE) return;

  const bool isStatue = ArtGallery_CheckBuildingTypeIsStatue(info.GetInt("Type"));
  CMainCityBuilding building = GetActorManager().FindMainCityBuildingByPos(posID);
  building.GetNode().setVisible(true);  // may be hidden, because the player has spent the resources on this build
  // A place without an actor gets a plain building, without the effects and buttons of the
  // branches below.
  if (!building) {
    maincity_createBuildingNormal(info);
  } else if (status == BSTATUS_NORMAL) {
    ShowCompleted(building, info, !justRefresh);
  } else if (status == BSTATUS_BUILD) {
    ShowConstruction(building, info, !justRefresh);
  } else {
    ShowUpgrading(building, !justRefresh);
  }

  if (status == BSTATUS_NORMAL) MainCityBuilding_RefreshProgress(info.GetInt("Type"));  // may show that the building is idle
  // The walls are shown when their first build completes; completing level 2 or higher doesn't
  // repeat it.
  if (status == BSTATUS_NORMAL && posID == kWallsPlace && info.GetInt("Level") == 1) City().ShowMainCityWalls();
  // The gallery shows the build effect for its statues, so it has to stop when a statue is
  // complete. The finishing effect is skipped while the gallery's own page is open.
  if (status == BSTATUS_NORMAL && isStatue)
    StopBuildEffect(ArtGallery(), !justRefresh && !UI_HasPageLayer("UI/ArtGallery_Main"));
  // The button appears on the gallery, but carries the ID of the statue that is being upgraded.
  if (status == BSTATUS_UPGRADE && isStatue) maincity_openBuildingAllianceHelp(ArtGallery(), enProgType_Build, buildingID);
  City().SetSortScrollViewContainer();
}

// Levels are read from the actors, so these must be up to date first. The colour depends on the
// resources too, which is why Resources_Changed also leads here.
void maincity_refreshBuildingLvSignInfo() {
  using namespace zgame::CZGUtils;
  if (!City()) return;
  for (int i = 0; i < GetMapManager().GetMainCityBuildLvInfoCount(); ++i) {
    const int posID = GetMapManager().GetBuildingLvInfoByIndex(i);
    Node sign = GetBuildLvNode(posID);
    const CMainCityBuilding building = GetActorManager().FindMainCityBuildingByPos(posID);
    const int level = building.GetBuildLevel(), type = building.GetBuildType();
    const bool shown =
        building.GetBuildShowState() == enMainCityBuildingNormal && type != MainCity_Type_Treater && level > 0;
    sign.setVisible(shown);
    if (!sign || !shown) continue;
    // Green needs every condition for the next level: a building at level 7 is checked against the
    // row of level 8. Here a missing first item counts as an obstacle, unlike for the building
    // sites.
    const bool canRise = maincity_checkBuildingCanBuildOrLvUp(type, level + 1) == MainCity_LvUpConditionOK;
    Show(sign, kGreenSign, canRise);
    Show(sign, kRedSign, !canRise);
    Write(sign, canRise ? kGreenLevel : kRedLevel, std::to_string(level));
  }
}

void maincity_delayPlayBuildingFinishEffect(int buildingID) {
  GetActorManager().FindMainCityBuildingById(buildingID).PlayBuildingFinishEffect();
}

// Puts the button for the free finish on the building's floating layer. It can be called again
// while the button is shown; attention is drawn only when the button or its layer is new.
void maincity_setBuildingShowFreeFinish(CMainCityBuilding building) {
  const auto [layer, layerIsNew] = FloatLayer_Get(building);
  if (!layer) return;
  // This must be read before the state is set below, or a button shown for the first time on an
  // existing layer would not count as new.
  const bool isNew = layerIsNew || !building.GetTopFloatState(enMainCityTopFloatFinish);
  OnTouch(layer, kFinishPanel, [building] { maincity_touchFreeFinish(building); });
  building.SetTopFloatState(enMainCityTopFloatFinish, true);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(building);
  // This comes after the refresh, so that an open building menu has the last word on whether the
  // layer is visible.
  maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(building);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_BuildingFreeLvupOpen);
  if (isNew) FloatLayer_DrawAttention(layer);
}

// True while the remaining time is less than the free time plus 1000. With a free time of 300000,
// a build with 300999 left qualifies and one with 301000 left doesn't.
bool maincity_CanFinishForFree(const ZGProperty& build) {
  return build.GetInt64("ProgEnd") - GetCurrServerTime() - 1000 < GetUserFreeTime();
}

// Only sends the request. The actor is left as it is until maincity_refreshCityDisplay is called
// for the building.
void maincity_FinishForFree(int buildingID) {
  protocol::BuildingFreeReq request;
  request.set_progid(buildingID);
  Packet_Full(BUILDING_FREE_REQ, request);
}

// Sends nothing if neither the gallery nor a statue has a build that can be finished now.
void maincity_CallFinishOfArtGalleryBuilding() {
  if (const int building = ArtGalleryBuildToFinish()) maincity_FinishForFree(building);
}

// Sets the state in both directions, so the button also disappears once no such build is left.
void maincity_RefreshFinishOfArtGalleryBuilding() {
  CMainCityBuilding gallery = ArtGallery();
  gallery.SetTopFloatState(enMainCityTopFloatFinish, ArtGalleryBuildToFinish() > 0);
  CommUIFunc_RefreshMainCityBuildingTopFloatDisplay(gallery);
}

// The open menu is matched by building type, not by ID. This only hides the layer; closing the
// menu doesn't bring it back from here.
void maincity_setHideTopFLoatLayerWhenBuildMenuDisplay(const CMainCityBuilding& building) {
  const Node menu = zgame::CZGUtils::GetCurrentControlPanel();
  if (!menu.isVisible() || UI_Find(menu, kControlPanelBuilding).getIntUserData() != building.GetBuildType()) return;
  building.GetTopFloatLayerNode().setVisible(false);
}

int maincity_getMainCityBuildingLvByType(int buildingType) { return GetBuildLevel(buildingType); }
int maincity_getBuildingLevelByID(int buildingID) { return Building(buildingID).GetInt("Level"); }

void maincity_SetToCamera(int buildingType) {
  // A camera movement under way is stopped first, so that it can't carry on from the new position.
  // This happens even if the type has no place.
  zgame::CZGUtils::StopMapCameraMoving();
  if (const BuildingPosInfo place = GetMapManager().GetBuildingPosInfoByType(buildingType))
    City().SetToCamera(place.GetPosition(), false);
}
void maincity_SetCurrentInNight(bool night) { state.m_night = night; }
bool maincity_GetCurrentInNight() { return state.m_night; }

// Resets the night flag and subscribes to the changes. New resources only recolour the level
// signs; the building sites wait for the next change of the buildings.
MODULE(Maps, maincity) {
  state = {};
  Buildings_Changed.always(RefreshBuildings);
  Resources_Changed.always(maincity_refreshBuildingLvSignInfo);
}
