#pragma once
#include <benchmark/benchmark.h>

// How long a benchmark may take: so many times another one, or so many of its own time units. "Name.Counter" limits a
// counter of it.
struct Limit {
  Limit(const char* what, const char* benchmark, const char* against, double most);
};
