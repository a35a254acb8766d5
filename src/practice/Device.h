#pragma once
#include "practice/World.h"

namespace protocol {
class IAPListInfo;
}

namespace zgame {
class Cjson;
}

namespace practice {

const protocol::IAPListInfo& ShopPacks();  // what the game server sells for money

std::map<std::string, std::string>& Receipts(World& world);  // that the device's store keeps, by number

// The phone that the game runs on. Its store takes every payment at once and keeps the receipt until the game lets it go;
// its social platforms sign the same player in whenever they are asked.
class Device {
 public:
  explicit Device(World& world) : m_world(world) {}
  void Poll();  // once a frame: answers what the game has asked since

 private:
  void Pay(const zgame::Cjson& command);

  World& m_world;
  int64_t m_lastPayment = 0;  // its number
};

}  // namespace practice
