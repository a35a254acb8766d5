#include "host/Kept.h"

#include <vector>

namespace zgame {
namespace {
// In a function, because kept values of other files may register before this file's globals are initialized.
std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
}  // namespace

void OnFreshGame(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void ResetKeptValues() {
  // By index, because a reset may create a host object that adds its own reset.
  for (size_t i = 0; i < Resets().size(); ++i) Resets()[i]();
}

}  // namespace zgame
