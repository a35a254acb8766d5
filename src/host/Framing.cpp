/*
 * Turns messages into bytes for the socket and back. The reader collects bytes in one buffer, and
 * m_read marks how far Next has taken messages from it.
 */
#include "host/Framing.h"

namespace zgame {
namespace {
constexpr size_t kHeader = 8;

void Append(std::string& bytes, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(number >> shift);
}
uint32_t Number(const char* bytes) {
  uint32_t number = 0;
  // Without the cast, a byte from 0x80 on could be negative and overwrite the higher bytes.
  for (int i = 0; i < 4; ++i) number = number << 8 | static_cast<unsigned char>(bytes[i]);
  return number;
}
}  // namespace

std::string Frame(int command, std::string_view body) {
  std::string bytes;
  bytes.reserve(kHeader + body.size());
  Append(bytes, static_cast<uint32_t>(command));
  Append(bytes, static_cast<uint32_t>(body.size()));
  return bytes.append(body);
}

void PacketReader::Add(std::string_view bytes) {
  // Drops the messages already taken and sets m_read back to 0.
  m_bytes.erase(0, std::exchange(m_read, 0));
  m_bytes.append(bytes);
}

std::optional<Packet> PacketReader::Next() {
  const std::string_view rest = std::string_view(m_bytes).substr(m_read);
  if (m_broken || rest.size() < kHeader) return {};
  const auto command = static_cast<int32_t>(Number(rest.data()));
  const size_t length = Number(rest.data() + 4);
  // Checked before the body is complete, so a wrong length doesn't make the reader wait for it.
  m_broken = command <= 0 || length > kLongestBody;
  if (m_broken || rest.size() < kHeader + length) return {};
  m_read += kHeader + length;
  return Packet{command, rest.substr(kHeader, length)};
}

}  // namespace zgame
