#pragma once

void MapSearchPage_OpenPage();  // searches the world map for a type of tile
