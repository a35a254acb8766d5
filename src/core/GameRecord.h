#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "core/Text.h"
#include "host/Kept.h"

// What this device remembers between two runs of the game: the account that it logs in with, the last server, and
// small values of features. Passwords, tokens and receipts among them lie in the protected store.
//
// Whatever is set here reaches the disk with the next SaveGameRecord.

namespace RecordKey {
inline constexpr std::string_view recomandServer = "recomandServer";  // the server that a returning player was offered
inline constexpr std::string_view autoFight = "autoFight";
inline constexpr std::string_view NightViewEnable = "NightViewEnable";  // this and the next three: on unless "0"
inline constexpr std::string_view MusicEnable = "MusicEnable";
inline constexpr std::string_view SoundEffEnable = "SoundEffEnable";
inline constexpr std::string_view TaskRedEnable = "TaskRedEnable";
inline constexpr std::string_view loggedOut = "loggedOut";  // "1": the next start waits for the player
inline constexpr std::string_view notFlag = "notFlag";      // the set of options that are off
inline constexpr std::string_view KingProtectNoticeDay = "KingProtectNoticeDay";
inline constexpr std::string_view calendar = "calendar";
inline constexpr std::string_view gad_chat_limit = "gad_chat_limit";
inline constexpr std::string_view guest = "guest";        // of this device, while another account plays
inline constexpr std::string_view PesiaPay = "PesiaPay";  // purchases that the server has not confirmed yet
}  // namespace RecordKey

std::string GetGameRecordConf(std::string_view key);  // "" when never set
bool SetGameRecordConf(std::string_view key, const TextValue& value);
bool SaveGameRecord();   // true when it is on the disk
bool LoadGameRecord();   // reads the file unless that was done; every operation here does it by itself
void CleanGameRecord();  // forgets what was not saved; the next access reads the file again

struct AccountInfo {
  std::string type = "none";  // "anonymous", "googleplus", "facebook", "twitter", "apple", "vk"
  std::string account;
  std::string password;
  std::string openID;
  int64_t uid = 0;
  bool operator==(const AccountInfo&) const = default;
};
AccountInfo GetAccountInfo();
bool SetAccountInfo(const AccountInfo& info);
AccountInfo CreatetAnonymousAccountInfo();  // stores nothing
AccountInfo GetGuestAccountInfo();          // of the guest who played here before another account, else a new one

// While a store reviews the game, it is played with an account of the reviewers' and nothing is kept on the device.
extern Kept<bool> g_isIosReview;
void SetReviewAccount(const AccountInfo& info);  // as this build is configured

int GetServerID();
void SaveServerID(int serverId);
int GetLastSucIndex();  // the portal address that answered last
void SaveLastSucIndex(int index);
bool GetIsNewPlayer();
void SaveNewPlayer(int value);
int64_t GetCreateTime();  // of the first start, in seconds
void SaveCreateTime(int64_t seconds);
int64_t GetUID();

// These save at once.
struct AppleTokens {
  std::string identityToken;
  std::string authorizationCode;
};
void GameRecord_SaveAppleTokens(const AppleTokens& tokens);
AppleTokens GameRecord_GetAppleTokens();
void GameRecord_SetPrivacyAgreementState(bool agreed);
bool GameRecord_GetPrivacyAgreementState();
