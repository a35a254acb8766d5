#include "host/ResourceDownload.h"

#include <filesystem>
#include <sstream>

#include "Enum/Login.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "host/DataManager.h"
#include "host/Digest.h"
#include "host/Files.h"
#include "host/GameLogic.h"
#include "host/Http.h"
#include "host/Kept.h"
#include "host/UIManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

// The login portal sends up to two addresses. Each has a file "keylist" with a line per file: digest, size, name. The host
// deletes files that aren't in the list, and downloads missing and changed ones when the player has confirmed the size.
namespace zgame {
namespace {
namespace fs = std::filesystem;

constexpr char kPage[] = "UI/ui_logo";
enum { kBar = 3, kProgress = 4, kRetry = 5, kRetryCaption = 6 };

struct ResourceFile {
  std::string digest;
  int64_t size = 0;
  std::string name;
};

struct Download {
  std::vector<std::string> m_addresses;
  std::string m_keyListDigest;
  std::vector<ResourceFile> m_missing;  // in reverse order: the last one is downloaded next
  int64_t m_size = 0, m_fetched = 0;
  int m_request = 0;
};
Kept<Download> download;

// Calls a function of the game when the game's current call to the host has returned.
void CallLater(void (*operation)()) { CGameLogic::GetInstance().getScheduler()->scheduleScriptFunc(operation, 0, 0); }

// ---- The page

Page ShownPage() { return CUIManger::GetInstance().GetPageLayerByName(kPage); }

std::string Megabytes(int64_t bytes) {
  char text[32];
  std::snprintf(text, sizeof text, "%.2fM", static_cast<double>(bytes) / (1 << 20));
  return text;
}

void ShowProgress() {
  const Page page = ShownPage();
  LoadingBar bar(page.findByTag(kBar));
  bar.setVisible(true);
  bar.setPercent(download->m_size ? 100.0 * double(download->m_fetched) / double(download->m_size) : 0);
  Text text(page.findByTag(kProgress));
  text.setVisible(true);
  text.setString(Megabytes(download->m_fetched) + " / " + Megabytes(download->m_size));
}

void ShowFailure() {
  const CDataManager& texts = CDataManager::GetInstance();
  const Page page = ShownPage();
  Text text(page.findByTag(kProgress));
  text.setVisible(true);
  text.setString(texts.GetTextChar("LC_OTHER_Download_failed"));
  Button retry(page.findByTag(kRetry));
  retry.setVisible(true);
  Text(retry.findByTag(kRetryCaption)).setString(texts.GetTextChar("LC_COMMON_Retry"));
  // Starts with the version check again: the portal may list new files by now.
  retry.addTouchEventListener([] {
    Download_Leave();
    Download_Enter();
  });
}

// ---- The files

// Downloads a file. Tries one address after the other until a response has the right digest. If none has, shows the failure.
void FetchFile(const std::string& name, const std::string& digest, std::function<void(const std::string&)> fetched,
               size_t address = 0) {
  if (address >= download->m_addresses.size()) return ShowFailure();
  download->m_request = Http_Get(download->m_addresses[address] + name, [=](const HttpAnswer& answer) {
    download->m_request = 0;
    if (answer.status == 200 && Md5(answer.body) == digest) return fetched(answer.body);
    FetchFile(name, digest, fetched, address + 1);
  });
  if (!download->m_request) ShowFailure();
}

void FetchMissing() {
  ShowProgress();
  if (download->m_missing.empty()) return CallLater(gamestate_Start_load_Base);
  const ResourceFile file = download->m_missing.back();
  FetchFile(file.name, file.digest, [file](const std::string& content) {
    if (!CZGUtils::WriteLocalFile(content, kResources + file.name)) return ShowFailure();
    download->m_fetched += file.size;
    download->m_missing.pop_back();
    FetchMissing();
  });
}

void DeleteAllBut(const std::set<std::string>& names) {
  std::error_code error;
  const fs::path folder = fs::path(GetWritableDirectory()) / kResources;
  std::vector<fs::path> old;
  for (const auto& file : fs::recursive_directory_iterator(folder, error))
    if (file.is_regular_file(error) && !names.contains(file.path().lexically_relative(folder).string())) old.push_back(file);
  for (const fs::path& file : old) fs::remove(file, error);
}

void ReadKeyList(const std::string& list) {
  std::istringstream lines(list);
  std::set<std::string> names;
  for (ResourceFile file; lines >> file.digest >> file.size && std::getline(lines >> std::ws, file.name);) {
    names.insert(file.name);
    if (Md5(CZGUtils::ReadLocalFile(kResources + file.name)) == file.digest) continue;
    download->m_size += file.size;
    download->m_missing.push_back(file);
  }
  DeleteAllBut(names);
  if (download->m_missing.empty()) return CallLater(gamestate_Start_load_Base);
  gamestate_downloadShowDownloadSizeMsgBox(download->m_size);
}

void AddAddress(const std::string& address, const std::string& port) {
  if (!address.empty()) download->m_addresses.push_back(address + (port.empty() ? "" : ":" + port) + "/");
}
}  // namespace

void Download_Enter() {
  CUIManger::GetInstance().CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderLoading);
  gamestate_downloadSendRequest(Device().channel, Device().versionCode, -1);
}

void Download_Leave() {
  Http_Abort(download->m_request);
  download = Download{};
  CUIManger::GetInstance().ClosePageLayerByName(kPage);
}

void CGameLogic::ReceiveResDownloadRequest(const std::string&, const std::string& keyListDigest, const std::string& address,
                                           const std::string& port, const std::string& address2, const std::string& port2,
                                           const std::string&) {
  Http_Abort(download->m_request);
  download = Download{};
  AddAddress(address, port);
  AddAddress(address2, port2);
  if (!download->m_addresses.empty()) return FetchFile("keylist", keyListDigest, ReadKeyList);
  DeleteAllBut({});
  CallLater(gamestate_Start_load_Base);
}

void CGameLogic::SetDownloadKeyListFileDownloadOK(bool agreed) {
  // The version check may have restarted since the player was asked.
  if (agreed && !download->m_missing.empty() && !download->m_request) FetchMissing();
}

void CGameLogic::SetDownloadOpenAnnounceMentPage(bool open) {
  if (open) CallLater(gamestate_showAnnounceMentPage);
}

void CGameLogic::SetDownloadState(int state) {
  if (state == enDownloadEnd) CallLater(gamestate_Start_load_Base);
}

}  // namespace zgame
