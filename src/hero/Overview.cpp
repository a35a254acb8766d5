#include "hero/Overview.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/HeroCard.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "hero/BigCard.h"
#include "hero/HeroCell.h"
#include "hero/SkillPages.h"
#include "protobuf/hero.pb.h"

using protocol::BaseHero;

static int asked = 0;  // the hero whose description is on its way

void Hero_Overview_Open(int heroId) {
  if (!heroId) return;
  asked = heroId;
  WaitingConnnect_Start();
  Packet_Number(TEMP_HERO_INFO_REQ, heroId);
}

static void Hero_Overview_OpenInner(const Held<BaseHero>& hero) {
  const Page page = UI_OpenAnew("UI/Hero_Overview");
  page.addSubFlag(EUIWidgetFlag_HideUnderPage);
  UI_CloseOnTouch(page, "Back");
  UI_CloseOnTouch(page, "Close");
  OnTouch(page, "BigCard", [hero] { Hero_ShowBigCard(*hero); });
  Say(page, "Title", "LC_HERO_Hero_MallShow_Title_1");
  Say(page, "SkillsTitle", "LC_HERO_Hero_MallShow_Title_2");
  Say(page, "NormalTitle", "LC_HERO_Hero_SkillTitle1");
  Say(page, "ArmyTitle", "LC_HERO_Hero_SkillTitle2");
  CommUIFunc_SetHeroBigCard(hero->id(), UI_GetNode(page, "Portrait"));
  CommUIFunc_SetHeroQualityPartical(UI_GetNode(page, "Glow"), hero->quality());
  UI_ShowHero(UI_GetNode(page, "Header"), *hero);
  Hero_ShowSkills(UI_GetNode(page, "Skills"), *hero, false);
  Hero_ShowArmySkills(UI_GetNode(page, "Skills"), *hero, false);
}

static void Hero_OnHeroOverviewAck(Held<BaseHero> hero) {
  WaitingConnnect_End();
  if (!asked || hero->id() != asked || !GetGameData(DataFileHeroBase, hero->id())) return;
  asked = 0;
  Hero_Overview_OpenInner(hero);
}

MODULE(Features, Hero_Overview) {
  asked = 0;
  HANDLE(TEMP_HERO_INFO_ACK, Hero_OnHeroOverviewAck);
}
