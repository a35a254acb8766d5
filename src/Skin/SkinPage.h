#pragma once
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/OldSprite.h"
#include "host/Particle.h"

struct CitySkin;

// The pages of the city's skins: the list with the selected skin, its upgrade, its bonuses by level, and the page that
// dissolves its fragments.
void SkinSystem_OpenSkinPage(bool viaEvent = false);  // selects the skin in use; `viaEvent`: the first one of the sale event
bool SkinSystem_IsPageOpen();
void SkinSystem_RefreshSkinPageList();
void SkinSystem_RefreshCurViewSkinPage();
void SkinSystem_ResetSkinPageListID(int prevID, int curID);  // stores the new ID in the cell of an upgraded skin
CitySkin SkinSystem_Viewed();                                // the selected skin

void SkinSystem_OpenSkinUpgradePage();
void SkinSystem_RefreshSkinUpgradePage();
void SkinSystem_PlaySkinUpgradeParticle();
void Skin_UpgradeParEndCallBack();
void SkinSystem_OpenSkinDetailInfoPage();
void SkinSystem_OpenDecomposePage();

constexpr int kHighestSkinLevel = 5;
// Returns the fragments that the next level costs or, at the highest level, what that level cost. If the player doesn't own
// the skin, returns the fragments that compose it.
ItemCount SkinSystem_CostOf(const CitySkin& skin);

// The first two return the city with this skin and its particle effect. ShowSkin shows both in the controls "Preview" and
// "Effect".
zgame::COldSpriteInstance SkinSystem_CreateSpritInstanceBySkinData(const zgame::DataRow& row);
zgame::Particle SkinSystem_GetSkinParticleBySkinData(const zgame::DataRow& row);
void ShowSkin(const Node& page, const zgame::DataRow& row, zgame::Point offset = {});
