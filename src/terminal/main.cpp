// The game in a terminal, on the stand-in host. It brings its own practice server.
#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <clocale>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>
#include <random>
#include <set>
#include <sstream>
#include <thread>

#include "core/GameRecord.h"
#include "core/Module.h"
#include "core/PortalSettings.h"
#include "gamestate/DataFiles.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Frame.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/UIManager.h"
#include "host/Unwritten.h"
#include "host/calls.h"
#include "practice/Device.h"
#include "practice/Practice.h"
#include "practice/Saved.h"
#include "terminal/Echo.h"
#include "terminal/Lines.h"
#include "terminal/Player.h"
#include "terminal/Screen.h"
#include "terminal/Terminal.h"

namespace {
constexpr double kFrame = 1.0 / 60;
constexpr double kPictureInterval = 0.1;  // seconds between two pictures
constexpr double kStillTime = 0.4;        // seconds without a change until the screen is printed
constexpr double kMostChange = 2;         // seconds until a screen that keeps changing is printed
constexpr std::string_view kOptional = "perhaps ";
constexpr double kMostWait = 8;       // seconds that the spinner may stay; the practice server answers sooner
constexpr double kSaveInterval = 10;  // seconds of play; at most these are lost if the machine fails

// Ctrl-C, a closed window, a kill and a closed output end the game like the command "quit".
volatile sig_atomic_t isEndRequested = 0;
void CatchSignals() {
  struct sigaction leave = {}, before = {};
  leave.sa_handler = [](int) {
    isEndRequested = 1;
    signal(SIGTTOU, SIG_IGN);  // otherwise a program that the shell had stopped would stop again when it resets the terminal
  };
  leave.sa_flags = SA_RESTART;
  for (const int signal : {SIGINT, SIGHUP, SIGTERM})
    if (!sigaction(signal, nullptr, &before) && before.sa_handler != SIG_IGN) sigaction(signal, &leave, nullptr);
  signal(SIGPIPE, SIG_IGN);
}
bool HasPlayerLeft() {
  pollfd output{STDOUT_FILENO, 0, 0};
  return isEndRequested || (poll(&output, 1, 0) > 0 && (output.revents & (POLLERR | POLLHUP)));
}

struct Options {
  std::string script, portal, saves;  // without saves, a script starts a new city
  std::string player;                 // folder for the saves of another kind of player
  practice::Welcome welcome = practice::Welcome::Opening;
  practice::Beginning beginning{};
  double hesitation = 0;  // seconds before each command of a script
  int senate = 0;         // level of the senate in a new city. 0: the usual one
  std::set<int> guides;   // that the player hasn't finished; if there are any, all others are finished
  bool weekly = false;    // a script has all events at once, unless it asks for the weekly program that players have
};

// Handles "--grown" on the command line, or "player grown" in the first line of a script. All of these players except
// "trailer" start in their city.
bool ChoosePlayer(Options& options, std::string_view name) {
  using practice::Beginning, practice::Welcome;
  constexpr std::tuple<std::string_view, Beginning, Welcome> kPlayers[] = {{"new", Beginning::New, Welcome::None},
                                                                           {"trailer", Beginning::New, Welcome::Trailer},
                                                                           {"settled", Beginning::Settled, Welcome::None},
                                                                           {"grown", Beginning::Grown, Welcome::None}};
  for (const auto& [player, beginning, welcome] : kPlayers) {
    if (player != name) continue;
    options.player = "/" + std::string(name);
    options.beginning = beginning;
    options.welcome = welcome;
    return true;
  }
  return false;
}
constexpr std::string_view kPlayerCommand = "player ";
void ReadPlayer(Options& options) {
  std::string line;
  std::ifstream script(options.script);
  if (!std::getline(script, line) || !line.starts_with(kPlayerCommand)) return;
  std::istringstream words(line.substr(kPlayerCommand.size()));  // "settled senate 3 guides 37 42"
  std::string word;
  while (words >> word) {
    if (word == "senate") words >> options.senate;
    else if (word == "weekly") options.weekly = true;
    else if (word == "guides") options.guides = {std::istream_iterator<int>(words), {}};
    else ChoosePlayer(options, word);
  }
}

// Returns the text without numbers and progress bars: their changes alone aren't worth printing.
std::string Gist(std::string text) {
  std::erase_if(text, [](unsigned char sign) { return sign != '[' && !std::isalpha(sign); });
  return text;
}

// Creates and locks the folder, because two games would overwrite each other's accounts. Returns false if another game uses
// it. The lock ends with the program, however that ends.
bool LockSaves(const std::string& saves) {
  std::error_code failed;
  std::filesystem::create_directories(saves, failed);
  const int lock = open((saves + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  return lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

class Session {
  using Clock = std::chrono::steady_clock;

 public:
  // patience: seconds that a tap waits for its control
  Session(const Options& options, double patience)
      : m_usesOtherPortal(!options.portal.empty()),
        m_player(
            m_screen, patience, [this] { m_practice.CutConnections(); }, m_usesOtherPortal ? "" : Invitation()) {
    m_practice.world.welcome = options.welcome;
    m_practice.world.beginning = options.beginning;
    m_practice.world.senate = options.senate;
    m_practice.world.guides = options.guides;
    m_practice.world.hasAllEvents = !options.script.empty() && !options.weekly;
    FreshGame();
    zgame::SetWritableDirectory(options.saves);
    zgame::SetLogFile(zgame::GetWritableDirectory() + "/log.txt");
    if (!m_usesOtherPortal) {
      m_file.emplace(m_practice.world);
      LoadDataFiles();  // a player who joins may enter the city before the player of this terminal does
    }
    zgame::SeedRandom(std::random_device{}());  // otherwise every device would create the same account
    using namespace std::chrono;
    // A script with a new city always starts on the same morning, so that no midnight interferes.
    constexpr int64_t kMorning = 1'798'099'200'000;
    const bool isFresh = !options.script.empty() && options.saves.empty() && !m_usesOtherPortal;
    zgame::Clock_Set(isFresh ? kMorning : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
    Login_UsePortal(options.portal.empty() ? m_practice.portalAddress() : options.portal);
    gamestate_Start_GameLogo();
  }

  bool isLost() const { return m_file && m_file->isLost(); }  // the saved city is damaged

  // Saves the city, and also the game record if a file couldn't be written before. Returns false if either isn't saved.
  bool Save() {
    const bool isKept = !m_file || m_file->save();
    return (zgame::CZGUtils::GetFileProblem().empty() || SaveGameRecord()) && isKept;
  }
  void SaveInPassing() {
    m_unsaved = 0;
    const bool wasKept = std::exchange(m_isKept, Save());
    if (!m_isKept)
      m_screen.Say("Your progress can't be saved at the moment. " + zgame::CZGUtils::GetFileProblem(),
                   terminal::Look::Missing);
    else if (!wasKept) m_screen.Say("Your progress is being saved again.");
  }

  void Frame(double seconds = kFrame) {
    m_practice.Poll();
    m_unsaved += seconds;
    if (m_unsaved > kSaveInterval) SaveInPassing();
    m_device.Poll();
    zgame::RunFrame(seconds);
  }

  int Play() {
    terminal::Terminal terminal;
    return terminal ? PlayTyped(terminal) : PlayLines();
  }

  // Plays on the screen of a terminal. A new command replaces one that still waits.
  int PlayTyped(terminal::Terminal& terminal) {
    m_screen.Say("Click on anything with a number, or type its number or caption. Type help for more.");
    std::optional<terminal::Typed> typed;
    double waited = 0, shown = kPictureInterval;
    while (!HasPlayerLeft() && !zgame::HasApplicationEnded()) {
      const double passed = PassFrame();
      waited += passed;
      shown += passed;
      if (std::optional<terminal::Typed> next = terminal.Read(m_screen)) {
        typed = std::move(next);
        waited = 0;
        m_screen.Say("");
      }
      if (!typed && shown < kPictureInterval) {
        terminal.ShowLine();
        continue;
      }
      m_screen.Update();
      if (typed) {
        const terminal::Outcome outcome = TryCommand(typed->line, typed->seen, waited);
        if (outcome.quit) break;
        if (outcome.done) typed.reset();
      }
      terminal.Show(m_screen);
      shown = 0;
    }
    return 0;
  }

  // Plays with lines from a pipe, or on a terminal that can only print lines. Prints the screen after each command, and when
  // other texts appear, as soon as it stops changing.
  int PlayLines() {
    terminal::Lines lines;
    std::string line, before, told;
    bool tries = false, owesAnswer = true;
    double waited = 0, still = 0;  // seconds since the last command, and since the last change
    while (!HasPlayerLeft() && !zgame::HasApplicationEnded()) {
      const double passed = PassFrame();
      waited += passed;
      still += passed;
      m_screen.Update();
      if (!tries && !owesAnswer && lines.Read(line)) {
        tries = true;
        waited = 0;
        m_screen.Say("");
      }
      if (tries) {
        const terminal::Outcome outcome = TryCommand(line, m_screen.Targets(), waited);
        if (outcome.quit) break;
        if (!outcome.done) continue;
        tries = false;
        owesAnswer = true;
        waited = still = 0;
      }
      const std::string text = m_screen.Text();
      if (std::exchange(before, text) != text) still = 0;
      if (still > kStillTime ? owesAnswer || Gist(text) != told : owesAnswer && waited > kMostChange) {
        std::cout << text << std::endl;
        told = Gist(text);
        owesAnswer = false;
      }
      if (lines.HasEnded() && !tries && !owesAnswer) break;
    }
    return 0;
  }

  // Plays a script. "perhaps tap Skip" may fail if the script runs with --hesitate. Returns 1 if a command fails, a fault is
  // logged, an unfinished text is shown, the spinner stays, or a repeated response has an effect.
  int PlayScript(const std::string& path, double hesitation) {
    std::ifstream script(path);
    if (!script) return Complain(path + " can't be read");
    terminal::Echo echo(m_practice, [this](double seconds) { Frame(seconds); });
    int number = 0;
    double spinnerTime = 0;  // seconds since the spinner appeared
    for (std::string line; std::getline(script, line);) {
      if (++number == 1 && line.starts_with(kPlayerCommand)) continue;
      const bool isPause = line.starts_with("wait ") && line.find_first_not_of("0123456789.", 5) == line.npos;
      terminal::Outcome outcome;
      const bool isCut = line == "cut";  // runs before the next frame, so that the latest requests get no response either
      // Something that may be over for a slow player, such as a battle to skip.
      const bool isOptional = line.starts_with(kOptional);
      if (isOptional) line.erase(0, kOptional.size());
      const bool isTouch = !isCut && !line.starts_with("wait") && !line.starts_with("#") && !line.empty();
      for (double idle = 0; isTouch && idle < hesitation; idle += kPictureInterval) Frame(kPictureInterval);
      double waited = 0;
      do {
        if (!isCut) Frame();
        if (m_usesOtherPortal) std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
        spinnerTime = zgame::CUIManger::GetInstance().HasPageLayer("UI/Waiting_connect") ? spinnerTime + kFrame : 0;
        if (spinnerTime > kMostWait && !m_usesOtherPortal)
          return Complain(path + ":" + std::to_string(number) + ": " + line +
                          ": the spinner is still shown, although the server has answered");
        if (!isPause) m_screen.Update();  // during a pause, nothing needs the screen
        outcome = m_player.Do(line, m_screen.Targets(), waited);
        waited += kFrame;
        if (isEndRequested) return Complain(path + ":" + std::to_string(number) + ": " + line + ": interrupted by a signal");
        if (isOptional && hesitation > 0 && waited > 1) outcome = {};
      } while (!outcome.done);
      const std::string place = path + ":" + std::to_string(number) + ": " + line + ": ";
      if (!zgame::Faults().empty()) return Complain(place + zgame::Faults().front());
      if (!outcome.complaint.empty()) return Complain(place + outcome.complaint + "\n" + m_screen.Text());
      if (const auto unwritten = zgame::FindUnwritten(); !unwritten.empty()) return Complain(place + unwritten.front());
      if (outcome.quit || zgame::HasApplicationEnded()) break;
    }
    if (const std::string effects = hesitation > 0 ? "" : echo.Repeat(); !effects.empty())
      return Complain(path + ": repeated responses had an effect:\n" + effects);
    std::cout << path << " played to its end\n";
    return 0;
  }

 private:
  std::string Invitation() const {
    return "\nAnother player can join you with ./play --saves saves/friend --portal " + m_practice.portalAddress();
  }

  // Runs a frame in real time. Returns how many seconds have passed.
  double PassFrame() {
    std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
    const Clock::time_point now = Clock::now();
    const double passed = std::chrono::duration<double>(now - std::exchange(m_last, now)).count();
    Frame(passed);
    return passed;
  }

  // Shows below the picture what the command answers, or why it failed.
  terminal::Outcome TryCommand(const std::string& line, const std::vector<terminal::Target>& seen, double waited) {
    terminal::Outcome outcome = m_player.Do(line, seen, waited);
    if (!outcome.complaint.empty()) m_screen.Say(outcome.complaint, terminal::Look::Missing);
    if (!outcome.answer.empty()) m_screen.Say(outcome.answer);
    return outcome;
  }

  static int Complain(const std::string& what) {
    std::cerr << what << "\n";
    return 1;
  }

  Clock::time_point m_last = Clock::now();
  const bool m_usesOtherPortal;  // another portal needs real time for its responses, the practice server doesn't
  practice::Practice m_practice;
  std::optional<practice::WorldFile> m_file;
  double m_unsaved = 0;  // seconds since the city was saved
  bool m_isKept = true;  // the last save has succeeded
  practice::Device m_device{m_practice.world};
  terminal::Screen m_screen;
  terminal::Player m_player;
};
}  // namespace

int main(int argc, char** argv) {
  CatchSignals();
  Options options;
  for (int i = 1; i < argc; ++i) {
    const bool more = i + 1 < argc;
    if (more && !std::strcmp(argv[i], "--script")) {
      options.script = argv[++i];
    } else if (more && !std::strcmp(argv[i], "--portal")) {
      options.portal = argv[++i];
      if (options.portal.find("://") == std::string::npos) options.portal = "http://" + options.portal + "/";
    } else if (more && !std::strcmp(argv[i], "--hesitate")) {
      options.hesitation = std::atof(argv[++i]);
    } else if (more && !std::strcmp(argv[i], "--saves")) {
      options.saves = argv[++i];
    } else if (!std::string_view(argv[i]).starts_with("--") || !ChoosePlayer(options, argv[i] + 2)) {
      std::cerr << "usage: ./play [--new | --trailer | --settled | --grown] [--script FILE [--hesitate SECONDS]] "
                   "[--portal URL] [--saves FOLDER]\n";
      return 2;
    }
  }
  ReadPlayer(options);
  if (options.script.empty() && options.saves.empty()) options.saves = zgame::GameFolder("/saves") + options.player;
  if (!options.saves.empty() && !LockSaves(options.saves)) {
    std::cerr << "Another game is running in " << options.saves << ". End it, or choose another folder with --saves.\n";
    return 1;
  }
  if (!std::setlocale(LC_CTYPE, "") || MB_CUR_MAX == 1) std::setlocale(LC_CTYPE, "C.UTF-8");
  Session session(options, !options.script.empty() ? 20 : isatty(STDIN_FILENO) ? 1 : 5);
  if (session.isLost()) {
    std::cerr << "The city in " << zgame::GetWritableDirectory()
              << " is damaged. Its files were set aside there, as Server.damaged1 or the like. "
                 "Start the game again for a new city.\n";
    return 1;
  }
  // The saved city may only be unreadable at the moment. Don't let the player continue in a new city that can't be saved.
  if (const std::string& problem = zgame::CZGUtils::GetFileProblem(); !problem.empty()) {
    std::cerr << problem << "\n";
    return 1;
  }
  const int result = options.script.empty() ? session.Play() : session.PlayScript(options.script, options.hesitation);
  if (session.Save()) return result;
  std::cerr << "Your latest progress couldn't be saved. " << zgame::CZGUtils::GetFileProblem() << "\n";
  return 1;
}
