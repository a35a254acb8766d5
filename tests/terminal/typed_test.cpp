#include <poll.h>
#include <pty.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <thread>

#include <gtest/gtest.h>

namespace {
// The game in a terminal of its own, with a player who reads and types.
class Played {
 public:
  explicit Played(const char* terminal) {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("game_terminal");
    const winsize size{24, 80, 0, 0};
    m_process = forkpty(&m_keys, nullptr, nullptr, &size);
    if (m_process) return;
    setenv("TERM", terminal, 1);
    for (const int signal : {SIGINT, SIGHUP}) std::signal(signal, SIG_DFL);  // the shell that runs the tests may ignore them
    execl(program.c_str(), program.c_str(), "--settled", "--saves", saves.c_str(), nullptr);
    _exit(127);
  }
  ~Played() {
    closeWindow();
    std::filesystem::remove_all(saves);
  }

  void kill(int signal) { ::kill(m_process, signal); }
  void closeWindow() { close(std::exchange(m_keys, -1)); }
  void type(std::string_view keys) { EXPECT_EQ(write(m_keys, keys.data(), keys.size()), ssize_t(keys.size())); }
  bool sees(const std::string& text, int seconds = 60) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    char bytes[4096];
    pollfd output{m_keys, POLLIN, 0};
    while (m_seen.find(text) == std::string::npos && std::chrono::steady_clock::now() < end) {
      if (poll(&output, 1, 100) == 0) continue;
      const ssize_t count = read(m_keys, bytes, sizeof bytes);  // fails when the game has ended
      if (count <= 0) break;
      m_seen.append(bytes, count);
    }
    return m_seen.find(text) != std::string::npos;
  }
  int end() {
    if (m_keys >= 0) sees("the terminal's end");
    int status = -1;
    waitpid(m_process, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }

  const std::filesystem::path saves = std::filesystem::temp_directory_path() / ("typed_" + std::to_string(getpid()));

 private:
  std::string m_seen;
  int m_keys = -1;
  pid_t m_process = 0;
};
}  // namespace

TEST(Terminal, HalfTypedLineIsKeptWhileTheGameLoads) {
  for (const char* terminal : {"xterm", "unknown"}) {
    Played game(terminal);
    game.type("en");
    ASSERT_TRUE(game.sees("Your city awaits you")) << terminal;
    game.type("ter\r");
    EXPECT_TRUE(game.sees("Watchtower")) << terminal;
    game.type("quit\r");
    EXPECT_EQ(game.end(), 0) << terminal;
  }
}

// The complaint about an unknown name arrives a second later, if the game still runs.
TEST(Terminal, GameKeepsRunningAfterClicks) {
  Played game("xterm");
  ASSERT_TRUE(game.sees("Your city awaits you"));
  game.type("nobody\r");
  for (const char* move : {"\033[<0;2;2M", "\033[<0;2;2m"}) {  // press and release the mouse button
    // Like a hand: a faulty game would survive immediate events.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    game.type(move);
  }
  // Releases the mouse button on each line.
  for (int line = 1; line < 24; ++line) game.type("\033[<0;32;" + std::to_string(line) + "m");
  EXPECT_TRUE(game.sees("called \"nobody\"", 10));
  EXPECT_FALSE(game.sees("Play as a guest", 1));
  game.type("quit\r");
  EXPECT_EQ(game.end(), 0);
}

TEST(Terminal, SecondGameInTheSameFolderIsRefused) {
  Played game("unknown");
  ASSERT_TRUE(game.sees("Your city awaits you"));
  Played second("unknown");
  EXPECT_TRUE(second.sees("Another game is running in"));
  EXPECT_EQ(second.end(), 1);
  game.type("quit\r");
  EXPECT_EQ(game.end(), 0);
}

// The game must save when it ends, not only at regular intervals.
TEST(Terminal, CityIsSavedHoweverTheGameEnds) {
  const std::pair<const char*, void (*)(Played&)> ways[] = {{"Ctrl-C", [](Played& game) { game.type("\003"); }},
                                                            {"kill", [](Played& game) { game.kill(SIGTERM); }},
                                                            {"closed window", [](Played& game) { game.closeWindow(); }}};
  for (const auto& [way, end] : ways) {
    Played game("xterm");
    ASSERT_TRUE(game.sees("Your city awaits you")) << way;
    game.type("enter\r");
    ASSERT_TRUE(game.sees("Watchtower")) << way;
    end(game);
    EXPECT_EQ(game.end(), 0) << way;
    EXPECT_TRUE(std::filesystem::exists(game.saves / "Server")) << way;
  }
}

TEST(Terminal, FailedSaveIsReported) {
  Played game("xterm");
  ASSERT_TRUE(game.sees("Your city awaits you"));
  std::filesystem::create_directory(game.saves / "Server.copy.new");  // makes saving fail, like a full disk
  game.type("enter\r");
  EXPECT_TRUE(game.sees("can't be saved"));
  game.type("quit\r");
  EXPECT_EQ(game.end(), 1);
  EXPECT_TRUE(game.sees("couldn't be saved"));
}
