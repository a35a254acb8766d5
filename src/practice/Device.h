#pragma once
#include <cstddef>
#include <map>
#include <string>

namespace protocol {
class IAPListInfo;
}

namespace zgame {
class Cjson;
}

namespace practice {

const protocol::IAPListInfo& ShopPacks();  // what the game server sells for money

// The phone that the game runs on. Its store takes every payment at once and keeps the receipt until the game lets it go;
// its social platforms sign the same player in whenever they are asked.
class Device {
 public:
  void Poll();  // once a frame: answers what the game has asked since
  size_t receipts() const { return m_receipts.size(); }

 private:
  void Pay(const zgame::Cjson& command);

  size_t m_answered = 0;                  // of the game's commands
  int m_payments = 0;
  std::map<std::string, std::string> m_receipts;  // by the number of the payment
};

}  // namespace practice
