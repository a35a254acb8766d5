// Starts the game as a process of its own, and measures it until the logo page and until the city.
#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>

#include "Limits.h"
#include "host/Files.h"

namespace {
struct Cost {
  double milliseconds = 0, megabytes = 0;  // processor time; peak memory
};

double Milliseconds(const timeval& time) { return 1000.0 * time.tv_sec + time.tv_usec / 1000.0; }

// Returns the process's peak memory in MB. Must be called while the process runs: the usage that the system reports
// afterwards also includes the memory of this process.
double MostResident(pid_t process) {
  std::ifstream status("/proc/" + std::to_string(process) + "/status");
  for (std::string word; status >> word;)
    if (double kilobytes = 0; word == "VmHWM:" && status >> kilobytes) return kilobytes / 1024;
  return 0;
}

// Runs the game as a settled player with these terminal commands. Returns zeros if the game fails.
Cost Play(const std::string& commands) {
  const std::string script = zgame::GetWritableDirectory() + "/words.txt";
  std::ofstream(script) << "player settled\n" << commands << "quit\n";
  std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("game_terminal");
  std::string option = "--script", path = script;
  char* arguments[] = {program.data(), option.data(), path.data(), nullptr};
  posix_spawn_file_actions_t quiet;
  posix_spawn_file_actions_init(&quiet);
  posix_spawn_file_actions_addopen(&quiet, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
  pid_t child = 0;
  int status = -1;
  rusage used{};
  double megabytes = 0;
  if (posix_spawn(&child, program.c_str(), &quiet, nullptr, arguments, environ) == 0)
    while (wait4(child, &status, WNOHANG, &used) == 0) {
      megabytes = std::max(megabytes, MostResident(child));
      usleep(1000);
    }
  posix_spawn_file_actions_destroy(&quiet);
  if (status != 0) return {};
  return {Milliseconds(used.ru_utime) + Milliseconds(used.ru_stime), megabytes};
}

// Runs the commands nine times and returns the cost of the run with the median processor time, or zeros if a run fails.
Cost MedianCost(const std::string& commands) {
  std::array<Cost, 9> costs;
  for (Cost& cost : costs) {
    cost = Play(commands);
    if (!cost.megabytes) return {};
  }
  std::ranges::nth_element(costs, costs.begin() + costs.size() / 2, {}, &Cost::milliseconds);
  return costs[costs.size() / 2];
}

void Start(benchmark::State& state) {
  for (auto _ : state) {
    const Cost logo = MedianCost("wait UI/ui_splash\n");
    const Cost city = MedianCost("wait UI/ui_splash\ntap Enter\nwait UI/ui_mainmenubar\n");
    if (!logo.megabytes || !city.megabytes) return state.SkipWithError("The game doesn't reach the city");
    state.counters["ms"] = logo.milliseconds;
    state.counters["MB"] = logo.megabytes;
    state.counters["login"] = city.milliseconds - logo.milliseconds;
  }
}
BENCHMARK(Start)->Iterations(1)->Repetitions(1);
const Limit time{"Start until the logo page, processor time in milliseconds", "Start.ms", "", 150};
const Limit memory{"Start until the logo page, memory in megabytes", "Start.MB", "", 100};
const Limit login{"Login until the city, processor time in milliseconds", "Start.login", "", 500};
}  // namespace
