/*
 * Builds the JSON body of an outgoing chat message. The caller supplies the kind, the text, the
 * shared subject and the place; everything about the sender is read from the account, alliance and
 * title state at the moment of the call. Every value is stored as text, numbers included. The
 * battle titles, the recruiting alliance, the place and ExpandData are written only when they
 * apply, so a reader must cope with missing keys.
 */
#include "chat/Body.h"

#include "Enum/AccountKey.h"
#include "Enum/Royal.h"
#include "chat/Channels.h"
#include "core/AccountData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Time.h"
#include "event/festival/Flower.h"
#include "gamestate/PlayerSwitches.h"
#include "host/AccountData.h"
#include "outside/Union.h"
#include "protobuf/account.pb.h"
#include "protobuf/topbattle3.pb.h"

namespace {
// The separator depends on whether the text is still empty, so there is none at the start or the
// end: {3, 7, 12} gives "3#7#12", {5} gives "5", and an empty list gives "".
std::string Join(const std::vector<int>& numbers) {
  std::string text;
  for (const int number : numbers) text += (text.empty() ? "" : "#") + std::to_string(number);
  return text;
}
}  // namespace

void QL_Chat_SetSharePosMessageExtraData(zgame::Cjson& body, const PosShareInfo& place) {
  body.SetValueStr("TileType", std::to_string(place.tileType));
  body.SetValueStr("Level", std::to_string(place.Level));
  body.SetValueStr("MultiTextKey", place.MultiTextKey);
  body.SetValueStr("EnemyID", std::to_string(place.EnemyID));
  body.SetValueStr("ResType", std::to_string(place.ResType));
  body.SetValueStr("CityOwner", place.CityOwner);
}

zgame::Cjson QL_Chat_PackChatMessageTextJsonObj(int kind, const std::string& words, const std::string& subject,
                                                const PosShareInfo& place) {
  const zgame::CAccountData& account = GetAccountData();
  const AllianceName alliance = Union_GetIDAbbrName();
  zgame::Cjson body = zgame::Cjson::Create();
  const auto text = [&](const char* key, std::string_view value) { body.SetValueStr(key, value); };
  // Text keeps every digit of a 64-bit ID. A JSON reader that holds numbers as doubles would round
  // some IDs above 2^53.
  const auto number = [&](const char* key, int64_t value) { body.SetValueStr(key, std::to_string(value)); };

  number("type", kind);
  text("JID", Chat_Helper_CreateXMPPJidFromUid(Util_GetAccountID()));
  text("Name", account.GetStringParam(Account::Name));
  number("Uid", Util_GetAccountID());
  number("Icon", account.GetIntParam(Account::Icon));
  number("FrameID", account.GetIntParam(Account::IconFrame));
  number("BubbleID", account.GetIntParam(Account::BubbleFrame));
  text("Msg", words);
  text("Avatar", account.GetStringParam(Account::Avatar));
  number("ServerID", account.GetHomeServerID());
  text("Sender_nick_name", account.GetStringParam(Account::NickName));
  number("AllianceID", alliance.id);
  text("AllianceName", alliance.abbr);
  number("AllianceRank", Union_GetRankAndTitle().rank);
  // A negative title ID goes out as 0: -1 becomes 0, while 12 stays 12.
  number("TitleRank", std::max(AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING), 0));
  number("PersonalTitleRank", std::max(AccountData_GetTitleIDByAllTitleType(TITLE_TYPE_SOLO), 0));
  number("GodID", account.GetIntParam(Account::GodID));
  number("time_stamp", GetCurrServerTime());
  number("sender_faith_title_id", account.GetIntParam(Account::FaithTitleID));
  number("ConqueredCnt", AccountData_GetMyConqueredServerCnt());
  const auto battleTitle = [&](const char* key, const Held<protocol::SyncTopBattleMineTitleNtf>& titles) {
    // Only the first title is sent. An empty list leaves the key out, because titleid(0) needs at
    // least one element.
    if (titles->titleid_size()) number(key, titles->titleid(0));
  };
  battleTitle("SenderOverloadTitle", AccountData_GetMyTopBattleTitleInfo());
  battleTitle("SenderOverloadFinalTitle", AccountData_GetMyFinalTopBattleTitleInfo());
  text("FlowerTitle", Join(g_flowerTitleTab));
  // AllianceName above carries the abbreviation; recruitment messages add the full name.
  if (kind == RECRUIT_NTF) text("Recruit_Alliance_Name", alliance.name);
  if (kind == SHARE_POS_MESSAGE) QL_Chat_SetSharePosMessageExtraData(body, place);
  // With the display off, level 0 goes out in place of the real one.
  number("VIP", Util_IsVipDisplayEnable() ? AccountData_GetVipData()->curlevel() : 0);
  if (!subject.empty()) text("ExpandData", subject);
  // Both server lists are written even if the home server takes no part; the text is then empty.
  text("ZVZEnemySers", account.IsMineServerInZVZ() ? Join(AccountData_GetZVZEnemyServerIDs()) : "");
  text("RevengeSers", account.IsMineServerInRevenge() ? Join(AccountData_GetRevengeServerIDs()) : "");
  return body;
}
