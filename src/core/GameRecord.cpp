/*
 * Keeps the player's local settings and login data as text values by key. The record is loaded on
 * first use and then lives in memory; setters change only this copy until SaveGameRecord writes
 * it. Secrets go to the secure store and all other values to the record file. The account
 * functions are built on these keys and also look after a guest account that another login
 * replaces. During an iOS review the account comes from reviewAccount, and nothing is saved.
 */
#include "core/GameRecord.h"

#include <map>

#include "core/AccountData.h"
#include "core/Number.h"
#include "core/RecordFile.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Log.h"
#include "host/SecureStore.h"
#include "host/ZGUtils.h"

using namespace zgame;

namespace {
constexpr const char* kFile = "GameRecord";

const std::string_view kAccountKeys[] = {"accounttype", "account", "pwd", "openid", "uid"};
// The stored guest account contains a password and an openid itself, so its whole entry counts as
// a secret.
const std::string_view kSecretKeys[] = {"pwd", "openid", "IDToken", "AuthCode", RecordKey::guest, RecordKey::PesiaPay};
constexpr std::string_view kGuestType = "anonymous";

// An account must never get the password of another one, so both files change together. First, the secure store receives the
// secrets and the new text of the record file. While this text exists, it is used instead of the file.
constexpr const char* kUnfinishedSave = "GameRecord";

struct Record {
  bool m_loaded = false;
  std::map<std::string, std::string, std::less<>> m_values{};
  // Set while the secure store may lack a current secret or still hold the text of an unfinished
  // save. The next save then takes the long way through the store.
  bool m_secretsChanged = false;
};
Kept<Record> record;
Kept<AccountInfo> reviewAccount;

int64_t GetNumber(std::string_view key) { return ToInteger(GetGameRecordConf(key)); }

// Stores the guest account when the player changes to another account. Only this device knows it, so the guest's city would
// be lost otherwise.
void StoreGuestAccount() {
  Cjson guest = Cjson::Create();
  for (const std::string_view key : kAccountKeys) guest.SetValueStr(key, GetGameRecordConf(key));
  SetGameRecordConf(RecordKey::guest, guest.toString());
}
}  // namespace

Kept<bool> g_isIosReview(false);

bool LoadGameRecord() {
  if (record->m_loaded) return true;
  const Cjson secrets = SecureStore::Read();
  // Without the secure store, loading fails as a whole and m_loaded stays false, so the next
  // access tries again.
  if (!secrets) return false;
  Cjson stored = Cjson::Create(secrets.GetValueStr(kUnfinishedSave));
  const bool unfinished = static_cast<bool>(stored);
  if (!stored) stored = ReadRecordFile(kFile);
  if (!stored) return false;
  // After an unfinished save the flag starts as true, which makes the next save replace and then
  // clear the leftover text. Otherwise that text would hide newer file contents at the next start.
  record = Record{.m_loaded = true, .m_secretsChanged = unfinished};
  for (const std::string& key : stored.Keys()) record->m_values[key] = stored.GetValueStr(key);

  // Older versions of the game kept the secrets in the record file.
  std::map<std::string, std::string> secretsInFile;
  for (std::string_view key : kSecretKeys) {
    auto value = record->m_values.find(key);
    if (value != record->m_values.end()) {
      // A secret found in the record file takes precedence over the one in the secure store and is
      // copied there below.
      secretsInFile.insert(*value);
    } else if (std::string secret = secrets.GetValueStr(key); !secret.empty()) {
      record->m_values.emplace(key, std::move(secret));
    }
  }
  // If the secure store can't save them now, they stay in the file until a later save succeeds.
  if (!secretsInFile.empty() && !SecureStore::Set(secretsInFile)) record->m_secretsChanged = true;
  return true;
}

// Changes that weren't saved are lost; the next access loads the record again.
void CleanGameRecord() { record = Record{}; }

bool SaveGameRecord() {
  // A record that isn't loaded or has no values must not overwrite the stored one.
  if (g_isIosReview || !record->m_loaded || record->m_values.empty()) return false;
  Log("SaveGameRecord");
  Cjson publicValues = Cjson::Create();
  std::map<std::string, std::string> secrets;
  for (const auto& [key, value] : record->m_values) {
    if (TableFind(kSecretKeys, key)) {
      secrets[key] = value;
    } else {
      publicValues.SetValueStr(key, value);
    }
  }
  const std::string text = publicValues.toString();
  // With unchanged secrets, only the file needs writing.
  if (!record->m_secretsChanged) return CZGUtils::WriteLocalFileTwice(text, kFile);

  secrets[kUnfinishedSave] = text;
  // The order matters. If the game stops after the store is written but before the file is, the
  // next load finds the new text beside the new secrets. If the file were written first, it could
  // name one account while the store held the password of another.
  if (!SecureStore::Set(secrets) || !CZGUtils::WriteLocalFileTwice(text, kFile)) return false;
  // If the text can't be cleared, the flag stays set and the next save repeats the procedure. The
  // result is still true, because the data is stored.
  record->m_secretsChanged = !SecureStore::Set({{kUnfinishedSave, ""}});
  return true;
}

std::string GetGameRecordConf(std::string_view key) {
  // A failed load isn't reported here: the key just reads as "".
  LoadGameRecord();
  auto found = record->m_values.find(key);
  return found == record->m_values.end() ? "" : found->second;
}

bool SetGameRecordConf(std::string_view key, const TextValue& value) {
  // During the review the account keys can't be changed, so the player's own login stays in the
  // record.
  if (key.empty() || (g_isIosReview && TableFind(kAccountKeys, key)) || !LoadGameRecord()) return false;
  std::string& stored = record->m_values[std::string(key)];
  // Must compare before the assignment below. Storing an equal secret again doesn't force a write
  // to the secure store.
  if (stored != value.text() && TableFind(kSecretKeys, key)) record->m_secretsChanged = true;
  stored = value.text();
  return true;
}

AccountInfo GetAccountInfo() {
  if (g_isIosReview) return reviewAccount;
  const std::string type = GetGameRecordConf("accounttype");
  // No account type means that nobody has logged in on this device yet, so music and sound effects
  // are switched on.
  if (type.empty()) {
    CZGUtils::SetMusicEnable(true);
    CZGUtils::SetSoundEffectEnable(true);
    return {};
  }
  // Reading the account also restores the options, so a call replaces g_notFlags with the recorded
  // value.
  g_notFlags = static_cast<uint32_t>(GetNumber(RecordKey::notFlag));
  return {type, GetGameRecordConf("account"), GetGameRecordConf("pwd"), GetGameRecordConf("openid"), GetUID()};
}

bool SetAccountInfo(const AccountInfo& info) {
  // Must come before the new values are set, because it copies the guest's login from the same
  // keys. Guest to guest stores nothing.
  if (info.type != kGuestType && GetGameRecordConf("accounttype") == kGuestType) StoreGuestAccount();
  // Stops at the first key that is refused. The caller still has to save the record.
  return SetGameRecordConf("accounttype", info.type) && SetGameRecordConf("account", info.account) &&
         SetGameRecordConf("pwd", info.password) && SetGameRecordConf("openid", info.openID) &&
         SetGameRecordConf("uid", info.uid);
}

AccountInfo CreatetAnonymousAccountInfo() {
  AccountInfo info;
  info.type = kGuestType;
  info.openID = "fernwick_anonymouse:" + std::to_string(DeviceTime()) + std::to_string(Random(1, 99999999));
  return info;
}

AccountInfo GetGuestAccountInfo() {
  const Cjson guest = Cjson::Create(GetGameRecordConf(RecordKey::guest));
  const AccountInfo replaced{std::string(kGuestType), guest.GetValueStr("account"), guest.GetValueStr("pwd"),
                             guest.GetValueStr("openid"), ToInteger(guest.GetValueStr("uid"))};
  // The current account comes first, then the stored guest. The stored one has the guest type even
  // if nothing was stored, so the check for a password or openid decides whether it is usable. If
  // neither qualifies, a new guest is created.
  for (const AccountInfo& account : {GetAccountInfo(), replaced})
    if (account.type == kGuestType && !(account.password.empty() && account.openID.empty())) return account;
  return CreatetAnonymousAccountInfo();
}

void SetReviewAccount(const AccountInfo& info) { reviewAccount = info; }

int GetServerID() { return static_cast<int>(GetNumber("serverID")); }
// Like the other setters of this group, this changes only the record in memory.
void SaveServerID(int serverId) { SetGameRecordConf("serverID", serverId); }
int GetLastSucIndex() { return static_cast<int>(GetNumber("lastsucindex")); }
void SaveLastSucIndex(int index) { SetGameRecordConf("lastsucindex", index); }
bool GetIsNewPlayer() { return GetNumber("newPlayer") > 0; }
void SaveNewPlayer(int value) { SetGameRecordConf("newPlayer", value); }
int64_t GetCreateTime() { return GetNumber("createTime1"); }
void SaveCreateTime(int64_t seconds) { SetGameRecordConf("createTime1", seconds); }
int64_t GetUID() { return GetNumber("uid"); }

void GameRecord_SaveAppleTokens(const AppleTokens& tokens) {
  SetGameRecordConf("IDToken", tokens.identityToken);
  SetGameRecordConf("AuthCode", tokens.authorizationCode);
  // Saves at once, and since both tokens are secrets, a changed one goes through the secure store.
  SaveGameRecord();
}
AppleTokens GameRecord_GetAppleTokens() { return {GetGameRecordConf("IDToken"), GetGameRecordConf("AuthCode")}; }

void GameRecord_SetPrivacyAgreementState(bool agreed) {
  // Stored as 1 or 0, to match the numeric test in GameRecord_GetPrivacyAgreementState.
  SetGameRecordConf("PrivacyAgreementAgree", int{agreed});
  SaveGameRecord();
}
bool GameRecord_GetPrivacyAgreementState() { return GetNumber("PrivacyAgreementAgree") != 0; }
