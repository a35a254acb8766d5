/*
 * Asks the server for a hero's bond info and shows it on a page with his worn constellations and
 * bond levels. The request leaves the hero in the shared state, and the response adds the bond
 * before the page opens, because drawing reads both from there. While the page exists, each
 * Stars_Changed draws it again from the stored bond, without a new request.
 */
#include "Constellation/Resonance.h"

#include "Constellation/MainPage.h"
#include "Constellation/StarBag.h"
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Attribute.h"
#include "UISystem/Description.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "hero/HeroCell.h"
#include "hero/HeroList.h"
#include "protobuf/gear3.pb.h"
#include "protobuf/hero.pb.h"

namespace {
constexpr char kPage[] = "UI/Hero_Star_Ties";

struct State {
  int m_hero = 0;
  Wanted m_openRequest;
  Held<protocol::StarBondInfo> m_bond;
} state;

void Constellation_Star_Ties_BondInfoAck(Held<protocol::StarBondInfo> bond) {
  if (!Answered(state.m_openRequest)) return;  // the response has no hero ID, so it counts only for the pending request
  state.m_bond = bond;
  Constellation_OpenResonance(state.m_hero);
}
}  // namespace

// Stores the hero before sending, since the response handler opens the page for whatever hero is
// stored then.
void Constellation_AskResonance(int heroID) {
  state.m_hero = heroID;
  protocol::HeroIdInfo request;
  request.set_heroid(heroID);
  Request(STAR_BOND_INFO_REQ, request, state.m_openRequest);
}

void Constellation_OpenResonance(int heroID) {
  state.m_hero = heroID;
  const Page page = UI_OpenPage(kPage, "LC_EVENT_star_bonus_effect");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_star_bonus_effect", "LC_EVENT_star_bonus_D");
  Say(page, "Tab1", "LC_EVENT_star_bonus_N");
  Say(page, "Tab2", "LC_COMMON_Bond_Closed");
  Constellation_Ties_RefreshPageByBond();
  // The lambda is needed because a plain function pointer would lose the default argument for the
  // tab.
  Stars_Changed.on(page, [] { Constellation_Ties_RefreshPageByBond(); });
}

// The tab number is ignored, so both tabs get the same content. Does nothing if the page is closed
// or the hero isn't found.
void Constellation_Ties_RefreshPageByBond(int) {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<protocol::BaseHero> hero = Hero_GetHeroByID(state.m_hero);
  if (!page || !hero) return;
  Constellation_ShowWorn(page);
  UI_ShowHero(UI_GetNode(page, "Hero"), *hero);
  UI_ShowBondLevels(page, state.m_bond->levelbufflist(), state.m_bond->level(),
                    GetGameData(DataFileStarsCollect, state.m_hero));
}

MODULE(Features, ConstellationResonance) {
  state = {};
  HANDLE(STAR_BOND_INFO_ACK, Constellation_Star_Ties_BondInfoAck);
}
