#pragma once

// The art gallery holds the player's statues. They are buildings without a building site in the city.
bool ArtGallery_CheckBuildingTypeIsStatue(int buildingType);
bool ArtGallery_CheckBuildingIDIsStatue(int buildingID);
bool ArtGallery_HasPositionToBuild();
void ArtGallery_RefreshCurrentGalleryPage();
void ArtGallery_RefreshStatueDetailPage();
void ArtGallery_RefreshStatue(int buildingType, int place);  // called when any building is complete
void ArtGallery_RefreshStatueByUID(int buildingID);          // called when allies can help with a queue, or have helped

// ---- Only for stand-in pages
void ArtGallery_OpenMainPage();
