#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace zgame {

// On the game socket a message is its command and the length of its body, four bytes each, most significant first,
// then the body. Both ends of the socket use this file.
constexpr size_t kLongestBody = 16 << 20;

std::string Frame(int command, std::string_view body);

struct Packet {
  int command = 0;
  std::string_view body;  // good until bytes are added again
};

// Takes bytes as they come and gives back whole messages.
class PacketReader {
 public:
  void Add(std::string_view bytes);
  std::optional<Packet> Next();               // nothing while the next message is incomplete
  bool IsBroken() const { return m_broken; }  // what came can be no message: the connection is of no more use

 private:
  std::string m_bytes;
  size_t m_read = 0;
  bool m_broken = false;
};

}  // namespace zgame
