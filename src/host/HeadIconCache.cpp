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
constexpr size_t kAtATime = 4;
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
  std::ranges::sort(files);
  m_icons.clear();
  for (const auto& [written, name] : files) m_icons.push_back({std::strtoll(name.c_str(), nullptr, 10), name});
}

void CHeadIconCache::AsyncLoadHeadIcon(int64_t userID, const std::string& address, const std::string& file) {
  const Icon icon{userID, file};
  if (file.find('/') != file.npos) return;  // other players choose their files' names
  if (std::ranges::find(m_icons, icon) != m_icons.end()) return;
  if (std::ranges::find(m_wishes, icon, &Wish::m_icon) != m_wishes.end()) return;
  m_wishes.push_back({icon, address});
  LoadNext();
}

// A long list of players asks for all their pictures at once.
void CHeadIconCache::LoadNext() {
  while (m_loading < std::min(kAtATime, m_wishes.size())) {
    const Wish wish = m_wishes[m_loading++];
    const int request = Http_Get(wish.m_address, [this, icon = wish.m_icon](const HttpAnswer& answer) {
      Forget(icon);
      if (answer.status == 200 && !answer.body.empty()) Store(icon, answer.body);
      LoadNext();
    });
    if (!request) Forget(wish.m_icon);
  }
}

void CHeadIconCache::Forget(const Icon& icon) {
  --m_loading;
  m_wishes.erase(std::ranges::find(m_wishes, icon, &Wish::m_icon));
}

void CHeadIconCache::Store(const Icon& icon, const std::string& picture) {
  if (!CZGUtils::WriteLocalFile(picture, m_folder + icon.m_file)) return;
  const auto drop = [this](const Icon& old) {
    std::error_code missing;
    fs::remove(Path(old), missing);
    return true;
  };
  std::erase_if(m_icons, [&](const Icon& old) { return old.m_userID == icon.m_userID && drop(old); });
  m_icons.push_back(icon);
  while (m_icons.size() > m_most && drop(m_icons.front())) m_icons.erase(m_icons.begin());
}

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
