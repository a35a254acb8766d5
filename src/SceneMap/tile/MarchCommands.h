#pragma once
#include "SceneMap/tile/TileMenu.h"
#include "core/ItemList.h"

// What a player sends to a tile of the world map. A command goes to the tile whose menu offered it, on the player's own
// server, or says why not. A march that he has agreed to lose his shield for is confirmed with noShield false.

// To fight
void WorldmapBuilding_EventScouts(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventAttack(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventDragonAttack(const MapTarget& target, const TileChoice& choice);  // costs items
void WorldmapBuilding_EventMassAttack(const MapTarget& target, const TileChoice& choice);    // with allies
// The items that a dragon attack costs: whether the player owns them (or else he is told), and the attack that takes them.
bool WorldmapBuiding_DragonAttackItemEnough(const ItemList& costs);
void WorldmapBuilding_DragonAttack_UseItem1(const MapTarget& target, const ItemList& costs);  // on a stronger player
void WorldmapBuilding_DragonAttack_UseItem2(const MapTarget& target, const ItemList& costs);  // on a weaker one
void WorldmapBuiding_DragonAttack_Item_NotEnough();  // he has read that he owns too few
void WorldmapBuilding_ConfirmScoutSelMapActor(const MapTarget& target, bool noShield = true);
void WorldmapBuilding_ConfirmAttackSelMapActor(const MapTarget& target, bool noShield = true, int attacks = 1);
void WorldmapBuilding_ConfirmMassAttack(const MapTarget& target, bool noShield = true);
bool WorldmapBuilding_TargetWillCauseCloseShield(const zgame::CWildMapBuilding& target);

// To hold
void WorldmapBuilding_EventGarrison(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ConfirmGarrison(const MapTarget& target, bool noShield = true, int parameter = 0);
void WorldmapBuilding_ExcuteGarrison(bool noShield, int kind, int tileX, int tileY, int parameter = 0);  // enActorType_...
void WorldmapBuilding_EventCollection(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventReinforceMy(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventGoOccupy(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventEncamp(const MapTarget& target, const TileChoice& choice);
bool WorldmapBuilding_CheckPosCanOccupy(const MapTarget& target);  // land grows from its edges

// To come home
void WorldmapBuilding_EventLeave(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventCallBack(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventLeaveAll(const MapTarget& target, const TileChoice& choice);
