#include "host/Network.h"

#include <boost/asio.hpp>

#include "host/Framing.h"
#include "host/Http.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/calls.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

namespace zgame {
namespace {

// Never destroyed: a name look-up may still run when the game ends.
asio::io_context& Context() {
  static auto& context = *new asio::io_context;
  return context;
}

// One connection from the wish to connect to its end. Whatever is under way holds it; a new wish makes a new one.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  enum State { Connecting, Open, Failed, Lost };

  ~Connection() { Close(); }

  void Connect(const std::string& address, int port) {
    error_code notNumeric;
    const auto ip = asio::ip::make_address(address, notNumeric);
    if (!notNumeric) return Connect(std::vector{tcp::endpoint(ip, static_cast<uint16_t>(port))});
    m_resolver.async_resolve(address, std::to_string(port), [self = shared_from_this()](error_code error, auto found) {
      if (error) self->m_state = Failed;
      else if (!self->m_closed) self->Connect(std::vector<tcp::endpoint>(found.begin(), found.end()));
    });
  }
  void Send(std::string bytes) {
    m_waiting += bytes;
    if (m_leaving.empty()) Write();
  }
  void Close() {
    error_code ignored;
    m_closed = true;
    m_socket.close(ignored);
  }

  State m_state = Connecting;
  PacketReader m_reader;

 private:
  void Connect(std::vector<tcp::endpoint> endpoints) {
    m_endpoints = std::move(endpoints);
    asio::async_connect(m_socket, m_endpoints, [self = shared_from_this()](error_code error, const tcp::endpoint&) {
      self->m_state = error ? Failed : Open;
      if (error) return;
      self->m_socket.set_option(tcp::no_delay(true), error);
      self->Read();
    });
  }
  void Read() {
    m_socket.async_read_some(asio::buffer(m_chunk), [self = shared_from_this()](error_code error, size_t size) {
      if (error) {
        self->m_state = Lost;
        return;
      }
      self->m_reader.Add({self->m_chunk.data(), size});
      self->Read();
    });
  }
  // A write that fails needs no word of its own: reading fails too, after the server's last messages.
  void Write() {
    m_leaving = std::exchange(m_waiting, {});
    asio::async_write(m_socket, asio::buffer(m_leaving), [self = shared_from_this()](error_code error, size_t) {
      self->m_leaving.clear();
      if (!error && !self->m_waiting.empty()) self->Write();
    });
  }

  tcp::resolver m_resolver{Context()};
  tcp::socket m_socket{Context()};
  std::vector<tcp::endpoint> m_endpoints;
  std::array<char, 1 << 16> m_chunk;
  std::string m_waiting, m_leaving;
  bool m_closed = false;
};

struct Sink {
  std::shared_ptr<Connection> m_connection;
  bool m_keepRequests = false;
  std::vector<Request> m_requests;
  ~Sink() {
    if (m_connection) m_connection->Close();
  }
};
Kept<Sink>& State() {
  static Kept<Sink> sink;
  return sink;
}

struct Registration {
  std::string m_name;
  ClientSinkCallbackMgr::Handler m_handler;
};
struct Handlers {
  std::unordered_map<int, Registration> m_byCommand;
  std::set<int> m_forHost;
};
Kept<Handlers>& Table() {
  static Kept<Handlers> handlers;
  return handlers;
}
// The host's own handlers are no state of a game.
std::unordered_map<int, ClientSinkCallbackMgr::Handler>& HostHandlers() {
  static std::unordered_map<int, ClientSinkCallbackMgr::Handler> handlers;
  return handlers;
}

}  // namespace

ClientSink& ClientSink::GetInstance() {
  static ClientSink sink;
  return sink;
}

void ClientSink::Connect(const std::string& address, int port) {
  Close();
  State()->m_connection = std::make_shared<Connection>();
  State()->m_connection->Connect(address, port);
}

bool ClientSink::IsConnected() const {
  const auto& connection = State()->m_connection;
  return connection && connection->m_state == Connection::Open;
}

void ClientSink::sendStringPacket(int command, std::string_view body) {
  if (State()->m_keepRequests) State()->m_requests.push_back({command, std::string(body)});
  if (!IsConnected()) return Log("Not connected: dropped request " + std::to_string(command));
  if (body.size() > kLongestBody) return Fault("Request " + std::to_string(command) + " is too long");
  GameLogic_Network_Flow(command, static_cast<int>(body.size()));
  State()->m_connection->Send(Frame(command, body));
}

void ClientSink::Close() {
  if (const auto connection = std::exchange(State()->m_connection, nullptr)) connection->Close();
}

void ClientSink::Poll() {
  Context().restart();
  Context().poll();
  // A handler may close this connection or make another one; then the rest of its messages is nobody's.
  const auto connection = State()->m_connection;
  if (!connection) return;
  while (const auto packet = connection->m_reader.Next()) {
    GameLogic_Network_Flow(packet->command, static_cast<int>(packet->body.size()));
    ClientSinkCallbackMgr::GetInstance().Deliver(packet->command, packet->body);
    if (State()->m_connection != connection) return;
  }
  if (connection->m_reader.IsBroken()) Log("The game server sent what is no message");
  if (connection->m_state == Connection::Failed) {
    Close();
    Log("The game server can't be reached");
    Login_SocketConnectFailed();
  } else if (connection->m_state == Connection::Lost || connection->m_reader.IsBroken()) {
    Close();
    Log("The connection to the game server is lost");
    Gamelogic_SocketClosed();
  }
}

ClientSinkCallbackMgr& ClientSinkCallbackMgr::GetInstance() {
  static ClientSinkCallbackMgr manager;
  return manager;
}

void ClientSinkCallbackMgr::RegisterHandler(int command, const char* name, Handler handler) {
  auto& row = Table()->m_byCommand[command];
  if (!row.m_name.empty() && row.m_name != name)
    return Fault("Command " + std::to_string(command) + " has two handlers: " + row.m_name + " and " + name);
  row = {name, std::move(handler)};
}

void ClientSinkCallbackMgr::RegisterHostHandler(int command, Handler handler) {
  HostHandlers()[command] = std::move(handler);
}

void ClientSinkCallbackMgr::Deliver(int command, std::string_view body) {
  if (Table()->m_forHost.contains(command)) {
    const auto host = HostHandlers().find(command);
    if (host != HostHandlers().end()) host->second(body);
    return;
  }
  const auto row = Table()->m_byCommand.find(command);
  if (row == Table()->m_byCommand.end()) return Log("No handler for message " + std::to_string(command));
  const Handler handler = row->second.m_handler;  // a copy: the call may load the modules again
  handler(body);
}

void CZGUtils::SetSecialProcessPacketValue(int command, bool byHost) {
  if (byHost) Table()->m_forHost.insert(command);
  else Table()->m_forHost.erase(command);
}

void Network_Poll() {
  ClientSink::GetInstance().Poll();
  Http_Poll();
}

void KeepSentRequests() { State()->m_keepRequests = true; }
std::vector<Request>& SentRequests() { return State()->m_requests; }

}  // namespace zgame
