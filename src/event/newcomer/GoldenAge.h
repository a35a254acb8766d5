#pragma once
#include <array>

#include <google/protobuf/repeated_field.h>

#include "event/EventPage.h"

namespace protocol {
class SimpleRes;
class TurntableQuestList;
}  // namespace protocol

// The Golden Age: quests earn points, the points climb a track of awards, a priority that is sold fills stores for the player,
// and a shop exchanges what he has won. Its pages share a row of tabs.
Held<protocol::TurntableQuestList> Event_GoldenAge_GetMsg();  // its quests and awards; empty until the server has told
bool Event_GoldenAge_IsGuideReaded();                         // the player knows it
void Event_GoldenAge_SetGuideReaded();
bool Event_GoldenAge_HasFinish();  // something waits for him

// The quests
void Event_GoldenAge_OpenPage();
void Event_GoldenAge_RefreshTopProg(const Page& page = {});  // only the points
void Event_GoldenAge_PlayFinishQuestProg();

// The awards
void Event_GoldenAge_OpenAward();

// The shop
void Event_GoldenAge_ExchangeShopReq();
void Event_GoldenAge_ExchangeShopOpen();

// What the priority has filled for the player: four resources, then soldiers.
struct GoldenStore {
  int kind;  // a resource, or kGoldenTroops
  int64_t filled, limit, taken;

  bool isOpen() const { return taken < limit; }
  bool waits() const { return isOpen() && filled > taken; }
  bool isFull() const { return isOpen() && filled >= limit; }
};
constexpr int kGoldenTroops = 1000;
std::array<GoldenStore, 5> GoldenAge_Stores();  // none of them open before the server has told
protocol::SimpleRes Event_FindRes(const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& list, int type);
bool Event_GoldenAge_ProrityhasFullRes();           // one is full
bool Event_GoldenAge_HasResAndSoldierStoreMaxed();  // something waits in every one

// The tabs of a page: Tab1 to Tab4, each with Chosen, Red and Glow.
enum GoldenAgeTab { kGoldenQuests = 1, kGoldenAwards, kGoldenPriority, kGoldenShop };
void GoldenAge_ShowTabs(const Page& page, GoldenAgeTab own);
void GoldenAge_CloseTabsBut(GoldenAgeTab one, GoldenAgeTab other);
