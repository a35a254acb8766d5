#pragma once

void MapSearchPage_OpenPage();  // finds tiles of the world map by what stands on them
