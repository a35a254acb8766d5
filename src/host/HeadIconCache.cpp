/*
 * Downloads players' pictures, stores them as files and finds them by player ID. A request waits
 * in m_downloads until StartDownloads has room for it; when its answer arrives, Store writes the
 * file and adds it to m_icons, and the next download starts. CreateFileNameMap fills m_icons from
 * the files of earlier sessions.
 */
#include "host/HeadIconCache.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "Enum/Chat.h"
#include "host/Files.h"
#include "host/Http.h"
#include "host/Kept.h"

namespace zgame {
namespace fs = std::filesystem;
namespace {
constexpr size_t kMaxDownloads = 4;
}

CHeadIconCache& CHeadIconCache::GetInstance() {
  static Kept<CHeadIconCache> cache;
  return *cache;
}

void CHeadIconCache::CreateFileNameMap() {
  std::error_code missing;
  std::vector<std::pair<fs::file_time_type, std::string>> files;
  for (fs::directory_iterator file(GetWritableDirectory() + "/" + m_folder, missing), end; file != end;
       file.increment(missing))
    files.emplace_back(file->last_write_time(missing), file->path().filename());
  // Sorts by the time of writing, because Store removes pictures from the front when there are too
  // many.
  std::ranges::sort(files);
  m_icons.clear();
  // The conversion stops at the first character that isn't a digit, so "1001_portrait.png" gives
  // 1001.
  for (const auto& [written, name] : files) m_icons.push_back({std::strtoll(name.c_str(), nullptr, 10), name});
}

void CHeadIconCache::AsyncLoadHeadIcon(int64_t userID, const std::string& address, const std::string& file) {
  const Icon icon{userID, file};
  if (file.find('/') != file.npos) return;  // other players choose the names, which must not be paths
  if (std::ranges::find(m_icons, icon) != m_icons.end()) return;
  if (std::ranges::find(m_downloads, icon, &Download::m_icon) != m_downloads.end()) return;
  m_downloads.push_back({icon, address});
  StartDownloads();
}

// Only a few downloads run at a time, because a long list of players requests all its pictures at once.
void CHeadIconCache::StartDownloads() {
  // The entry at index m_running is the first one that waits. With 10 entries the loop stops at 4
  // running, with 2 entries at 2.
  while (m_running < std::min(kMaxDownloads, m_downloads.size())) {
    const Download download = m_downloads[m_running++];
    const int request = Http_Get(download.m_address, [this, icon = download.m_icon](const HttpAnswer& answer) {
      RemoveDownload(icon);
      if (answer.status == 200 && !answer.body.empty()) Store(icon, answer.body);
      StartDownloads();
    });
    // Without a request no answer will come, so the entry must give its place back here.
    if (!request) RemoveDownload(download.m_icon);
  }
}

void CHeadIconCache::RemoveDownload(const Icon& icon) {
  // The entry must be among the running ones. Erasing it moves the first waiting entry to index
  // m_running.
  --m_running;
  m_downloads.erase(std::ranges::find(m_downloads, icon, &Download::m_icon));
}

void CHeadIconCache::Store(const Icon& icon, const std::string& picture) {
  // If writing fails, the previous picture and its entry stay.
  if (!CZGUtils::WriteLocalFile(picture, m_folder + icon.m_file)) return;
  const auto removeFile = [this](const Icon& old) {
    std::error_code missing;
    fs::remove(Path(old), missing);
  };
  std::erase_if(m_icons, [&](const Icon& old) {
    if (old.m_userID != icon.m_userID) return false;
    removeFile(old);
    return true;
  });
  m_icons.push_back(icon);
  while (m_icons.size() > m_most) {
    removeFile(m_icons.front());
    m_icons.erase(m_icons.begin());
  }
}

// The pointer is valid until m_icons changes.
const CHeadIconCache::Icon* CHeadIconCache::Find(int64_t userID) const {
  const auto icon = std::ranges::find(m_icons, userID, &Icon::m_userID);
  return icon == m_icons.end() ? nullptr : &*icon;
}
std::string CHeadIconCache::Path(const Icon& icon) const { return GetWritableDirectory() + "/" + m_folder + icon.m_file; }

int CHeadIconCache::GetHeadIconStatus(int64_t userID) const { return Find(userID) ? ICON_TEXTURE_READY : 0; }
std::string CHeadIconCache::LoadIconTexture(int64_t userID) const {
  const Icon* icon = Find(userID);
  return icon ? Path(*icon) : "";
}

}  // namespace zgame
