#pragma once
#include <string_view>

namespace protocol {
class IAPFinishInfo;
class IAPFinishRsp;
}  // namespace protocol
namespace zgame {
class Cjson;
}

// Receipts of the Persian editions. The device stores each receipt until the game server has sent its result, because these
// app stores may report a payment only once. In other editions the app store keeps the receipts, and nothing is stored here.
//
// Store a new receipt before sending it:
//   Util_SavePesiaPay(command.GetValueStr("productID"), json);
//   Packet_Full(IAP_FINISH_REQ, Util_GetFinishInfo(command));
void Util_SavePesiaPay(std::string_view productID, std::string_view receipt);
void Util_RemovePesiaPay(const protocol::IAPFinishRsp& answer);  // removes the receipt of this response
// Handles a refusal that doesn't name its receipt. If only one receipt is pending and the server already knows it
// (`isKnown`), the receipt is removed.
void PendingPayments_Refused(bool isKnown);

// Only one payment per product can wait for a response.
bool Util_PesiaPayLlimit(std::string_view productID);    // true: a payment is waiting; false: registers a new one
void Util_PesiaPayUnLlimit(std::string_view productID);  // called when the response has arrived

void Util_PopPesiaPay();      // sends receipts without a response again, a few times per login
void Util_RestartPesiaPay();  // called at each login, because earlier requests get no response any more
// Sends a receipt, unless its product already waits for a response.
void Util_DoPesiaPay(std::string_view productID, std::string_view receipt);

// Returns the request that sends a receipt to the server. `receipt` is the command with which the device platform reports
// it.
protocol::IAPFinishInfo Util_GetFinishInfo(const zgame::Cjson& receipt);
