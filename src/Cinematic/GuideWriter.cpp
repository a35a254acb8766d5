#include "Cinematic/GuideWriter.h"

#include "Cinematic/GuideScripts.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/TrailerCommands.h"
#include "Cinematic/Waits.h"
#include "Enum/Guide.h"

using namespace cinematic;

namespace {
constexpr int kMenuRing = 64;  // of the open menu of a building

struct Entry {
  int guide;
  void (*make)();
  const Script& script;
};
std::vector<Entry>& Entries() {
  static std::vector<Entry> entries;
  return entries;
}
}  // namespace

Kept<std::map<int, Script>> g_Guide_Func_ID_tableScriptFuncID;

GuideEntry::GuideEntry(int guide, void (*make)(), const Script& script) { Entries().push_back({guide, make, script}); }

void Guide_Make(int guide, Script& script, void (*write)(GuideWriter& g)) {
  if (script) return;
  GuideWriter writer(guide);
  write(writer);
  script = writer.end();
}

void Init_All_Cinematic_Function() {
  if (!g_Guide_Func_ID_tableScriptFuncID->empty()) return;
  for (const Entry& entry : Entries()) {
    entry.make();
    (*g_Guide_Func_ID_tableScriptFuncID)[entry.guide] = entry.script;
  }
}

Script GuideWriter::end() {
  add(ClientFinishGuide{});
  return MakeScript(std::move(m_commands));
}

void GuideWriter::save() { add(FinishGuide{m_guide}); }

void GuideWriter::onlyIf(bool (*holds)(), const std::function<void()>& steps) {
  const size_t first = m_commands.size();
  steps();
  m_commands.insert(m_commands.begin() + first, OnlyIf{holds, m_commands.size() - first});
}

void GuideWriter::tip(std::vector<std::string> texts) {
  add(OpenTextBox{{std::move(texts)}});
  awaitClose("UI/ui_guide_TipBox");
}

void GuideWriter::awaitTap(int tag, const GuideTap& options) {
  if (options.locks) lock(options.taps);
  if (options.resetTouch) add(ResetCtrlTouchEnd{});
  if (options.opens) awaitPage(options.opens);
  else add(WaitingCtrlTouchEnd{tag});
  unlock();
}
void GuideWriter::tap(const GuideControl& control, const GuideTap& options) {
  point(control, options.focusType);
  awaitTap(control.tag(), options);
}
void GuideWriter::tapMenu(int buildingType, int button, const GuideTap& options) {
  add(FocusCityBuildingPageControl{buildingType, {.path = {kMenuRing, button}}});
  awaitTap(button, options);
}
void GuideWriter::openMenu(int buildingType) {
  reset(Cinematic_WaitingEvent_CityBuildingMenuOpen);
  add(FocusCityBuilding{buildingType});
  await(Cinematic_WaitingEvent_CityBuildingMenuOpen);
}

void GuideWriter::point(const GuideControl& control, int focusType) {
  if (control.row < 0) add(FocusPageControl{control, focusType});
  else add(FocusListControl{control, focusType});
}
void GuideWriter::lock(int taps) { add(LockFocusControl{{.taps = taps}}); }
void GuideWriter::unlock() { add(UnLockFocusControl{}); }
void GuideWriter::touches(bool on) { add(SetDeviceTouchEnable{on}); }

void GuideWriter::awaitPage(const char* page) { add(WaitingForPageOpen{page}); }
void GuideWriter::awaitClose(const char* page) { add(WaitingForPageClose{page}); }
void GuideWriter::reset(int event) { add(ResetEvent{event}); }
void GuideWriter::await(int event) { add(WaitingEvent{event}); }
void GuideWriter::special(int id, std::vector<int> parameters) { add(RunSpecialFunc{id, std::move(parameters)}); }
void GuideWriter::track(const char* name) { add(TrackEvent{name}); }
