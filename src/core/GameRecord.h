#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "core/Text.h"
#include "host/Kept.h"

// The game record: small values that the device keeps between two starts, such as the account for the login, the last server
// and settings. Passwords, tokens and receipts are kept encrypted in the secure store.
//
// SaveGameRecord writes the changes to the disk. Until then they are only in memory.

namespace RecordKey {
inline constexpr std::string_view recomandServer = "recomandServer";  // the kingdom offered to a returning player
inline constexpr std::string_view autoFight = "autoFight";
// This option and the next three are on unless their value is "0".
inline constexpr std::string_view NightViewEnable = "NightViewEnable";
inline constexpr std::string_view MusicEnable = "MusicEnable";
inline constexpr std::string_view SoundEffEnable = "SoundEffEnable";
inline constexpr std::string_view TaskRedEnable = "TaskRedEnable";
inline constexpr std::string_view loggedOut = "loggedOut";  // "1": after a logout, the next start doesn't log in by itself
inline constexpr std::string_view notFlag = "notFlag";      // g_notFlags (core/AccountData.h)
inline constexpr std::string_view KingProtectNoticeDay = "KingProtectNoticeDay";
inline constexpr std::string_view calendar = "calendar";
inline constexpr std::string_view gad_chat_limit = "gad_chat_limit";
inline constexpr std::string_view guest = "guest";        // the guest account that another account has replaced
inline constexpr std::string_view PesiaPay = "PesiaPay";  // purchases that the server hasn't confirmed yet
}  // namespace RecordKey

std::string GetGameRecordConf(std::string_view key);  // "" if not set
bool SetGameRecordConf(std::string_view key, const TextValue& value);
bool SaveGameRecord();   // returns whether the file was written
bool LoadGameRecord();   // reads the file if that hasn't happened yet; all getters and setters call it
void CleanGameRecord();  // discards unsaved changes; the next access reads the file again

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
AccountInfo CreatetAnonymousAccountInfo();  // creates a guest account, but doesn't store it
// Returns the stored guest account, the one that another account has replaced, or a new one. The portal refuses a guest
// without password and device ID, so such an account isn't returned.
AccountInfo GetGuestAccountInfo();

// While an app store reviews the game, the game uses the reviewers' account and doesn't save the game record.
extern Kept<bool> g_isIosReview;
void SetReviewAccount(const AccountInfo& info);  // the account from the settings of the build

int GetServerID();
void SaveServerID(int serverId);
int GetLastSucIndex();  // the portal address to try first: its row in s_httpUrlTable, starting at 1; 0 for none
void SaveLastSucIndex(int index);
bool GetIsNewPlayer();
void SaveNewPlayer(int value);
int64_t GetCreateTime();  // the time of the first start, in seconds
void SaveCreateTime(int64_t seconds);
int64_t GetUID();

// The setters below also save the game record.
struct AppleTokens {
  std::string identityToken;
  std::string authorizationCode;
};
void GameRecord_SaveAppleTokens(const AppleTokens& tokens);
AppleTokens GameRecord_GetAppleTokens();
void GameRecord_SetPrivacyAgreementState(bool agreed);
bool GameRecord_GetPrivacyAgreementState();
