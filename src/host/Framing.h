#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace zgame {

// The format of a message on the game socket: the command and the length of the body, with four bytes each (big-endian), and
// then the body. Both ends of the socket use this file.
constexpr size_t kLongestBody = 16 << 20;

std::string Frame(int command, std::string_view body);

struct Packet {
  int command = 0;
  std::string_view body;  // valid until the next Add
};

// Splits the received bytes into messages.
class PacketReader {
 public:
  void Add(std::string_view bytes);
  std::optional<Packet> Next();               // nullopt if no complete message is left
  bool IsBroken() const { return m_broken; }  // the bytes aren't a message; the connection can't be used any more

 private:
  std::string m_bytes;
  size_t m_read = 0;
  bool m_broken = false;
};

}  // namespace zgame
