/*
 * Runs all registered benchmarks and prints the median time of each beside its limit. The Limit
 * objects add their rows during static initialization, before main starts. While the benchmarks
 * run, Reporter collects times and counters by name, and main looks them up afterwards. Recorded
 * faults or unknown options make the program return 1, but an exceeded limit doesn't.
 */
#include <cstdio>

#include "Limits.h"
#include "core/Module.h"
#include "host/Log.h"

namespace {
// Keeps only the pointers, so the texts must live as long as the program, as string literals do.
// An empty `against` means that there is no comparison. It must not be null, because main reads
// its first character.
struct Row {
  const char *what, *benchmark, *against;
  double most;
};
// A static variable inside the function is created at its first use. A global vector might not
// exist yet when a Limit in another file is constructed.
std::vector<Row>& Rows() {
  static std::vector<Row> rows;
  return rows;
}

// Stores all times of each benchmark by its name, and its counters by names such as "Start.MB".
class Reporter : public benchmark::ConsoleReporter {
 public:
  void ReportRuns(const std::vector<Run>& runs) override {
    std::vector<Run> shown;
    for (const Run& run : runs) {
      if (run.aggregate_name == "median") shown.push_back(run);
      // Means, medians and deviations also arrive as runs. Only real measurements may be stored,
      // or Median would mix them.
      if (run.run_type != Run::RT_Iteration) continue;
      AddValue(run.run_name.function_name, run.GetAdjustedCPUTime());
      for (const auto& [name, counter] : run.counters) AddValue(run.run_name.function_name + "." + name, counter.value);
    }
    ConsoleReporter::ReportRuns(shown);
  }
  // Returns 0 for an unknown name, which main prints as not measured. It sorts a copy partially,
  // and with 20 values it takes the eleventh smallest.
  double Median(const char* name) const {
    const auto found = m_values.find(name);
    if (found == m_values.end()) return 0;
    std::vector<double> values = found->second;
    const auto middle = values.begin() + static_cast<ptrdiff_t>(values.size() / 2);
    std::ranges::nth_element(values, middle);
    return *middle;
  }

 private:
  void AddValue(const std::string& name, double value) { m_values[name].push_back(value); }

  std::map<std::string, std::vector<double>, std::less<>> m_values;
};
}  // namespace

Limit::Limit(const char* what, const char* benchmark, const char* against, double most) {
  Rows().push_back({what, benchmark, against, most});
}

int main(int count, char** words) {
  // The benchmarks run in short turns and in random order, so that other load on the machine slows all of them alike.
  std::vector<char*> options = {words[0], const_cast<char*>("--benchmark_min_time=0.05"),
                                const_cast<char*>("--benchmark_repetitions=20"),
                                const_cast<char*>("--benchmark_enable_random_interleaving=true")};
  // Options from the command line come last, so they override the defaults above.
  options.insert(options.end(), words + 1, words + count);
  count = static_cast<int>(options.size());
  benchmark::Initialize(&count, options.data());
  if (benchmark::ReportUnrecognizedArguments(count, options.data())) return 1;

  FreshGame();
  Reporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
  std::printf("\n");
  for (const std::string& fault : zgame::Faults()) std::printf("FAULT %s\n", fault.c_str());
  for (const Row& row : Rows()) {
    // Without a comparison, the divisor is 1 and the time itself is printed. Medians of 900 and
    // 150 would give the factor 6.00.
    const double time = reporter.Median(row.benchmark), against = *row.against ? reporter.Median(row.against) : 1;
    if (time > 0 && against > 0) std::printf("%-66s %.2f (at most %.2f)\n", row.what, time / against, row.most);
    else std::printf("%-66s was not measured\n", row.what);
  }
  return zgame::Faults().empty() ? 0 : 1;
}
