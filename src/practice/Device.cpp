/*
 * Answers the commands that the game sends to its platform: prices, payments, receipts and
 * sign-ins. Poll takes the waiting commands and picks the reply by the "cmd" field. Pay makes a
 * receipt and normally stores it in the world's records, where popReceipt finds it again until
 * removeReceipt names its number. A sign-in first sets the facts about the player and then reports
 * success.
 */
#include "practice/Device.h"

#include "core/Edition.h"
#include "host/Cjson.h"
#include "host/Clock.h"
#include "host/Platform.h"
#include "protobuf/shop2.pb.h"

namespace practice {
namespace {
// One flat object, in which each product ID is a key and its display price the value.
std::string Prices() {
  zgame::Cjson prices = zgame::Cjson::Create();
  prices.SetValueStr("cmd", "skuDetails");
  for (const protocol::IAPPackageInfo& pack : ShopPacks().list()) prices.SetValueStr(pack.productid(), pack.disprice());
  return prices.toString();
}

// An empty result means that the command is no sign-in; Poll relies on this to skip the rest.
std::string_view SignInChannel(std::string_view cmd) {
  if (cmd == "facebooklogin") return "facebook";
  if (cmd == "googlepluslogin") return "googleplus";
  if (cmd == "twitterlogin") return "twitter";
  if (cmd == "vkidlogin") return "vk";
  if (cmd == "SignInWithApple") return "apple";
  return "";
}

// The one name serves as ID and as display name, and the one token fills all three secrets,
// whichever of them a channel uses.
void SetPlayer(std::string_view channel, std::string_view name, const std::string& token) {
  zgame::Platform_SetFact("channelId", channel);
  zgame::Platform_SetFact("userId", name);
  zgame::Platform_SetFact("userName", name);
  for (const char* secret : {"token", "identityToken", "authorizationCode"}) zgame::Platform_SetFact(secret, token);
}
}  // namespace

std::map<std::string, std::string>& Receipts(World& world) {
  return world.records.Of<std::map<std::string, std::string>>("payments");
}

void Device::Pay(const zgame::Cjson& command) {
  // Two payments within the millisecond 5000 get the numbers 5000 and 5001.
  m_lastPayment = std::max(m_lastPayment + 1, zgame::DeviceTime());  // unique, also after a restart of the game
  const std::string number = std::to_string(m_lastPayment);
  zgame::Cjson receipt = zgame::Cjson::Create();
  receipt.SetValueStr("cmd", "googlepay");
  receipt.SetValueStr("productID", command.GetValueStr("productID"));
  receipt.SetValueStr("id", command.GetValueStr("callBackInfo"));
  receipt.SetValueStr("TransactionID", "practice-" + command.GetValueStr("roleId") + "-" + number);
  // The game passes this value back in removeReceipt, so it must equal the key in Receipts.
  receipt.SetValueStr("timeStamp", number);
  // The app stores of the Persian edition report a payment only once.
  if (!Util_IsPesiaVersion()) Receipts(m_world)[number] = receipt.toString();
  zgame::Platform_Answer(receipt.toString());
}

void Device::Poll() {
  for (const std::string& sent : zgame::Platform_TakeCommands()) {
    const zgame::Cjson command = zgame::Cjson::Create(sent);
    const std::string cmd = command.GetValueStr("cmd");
    if (cmd == "querySku") zgame::Platform_Answer(Prices());
    if (cmd == "removeReceipt") Receipts(m_world).erase(command.GetValueStr("timeStamp"));
    if (cmd == "popReceipt") {
      // Sends the receipts again without removing them. They come back at each request until the
      // game confirms them with removeReceipt.
      for (const auto& [number, receipt] : Receipts(m_world)) zgame::Platform_Answer(receipt);
    }
    if (cmd == "pay") Pay(command);
    if (cmd == "logout") SetPlayer("", "", "");
    if (cmd == "RefreshThirdUserName") zgame::Platform_Answer(R"({"cmd":"RefreshThirdUserNameBack"})");
    const std::string_view channel = SignInChannel(cmd);
    if (channel.empty()) continue;
    // The facts must be in place before the answer tells the game that the sign-in worked.
    SetPlayer(channel, "Pat", m_world.platformToken);
    zgame::Platform_Answer(R"({"cmd":"loginCB","result":1})");
  }
}

}  // namespace practice
