/*
 * Plays a story whose course is set by the timeline of its page, while the script merely opens the
 * page and waits. The timeline sends events to Cinematic_func_Plot_Callbacks, which splits them
 * into words and starts effects, sounds, music or a line of text. At a line the timeline pauses
 * until a tap calls ContinueStory. After its last frame, IsPlotEnded lets the script go on to
 * End_Plot_Scripts, which loads the city.
 */
#include "Cinematic/Plot.h"

#include "Cinematic/Armies.h"
#include "Cinematic/Opening.h"
#include "Cinematic/Skip.h"
#include "Cinematic/Story.h"
#include "UISystem/UI.h"
#include "core/Analytics.h"
#include "core/Module.h"
#include "core/Sound.h"
#include "host/Audio.h"
#include "host/Particle.h"
#include "host/Stage.h"
#include "host/calls.h"

Script g_script_Plot_first;

namespace {
constexpr char kStory[] = "UI/Plot_Scene_1", kNext[] = "UI/Plot_Scene_text";
constexpr int kShaking = 31415, kFireSound = 5;

int fireSound = 0;  // ID of the looping sound of the fire, or 0

constexpr struct {
  int line;
  void (*report)(std::string_view mission);
  const char* mission;
} kReports[] = {
    {1, Util_MissionOnBegin, "NewCinemaTrailer_FirstPart"}, {10, Util_MissionOnCompleted, "NewCinemaTrailer_FirstPart"},
    {11, Util_MissionOnBegin, "NewCinemaTrailer_Memory"},   {13, Util_MissionOnCompleted, "NewCinemaTrailer_Memory"},
    {14, Util_MissionOnBegin, "NewCinemaTrailer_Talk"},     {19, Util_MissionOnCompleted, "NewCinemaTrailer_Talk"},
};

void PlayEffect(const std::string& name, bool plays) {
  const Page page = UI_GetPageLayerByName(kStory);
  if (!page || (name != "fire" && name != "notice")) return;
  zgame::Particle effect(page.findByTag(name == "fire" ? kStoryEffect : kStoryNotice));
  plays ? effect.Play() : effect.Stop();
  // Only the fire also shakes the view and has a looping sound.
  if (name == "notice") return;
  const Node view = UI_GetNode(page, "View");
  // The shaking is given a long duration and ends by its tag, when the fire stops.
  if (plays) return view.runAction(zgame::Shake(10000, 4, 4).withTag(kShaking));
  view.stopActionByTag(kShaking);
  // The exchange leaves 0 behind, so a later stop can't hit a sound that has since received the
  // same ID.
  zgame::StopEffect(std::exchange(fireSound, 0));
}

void ContinueStory() {
  // Taps count only while the timeline is paused, so an early tap can't hide the arrow of a line
  // to come.
  if (!g_currentPlayingActionTimeLine || g_currentPlayingActionTimeLine.isPlaying()) return;
  g_currentPlayingActionTimeLine.resume();
  Show(UI_GetPageLayerByName(kNext), "Arrow", false);
}

void WaitForReader(int line) {
  g_currentPlayingActionTimeLine.pause();
  for (const auto& entry : kReports)
    if (entry.line == line) entry.report(entry.mission);
  // The page for the text opens at the first line and is reused afterwards, so its touch handler
  // is attached once.
  if (UI_HasPageLayer(kNext)) return Show(UI_GetPageLayerByName(kNext), "Arrow");
  const Page page = UI_CreatePageLayerByFileName(kNext, EUIOpenAction_None);
  OnTouch(page, "Next", ContinueStory);
  zgame::PlayTimeline(page, true);
}

void PlayMusic(int number) {
  constexpr const char* kTracks[] = {"BGM_Night.mp3", "BGM_Battle.mp3", "BGM_town.mp3"};
  // Events count from 1, so 2 plays "BGM_Battle.mp3". Numbers outside 1 to 3 are ignored.
  if (number >= 1 && number <= std::ssize(kTracks)) Util_PlayMusic(kTracks[number - 1], true);
}

void PlaySound(int number) {
  const int sound = zgame::PlayEffect("Sfx_Cinema_" + std::to_string(number) + ".ogg", number == kFireSound);
  // Other sounds end by themselves, so only the looping one needs its ID kept.
  if (number == kFireSound) fireSound = sound;
}
}  // namespace

void initScript_Plot_First() {
  using namespace cinematic;
  if (g_script_Plot_first) return;
  g_script_Plot_first = MakeScript({ShowStoryAnim{"Plot_Scene_1"}, ShowPlotSkipButton{}, IsPlotEnded{},
                                    ClosePage{kStory, EUICloseAction_FadeOut, 1.4}, FinishPlotAndLoading{}});
}

void Init_Plot_Scripts() { initScript_Plot_First(); }

void End_Plot_Scripts() {
  Util_MissionOnCompleted("NewCinemaTrailer");
  Opening_EnterCity();
}

void Clear_Plot_Scripts() {
  g_script_Plot_first = {};
  zgame::StopEffect(std::exchange(fireSound, 0));  // the player may have skipped the story while the fire was burning
  Cinematic_Clear();
  Cinematic_Func_PauseFight(false);
}

void Cinematic_func_Plot_EndArmyFight() { zgame::CStage::GetInstance().StopAllArmy(); }

void Cinematic_func_Plot_Callbacks(const std::string& event) {
  const std::vector<std::string> words = Split(event, '_');
  // Each kind of event needs a second word. "particle_fire_play" starts the fire, and
  // "particle_fire" with any other third word, or none, stops it.
  if (words.size() < 2) return;
  if (words[0] == "particle") return PlayEffect(words[1], words.size() > 2 && words[2] == "play");
  const int number = ToInt(words[1]);
  if (words[0] == "dialogue") WaitForReader(number);
  if (words[0] == "audio") PlaySound(number);
  if (words[0] == "bgm") PlayMusic(number);
}

// The timeline also pauses at each line, so this compares frames. Without its page, the story has ended.
bool cinematic::IsPlotEnded::Run() const {
  const zgame::ActionTimeline& timeline = g_currentPlayingActionTimeLine;
  return !UI_HasPageLayer(kStory) || (timeline && timeline.getCurrentFrame() == timeline.getEndFrame());
}

bool cinematic::FinishPlotAndLoading::Run() const {
  End_Plot_Scripts();
  return true;
}

MODULE(Features, Plot) {
  using namespace cinematic;
  g_script_Plot_first = {};
  fireSound = 0;
  SCRIPT_COMMAND(IsPlotEnded);
  SCRIPT_COMMAND(FinishPlotAndLoading);
}
