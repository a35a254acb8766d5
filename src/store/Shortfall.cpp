/*
 * Turns refusals by the server into dialogs. The module registers a handler for each error code
 * about missing diamonds or resources; the handlers choose the text and pass OfferMore the action
 * that leads to the shop or to the materials page. Util_DoNormalErrorInfo is separate and only
 * shows a message.
 */
#include "store/Shortfall.h"

#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "UISystem/MessageBox.h"
#include "core/CommonAck.h"
#include "core/Module.h"
#include "core/Text.h"
#include "outside/Material.h"
#include "protobuf/login.pb.h"
#include "store/Purchase.h"

namespace {
constexpr int kRedBagExpired = 793;

int ResourceOf(int errorCode) {
  switch (errorCode) {
    case ErrorCode::COIN_LIMIT: return RES_COIN;
    case ErrorCode::STONE_LIMIT: return RES_STONE;
    case ErrorCode::IRON_LIMIT: return RES_IRON;
    case ErrorCode::WOOD_LIMIT: return RES_WOOD;
    // Covers FOOD_LIMIT, but also any code that isn't listed above.
    default: return RES_FOOD;
  }
}

void OfferMore(std::string text, Action get) {
  MessageBox_Ask(std::move(text), "LC_COMMON_sever_restart_title", "LC_COMMON_Get", std::move(get), true);
}
}  // namespace

void Util_DiamondNotEnough(std::string_view text, int command) {
  const bool hasServerText = !text.empty() && command != 0;
  OfferMore(hasServerText ? std::string(text) : GetGameTextChar("LC_ALERT_diamond_limit"), [] { GameLogic_IapListReq(); });
}

void Util_ResourceNotEnough(std::string_view textKey, int errorCode) {
  // The resource is determined now and stored in the action, which may run after this function has
  // returned.
  OfferMore(GetGameTextChar(textKey), [resource = ResourceOf(errorCode)] { Material_List_OpenPage(resource); });
}

bool Util_DoNormalErrorInfo(int errorCode, std::string_view textKey) {
  const std::string text = GetGameTextChar(textKey);
  // For other codes, or without a text, nothing is shown, and false lets the caller handle the
  // error.
  if (errorCode != kRedBagExpired || text.empty()) return false;
  MessageBox_CreateOne(text, GetGameTextChar("LC_COMMON_sever_restart_title"), GetGameTextChar("LC_COMMON_Ok"));
  return true;
}

MODULE(Features, Shortfall) {
  Refusal_On(ErrorCode::DIAMOND_LIMIT, [](const protocol::CommonAckInfo& answer, const std::string& text) {
    Util_DiamondNotEnough(text, answer.api());
  });
  for (const int code :
       {ErrorCode::COIN_LIMIT, ErrorCode::FOOD_LIMIT, ErrorCode::STONE_LIMIT, ErrorCode::IRON_LIMIT, ErrorCode::WOOD_LIMIT})
    Refusal_On(code, [](const protocol::CommonAckInfo& answer, const std::string&) {
      // Here the server's message serves as a text key, unlike the finished text for diamonds.
      Util_ResourceNotEnough(answer.msg(), answer.code());
    });
}
