#pragma once
#include "event/newcomer/GoldenAge.h"

// The layouts of the Golden Age's pages. The event itself opens the page of rewards.
inline constexpr char kGoldenQuestPage[] = "UI/Event_GoldenAge", kGoldenAwardPage[] = "UI/Event_2ColAwardCommonNew",
                      kGoldenLockedPage[] = "UI/Event_GoldenAgePriority",
                      kGoldenUnlockedPage[] = "UI/Event_GoldenAgePriorityUnlock",
                      kGoldenShopPage[] = "UI/Event_GoldenAge_Exchange";
void GoldenAge_PaintAwards(const EventPage& page);
void GoldenAge_ShowStore(const Node& row, const GoldenStore& store);  // fills Title, Amount and Bar with what can be taken
