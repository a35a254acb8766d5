#pragma once
#include <string_view>

namespace protocol {
class IAPFinishInfo;
class IAPFinishRsp;
}  // namespace protocol
namespace zgame {
class Cjson;
}

// Receipts of the Persian editions, whose stores tell of a payment once. The device keeps each one until the game server
// has answered it, whatever happens meanwhile. In other editions the store keeps them, and nothing is stored here.
//
// A new receipt is stored before it is sent:
//   Util_SavePesiaPay(command.GetValueStr("productID"), json);
//   Packet_Full(IAP_FINISH_REQ, Util_GetFinishInfo(command));
void Util_SavePesiaPay(std::string_view productID, std::string_view receipt);
void Util_RemovePesiaPay(const protocol::IAPFinishRsp& answer);  // forgets the receipt that it answers
void PendingPayments_Refused(bool isKnown);  // an answer that names none; a receipt that the server knows is settled

// One payment for a product is on its way at a time.
bool Util_PesiaPayLlimit(std::string_view productID);    // true: one is; else this one is from now on
void Util_PesiaPayUnLlimit(std::string_view productID);  // it has been answered

void Util_PopPesiaPay();      // sends what was not answered again, a few times
void Util_RestartPesiaPay();  // a new login: answers to the last one's requests come no more
void Util_DoPesiaPay(std::string_view productID, std::string_view receipt);  // unless that product awaits an answer

// The request for a receipt of the platform, its "googlepay" command.
protocol::IAPFinishInfo Util_GetFinishInfo(const zgame::Cjson& receipt);
