/*
 * Builds maps in both directions between heroes and their fragment items from the hero table, for
 * quick lookups.
 */
#include "hero/HeroPieces.h"

#include "Enum/DataFile.h"
#include "core/Host.h"
#include "host/DataManager.h"

Kept<std::map<int, int>> g_hero_Pieces, g_hero_PiecesReverse;

void Hero_InitHeroPieces() {
  g_hero_Pieces->clear();
  g_hero_PiecesReverse->clear();
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileHeroBase); ++i) {
    const zgame::DataRow hero = GetDataManager().GetGameDataByIndex(DataFileHeroBase, i);
    const int piece = hero.GetInt("PiecesID");
    // Heroes without a fragment item get no entry, so 0 never counts as a fragment.
    if (piece <= 0) continue;
    (*g_hero_Pieces)[hero.GetInt("ID")] = piece;
    (*g_hero_PiecesReverse)[piece] = hero.GetInt("ID");
  }
}

// False for every item until Hero_InitHeroPieces has filled the maps.
bool AccountData_IsHeroPieces(int itemId) { return g_hero_PiecesReverse->count(itemId) != 0; }
