#pragma once

void TitanDetail_OpenItemSourcePage(int itemId);  // where more of what titans need comes from
