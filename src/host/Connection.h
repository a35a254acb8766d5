#pragma once
#include <boost/asio.hpp>

#include "host/Framing.h"

namespace zgame {

// One end of a socket connection that transfers messages. Pending operations keep the object alive, so call Close before you
// release it. Include this header only in source files, because it includes all of Asio.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  using tcp = boost::asio::ip::tcp;
  using Error = boost::system::error_code;
  enum State { Connecting, Open, Failed, Lost };

  explicit Connection(boost::asio::io_context& context) : m_socket(context), m_resolver(context) {}

  void Connect(const std::string& address, int port) {
    Error notNumeric;
    const auto ip = boost::asio::ip::make_address(address, notNumeric);
    if (!notNumeric) return Connect(std::vector{tcp::endpoint(ip, static_cast<uint16_t>(port))});
    m_resolver.async_resolve(address, std::to_string(port), [self = shared_from_this()](Error error, auto found) {
      if (error) self->m_state = Failed;
      else if (!self->m_closed) self->Connect(std::vector<tcp::endpoint>(found.begin(), found.end()));
    });
  }
  void Accepted(tcp::socket socket) {
    m_socket = std::move(socket);
    Start();
  }

  State GetState() const { return m_state; }
  // Returns the next message. Messages that arrived before the connection was lost can still be read. While too many bytes
  // are unread, no more are received, and the sender has to wait.
  std::optional<Packet> Next() {
    const std::optional<Packet> packet = m_reader.Next();
    if (!packet) {
      m_unreadBytes = 0;
      if (std::exchange(m_paused, false)) Read();
    }
    return packet;
  }
  bool IsBroken() const { return m_reader.IsBroken(); }

  void Send(std::string_view bytes) {
    if (m_closeWhenSent) return;
    m_unsent += bytes;
    if (m_sending.empty()) Write();
  }
  void Close() {
    Error ignored;
    m_closed = true;
    m_socket.close(ignored);
  }
  void CloseWhenSent() {
    m_closeWhenSent = true;
    if (m_sending.empty()) Close();
  }

 private:
  void Connect(std::vector<tcp::endpoint> endpoints) {
    m_endpoints = std::move(endpoints);
    boost::asio::async_connect(m_socket, m_endpoints, [self = shared_from_this()](Error error, const tcp::endpoint&) {
      if (error) self->m_state = Failed;
      else self->Start();
    });
  }
  void Start() {
    Error ignored;
    m_state = Open;
    m_socket.set_option(tcp::no_delay(true), ignored);
    Read();
  }
  void Read() {
    m_socket.async_read_some(boost::asio::buffer(m_chunk), [self = shared_from_this()](Error error, size_t size) {
      if (error) {
        self->m_state = Lost;
        return;
      }
      self->m_reader.Add({self->m_chunk.data(), size});
      self->m_unreadBytes += size;
      if (self->m_unreadBytes < kMaxUnreadBytes) self->Read();
      else self->m_paused = true;
    });
  }
  // A failed write needs no handling: reading fails too, after the last messages of the other end.
  void Write() {
    m_sending = std::exchange(m_unsent, {});
    boost::asio::async_write(m_socket, boost::asio::buffer(m_sending), [self = shared_from_this()](Error error, size_t) {
      self->m_sending.clear();
      if (!error && !self->m_unsent.empty()) self->Write();
      else if (self->m_closeWhenSent) self->Close();
    });
  }

  static constexpr size_t kMaxUnreadBytes = 1 << 20;

  State m_state = Connecting;
  PacketReader m_reader;
  tcp::socket m_socket;
  tcp::resolver m_resolver;
  std::vector<tcp::endpoint> m_endpoints;
  std::array<char, 1 << 16> m_chunk;
  std::string m_unsent, m_sending;
  size_t m_unreadBytes = 0;  // bytes received since all messages were read
  bool m_paused = false, m_closed = false, m_closeWhenSent = false;
};

}  // namespace zgame
