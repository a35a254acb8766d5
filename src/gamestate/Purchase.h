#pragma once

bool GameLogic_IapListReq();  // asks for the store's packs; the answer opens the diamond shop
