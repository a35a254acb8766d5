#pragma once
#include "event/newcomer/GoldenAge.h"

// The pages of the Golden Age by their tabs. The event opens with its awards.
inline constexpr char kGoldenQuestPage[] = "UI/Event_GoldenAge", kGoldenAwardPage[] = "UI/Event_2ColAwardCommonNew",
                      kGoldenLockedPage[] = "UI/Event_GoldenAgePriority",
                      kGoldenUnlockedPage[] = "UI/Event_GoldenAgePriorityUnlock",
                      kGoldenShopPage[] = "UI/Event_GoldenAge_Exchange";
void GoldenAge_PaintAwards(const EventPage& page);
void GoldenAge_ShowStore(const Node& row, const GoldenStore& store);  // what can be taken: its Title, Amount and Bar
