#pragma once

// The art gallery holds the player's statues. They are buildings without a place of their own in the city.
bool ArtGallery_CheckBuildingTypeIsStatue(int buildingType);
bool ArtGallery_CheckBuildingIDIsStatue(int buildingID);
bool ArtGallery_HasPositionToBuild();
void ArtGallery_RefreshCurrentGalleryPage();
void ArtGallery_RefreshStatueDetailPage();
void ArtGallery_RefreshStatue(int buildingType, int place);  // it has been finished
void ArtGallery_RefreshStatueByUID(int buildingID);          // allies help with it

// ---- Only for stand-in pages
void ArtGallery_OpenMainPage();
