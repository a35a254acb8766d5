/*
 * Turns the lists in SceneFiles.h into calls that load or release files, and decides whether the
 * city and the world map appear by day or by night. A change of look takes two calls: a Clear
 * function compares the look recorded at the last load with the one due now and removes the old
 * files, and the matching Load function records and loads the new one if Clear returned true.
 * CheckNightResourceAllOK has to run first, because until then only the festival can bring the
 * night. The flags in state are reset by the States block, while the Kept ones stay outside it.
 */
#include "gamestate/SceneResources.h"

#include <span>
#include <string>

#include "Enum/City.h"
#include "Enum/Loading.h"
#include "SceneMap/city/MainCity.h"
#include "SceneMap/map/MapView.h"
#include "core/Flags.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "gamestate/SceneFiles.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Caches.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/MapManager.h"
#include "host/OldSprite.h"
#include "host/ZGUtils.h"

using zgame::COldSpriteManager;
using zgame::CTexturePoolManager;

namespace {
using Files = std::span<const char* const>;

// Both hours count as day: at 19:59 the hour is 19 and it is still light, at 20:00 it is dark, and
// at 7:00 it is light again.
constexpr int kFirstDaylight = 7, kLastDaylight = 19;    // hours
constexpr int64_t kDaysWithoutNight = 2 * 24 * 60 * 60;  // after the first start, in seconds

struct State {
  // Set by CheckNightResourceAllOK. It covers the two days without night as well as the files.
  bool m_nightFiles = false;
  bool m_beginMapSprites = false, m_wildSprites = false;  // whether they are loaded
} state;

// Kept outside state, so the reset at the end doesn't cause the shaders to be added again.
Kept<bool> g_hasLoaduserShaders(false);
// The next load of the city or the world map loads its images even if the time of day hasn't changed.
Kept<bool> g_firstLoadDayNightRes(true), g_firstLoadDayNightResWild(true);

void AddImages(Files images) {
  for (const char* image : images) zgame::AddImage(image);
}
void RemoveImages(Files images) {
  for (const char* image : images) zgame::RemoveImage(image);
}
void AddSheets(Files sheets) {
  for (const char* sheet : sheets) zgame::AddSpriteFrames(sheet);
}
void RemoveSheets(Files sheets) {
  for (const char* sheet : sheets) zgame::RemoveSpriteFrames(sheet);
}
// Only the two default lists come this way, and no function here takes them out again one by one.
void AddToPool(Files images) {
  for (const char* image : images)
    CTexturePoolManager::GetInstance().addItemToPool(enPoolCategoryTexture, image, enTexturePoolDefaultConstant, true);
}
void AddSprites(Files sprites) {
  for (const char* sprite : sprites) COldSpriteManager::GetInstance().AddDefaultOldSprite(sprite);
}
// Clears the caller's flag before deleting, so a second clear, or one without a load, does
// nothing.
void RemoveSprites(Files sprites, bool& loaded) {
  if (!std::exchange(loaded, false)) return;
  for (const char* sprite : sprites) COldSpriteManager::GetInstance().DeleteDefautOldSprite(sprite);
}

// The spans own nothing. They point to the arrays in SceneFiles.h, which live as long as the
// program.
struct Look {
  Files images, sheets;
};
// The first entry is for the day, the second for the night.
const Look kCityLooks[] = {{g_maincityDayImages, g_maincityDayPlist}, {g_maincityNightImages, g_maincityNightPlist}};
// The image spans are empty, so for the world map AddImages and RemoveImages loop over nothing.
const Look kWorldLooks[] = {{{}, g_worldwildDayPlist}, {{}, g_worldwildNightPlist}};

// Returns whether the caller must load a look. If first is set, it is used up and nothing is
// removed, because the files of the recorded look needn't be loaded. From day to night, wasNight
// is false, so looks[0] is removed and the Load function then adds looks[1]. Without a change the
// files stay and the result is false.
bool DropOldLook(Kept<bool>& first, const Look (&looks)[2], bool wasNight, bool isNight) {
  if (std::exchange(*first, false)) return true;
  if (wasNight == isNight) return false;
  RemoveImages(looks[wasNight].images);
  RemoveSheets(looks[wasNight].sheets);
  return true;
}

void LoadLook(const Look& look) {
  AddImages(look.images);
  AddSheets(look.sheets);
}

bool IsWorldMapInNight() {
  const int server = Util_GetTopBattleServerID();
  // Server ID 0 means that there is no top battle, so it must not be matched with the viewed
  // server.
  return CheckCurrentTimeInNight(server != 0 && server == GetAccountData().GetCurrentViewServerID());
}

bool IsDark() {
  const int hour = zgame::CZGUtils::GetLocalTimeHour();
  return hour < kFirstDaylight || hour > kLastDaylight;
}

bool HasAllNightFiles() {
  for (const char* file : g_AllNightResourcesFileName)
    if (!zgame::IsFileExist(file)) return false;
  return true;
}
}  // namespace

void LoadUserProgramShaders() {
  if (std::exchange(*g_hasLoaduserShaders, true)) return;
  const std::string folder = "shaderscript/";
  for (const Shader& shader : g_userProgramShaders)
    zgame::CZGGLProgramManager::GetInstance().AddZGGLProgram(folder + shader.vertexFile, folder + shader.fragmentFile,
                                                             shader.name);
}

void LoadDefaultResource() {
  AddToPool(g_defaultImages);
  AddSheets(g_defaultPlist);
}

void LoadDefaultResourceInGame() {
  AddToPool(g_defaultImagesInGame);
  AddSheets(g_defaultPlistInGame);
  AddSprites(g_defaultBSpriteInGame);
}

void LoadFightPlistResource() { AddSheets(g_fightPlist); }
void ClearFightPlistResource() { RemoveSheets(g_fightPlist); }
void LoadFightParticle() {}  // each effect loads with the page or map that plays it

void LoadMapTrailerPlistResource() {
  AddImages(g_MapTrailerImages);
  AddSheets(g_MapTrailerPlist);
}
void ClearMapTrailerPlistResource() { RemoveSheets(g_MapTrailerPlist); }

void LoadBeginMapPlistResource() {
  AddImages(g_BeginMapImages);
  AddSheets(g_BeginMapPlist);
  AddImages(g_BeginMapLoadImages);
  AddSheets(g_BeginMapLoadPlist);
}
void ClearBeginMapPlistResource() { RemoveSheets(g_BeginMapPlist); }
void ClearBeginMapLoadResource() { RemoveSheets(g_BeginMapLoadPlist); }
void LoadBeginMapBSpriteResource() {
  AddSprites(g_BeginMapResouceBSprite);
  // Without this flag the matching Clear function would leave the sprites loaded.
  state.m_beginMapSprites = true;
}
void ClearBeginMapBSpriteResource() { RemoveSprites(g_BeginMapResouceBSprite, state.m_beginMapSprites); }

// The world map needs no armatures, and no sprite sheets of its own except those for day and night, which are loaded
// separately.
void LoadWildArmatureResource() {}
void ClearWildArmatureResource() {}
void LoadWildPlistResource() {}
void ClearWildPlistResource() {}
void LoadWildBSpriteResource() {
  AddSprites(g_wildResouceBSprite);
  state.m_wildSprites = true;
}
void ClearWildBSpriteResource() { RemoveSprites(g_wildResouceBSprite, state.m_wildSprites); }

void LoadGeneralBattlePlistResource() { AddSheets(g_GeneralBattlePlist); }
void ClearGeneralBattlePlistResource() { RemoveSheets(g_GeneralBattlePlist); }

// Releases just one of the three sheets in g_GeneralBattlePlist, together with the pooled half
// portraits of heroes.
void ClearSomeResNotUseInWildMap() {
  zgame::RemoveSpriteFrames("generalFightUI/ui_generalUIInBattle.plist");
  CTexturePoolManager::GetInstance().clearPoolByType(enPoolCategoryOldSprite, enOldSpritePoolHeroHalfPortrait);
}
void ClearActorManagerResource() { GetActorManager().Reset(); }

// The festival of the longest night takes precedence over the top battle, the player's option and missing files.
bool CheckCurrentTimeInNight(bool topBattle) {
  // Without the second bit it is night at any hour of the festival; with it, the hour alone
  // decides.
  if (Util_CheckHasUserMisc(USER_MISC_BIT_IN_YALADA)) return !Util_CheckHasUserMisc(USER_MISC_BIT_YALADA) || IsDark();
  if (!state.m_nightFiles) return false;
  // The top battle skips both the option and the hour, so its map is dark even at noon.
  return topBattle || (LoadResource_IsNightViewEnable() && IsDark());
}

// Except during the festival of the longest night, the game shows no night in the first two days after its first start, or
// if an image for the night is missing.
void CheckNightResourceAllOK() {
  // The device time is divided down to seconds, the unit of the stored time and of
  // kDaysWithoutNight.
  const int64_t now = zgame::DeviceTime() / 1000, first = GetCreateTime();
  if (first == 0) SaveCreateTime(now);
  // On the first start the result is false, although the time has just been saved. Two days are
  // 172800 seconds: after a first start at 1000000, the night is possible from 1172800 on. The
  // files are checked last, so none is looked up before that.
  state.m_nightFiles = first != 0 && now - first >= kDaysWithoutNight && HasAllNightFiles();
}

void LoadResource_SetNightViewEnable(bool on) { SetGameRecordConf(RecordKey::NightViewEnable, int{on}); }
// Only a stored "0" means off, so an empty value counts as on.
bool LoadResource_IsNightViewEnable() { return GetGameRecordConf(RecordKey::NightViewEnable) != "0"; }

bool SwitchTheDayNightSenseOfSightClear() {
  // The city passes no top battle, so outside the festival its night always depends on the option
  // and the hour.
  return DropOldLook(g_firstLoadDayNightRes, kCityLooks, maincity_GetCurrentInNight(), CheckCurrentTimeInNight());
}
void SwitchTheDayNightSenseOfSightLoad(bool mustLoad) {
  // Returning here keeps the recorded look, which still matches the loaded files.
  if (!mustLoad) return;
  const bool night = CheckCurrentTimeInNight();
  // The next Clear function reads this to choose which files to remove.
  maincity_SetCurrentInNight(night);
  GetMapManager().SetCurrentInNight(night);
  LoadLook(kCityLooks[night]);
}

bool SwitchTheDayNightSenseOfSightClearWild() {
  return DropOldLook(g_firstLoadDayNightResWild, kWorldLooks, wild_GetCurrentInNightWild(), IsWorldMapInNight());
}
void SwitchTheDayNightSenseOfSightLoadWild(bool mustLoad) {
  if (!mustLoad) return;
  // Goes by the viewed server, so a switch to another server must be in the account data before
  // this call.
  const bool night = IsWorldMapInNight();
  wild_SetCurrentInNightWild(night);
  LoadLook(kWorldLooks[night]);
}

void SetFirstLoadDayNightResWild(bool first) {
  // Sets the city's flag too, in spite of the function's name. With false, the next Clear
  // functions go by the recorded looks.
  g_firstLoadDayNightRes = first;
  g_firstLoadDayNightResWild = first;
}

MODULE(States, SceneResources) { state = {}; }
