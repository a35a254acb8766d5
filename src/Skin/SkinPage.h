#pragma once
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/OldSprite.h"
#include "host/Particle.h"

struct CitySkin;

// The pages of the city's skins: all of them with the chosen one, and for that one its rise, its bonuses by level and the
// breaking up of its pieces.
void SkinSystem_OpenSkinPage(bool viaEvent = false);  // at the skin in use, or at the first of the sale
bool SkinSystem_IsPageOpen();
void SkinSystem_RefreshSkinPageList();
void SkinSystem_RefreshCurViewSkinPage();
void SkinSystem_ResetSkinPageListID(int prevID, int curID);  // the cell of a skin that has risen
CitySkin SkinSystem_Viewed();                                // the chosen one

void SkinSystem_OpenSkinUpgradePage();
void SkinSystem_RefreshSkinUpgradePage();
void SkinSystem_PlaySkinUpgradeParticle();
void Skin_UpgradeParEndCallBack();
void SkinSystem_OpenSkinDetailInfoPage();
void SkinSystem_OpenDecomposePage();

constexpr int kHighestSkinLevel = 5;
ItemCount SkinSystem_CostOf(const CitySkin& skin);  // the pieces for its next level, or for the skin itself

// How the city would look, in the places "Preview" and "Effect" of a page.
zgame::COldSpriteInstance SkinSystem_CreateSpritInstanceBySkinData(const zgame::DataRow& row);
zgame::Particle SkinSystem_GetSkinParticleBySkinData(const zgame::DataRow& row);
void ShowSkin(const Node& page, const zgame::DataRow& row, zgame::Point offset = {});
