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

CHeadIconCache& CHeadIconCache::GetInstance() {
  static Kept<CHeadIconCache> cache;
  return *cache;
}

void CHeadIconCache::CreateFileNameMap() {
  std::error_code missing;
  std::vector<fs::directory_entry> files;
  for (const fs::directory_entry& file : fs::directory_iterator(GetWritableDirectory() + "/" + m_folder, missing))
    files.push_back(file);
  std::ranges::sort(files, {}, [](const fs::directory_entry& file) { return file.last_write_time(); });
  m_icons.clear();
  for (const fs::directory_entry& file : files) {
    const std::string name = file.path().filename();
    m_icons.push_back({std::strtoll(name.c_str(), nullptr, 10), name});
  }
}

void CHeadIconCache::AsyncLoadHeadIcon(int64_t userID, const std::string& address, const std::string& file) {
  const Icon icon{userID, file};
  const auto isIn = [&](const std::vector<Icon>& icons) { return std::ranges::find(icons, icon) != icons.end(); };
  if (file.find('/') != file.npos || isIn(m_icons) || isIn(m_coming)) return;  // other players choose their files' names
  m_coming.push_back(icon);
  Http_Get(address, [this, icon](const HttpAnswer& answer) {
    std::erase(m_coming, icon);
    if (answer.status == 200 && !answer.body.empty()) Store(icon, answer.body);
  });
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
std::string CHeadIconCache::Path(const Icon& icon) const {
  return GetWritableDirectory() + "/" + m_folder + icon.m_file;
}

int CHeadIconCache::GetHeadIconStatus(int64_t userID) const { return Find(userID) ? ICON_TEXTURE_READY : 0; }
std::string CHeadIconCache::LoadIconTexture(int64_t userID) const {
  const Icon* icon = Find(userID);
  return icon ? Path(*icon) : "";
}

}  // namespace zgame
