#pragma once
#include <cstdint>
#include <deque>
#include <string>
#include <vector>

namespace zgame {

// The pictures that players took for themselves, one of each. They lie in a folder of the writable directory and stay
// there for the next run.
class CHeadIconCache {
 public:
  static CHeadIconCache& GetInstance();

  void SetWriteablePath(std::string folder) { m_folder = std::move(folder); }  // "icon/"
  void CreateFileNameMap();                                                    // finds what earlier runs have stored
  void SetCacheLimit(size_t most) { m_most = most; }                           // the oldest go first

  // Nothing to do for a file that is there. The player's earlier picture stays until the new one has come. The name
  // begins with the player's ID: "1001_portrait.png".
  void AsyncLoadHeadIcon(int64_t userID, const std::string& address, const std::string& file);
  int GetHeadIconStatus(int64_t userID) const;  // ICON_TEXTURE_READY, or 0
  std::string LoadIconTexture(int64_t userID) const;

 private:
  struct Icon {
    int64_t m_userID = 0;
    std::string m_file;
    bool operator==(const Icon&) const = default;
  };
  struct Download {
    Icon m_icon;
    std::string m_address;
  };
  const Icon* Find(int64_t userID) const;
  void StartDownloads();
  void RemoveDownload(const Icon& icon);  // one that was on its way
  void Store(const Icon& icon, const std::string& picture);
  std::string Path(const Icon& icon) const;

  std::string m_folder = "icon/";
  size_t m_most = 50;
  std::vector<Icon> m_icons;         // the oldest first
  std::deque<Download> m_downloads;  // the first ones are on their way
  size_t m_running = 0;
};

}  // namespace zgame
