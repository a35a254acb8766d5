/*
 * Lets the player pick one hero and one god's buff, then sends both to start the run. An offer
 * arrives in Event_RoguelikeMain_NewFightChooseListNtf, is kept in g_run.startOptions and opens
 * the page. A tap that selects a slot changes `state` and calls Paint, which fills all slots again
 * from the offer and updates the hint. StartRun sends the choice once both IDs are set, and clears
 * the state and the offer.
 */
#include "event/dungeon/RunStart.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Roguelike.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "event/dungeon/Run.h"
#include "event/dungeon/RunTables.h"
#include "hero/EmployShow.h"
#include "hero/HeroCard.h"
#include "hero/HeroLooks.h"
#include "hero/SkillShow.h"

namespace {
constexpr char kPage[] = "UI/Event_RoguelikeStart";

struct State {
  int m_hero = 0, m_godBuff = 0;  // IDs of the chosen hero and god's buff; 0: not chosen yet
} state;

// Fills the slots with the offered heroes or buffs, and marks the chosen one. `fill` returns the ID, or 0 for an empty slot.
template <class Offers, class Fill>
void ShowSlots(const char* name, int slots, const Offers& offers, int chosen, Fill fill) {
  const Page page = UI_GetPageLayerByName(kPage);
  for (int place = 1; place <= slots; ++place) {
    const Node slot = UI_GetNode(page, name + std::to_string(place));
    const int id = fill(slot, At(offers, place));
    slot.setVisible(id != 0);
    // The check of `id` keeps empty slots unmarked: before the first choice, `chosen` is 0 too and
    // would match them.
    Show(slot, "Mark", id && id == chosen);
  }
}

// Declared early because the touch handlers in the slots call it, while it calls the functions
// that set them.
void Paint();

int ShowHero(const Node& slot, const protocol::BaseHero& hero) {
  const zgame::DataRow row = GetGameData(DataFileHeroBase, hero.id());
  // A hero without a data row leaves the slot empty, and ShowSlots hides it.
  if (!row) return 0;
  UI_GetImageView(slot, "Border").setColor(Hero_Employ_Show_GetBorderColor(hero.quality()));
  UI_GetImageView(slot, "Type").loadTexture(Hero_Hall_GetHeroTypeIcon(row.GetInt("Type")));
  UI_GetImageView(slot, "Star").loadTexture(Event_RoguelikeMain_GetStarNumByIndex(row.GetInt("Roguelike_level")));
  Say(slot, "Name", row.GetChar("Name"));
  // The handlers keep the ID instead of the reference, because they run later, when the offer may
  // have been replaced.
  OnTouch(slot, "Info", [id = hero.id()] { Hero_Hall_OpenHeroSkillShowPage(id, true); });
  OnTouch(slot, "Select", [id = hero.id()] {
    state.m_hero = id;
    Paint();
  });
  return hero.id();
}

int ShowGodBuff(const Node& slot, int id) {
  const Blessing buff = GodBuff(id);
  if (!buff) return 0;
  UI_GetImageView(slot, "Picture").loadTexture(buff.picture);
  Say(slot, "Name", buff.name);
  OnTouch(slot, "Select", [=](const Node& button) {
    state.m_godBuff = id;
    Paint();
    Util_ShowItemInfoStr(button, GetGameTextChar(buff.text), GetGameTextChar(buff.name));
  });
  return id;
}

void Paint() {
  ShowSlots("Hero", MAX_START_HERO_NUM, g_run.startOptions->herose().list(), state.m_hero, ShowHero);
  ShowSlots("God", MAX_START_BUFF_NUM, g_run.startOptions->godofbuffid(), state.m_godBuff, ShowGodBuff);
  Event_RoguelikeMain_RefreshStartPageStep(UI_GetText(UI_GetPageLayerByName(kPage), "Hint"));
}

void StartRun() {
  if (!state.m_hero || !state.m_godBuff) return;
  // The request takes the IDs before Event_RoguelikeMain_ResetStartPage sets them to 0.
  protocol::ChoseHeroInfo request;
  request.set_heroid(state.m_hero);
  request.set_godofbuffid(state.m_godBuff);
  UI_ClosePageLayerByName(kPage);
  Event_RoguelikeMain_ResetStartPage();
  Request(ROUGE_CHOOSE_HERO_REQ, request, g_run.actionRequest);
}
}  // namespace

void Event_RoguelikeMain_OpenStartChoosePage() {
  state = {};
  const Page page = UI_OpenAnew(kPage);
  page.addSubFlag(EUIWidgetFlag_KeepOnBack);
  Say(page, "Title", "LC_EVENT_Roguelike_34");
  Say(page, "TroopsTitle", "LC_EVENT_Roguelike_16");
  Write(page, "Troops", std::to_string(g_run.startOptions->armynum()));
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Ok", StartRun);
  const auto& heroes = g_run.startOptions->herose().list();
  // The big cards depend only on the offer, so they are set once here and not in Paint, which runs
  // after each choice. Offers beyond the last slot are ignored.
  for (int place = 1; place <= std::min(heroes.size(), MAX_START_HERO_NUM); ++place)
    CommUIFunc_SetHeroBigCard(heroes[place - 1].id(), UI_GetNode(UI_GetNode(page, "Hero" + std::to_string(place)), "Card"));
  Paint();
}

void Event_RoguelikeMain_ResetStartPage() {
  state = {};
  g_run.startOptions = {};
}

void Event_RoguelikeMain_RefreshStartPageStep(const Text& hint) {
  // The hero is asked for first, even if the player has already chosen a buff.
  hint.setString(GetGameTextChar(!state.m_hero      ? "LC_EVENT_Roguelike_6"
                                 : !state.m_godBuff ? "LC_EVENT_Roguelike_7"
                                                    : "LC_EVENT_Roguelike_35"));
}

std::string Event_RoguelikeMain_GetStarNumByIndex(int stars) {
  // One star has a picture without a number, while 3 gives "ui_icon_star_3.png".
  return stars == 1 ? "ui_icon_star.png" : "ui_icon_star_" + std::to_string(stars) + ".png";
}

void RunStart_Refresh() {
  if (g_run.record->status() != RSTATUE_CHOSE_HEROS) UI_ClosePageLayerByName(kPage);
}

void Event_RoguelikeMain_NewFightChooseListNtf(Held<protocol::RougeNewFightChooseInfo> offer) {
  // Drops an offer that wasn't requested, or that comes after the player has left the run page or
  // started the run.
  if (!Answered(g_run.startOptionsRequest) || !UI_HasPageLayer(kRunPage) || g_run.record->status() != RSTATUE_CHOSE_HEROS)
    return;
  g_run.startOptions = std::move(offer);
  Event_RoguelikeMain_OpenStartChoosePage();
}

MODULE(Events, RunStart) {
  state = {};
  HANDLE(ROUGE_NEWFIGHT_CHOOSE_NTF, Event_RoguelikeMain_NewFightChooseListNtf);
}
