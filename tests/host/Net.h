#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "host/Kept.h"
#include "host/Network.h"

// What the host has called in the game. In the tests of this folder, Net.cpp replaces the game's own functions.
struct Calls {
  int closed = 0, connectFailed = 0;
  std::vector<std::string> platform;
};
extern Calls calls;

class Net : public testing::Test {
 protected:
  Net() {
    zgame::ResetKeptValues();
    calls = {};
  }
  static void Poll(int times) {
    for (int i = 0; i < times; ++i) {
      zgame::Network_Poll();
      std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
  }
  // Polls until the condition is true, and gives up after some seconds. Real sockets need a little real time.
  static bool Until(const std::function<bool()>& condition) {
    for (int i = 0; i < 20000 && !condition(); ++i) Poll(1);
    return condition();
  }
};
