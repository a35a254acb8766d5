/*
 * Opens a story page, fills in its texts and particles, and plays its timeline once. ShowStoryAnim
 * leaves the page and the timeline in shared variables, from which IsActionTimelineEnd learns when
 * the script may go on.
 */
#include "Cinematic/Story.h"

#include "Cinematic/Plot.h"
#include "Enum/AccountKey.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/AccountData.h"
#include "host/Particle.h"

zgame::ActionTimeline g_currentPlayingActionTimeLine;

namespace {
struct State {
  bool m_wasStarted = false;  // whether any page was requested
  Page m_page;                // the page that was requested last
} state;

constexpr struct {
  std::string_view story;
  const char* file;
  int tag;
  bool plays;  // false: an event of the timeline starts the effect
} kEffects[] = {
    {"Beginmap_gobattle", "scene_light_2.bin", kStoryEffect, true},
    {"Plot_Scene_1", "UI_yindao_fire.bin", kStoryEffect, false},
    {"Plot_Scene_1", "UI_yindao_fire_notice.bin", kStoryNotice, false},
};

// Walks through the whole tree below the node. Controls without the prefix "LC_" keep their text,
// but their children are still visited.
void FillTexts(const Node& node) {
  const std::string& key = node.getName();
  if (key.starts_with("LC_"))
    Text(node).setString(GameTextStringReplace(GetGameTextChar(key), GetAccountData().GetStringParam(Account::Name), 1));
  for (const Node& child : node.getChildren()) FillTexts(child);
}

void AddEffects(const Page& page, std::string_view story) {
  for (const auto& effect : kEffects) {
    if (effect.story != story) continue;
    const Node place = UI_GetNode(page, "Effects");
    // The tag prevents a second copy on the same page. Effects of one story therefore need
    // different tags, as the two of Plot_Scene_1 have.
    if (place.findByTag(effect.tag)) continue;
    zgame::Particle particle = GetParticleManager().CreateParticleEffect(effect.file, true);
    place.addChild(particle, -1, effect.tag);
    if (effect.plays) particle.Play();
  }
}
}  // namespace

bool cinematic::ShowStoryAnim::Run() const {
  const std::string name = "UI/" + story;
  // Stored before the check for failure: if the page can't be opened and the scene skips this
  // command, IsActionTimelineEnd finds an empty page and doesn't wait.
  state = {true, UI_CreatePageLayerByFileName(name)};
  zgame::ActionTimeline timeline = zgame::ActionTimeline::create(name);
  if (!state.m_page || !timeline) return false;
  FillTexts(state.m_page);
  AddEffects(state.m_page, story);
  // Set before the timeline starts, so that events of its first frames aren't missed.
  if (story == "Plot_Scene_1") timeline.setFrameEventCallFunc(Cinematic_func_Plot_Callbacks);
  state.m_page.runAction(timeline);
  timeline.gotoFrameAndPlay(0, false);
  g_currentPlayingActionTimeLine = timeline;
  return true;
}

// If the page is closed or couldn't be opened, there is nothing to wait for.
bool cinematic::IsActionTimelineEnd::Run() const {
  return state.m_wasStarted && (!state.m_page || !g_currentPlayingActionTimeLine.isPlaying());
}

MODULE(Features, Story) {
  using namespace cinematic;
  state = {};
  g_currentPlayingActionTimeLine = {};
  SCRIPT_COMMAND(ShowStoryAnim);
  SCRIPT_COMMAND(IsActionTimelineEnd);
}
