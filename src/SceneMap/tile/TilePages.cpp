/*
 * Remembers the names of the pages opened through TilePage_Open, so that one call can close them
 * together.
 */
#include "SceneMap/tile/TilePages.h"

#include <set>
#include <utility>

#include "SceneMap/map/MarchPage.h"
#include "SceneMap/tile/TileRing.h"
#include "host/Kept.h"

namespace {
Kept<std::set<std::string, std::less<>>> opened;
}

Page TilePage_Open(std::string_view page) {
  opened->emplace(page);
  return UI_OpenAnew(page);
}

void TilePages_Close() {
  worldmap_CloseCurActivePanel();
  // The set is emptied before the loop, so opening or closing a page meanwhile can't disturb the
  // iteration.
  for (const std::string& page : std::exchange(*opened, {})) UI_ClosePageLayerByName(page);
}

void MapPages_Close() {
  TilePages_Close();
  GameLevel_MapArmyDetailClose();
}
