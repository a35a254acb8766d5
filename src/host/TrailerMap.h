#pragma once

namespace zgame {

// The world map as a new player sees it in the trailer, without a word from the server.
class CMapTrailerState {
 public:
  void ShowCities();                       // data/TrailerMapBuildData.csv
  void setPlayerCityLandByGodID(int god);  // his own city, on the land of the god whom it worships
};

}  // namespace zgame
