#pragma once

struct Titan;

// The page with a titan's attributes in battle, now and at the highest level, and the bonuses of the equipment.
void TitanDetail_OpenAttrPage(const Titan& titan);
