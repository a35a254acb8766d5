/*
 * Leads the player through a short dialogue on a single page. The first question branches to a
 * request for a rating or for feedback, and each answer is a function that either refills the page
 * with the next step or closes it. MayAsk decides beforehand whether the page appears at all.
 */
#include "SceneMap/city/RatePage.h"

#include <algorithm>
#include <array>

#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/AppStore.h"
#include "UISystem/Icon.h"
#include "UISystem/SupportDesk.h"
#include "UISystem/UI.h"
#include "core/Edition.h"
#include "core/Flags.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "core/PlatformCommand.h"
#include "gamestate/Load.h"
#include "hero/HeroCard.h"
#include "host/GameLogic.h"

namespace {
constexpr char kPage[] = "UI/pleaserate";

struct Answer {
  const char* caption;
  void (*chosen)();
};
struct Step {
  int heroId;  // shows the card of this hero; 0 for the page's own picture
  const char* description;
  Answer left, right;
};

void Close() { UI_ClosePageLayerByName(kPage); }
void Decline() {
  Close();
  loadState_ClearLoadingRes();
}

// The text holds fields separated by '#', and the first is the item ID whose icon is shown. If it
// is empty, the reward stays hidden.
void ShowReward(const Page& page) {
  const auto reward = Split(GetConstText("Rating_Reward"), '#');
  if (reward.empty() || reward[0].empty()) return;
  ImageView picture = UI_GetImageView(page, "Reward");
  picture.setVisible(true);
  Util_SetIcon(picture, GetGameData(DataFileItem, ToInt(reward[0])));
  Say(page, "RewardLabel", "LC_OTHER_personal_code_inviter7");
}

// Refills the page that is already open, so it must undo the step before: the old hero card is
// removed and the reward hidden. ShowReward therefore has to run after it.
Page Open(const Step& step) {
  const Page page = UI_GetPageLayerByName(kPage);
  Node card = UI_GetNode(page, "Card");
  card.removeAllChildren();
  Show(page, "QuestionPicture", step.heroId == 0);
  Show(page, "CardPanel", step.heroId != 0);
  if (step.heroId != 0) CommUIFunc_SetHeroBigCard(step.heroId, card);
  Show(page, "Reward", false);
  Say(page, "Description", step.description);
  Say(page, "LeftCaption", step.left.caption);
  Say(page, "RightCaption", step.right.caption);
  OnTouch(page, "Left", step.left.chosen);
  OnTouch(page, "Right", step.right.chosen);
  return page;
}

void RateInStore() {
  Packet_Cmd(RECOMMEND_PRIZE_REQ);
  if (Util_IsPesiaVersion()) {
    SendPlatformCommand("PleaseRate");
  } else {
    Util_OpenStoreUrl();
  }
  Close();
}
void WriteToSupport() {
  Util_Helpshift();
  Close();
}

void AskForRating() {
  ShowReward(
      Open({16, "LC_OTHER_score_ask2", {"LC_OTHER_score_button3", Decline}, {"LC_OTHER_score_button1", RateInStore}}));
}
void AskForFeedback() {
  Open({3, "LC_OTHER_score_ask3", {"LC_OTHER_score_button3", Decline}, {"LC_OTHER_score_button1", WriteToSupport}});
}

bool MayAsk(bool completedImmi) {
  if (Util_IsBanShuVersion() || Util_CheckHasUserMisc(USER_MISC_BIT_RECOMMEND)) return false;
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_GeneralBattle) return false;
  // The account's level has already risen after an immediate completion. An upgrade from 7 to 8
  // thus asks at level 7 when it starts, but at level 8 when completed at once.
  const std::array<int, 3> levels = completedImmi ? std::array{8, 10, 12} : std::array{7, 9, 11};
  return std::ranges::count(levels, maincity_getMainCityBuildingLvByType(MainCity_Type_Senate)) > 0;
}
}  // namespace

void Util_OpenPleaseRatePage(bool completedImmi) {
  if (!MayAsk(completedImmi) || !UI_CreatePageLayerByFileName(kPage)) return;
  Open({0, "LC_OTHER_score_ask1", {"LC_OTHER_score_button4", AskForFeedback}, {"LC_COMMON_Yes", AskForRating}});
}
