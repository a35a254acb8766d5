#include "host/Kept.h"

#include <vector>

namespace zgame {
namespace {
// Behind a function: kept values of other files register before this file's globals exist.
std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
}  // namespace

void OnFreshGame(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void ResetKeptValues() {
  // By position: a reset may touch a host object for the first time, which then registers itself.
  for (size_t i = 0; i < Resets().size(); ++i) Resets()[i]();
}

}  // namespace zgame
