#pragma once
#include <functional>
#include <optional>
#include <utility>

namespace zgame {

// Registers a function that runs whenever a fresh game starts: once in the game, and once in each test.
void OnFreshGame(std::function<void()> reset);
void ResetKeptValues();

}  // namespace zgame

// A value that is kept after a logout. Only a fresh game restores its initial value.
template <class T>
class Kept {
 public:
  Kept() {
    m_value.emplace();
    zgame::OnFreshGame([this] { m_value.emplace(); });
  }
  explicit Kept(T first) : m_value(first) {
    zgame::OnFreshGame([this, first] { m_value.emplace(first); });
  }
  Kept(const Kept&) = delete;
  Kept& operator=(const Kept&) = delete;

  Kept& operator=(T value) {
    *m_value = std::move(value);
    return *this;
  }
  operator const T&() const { return *m_value; }
  T& operator*() { return *m_value; }
  const T& operator*() const { return *m_value; }
  T* operator->() { return &*m_value; }
  const T* operator->() const { return &*m_value; }

 private:
  std::optional<T> m_value;
};
