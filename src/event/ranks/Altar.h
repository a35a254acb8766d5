#pragma once

namespace protocol {
class AltarEventInfo;
class RebelTileDetail;
class SearchPersianCampAck;
}  // namespace protocol

// Altars of the gods on the world map. Players carry one kind of resource there; once there is enough the gods bless
// the land around, and until then they curse it.
void Event_AltarAliveOpenReq();  // the answer opens the event's page
void Event_ALTAR_Of_GOD_REBEL_EVENT_ACK(const protocol::AltarEventInfo& altar);
void Event_AltarAliveOpen();
void Event_SearchAltarAck(const protocol::SearchPersianCampAck& found);

void AltarOfGod_Open(const protocol::RebelTileDetail& altar);                         // that was tapped
void AltarOfGod_RefreshBuff(bool complete, double curse, double blessing, int kind);  // in percent
