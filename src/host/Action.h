#pragma once
#include <functional>

// A callback without parameters. It captures all values that it needs.
using Action = std::function<void()>;

namespace zgame {

// A callback that is stored together with its name, for example for a timer or the end of an effect. Written as
// NAME(Module_Function).
template <class... Arguments>
struct Name {
  const char* text = "";
  void (*call)(Arguments...) = nullptr;

  explicit operator bool() const { return call != nullptr; }
  void operator()(Arguments... arguments) const {
    if (call) call(arguments...);
  }
};
template <class... Arguments>
Name(const char*, void (*)(Arguments...)) -> Name<Arguments...>;

}  // namespace zgame

#define NAME(operation) (::zgame::Name{#operation, &operation})
