#pragma once
#include <google/protobuf/repeated_field.h>

#include "core/ItemList.h"

namespace protocol {
class BuffNtfInfo;
class EventZvzServerDataAck;
class ZVZServerRankAck;
}  // namespace protocol

// Kingdom wars: the scores of the kingdoms, their bonuses, and the ranks of their players. The page requests the scores
// regularly during the war. Two more events follow: one shows the results, and in the other one players take revenge.
void Event_EventZoneVSZoneNew();
void Event_RefreshLeadingServerNew();  // requests the scores in the background
void Event_UpdateLeadServerAckNew(const protocol::EventZvzServerDataAck& scores);
void Event_StopKVKNtf();
void Event_KVKBuffOpen(const google::protobuf::RepeatedPtrField<protocol::BuffNtfInfo>& buffs, const ItemList& items,
                       int icon);

void Event_KVKServerRankOpen();   // the ranking of the kingdoms
void Event_KVKScoreRewardOpen();  // the ranking of a kingdom's players
void Event_KVKRankAck(const protocol::ZVZServerRankAck& lords);
