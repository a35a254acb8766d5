#pragma once
#include <functional>

// An operation together with what it is to be called with: whatever runs later is one of these.
using Action = std::function<void()>;

namespace zgame {

// An operation that travels as data, by its name: a timer's end, an effect's end or hit. Written NAME(Module_Operation).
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
