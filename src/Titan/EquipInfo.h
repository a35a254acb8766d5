#pragma once
#include <cstdint>

// What a piece of titan equipment gives. The ID is that of its kind, or of the item that is a drawing of it; a piece of the
// player's is told too.
enum { kTitanEquipOfEquipment = 1, kTitanEquipOfItem, kTitanEquipForged };
void TitanEquipInfo_OpenPage(int id, int idKind = kTitanEquipOfEquipment, int64_t pieceId = 0);
void TitanEquipInfo_RefreshEquipPage();
void TitanEquipInfo_RefreshBtnGroup(int id, int idKind);  // what can be done with it

void TitanEquipInfo_OpenDissolvePage();  // of the piece on the page
void TitanEquipInfo_DeposeEquipReq(int64_t pieceId, int equipId);
void TitanEquipInfo_PieceChanged(int64_t pieceId);  // a piece that he wanted to take off is off
