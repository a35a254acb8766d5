#pragma once
#include <cstdint>

// The page with the bonuses of titan equipment. `id` is the equipment ID or, for kTitanEquipOfItem, the item ID of its
// drawing or of a fragment. With `pieceId`, the page shows one of the player's pieces, which can be equipped or dissolved.
enum { kTitanEquipOfEquipment = 1, kTitanEquipOfItem, kTitanEquipForged };
void TitanEquipInfo_OpenPage(int id, int idKind = kTitanEquipOfEquipment, int64_t pieceId = 0);
void TitanEquipInfo_RefreshEquipPage();
void TitanEquipInfo_RefreshBtnGroup(int id, int idKind);  // shows the button that fits: wear, compose or forge

void TitanEquipInfo_OpenDissolvePage();  // for the piece on the page
void TitanEquipInfo_DeposeEquipReq(int64_t pieceId, int equipId);
void TitanEquipInfo_PieceChanged(int64_t pieceId);  // shows a tip if the player has just taken this piece off
