/*
 * Plays the platform's side of purchases: Poll reads the commands that the game sent to the
 * platform and answers with prices or receipts. A payment yields a receipt at once, which stays in
 * m_receipts until removeReceipt names it, so popReceipt can deliver it again.
 */
#include "practice/Store.h"

#include "host/Cjson.h"
#include "host/Platform.h"
#include "protobuf/shop2.pb.h"

namespace practice {

static std::string Prices() {
  zgame::Cjson prices = zgame::Cjson::Create();
  prices.SetValueStr("cmd", "skuDetails");
  for (const protocol::IAPPackageInfo& pack : ShopPacks().list()) prices.SetValueStr(pack.productid(), "US" + pack.disprice());
  return prices.toString();
}

void Store::Poll() {
  const std::vector<std::string>& commands = zgame::SentPlatformCommands();
  if (commands.size() < m_answered) m_answered = 0;  // the game was started anew
  // m_answered is the index of the next command to handle, so each Poll goes on where the last one
  // stopped.
  for (; m_answered < commands.size(); ++m_answered) {
    const zgame::Cjson command = zgame::Cjson::Create(commands[m_answered]);
    const std::string cmd = command.GetValueStr("cmd");
    if (cmd == "querySku") zgame::Platform_Answer(Prices());
    if (cmd == "removeReceipt") m_receipts.erase(command.GetValueStr("timeStamp"));
    if (cmd == "popReceipt") {
      for (const auto& [number, receipt] : m_receipts) zgame::Platform_Answer(receipt);
    }
    if (cmd != "pay") continue;
    const std::string number = std::to_string(++m_payments);
    zgame::Cjson receipt = zgame::Cjson::Create();
    receipt.SetValueStr("cmd", "googlepay");
    receipt.SetValueStr("productID", command.GetValueStr("productID"));
    receipt.SetValueStr("id", command.GetValueStr("callBackInfo"));
    receipt.SetValueStr("TransactionID", "practice-" + command.GetValueStr("roleId") + "-" + number);
    // The payment number is both the timeStamp and the key in m_receipts, because removeReceipt
    // sends only the timeStamp.
    receipt.SetValueStr("timeStamp", number);
    m_receipts[number] = receipt.toString();
    zgame::Platform_Answer(m_receipts[number]);
  }
}

}  // namespace practice
