// The game in a terminal: the same modules as on a phone, on the stand-in host, against a practice server of its own.
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <cstring>
#include <fstream>
#include <iostream>
#include <random>
#include <thread>

#include "core/Module.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Frame.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/calls.h"
#include "login/PortalSettings.h"
#include "practice/Practice.h"
#include "practice/Device.h"
#include "terminal/Player.h"
#include "terminal/Screen.h"

namespace {
constexpr double kFrame = 1.0 / 60;

struct Options {
  std::string script, portal, saves;  // a script begins as a new player, unless it is given saves
};

// A line that the player has typed, if there is one.
bool ReadLine(std::string& line) {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  return poll(&input, 1, 0) > 0 && std::getline(std::cin, line);
}

class Session {
 public:
  explicit Session(const Options& options)
      : m_elsewhere(!options.portal.empty()),
        m_player(options.script.empty() ? 1 : 20, [this] { m_practice.CutConnections(); }) {
    FreshGame();
    zgame::SetWritableDirectory(options.saves);
    zgame::SetLogFile(zgame::GetWritableDirectory() + "/log.txt");
    zgame::SeedRandom(std::random_device{}());  // or every device would make up the same account
    using namespace std::chrono;
    zgame::Clock_Set(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
    Login_UsePortal(options.portal.empty() ? m_practice.portalAddress() : options.portal);
    gamestate_Start_GameLogo();
  }

  void Frame(double seconds = kFrame) {
    m_practice.Poll();
    m_device.Poll();
    zgame::RunFrame(seconds);
  }

  int PlayTyped() {
    using Clock = std::chrono::steady_clock;
    std::string screen, line;
    Clock::time_point last = Clock::now();
    for (double waited = 0;;) {
      const Clock::time_point now = Clock::now();
      const double passed = std::chrono::duration<double>(now - std::exchange(last, now)).count();
      Frame(passed);
      if (zgame::HasApplicationEnded()) return 0;
      const std::string shown = terminal::Show();
      if (shown != screen) std::cout << "\033[2J\033[H" << (screen = shown) << "> " << std::flush;
      if (!line.empty() || ReadLine(line)) {
        const terminal::Outcome outcome = m_player.Do(line, waited);
        if (outcome.quit) return 0;
        if (!outcome.complaint.empty()) std::cout << outcome.complaint << "\n";
        waited += passed;
        if (outcome.done) line.clear(), waited = 0, screen.clear();
      }
      if (std::cin.eof()) return 0;
      std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
    }
  }

  // Ends with 1 when a step can't be done or a fault was logged.
  int PlayScript(const std::string& path) {
    std::ifstream script(path);
    if (!script) return Complain(path + " can't be read");
    int number = 0;
    for (std::string line; std::getline(script, line);) {
      ++number;
      terminal::Outcome outcome;
      double waited = 0;
      do {
        Frame();
        if (m_elsewhere) std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
        outcome = m_player.Do(line, waited);
        waited += kFrame;
      } while (!outcome.done);
      const std::string place = path + ":" + std::to_string(number) + ": " + line + ": ";
      if (!outcome.complaint.empty()) return Complain(place + outcome.complaint + "\n" + terminal::Show());
      if (!zgame::Faults().empty()) return Complain(place + zgame::Faults().front());
      if (outcome.quit || zgame::HasApplicationEnded()) break;
    }
    std::cout << path << " played to its end\n";
    return 0;
  }

 private:
  static int Complain(const std::string& what) {
    std::cerr << what << "\n";
    return 1;
  }

  const bool m_elsewhere;  // that portal's answers take real time; the practice server's take none
  practice::Practice m_practice;
  practice::Device m_device;
  terminal::Player m_player;
};
}  // namespace

int main(int argc, char** argv) {
  Options options;
  for (int i = 1; i < argc; ++i) {
    const bool more = i + 1 < argc;
    if (more && !std::strcmp(argv[i], "--script")) {
      options.script = argv[++i];
    } else if (more && !std::strcmp(argv[i], "--portal")) {
      options.portal = argv[++i];
    } else if (more && !std::strcmp(argv[i], "--saves")) {
      options.saves = argv[++i];
    } else {
      std::cerr << "usage: ./play [--script FILE] [--portal URL] [--saves FOLDER]\n";
      return 2;
    }
  }
  if (options.script.empty() && options.saves.empty()) options.saves = zgame::GameFolder("/saves");
  Session session(options);
  return options.script.empty() ? session.PlayTyped() : session.PlayScript(options.script);
}
