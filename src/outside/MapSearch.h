#pragma once

void MapSearchPage_OpenPage();  // the page to search the world map for a type of tile
