#pragma once
#include <functional>
#include <string>

#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideFlow.h"
#include "Cinematic/Script.h"

// A guide is written step by step, in the words of what the player does:
//   GUIDE(16, Buliding_Library) {
//     g.tip({"LC_TUT_Library_2"});
//     g.tapMenu(MainCity_Type_Library, 309);
//   }
// It ends by itself. Its number is that of the guide table, its name that of the operation that makes the script, once.
constexpr int kPatient = 9;  // the taps of a lock that says nothing of them
struct GuideTap {
  int focusType = kPointWithRing;
  int taps = 5;                  // beside the control, until the guide is given up; 0: nothing is locked
  bool resetTouch = false;       // a touch from before doesn't count
  const char* opens = nullptr;   // that page: until it is there the touch has led nowhere
  const char* closes = nullptr;  // the same
};

class GuideWriter {
 public:
  Script end();

  void add(Command command) { m_commands.push_back(std::move(command)); }

  void onlyIf(bool (*holds)(), const std::function<void()>& steps);      // as things stand when he gets there
  void whileStill(bool (*holds)(), const std::function<void()>& steps);  // until he has done it

  void tip(std::vector<std::string> texts);                                  // he reads them
  void tap(const GuideControl& control, const GuideTap& options = {});       // he touches that control, and no other
  void tapMenu(int buildingType, int button, const GuideTap& options = {});  // the same in the menu of that building
  void ask(Command points, Command answered, int taps = 5);  // the same, with other ways to point or to answer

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
