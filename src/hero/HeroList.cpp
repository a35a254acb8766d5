#include "hero/HeroList.h"

#include "Enum/Cmd.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Packet.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "hero/HeroHall.h"
#include "host/AccountData.h"
#include "protobuf/hero.pb.h"

std::vector<Held<protocol::BaseHero>> g_heroList;

static auto Find(int heroId) {
  return std::ranges::find_if(g_heroList, [=](const auto& hero) { return hero->id() == heroId; });
}

Held<protocol::BaseHero> Hero_GetHeroByID(int heroId) {
  const auto found = Find(heroId);
  return found == g_heroList.end() ? Held<protocol::BaseHero>() : *found;
}

int Hero_Hall_GetHeroTrainRank(int heroId) {
  int best = 0;
  for (const protocol::BaseHeroProperty& trained : Hero_GetHeroByID(heroId)->trainproperties())
    best = std::max(best, trained.value());
  int rank = 1, position = 0;
  for (const std::string& threshold : Split(GetConstText("Hero_Training_Level"), '#')) {
    ++position;
    if (!threshold.empty() && best >= ToNumber(threshold)) rank = position;
  }
  return rank;
}

static void Store(const protocol::BaseHero& hero) {
  const auto known = Find(hero.id());
  (known == g_heroList.end() ? g_heroList.emplace_back() : *known) = Held(hero);
  GetAccountData().SetSimpleHeroInfo(hero.id(), hero.advlevel(), hero.quality(), hero.level());
}
static void Hero_OnSyncHeroInfo(const protocol::BaseHero& hero) {
  Store(hero);
  Hero_Hall_RedPointUpdateCallback();
  WaitingConnnect_End();
}
static void Hero_OnSyncHeroList(const protocol::HeroList& heroes) {
  g_heroList.clear();
  for (const protocol::BaseHero& hero : heroes.list()) Store(hero);
}

MODULE(Features, HeroList) {
  g_heroList.clear();
  HANDLE(SYNC_HERO_INFO, Hero_OnSyncHeroInfo);
  HANDLE(SYNC_HERO_LIST, Hero_OnSyncHeroList);
}
