#pragma once
#include <benchmark/benchmark.h>

// The limit of a benchmark. It is printed beside the result, but nothing fails above it. `most` is in the benchmark's time
// unit or, if `against` is another benchmark, a multiple of that one's time. A name such as "Start.MB" stands for a counter
// of a benchmark.
struct Limit {
  Limit(const char* what, const char* benchmark, const char* against, double most);
};
