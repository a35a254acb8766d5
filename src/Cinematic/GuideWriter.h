#pragma once
#include <functional>
#include <string>

#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideFlow.h"
#include "Cinematic/Script.h"

// Writes the script of a guide. Most lines are something that the player reads or does:
//   GUIDE(16, Buliding_Library) {
//     g.tip({"LC_TUT_Library_2"});
//     g.tapMenu(MainCity_Type_Library, 309);
//   }
// GUIDE takes the ID from the guide table and the name of the function that creates the script. The command that finishes
// the guide is added automatically.
constexpr int kPatient = 9;  // for GuideTap::taps: the guide ends only after 9 taps elsewhere, as by default in GuideLock
struct GuideTap {
  int focusType = kPointWithRing;
  int taps = 5;                  // number of taps elsewhere that end the guide; 0: the screen isn't locked
  bool resetTouch = false;       // ignores earlier taps
  const char* opens = nullptr;   // the step ends when this page has opened
  const char* closes = nullptr;  // the step ends when this page has closed
};

class GuideWriter {
 public:
  Script end();

  void add(Command command) { m_commands.push_back(std::move(command)); }

  void onlyIf(bool (*holds)(), const std::function<void()>& steps);      // skips the steps if the condition is false
  void whileStill(bool (*holds)(), const std::function<void()>& steps);  // repeats the steps until the condition is false

  void tip(std::vector<std::string> texts);  // shows texts and waits until the player has read them
  void tap(const GuideControl& control, const GuideTap& options = {});       // waits for a tap on the control
  void tapMenu(int buildingType, int button, const GuideTap& options = {});  // waits for a tap in the building's menu
  void ask(Command points, Command answered, int taps = 5);  // points at something and waits until `answered` is done

  void touches(bool on);

  void awaitPage(const char* page);
  void awaitClose(const char* page);
  void reset(int event);
  void await(int event);
  void special(int id, std::vector<int> parameters = {});
  void track(const char* name);

 private:
  void block(bool (*holds)(), bool again, const std::function<void()>& steps);
  void ask(Command points, const GuideControl& control, const GuideTap& options);

  std::vector<Command> m_commands;
};

struct GuideEntry {
  GuideEntry(int guide, void (*make)(), const Script& script);
};
void Guide_Make(Script& script, void (*write)(GuideWriter& g));

#define GUIDE(guide, name)                                                               \
  static void name##_Write(GuideWriter& g);                                              \
  Script g_script_begin_guideScript_##guide;                                             \
  void name() { Guide_Make(g_script_begin_guideScript_##guide, name##_Write); }          \
  static const GuideEntry name##_entry(guide, name, g_script_begin_guideScript_##guide); \
  static void name##_Write(GuideWriter& g)
