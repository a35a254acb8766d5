/*
 * Celebrates a new level of the senate with a page that lists its march count, its rewards and an
 * unlocked feature. All of it comes from the table row of the level that the account holds now, so
 * the account must be updated before the page is opened. In the city, some levels also put a
 * bubble over a building.
 */
#include "SceneMap/city/SenateLevelUp.h"

#include "Cinematic/Guide.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/Audio.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"

namespace {
const char* const kPage = "UI/levelup_notice";
enum {
  kOk = 258,
  kClose = 1472,
};
constexpr int kRewardPanels[] = {21, 36, 41, 46, 51};

void ShowRewards(const Page& page, const std::string& items) {
  Say(page, "RewardTitle", "LC_BUILD_Update_new_reward");
  std::vector<std::vector<std::string>> rewards = GetEntries(items);
  // Entries without both an item and a count are dropped before the panels are filled, so they
  // leave no gap.
  std::erase_if(rewards, [](const auto& fields) { return fields.size() < 2; });
  // Three rewards fill panels 21, 36 and 41 and hide 46 and 51. A sixth reward would have no panel
  // and isn't shown.
  for (size_t i = 0; i < std::size(kRewardPanels); ++i) {
    Layout panel = UI_GetLayout(page, kRewardPanels[i]);
    panel.setVisible(i < rewards.size());
    if (i >= rewards.size()) continue;
    Util_SetIconByItemID(UI_GetImageView(panel, "Icon"), ToInt(rewards[i][0]), GetIntPartOfNumber(ToNumber(rewards[i][1])));
  }
}

void ShowFeature(const Page& page, const std::string& textKey) {
  Show(page, "Feature", !textKey.empty());
  if (textKey.empty()) return;
  Say(page, "FeatureTitle", "LC_TUT_HQ_upgrade_box3");
  Say(page, "FeatureText", textKey);
}

// Shows a bubble with a gift above the cave at level 3, and one with tasks above the billboard at level 4.
void ShowUnlockedBuilding(int level) {
  const auto find = [](int type) { return GetActorManager().FindMainCityBuildingByType(type); };
  if (level == 3) Harvest_Res_OpenPage(find(MainCity_Type_Hole), "ui_button_Bubble_Tiren.png", Harvest_Res_EventOpenHole);
  if (level == 4)
    Harvest_Res_OpenPage(find(MainCity_Type_Billboard), "ui_button_Bubble_DoTasks.png", Harvest_Res_EventOpenBillBoard);
}
}  // namespace

void maincity_openSenateUpgradePage() {
  const int level = maincity_getMainCityBuildingLvByType(MainCity_Type_Senate);
  // This comes before the checks below, so the task is refreshed even if the page doesn't open.
  if (level == 3) MainMenuBar_RefreshRecommandTask();
  const int gameState = GetGameLogicManager().GetCurrentStateType();
  const zgame::DataRow row = GetGameData(DataFileSenate, level);
  // The row of the level before must exist too, so the lowest level in the table opens no page.
  if (gameState == enGameState_GeneralBattle || !row || !GetGameData(DataFileSenate, level - 1)) return;

  const Page page = UI_CreatePageLayerByFileName(kPage);
  Layout background = UI_GetLayout(page, "Background");
  if (!background) return;
  zgame::PlayEffect("Sfx_Level_Up_City.ogg");
  for (int button : {kOk, kClose}) UI_CloseOnTouch(page, button);
  Say(page, "OkCaption", "LC_COMMON_Ok");

  zgame::Particle particle = GetParticleManager().CreateParticleEffect("UI_LevelUp_up.bin");
  background.addChild(particle);
  particle.setPosition(zgame::CZGUtils::GetScreenCenterPos());
  particle.Play();

  Say(page, "Title", "LC_HERO_Title8");
  UI_GetTextAtlas(page, "Level").setString(Util_LevelString() + " " + std::to_string(level));
  Say(page, "QueueCaption", "LC_BUILD_New_building_info_queue_number");
  Write(page, "Marches", row.GetChar("INT_MarchProgCnt"));
  ShowRewards(page, row.GetChar("Item"));
  ShowFeature(page, row.GetChar("EVENT_Info"));
  // The bubbles are attached to building actors of the city, so they are left out in other game
  // states.
  if (gameState == enGameState_MainCity) ShowUnlockedBuilding(level);
}
