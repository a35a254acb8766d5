#pragma once

struct Titan;

// What a titan is worth in a fight, now and at his highest level, and what his equipment adds.
void TitanDetail_OpenAttrPage(const Titan& titan);
