/*
 * Lists the textures, sprite sheets, animated sprites and shader programs that the loaders in
 * SceneResources.cpp work through, grouped by the scene that needs them. A loader walks an array
 * from its first entry to its last and hands each path to the call for that kind of file; where a
 * scene has both images and sheets, the images go first. Where a scene has a clear function, it
 * walks the same array of sheets or sprites, so an entry added there is loaded and released alike.
 * The loops take the length from the array itself, so no count has to be kept in step.
 */
#pragma once

// The files that each scene needs, in loading order.

// Always loaded
inline constexpr const char* g_defaultImages[] = {
    "anim_actor.png",
    "FootRing_Blue.png",
    "FootRing_Red.png",
    "march_line.png",
    "StoneStreak.png",
    "Hero_FootRing_Blue.png",
    "Hero_FootRing_Red.png",
    "NpcAnimation.png",
    "Default/Button_Disable.png",
    "Default/Button_Normal.png",
    "Default/Button_Press.png",
    "Default/ImageFile.png",
    "Default/LoadingBarFile.png",
    "Default/Slider_Back.png",
    "Default/Slider_PressBar.png",
    "Default/SliderNode_Disable.png",
    "Default/SliderNode_Press.png",
    "Default/TextAtlas.png",
    "biggfx/map_sand.png",
    "packedgfx/ui_globalpacktexture.png",
    "packedgfx/ui_BG.png",
    "packedgfx/ui_Event.png",
    "packedgfx/ui_Event_2.png",
    "packedgfx/ui_Icon.png",
    "packedgfx/ui_Icon_2.png",
    "packedgfx/ui_Icon_3.png",
    "packedgfx/ui_beginMapDialogSub.png",
    "packedgfx/ui_Decorate.png",
    "generalFightUI/ui_generalFightUI.png",
    "packedgfx/ui_Star.png",
};
// LoadDefaultResource adds these after the pooled images above. The last two sheets, ui_HeadBorder
// and Titan_ImgRes, have no entry in g_defaultImages, so their images don't go through the texture
// pool there.
inline constexpr const char* g_defaultPlist[] = {
    "packedgfx/ui_globalpacktexture.plist",
    "packedgfx/ui_BG.plist",
    "packedgfx/ui_Event.plist",
    "packedgfx/ui_Event_2.plist",
    "packedgfx/ui_Icon.plist",
    "packedgfx/ui_Icon_2.plist",
    "packedgfx/ui_Icon_3.plist",
    "packedgfx/ui_beginMapDialogSub.plist",
    "packedgfx/ui_Decorate.plist",
    "generalFightUI/ui_generalFightUI.plist",
    "packedgfx/ui_Star.plist",
    "packedgfx/ui_HeadBorder.plist",
    "packedgfx/Titan_ImgRes.plist",
};

// Loaded with the city or the trailer
inline constexpr const char* g_defaultImagesInGame[] = {
    "CatapultAnimation0.png",
    "overall_view.png",
    "ui_rect_chapter.png",
    "Battle_Hero_Range.png",
};
// None of these sheets has its image in g_defaultImagesInGame, so the loader only adds the sheets
// themselves. The use of capitals varies, as in ui_header and ui_Header_Monster, and file systems
// that tell capitals apart need the exact spelling.
inline constexpr const char* g_defaultPlistInGame[] = {
    "packedgfx/ui_header.plist",
    "packedgfx/ui_Flags.plist",
    "packedgfx/ui_Gift.plist",
    "packedgfx/ui_monsterHalfPortrait.plist",
    "packedgfx/ui_SoldierPortrait.plist",
    "packedgfx/ui_Header_Monster.plist",
    "packedgfx/ui_Gift_2.plist",
};
// These go to COldSpriteManager as default sprites. Unlike the sprites of the begin map and the
// world map, they have no flag that records whether they are loaded, and no clear function walks
// this list.
inline constexpr const char* g_defaultBSpriteInGame[] = {
    "InfantryAnimation.bsprite", "ArcherAnimation.bsprite", "CavalryAnimation.bsprite",     "CatapultAnimation.bsprite",
    "BulletAnimation.bsprite",   "FlagAnimation.bsprite",   "ActorEffectAnimation.bsprite", "TB_MoveShip.bsprite",
    "TB_NormalShip.bsprite",     "TB_TradeShip.bsprite",
};

// The trailer, and the special map for new players. The world map also needs g_fightPlist.
inline constexpr const char* g_fightPlist[] = {"packedgfx/ui_skilltipspacktexture.plist"};
// ClearMapTrailerPlistResource removes these again. The same three sheets are in g_BeginMapPlist,
// so a change to one of them concerns both scenes.
inline constexpr const char* g_MapTrailerPlist[] = {
    "packedgfx/ui_beginMapDialog.plist",
    "packedgfx/ui_beginMapBG.plist",
    "packedgfx/ui_beginMapUI.plist",
};
// Has the same base names in the same order as g_MapTrailerPlist. Keep the pairs together when
// editing, since the loader goes through the two lists separately and doesn't check that they
// match.
inline constexpr const char* g_MapTrailerImages[] = {
    "packedgfx/ui_beginMapDialog.png",
    "packedgfx/ui_beginMapBG.png",
    "packedgfx/ui_beginMapUI.png",
};
// The three sheets of the trailer in another order, and the land, which the trailer doesn't load.
inline constexpr const char* g_BeginMapPlist[] = {
    "packedgfx/ui_beginMapUI.plist",
    "packedgfx/ui_beginMapBG.plist",
    "packedgfx/ui_beginMapLand.plist",
    "packedgfx/ui_beginMapDialog.plist",
};
// LoadBeginMapPlistResource adds these four images first, then the four sheets above, then the
// loading image and last its sheet.
inline constexpr const char* g_BeginMapImages[] = {
    "packedgfx/ui_beginMapUI.png",
    "packedgfx/ui_beginMapBG.png",
    "packedgfx/ui_beginMapLand.png",
    "packedgfx/ui_beginMapDialog.png",
};
// Loaded together with g_BeginMapPlist but released by ClearBeginMapLoadResource, so the two can
// go at different times.
inline constexpr const char* g_BeginMapLoadPlist[] = {"packedgfx/ui_beginMapLoading.plist"};
inline constexpr const char* g_BeginMapLoadImages[] = {"packedgfx/ui_beginMapLoading.png"};
// The sprites for infantry, archers, bullets, flags and actor effects are also in
// g_defaultBSpriteInGame; the other five are listed only here. ClearBeginMapBSpriteResource passes
// all ten to DeleteDefautOldSprite, the shared ones too.
inline constexpr const char* g_BeginMapResouceBSprite[] = {
    "InfantryAnimation.bsprite",    "ArcherAnimation.bsprite", "BulletAnimation.bsprite", "FlagAnimation.bsprite",
    "ActorEffectAnimation.bsprite", "god_athena.bsprite",      "god_ares.bsprite",        "god_apollo.bsprite",
    "EnmeyWarelephant.bsprite",     "EnmeyImmortal.bsprite",
};

// The world map and the trailer
inline constexpr const char* g_wildResouceBSprite[] = {
    "WoundedAnimation0.bsprite",
    "wild_landlines.bsprite",
    "SmallWarelephant.bsprite",
};

// All battles
inline constexpr const char* g_GeneralBattlePlist[] = {
    "generalFightUI/ui_generalUIInBattle.plist",
    "generalFightUI/ui_avatarInBattle.plist",
    "packedgfx/ui_skilltipspacktexture.plist",
};

// The city and the world map by day and by night
inline constexpr const char* g_maincityDayImages[] = {
    "biggfx/mc_ground_0.png", "biggfx/mc_ground_1.png",      "biggfx/mc_ground_2.png",       "biggfx/mc_ground_3.png",
    "biggfx/mc_ground_4.png", "biggfx/mc_ground_5.png",      "biggfx/mc_ground_6.png",       "biggfx/mc_ground_7.png",
    "biggfx/mc_ground_8.png", "biggfx/mc_ground_margin.png", "biggfx/mc_ground_margin1.png",
};
// The counterpart of g_maincityDayImages, with its eleven entries in the same order. When the time
// of day changes, DropOldLook removes one list before LoadLook adds the other. The margins have
// "night" at the end of the name, the numbered pieces have it before the number.
inline constexpr const char* g_maincityNightImages[] = {
    "biggfx_night/mc_ground_night_0.png",       "biggfx_night/mc_ground_night_1.png",
    "biggfx_night/mc_ground_night_2.png",       "biggfx_night/mc_ground_night_3.png",
    "biggfx_night/mc_ground_night_4.png",       "biggfx_night/mc_ground_night_5.png",
    "biggfx_night/mc_ground_night_6.png",       "biggfx_night/mc_ground_night_7.png",
    "biggfx_night/mc_ground_night_8.png",       "biggfx_night/mc_ground_margin_night.png",
    "biggfx_night/mc_ground_margin1_night.png",
};
// Paired with g_maincityDayImages in kCityLooks. The two margin sheets have their images in that
// list, the two sheets for buildings don't.
inline constexpr const char* g_maincityDayPlist[] = {
    "packedgfx/ui_MCBuildingMask.plist",
    "packedgfx/ui_mcbuildings.plist",
    "biggfx/mc_ground_margin.plist",
    "biggfx/mc_ground_margin1.plist",
};
// Belongs to the second entry of kCityLooks. That table is indexed with a bool, so true, for
// night, picks this list.
inline constexpr const char* g_maincityNightPlist[] = {
    "packedgfx/ui_MCBuildingMask_night.plist",
    "packedgfx/ui_mcbuildings_night.plist",
    "biggfx_night/mc_ground_margin_night.plist",
    "biggfx_night/mc_ground_margin1_night.plist",
};
// Between day and night the world map changes only sheets: its entries in kWorldLooks have no
// images.
inline constexpr const char* g_worldwildDayPlist[] = {"total_tile.plist", "olympus_img.plist"};
// The images total_tile_night.png and olympus_img_night.png are in g_AllNightResourcesFileName, so
// outside the festival these sheets are only chosen if both images exist.
inline constexpr const char* g_worldwildNightPlist[] = {"total_tile_night.plist", "olympus_img_night.plist"};

// If one of these files is missing, the game only shows the day, except during the festival of the longest night.
inline constexpr const char* g_AllNightResourcesFileName[] = {
    "biggfx_night/map_sand_night.png",
    "biggfx_night/mc_ground_margin_night.png",
    "biggfx_night/mc_ground_margin1_night.png",
    "biggfx_night/mc_ground_night_0.png",
    "biggfx_night/mc_ground_night_1.png",
    "biggfx_night/mc_ground_night_2.png",
    "biggfx_night/mc_ground_night_3.png",
    "biggfx_night/mc_ground_night_5.png",
    "biggfx_night/mc_ground_night_6.png",
    "biggfx_night/mc_ground_night_7.png",
    "biggfx_night/mc_ground_night_8.png",
    "EnemyEasterRabbit_night.png",
    "olympus_img_night.png",
    "total_tile_night.png",
    "easter_city_night.png",
    "bacchanalia_city_night.png",
    "Valentines_city_night.png",
    "Zeus_city_night.png",
    "christmas_city_night.png",
    "thanksgiving_city_night.png",
    "seniorVIP_city_night.png",
    "hallowmas_city_night.png",
    "olympus_royal_night.png",
    "wild_tilebuilding_night.png",
    "ui_MCBuildingMask_night.png",
    "ui_mcbuildings_night.png",
};

// The files are in the folder "shaderscript/".
struct Shader {
  // The name is what the program is registered under and is passed on unchanged, while both files
  // get the folder put in front. For user_uv_scroll the vertex file becomes
  // "shaderscript/userShader_SelfScrollRepeatTexture.vert".
  const char *name, *vertexFile, *fragmentFile;
};
// A program is a pair of files, and a file may serve several programs:
// userShader_PositionTextureEtc.vert is used by three of them, each with a different fragment
// file. A change to such a file reaches each program that lists it. The name needn't match a file
// name, as user_alpha_fade shows.
inline constexpr Shader g_userProgramShaders[] = {
    {"user_alpha_fade", "userShader_AlphaFade_noMVP.vert", "userShader_BlendColor.frag"},
    {"user_blend_color", "userShader_Normal_noMVP.vert", "userShader_BlendColorPC.frag"},
    {"user_uv_scroll", "userShader_SelfScrollRepeatTexture.vert", "userShader_Normal.frag"},
    {"user_textureposition_nocolor", "userShader_PositionTexture.vert", "userShader_PositionTexture.frag"},
    {"userShader_PositionTextureEtc", "userShader_PositionTextureEtc.vert", "userShader_PositionTextureEtc.frag"},
    {"userShader_PositionTextureEtcForPC", "userShader_PositionTextureEtc.vert", "userShader_PositionTextureEtcForPC.frag"},
    {"userShader_MVPTextureEtc", "userShader_Normal_MVP.vert", "userShader_PositionTextureEtc.frag"},
    {"userShader_MVPTextureEtcForPC", "userShader_Normal_MVP.vert", "userShader_PositionTextureEtcForPC.frag"},
    {"user_blend_colorEtc", "userShader_Normal_noMVP.vert", "userShader_BlendColorEtc.frag"},
    {"userShader_PositionTextureGrayEtc", "userShader_PositionTextureEtc.vert", "userShader_PositionTextureEtcGray.frag"},
    {"userShader_PoisonRange", "userShader_PoisonRange.vert", "userShader_PoisonRange.frag"},
    {"userShader_DiamondHole1", "userShader_DiamondHole1.vert", "userShader_DiamondHole1.frag"},
    {"userShader_DiamondHole2", "userShader_DiamondHole2.vert", "userShader_DiamondHole2.frag"},
};
