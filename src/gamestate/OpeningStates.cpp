// The opening scenes for a new player: a special map, or a trailer on the world map. Their scripts then load the city.
#include "Cinematic/Opening.h"
#include "Cinematic/Plot.h"
#include "Cinematic/Trailer.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Scene.h"
#include "core/Sound.h"
#include "gamestate/SceneResources.h"
#include "host/Particle.h"
#include "host/calls.h"

namespace {
constexpr char kMusic[] = "BGM_BeginMap.mp3";
constexpr char kSandPage[] = "UI/Map_BeginMap_Sand";
// These numbers are node tags: the first marks the sand effect in its holder, the next two mark
// the sky layers.
enum { kSand = 188 };
enum { kSky = 528, kHighSky = 529 };
}  // namespace

void gamestate_beginmapstate_Enter() { Util_PlayMusic(kMusic, true); }

// Closes the opening's pages, including the one from gamestate_beginmapstate_OpenSand, and then
// clears scripts and particles. Both kinds of scripts must go, as this state clears opening and
// plot scripts.
void gamestate_beginmapstate_Leave() {
  UI_ClosePageLayerByName("UI/ui_beginmap_real");
  UI_ClosePageLayerByName(kSandPage);
  Clear_Begin_Scripts();
  Clear_Plot_Scripts();
  ClearAllParticles();
}

void gamestate_beginmapstate_OpenSand() {
  Node holder = UI_GetNode(UI_CreatePageLayerByFileName(kSandPage), "Sand");
  zgame::Particle sand = GetParticleManager().CreateParticleEffect("scene_sand_1.bin", true);
  // The second argument is the z-order: -1 puts the sand behind siblings of order 0 or higher.
  holder.addChild(sand, -1, kSand);
  sand.setPosition(0, 0);
  sand.Play();
}

// True for tags 528 and 529 only; the sand's 188 gives false.
bool gamestate_beginmapstate_IsSkyLayer(int tag) { return tag == kSky || tag == kHighSky; }

void gamestate_tailermapstate_Enter() { Util_PlayMusic(kMusic, true); }

void gamestate_tailermapstate_Leave() {
  ClearMapTrailerPlistResource();
  Clear_Trailer_Scripts();
  ClearAllParticles();
}
