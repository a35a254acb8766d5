/*
 * Keeps the formations that the server sends, by function number, and answers questions about
 * their heroes, places and titans. A sync message fills the map, and the lookups read it through
 * FunctionOf. A change goes out as a request; its answer only brings the tip and the effect, while
 * the stored formation changes with a sync.
 */
#include "hero/HeroFunctions.h"

#include "Enum/Cmd.h"
#include "Enum/Hero.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "hero/HeroHall.h"
#include "hero/HeroOrder.h"
#include "login/Connection.h"
#include "protobuf/hero.pb.h"
#include "protobuf/herofight.pb.h"

using protocol::MiscFuncHeroList;

static std::map<int, MiscFuncHeroList> functions;
static Wanted saveRequest;

// An unknown function gives the empty default message, so callers simply find no heroes. The
// reference leads into the map, so the next sync can change what it shows.
static const MiscFuncHeroList& FunctionOf(int id) {
  const auto found = functions.find(id);
  return found == functions.end() ? MiscFuncHeroList::default_instance() : found->second;
}

const google::protobuf::RepeatedPtrField<protocol::PosHero>& Hero_GetPlacesByFormationType(int function) {
  return FunctionOf(function).posherolist();
}
std::vector<int> Hero_GetHeroIDsByFormationType(int function) {
  std::vector<int> heroes;
  for (const protocol::PosHero& entry : FunctionOf(function).posherolist()) heroes.push_back(entry.heroid());
  return heroes;
}
int Hero_GetHeroIDsByFormationTypeAndPos(int function, int place) {
  // The server counts positions from 0: place 3 looks for pos 2.
  for (const protocol::PosHero& entry : FunctionOf(function).posherolist())
    if (entry.pos() == place - 1) return entry.heroid();
  return 0;
}
std::vector<int> Hero_GetTitanIDsByFormationType(int function) {
  const auto& titans = FunctionOf(function).titanlist();
  return {titans.begin(), titans.end()};
}
bool Hero_IsHeroHasFunction(int heroID, int function) {
  return std::ranges::any_of(FunctionOf(function).posherolist(),
                             [=](const auto& entry) { return entry.heroid() == heroID; });
}

void Hero_AskForFunction(const MiscFuncHeroList& function) { Request(SET_HERO_MISCFUNC_REQ, function, saveRequest); }

std::vector<int> Hero_GetCanSendHeroIDs() {
  std::vector<Held<protocol::BaseHero>> ready;
  for (const int heroID : Hero_GetHeroIDsByFormationType(HERO_SLG_FORMATION)) {
    const Held<protocol::BaseHero> hero = Hero_GetHeroByID(heroID);
    if (hero->status() == HERO_IN_CITY) ready.push_back(hero);
  }
  return Hero_GetIDs(Hero_SortByRank(std::move(ready)));
}

// A function in the message replaces its stored entry completely; others stay as they were.
// Listeners are told after the loop, so they see the whole update.
static void Hero_OnSyncHeroMiscFunc(const protocol::SyncHeroMiscFunc& sync) {
  Util_DebugShowCurProtocolName(__func__);
  for (const MiscFuncHeroList& function : sync.list()) functions[function.func()] = function;
  Heroes_Changed();
}
static void Hero_OnHeroMiscFuncAck(const protocol::MiscFuncAck& answer) {
  // Comes before the test of the function, so an answer for another formation also settles the
  // request.
  if (!Answered(saveRequest)) return;
  if (answer.func() != HERO_SLG_FORMATION) return;
  Tip("LC_HERO_Hero_BattleSuccess");
  Hero_Hall_PlayChgSlgFormationEffect();
}

MODULE(Features, HeroFunctions) {
  functions.clear();
  saveRequest = {};
  HANDLE(SYNC_HERO_MISCFUNC, Hero_OnSyncHeroMiscFunc);
  HANDLE(SET_HERO_MISCFUNC_ACK, Hero_OnHeroMiscFuncAck);
}
