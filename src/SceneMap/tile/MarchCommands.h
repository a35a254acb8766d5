#pragma once
#include "SceneMap/tile/TileMenu.h"
#include "core/ItemList.h"

// Commands that send an army to the tile of their menu, or call it back. Marches are possible only in the kingdom of the
// player's city. With `noShield` false, the march is sent even if it ends the player's shield.

// Attacks and scouting
void WorldmapBuilding_EventScouts(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventAttack(const MapTarget& target, const TileChoice& choice);
// Attacks a player in the dragon battle; costs items.
void WorldmapBuilding_EventDragonAttack(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventMassAttack(const MapTarget& target, const TileChoice& choice);  // a rally with allies
// Returns whether the player has the items that an attack in the dragon battle costs. Shows a tip if not.
bool WorldmapBuiding_DragonAttackItemEnough(const ItemList& costs);
// Attacks a player in the dragon battle who isn't much weaker.
void WorldmapBuilding_DragonAttack_UseItem1(const MapTarget& target, const ItemList& costs);
// The same for a much weaker player.
void WorldmapBuilding_DragonAttack_UseItem2(const MapTarget& target, const ItemList& costs);
void WorldmapBuiding_DragonAttack_Item_NotEnough();  // called when the message about missing items closes; does nothing
void WorldmapBuilding_ConfirmScoutSelMapActor(const MapTarget& target, bool noShield = true);
void WorldmapBuilding_ConfirmAttackSelMapActor(const MapTarget& target, bool noShield = true, int attacks = 1);
void WorldmapBuilding_ConfirmMassAttack(const MapTarget& target, bool noShield = true);
bool WorldmapBuilding_TargetWillCauseCloseShield(const zgame::CWildMapBuilding& target);

// Armies that gather on a tile, capture it or reinforce the troops there
void WorldmapBuilding_EventGarrison(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ConfirmGarrison(const MapTarget& target, bool noShield = true, int parameter = 0);
// kind: enActorType_...
void WorldmapBuilding_ExcuteGarrison(bool noShield, int kind, int tileX, int tileY, int parameter = 0);
void WorldmapBuilding_EventCollection(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventReinforceMy(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventGoOccupy(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventEncamp(const MapTarget& target, const TileChoice& choice);
// Returns whether the tile borders on land of the player or the alliance, but isn't theirs.
bool WorldmapBuilding_CheckPosCanOccupy(const MapTarget& target);

// Return marches
void WorldmapBuilding_EventLeave(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventCallBack(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_EventLeaveAll(const MapTarget& target, const TileChoice& choice);
