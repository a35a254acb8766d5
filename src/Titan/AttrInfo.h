#pragma once

struct Titan;

// The page with a titan's battle attributes at the highest level. For the player's own titans, it also shows the current
// attributes and the bonuses of the equipment.
void TitanDetail_OpenAttrPage(const Titan& titan);
