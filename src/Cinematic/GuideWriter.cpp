/*
 * Turns the short calls of a guide's author into a list of commands and collects the finished
 * scripts by guide ID. Each GUIDE registers itself in a list while the program starts.
 * Init_All_Cinematic_Function() later goes through that list, has each script written once and
 * fills the table that Cinematic_Guide_Start() searches.
 */
#include "Cinematic/GuideWriter.h"

#include "Cinematic/GuideScripts.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/TrailerCommands.h"
#include "Cinematic/Waits.h"

using namespace cinematic;

namespace {
constexpr int kMenuRing = 64;  // control tag in the open menu of a building

// The script is a reference, because it is still empty when the entry is registered.
struct Entry {
  int guide;
  void (*make)();
  const Script& script;
};
std::vector<Entry>& Entries() {
  // Created at the first call, because the GuideEntry objects of other source files may be
  // constructed before the globals of this one.
  static std::vector<Entry> entries;
  return entries;
}
}  // namespace

Kept<std::map<int, Script>> g_Guide_Func_ID_tableScriptFuncID;

GuideEntry::GuideEntry(int guide, void (*make)(), const Script& script) { Entries().push_back({guide, make, script}); }

void Guide_Make(Script& script, void (*write)(GuideWriter& g)) {
  // A script is written only once, however often the function of its guide is called.
  if (script) return;
  GuideWriter writer;
  write(writer);
  script = writer.end();
}

void Init_All_Cinematic_Function() {
  // A filled table ends the function at once, so triggers can call it every time.
  if (!g_Guide_Func_ID_tableScriptFuncID->empty()) return;
  for (const Entry& entry : Entries()) {
    // Must come before the copy, which would otherwise store an empty script.
    entry.make();
    (*g_Guide_Func_ID_tableScriptFuncID)[entry.guide] = entry.script;
  }
}

Script GuideWriter::end() {
  add(ClientFinishGuide{});
  return MakeScript(std::move(m_commands));
}

void GuideWriter::block(bool (*holds)(), bool again, const std::function<void()>& steps) {
  const size_t first = m_commands.size();
  steps();
  // The number of steps is known only after they were written, so the condition is inserted in
  // front of them afterwards. With 4 commands before and 3 steps, it lands at index 4 with a count
  // of 3. Nested blocks are counted with their own conditions.
  m_commands.insert(m_commands.begin() + first, OnlyIf{holds, m_commands.size() - first, again});
}
void GuideWriter::onlyIf(bool (*holds)(), const std::function<void()>& steps) { block(holds, false, steps); }
void GuideWriter::whileStill(bool (*holds)(), const std::function<void()>& steps) {
  // The wait is added inside the block, so it belongs to the counted steps and is repeated with
  // them.
  block(holds, true, [&] {
    steps();
    add(WaitingUntil{holds});
  });
}

void GuideWriter::tip(std::vector<std::string> texts) { add(Speak{std::move(texts)}); }

void GuideWriter::ask(Command points, Command answered, int taps) { add(Ask{std::move(points), std::move(answered), taps}); }
void GuideWriter::ask(Command points, const GuideControl& control, const GuideTap& options) {
  // The reset precedes the question, so it can't discard the answer. Of the possible answers,
  // `opens` wins over `closes`, and a tap on the control counts only if neither is set.
  if (options.resetTouch) add(ResetCtrlTouchEnd{});
  if (options.opens) return ask(std::move(points), WaitingForPageOpen{options.opens}, options.taps);
  if (options.closes) return ask(std::move(points), WaitingForPageClose{options.closes}, options.taps);
  ask(std::move(points), WaitingCtrlTouchEnd{control.tag(), control.page}, options.taps);
}
void GuideWriter::tap(const GuideControl& control, const GuideTap& options) {
  // A negative row means a control directly on the page, otherwise it is one in a list.
  if (control.row < 0) ask(FocusPageControl{control, options.focusType}, control, options);
  else ask(FocusListControl{control, options.focusType}, control, options);
}
void GuideWriter::tapMenu(int buildingType, int button, const GuideTap& options) {
  const GuideControl control{.path = {kMenuRing, button}};
  ask(FocusCityBuildingPageControl{buildingType, control}, control, options);
}

void GuideWriter::touches(bool on) { add(SetDeviceTouchEnable{on}); }

void GuideWriter::awaitPage(const char* page) { add(WaitingForPageOpen{page}); }
void GuideWriter::awaitClose(const char* page) { add(WaitingForPageClose{page}); }
void GuideWriter::reset(int event) { add(ResetEvent{event}); }
void GuideWriter::await(int event) { add(WaitingEvent{event}); }
void GuideWriter::special(int id, std::vector<int> parameters) { add(RunSpecialFunc{id, std::move(parameters)}); }
void GuideWriter::track(const char* name) { add(TrackEvent{name}); }
