#pragma once
#include "practice/World.h"

namespace protocol {
class IAPListInfo;
}

namespace zgame {
class Cjson;
}

namespace practice {

const protocol::IAPListInfo& ShopPacks();  // sold for real money

std::map<std::string, std::string>& Receipts(World& world);  // kept by the device's app store, by number

// The phone that the game runs on. Its app store accepts every payment at once. Except in the Persian edition, it keeps the
// receipt until the game removes it. The social platforms always sign in the same player.
class Device {
 public:
  explicit Device(World& world) : m_world(world) {}
  void Poll();  // once per frame: answers the game's commands

 private:
  void Pay(const zgame::Cjson& command);

  World& m_world;
  int64_t m_lastPayment = 0;  // the number in its receipt
};

}  // namespace practice
