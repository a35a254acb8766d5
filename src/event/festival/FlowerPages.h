#pragma once
#include "event/EventPage.h"
#include "event/Ranks.h"
#include "protobuf/event3.pb.h"

// What the pages of the flowers share.
const protocol::FlowerInfo& Flower_Champions();
const std::vector<protocol::ProRankInfo>& Flower_Players();  // who got the most; then those who are proposed

void Flower_Paint(const EventPage& page);
void EventFlower_AwardPage();                                                           // how it ended
void EventFlower_Rank(const protocol::ProRankInfo& receiver, const RankInfos& givers);  // who sent him flowers
