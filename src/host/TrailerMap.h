#pragma once

namespace zgame {

// The world map in the trailer for new players. Its cities are read from a table, not sent by the server.
class CMapTrailerState {
 public:
  void ShowCities();                       // data/TrailerMapBuildData.csv
  void setPlayerCityLandByGodID(int god);  // shows the player's city on land of this god
};

}  // namespace zgame
