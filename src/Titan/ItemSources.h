#pragma once

void TitanDetail_OpenItemSourcePage(int itemId);  // shows where to get an item for titans
