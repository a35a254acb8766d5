/*
 * Gives each test a running game and an empty place for layouts. The constructor creates the
 * folder and makes it the layout folder, open writes a layout and builds a page from it at once,
 * and the destructor deletes everything again.
 */
#pragma once
#include <filesystem>
#include <fstream>

#include <unistd.h>

#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/LayoutFile.h"
#include "host/Log.h"
#include "host/Screen.h"
#include "support/Game.h"

// A fresh game in which the test writes its own layouts.
struct Scene : testing::Test {
  Scene() {
    std::filesystem::create_directories(folder / "UI");
    zgame::SetLayoutFolder(folder);
  }
  ~Scene() override { std::filesystem::remove_all(folder); }

  // The stream is closed at the end of the statement, so the file is complete before a page is
  // created from it.
  void layout(const std::string& page, const std::string& lines) { std::ofstream(folder / (page + ".layout")) << lines; }
  Page open(const std::string& page, const std::string& lines, int zorder = enZorderUI) {
    layout(page, lines);
    return UI_CreatePageLayerByFileName(page, EUIOpenAction_None, zorder);
  }

  Game game;
  // The process id keeps tests that run at the same time out of each other's folders.
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("layouts_" + std::to_string(getpid()));
};
