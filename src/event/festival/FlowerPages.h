#pragma once
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "protobuf/event3.pb.h"

// Functions that Flower.cpp and FlowerPages.cpp call from each other.
const protocol::FlowerInfo& Flower_Champions();
const std::vector<protocol::ProRankInfo>& Flower_Players();  // those who received the most, then suggested ones

void Flower_Paint(const EventPage& page);
void EventFlower_AwardPage();  // opens the results of the last event
// Opens the list of the players who sent flowers to the receiver.
void EventFlower_Rank(const protocol::ProRankInfo& receiver, const RankInfos& givers);
