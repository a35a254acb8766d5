#pragma once
#include <cstdint>
#include <deque>
#include <string>
#include <vector>

namespace zgame {

// The pictures that players have uploaded of themselves, one for each player. They are files in the writable directory and
// are kept after the game is closed.
class CHeadIconCache {
 public:
  static CHeadIconCache& GetInstance();

  void SetWriteablePath(std::string folder) { m_folder = std::move(folder); }  // by default "icon/"
  void CreateFileNameMap();                                                    // finds the files stored earlier
  void SetCacheLimit(size_t most) { m_most = most; }  // a new picture above the limit replaces the oldest one

  // Downloads a picture, unless it exists already. The player's previous picture is kept until the new one has arrived. The
  // file name must begin with the player's ID, such as "1001_portrait.png".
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
  void RemoveDownload(const Icon& icon);  // a download that has ended or couldn't start
  void Store(const Icon& icon, const std::string& picture);
  std::string Path(const Icon& icon) const;

  std::string m_folder = "icon/";
  size_t m_most = 50;
  std::vector<Icon> m_icons;         // the oldest first
  std::deque<Download> m_downloads;  // the first m_running ones are running
  size_t m_running = 0;
};

}  // namespace zgame
