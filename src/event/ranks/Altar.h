#pragma once

namespace protocol {
class AltarEventInfo;
class RebelTileDetail;
class SearchPersianCampAck;
}  // namespace protocol

// Altars of the gods on the world map. Players bring one kind of resource to an altar. Until it has enough, the area around
// it is cursed; after that, it is blessed.
void Event_AltarAliveOpenReq();  // requests the altar's data and opens the page of the event
void Event_ALTAR_Of_GOD_REBEL_EVENT_ACK(const protocol::AltarEventInfo& altar);
void Event_AltarAliveOpen();
void Event_SearchAltarAck(const protocol::SearchPersianCampAck& found);

void AltarOfGod_Open(const protocol::RebelTileDetail& altar);                         // the page of a tapped altar
void AltarOfGod_RefreshBuff(bool complete, double curse, double blessing, int kind);  // curse and blessing in percent
