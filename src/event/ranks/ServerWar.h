#pragma once
#include <google/protobuf/repeated_field.h>

#include "core/ItemList.h"

namespace protocol {
class BuffNtfInfo;
class EventZvzServerDataAck;
class ZVZServerRankAck;
}  // namespace protocol

// Kingdoms at war: their scores, what strengthens them, and the ranks of their lords. While the war goes on the page asks for
// the scores again and again. Afterwards another event shows how it ended, and a third one lets lords take revenge.
void Event_EventZoneVSZoneNew();
void Event_RefreshLeadingServerNew();  // asks for the scores quietly
void Event_UpdateLeadServerAckNew(const protocol::EventZvzServerDataAck& scores);
void Event_StopKVKNtf();
void Event_KVKBuffOpen(const google::protobuf::RepeatedPtrField<protocol::BuffNtfInfo>& buffs, const ItemList& items,
                       int icon);

void Event_KVKServerRankOpen();   // the kingdoms by their scores
void Event_KVKScoreRewardOpen();  // the lords of each
void Event_KVKRankAck(const protocol::ZVZServerRankAck& lords);
