#pragma once
#include <memory>

// A parsed message that modules share without copying. Until it is received, it reads as an empty message.
template <class T>
class Held {
 public:
  Held() = default;
  explicit Held(T message) : m_message(std::make_shared<T>(std::move(message))) {}
  // Refers to a part of a held message. The whole message stays in memory as long as its part.
  template <class Whole>
  Held(const Held<Whole>& whole, T& part) : m_message(whole.share(), &part) {}

  explicit operator bool() const { return m_message != nullptr; }
  const T& operator*() const { return m_message ? *m_message : T::default_instance(); }
  const T* operator->() const { return &**this; }

  // Returns the message for changes, which all holders see. Creates the message if there is none.
  T& edit() {
    if (!m_message) m_message = std::make_shared<T>();
    return *m_message;
  }
  std::shared_ptr<T> share() const { return m_message; }

 private:
  std::shared_ptr<T> m_message;
};
