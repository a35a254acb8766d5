#pragma once
#include <array>

#include <google/protobuf/repeated_field.h>

#include "event/EventPage.h"

namespace protocol {
class SimpleRes;
class TurntableQuestList;
}  // namespace protocol

// The Golden Age event. Quests earn points, and points bring rewards on a reward track. Stores fill with resources and
// soldiers, which only players who buy the priority (Premium in the game) can take. A shop exchanges items. All these pages
// have the same row of tabs.
Held<protocol::TurntableQuestList> Event_GoldenAge_GetMsg();  // the quests and rewards; empty until received
// Returns whether the player has seen the introduction; also true before the data arrives.
bool Event_GoldenAge_IsGuideReaded();
void Event_GoldenAge_SetGuideReaded();
bool Event_GoldenAge_HasFinish();  // returns whether something can be claimed, or could be with the priority

// The page of quests.
void Event_GoldenAge_OpenPage();
void Event_GoldenAge_RefreshTopProg(const Page& page = {});  // refreshes only the points and the level
void Event_GoldenAge_PlayFinishQuestProg();

// The page of rewards.
void Event_GoldenAge_OpenAward();

// The page of the shop.
void Event_GoldenAge_ExchangeShopReq();
void Event_GoldenAge_ExchangeShopOpen();

// A store that fills with a resource or soldiers. Only players with the priority can take them.
struct GoldenStore {
  int kind;  // a resource type, or kGoldenTroops
  int64_t filled, limit, taken;

  bool isOpen() const { return taken < limit; }
  bool waits() const { return isOpen() && filled > taken; }
  bool isFull() const { return isOpen() && filled >= limit; }
};
constexpr int kGoldenTroops = 1000;
// Four resources, then soldiers; all stores are closed until the data arrives.
std::array<GoldenStore, 5> GoldenAge_Stores();
protocol::SimpleRes Event_FindRes(const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& list, int type);
bool Event_GoldenAge_ProrityhasFullRes();           // returns whether at least one store is full
bool Event_GoldenAge_HasResAndSoldierStoreMaxed();  // returns whether every store has something to take

// The tabs of a page are the controls Tab1 to Tab4, each with Chosen, Red and Glow.
enum GoldenAgeTab { kGoldenQuests = 1, kGoldenAwards, kGoldenPriority, kGoldenShop };
void GoldenAge_ShowTabs(const Page& page, GoldenAgeTab own);
void GoldenAge_CloseTabsBut(GoldenAgeTab one, GoldenAgeTab other);
