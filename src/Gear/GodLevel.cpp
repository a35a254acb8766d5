/*
 * Shows the god's level and experience, read from the account data, on five different pages. The
 * public refresh functions differ only in the page name and the two flags they pass to Refresh,
 * which does nothing while its page is closed. The flags decide what the page shows once the
 * highest level is reached.
 */
#include "Gear/GodLevel.h"

#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "outside/Temple.h"

int GodLevel() { return GetAccountData().GetMyGodInfo().GetSubParam().GetInt("Level"); }

// Returns the experience for the next level, or for the highest level if there is no next one.
static int64_t NeededExp(int level) {
  const zgame::DataRow next = GetGameData(DataFileGodLevel, level + 1);
  return (next ? next : GetGameData(DataFileGodLevel, GetConstInt("GodLevel"))).GetInt64("INT_Exp");
}

static void Refresh(const char* name, bool levelEnds, bool expEnds) {
  const Page page = UI_GetPageLayerByName(name);
  if (!page) return;
  const int level = GodLevel();
  // `expEnds` governs both texts. At the highest level, false and true replace only the
  // experience, true and true also the level, while false and false keep the numbers and leave the
  // button enabled.
  const bool highest = expEnds && level >= Temple_Believe_GetTalentMaxLv();
  const int64_t exp = GetAccountData().GetMyGodInfo().GetSubParam().GetInt64("Exp"), needed = NeededExp(level);
  const std::string end = GetGameTextChar("LC_HERO_Talent_LvMax");
  Write(page, "Level", highest && levelEnds ? end : GetGameTextChar("LC_ALLIANCE_GuildRC_research_26") + LevelText(level));
  Write(page, "Exp", highest ? end : Whole(exp) + "/" + Whole(needed));
  UI_GetLoadingBar(page, "ExpBar").setPercent(highest ? 100 : Percent(exp, needed));
  const Node add = UI_Find<Node>(page, "AddExp");
  UI_SetGray(add, highest);
  add.setEnabled(!highest);
  add.addTouchEventListener(Temple_Believe_EventOpenAddExp);
}

void GearHero_RefreshOlympusInfo() { Refresh("UI/Gear_HeroPage", false, true); }
void Gear_RefreshForgeGodInfo() { Refresh("UI/Gear_ForgeList", true, true); }
void Gear_RefreshSuitListGodInfo() { Refresh("UI/Gear_SuitList", false, false); }
void Gear_RefreshBagGodInfo() { Refresh("UI/Gear_Bag", true, true); }
void Temple_Believe_RefreshGodInfo() { Refresh("UI/Temple_Believe", false, true); }
