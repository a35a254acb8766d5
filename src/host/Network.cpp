/*
 * Runs the single connection to the game server from the frame loop. Network_Poll has to be called
 * regularly: it performs the pending socket work, passes received messages to their handlers by
 * command, and notices when an attempt fails or a connection ends. Sending goes straight to the
 * connection, after an optional recording for tests. The connection, the recorded requests and the
 * modules' handlers are held in Kept values, apart from the host's handlers.
 */
#include "host/Network.h"

#include "host/Clock.h"
#include "host/Connection.h"
#include "host/Http.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr int kMessagesAFrame = 500;
constexpr int64_t kConnectTime = 15'000;  // milliseconds

// Never destroyed: a lookup of an address may still run when the program ends.
boost::asio::io_context& Context() {
  static auto& context = *new boost::asio::io_context;
  return context;
}

struct Sink {
  std::shared_ptr<Connection> m_connection;
  // In DeviceTime. CloseIfOver compares it only while the state is still Connecting.
  int64_t m_connectUntil = 0;
  bool m_hasTransferred = false;  // whether a message was sent or received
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
  // Commands that go to the host's handler even if a module has registered one.
  std::set<int> m_leftToHost;
};
Kept<Handlers>& Table() {
  static Kept<Handlers> handlers;
  return handlers;
}
// Not a Kept value: the host's own handlers stay registered in a fresh game.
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
  State()->m_connection = std::make_shared<Connection>(Context());
  State()->m_connection->Connect(address, port);
  // If DeviceTime is 100,000 now, the attempt counts as failed from 115,000 on.
  State()->m_connectUntil = DeviceTime() + kConnectTime;
  State()->m_hasTransferred = false;
}

bool ClientSink::IsConnected() const {
  const auto& connection = State()->m_connection;
  return connection && connection->GetState() == Connection::Open;
}

void ClientSink::sendStringPacket(int command, std::string_view body) {
  // Recorded before the checks below, so the list also contains requests that are too long to
  // send.
  if (State()->m_keepRequests) State()->m_requests.push_back({command, std::string(body)});
  if (!IsConnected()) return Log("Not connected: dropped request " + std::to_string(command));
  if (body.size() > kLongestBody) return Fault("Request " + std::to_string(command) + " is too long");
  GameLogic_Network_Flow(command, static_cast<int>(body.size()));
  State()->m_connection->Send(Frame(command, body));
  State()->m_hasTransferred = true;
}

void ClientSink::Close() {
  // The exchange empties m_connection before the connection is closed, so IsConnected is already
  // false by then. Without a connection this does nothing, which lets Connect call it every time.
  if (const auto connection = std::exchange(State()->m_connection, nullptr)) connection->Close();
}

void ClientSink::Poll() {
  // An io_context that has run out of work is stopped, and poll would return at once from then on.
  // The restart makes it accept work again in each frame.
  Context().restart();
  Context().poll();
  // A handler may close or replace this connection. The remaining messages of the old connection are then dropped.
  const auto connection = State()->m_connection;
  for (int count = 0; connection && count < kMessagesAFrame; ++count) {
    const auto packet = connection->Next();
    // The state is examined only when no message is waiting. Messages that arrived before the
    // server closed the connection are therefore still delivered, and the end is reported after
    // them, possibly some frames later if more than 500 are queued.
    if (!packet) return CloseIfOver();
    State()->m_hasTransferred = true;
    GameLogic_Network_Flow(packet->command, static_cast<int>(packet->body.size()));
    ClientSinkCallbackMgr::GetInstance().Deliver(packet->command, packet->body);
    if (State()->m_connection != connection) return;
  }
}

void ClientSink::CloseIfOver() {
  // Needs a connection, which Poll guarantees. The reference stays valid through Close because
  // Poll holds its own shared pointer.
  const Connection& connection = *State()->m_connection;
  const Connection::State state = connection.GetState();
  const bool late = state == Connection::Connecting && DeviceTime() >= State()->m_connectUntil;
  const bool lost = state == Connection::Lost || connection.IsBroken();
  if (connection.IsBroken()) Log("The game server sent an invalid message");
  // A server that closes the connection before any message counts as unreachable, too.
  if (state == Connection::Failed || late || (lost && !State()->m_hasTransferred)) {
    // Closed before the callback runs, so that a connection which the callback opens isn't closed
    // by this line. The same order applies to the lost connection below.
    Close();
    Log("The game server can't be reached");
    Login_SocketConnectFailed();
  } else if (lost) {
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
  // A new command gets an empty row here, and an empty name means that the row is free. On a
  // conflict of names the earlier handler stays in place.
  auto& row = Table()->m_byCommand[command];
  if (!row.m_name.empty() && row.m_name != name)
    return Fault("Command " + std::to_string(command) + " has two handlers: " + row.m_name + " and " + name);
  row = {name, std::move(handler)};
}

void ClientSinkCallbackMgr::RegisterHostHandler(int command, Handler handler) {
  HostHandlers()[command] = std::move(handler);
}

void ClientSinkCallbackMgr::Deliver(int command, std::string_view body) {
  const auto row = Table()->m_byCommand.find(command);
  if (row == Table()->m_byCommand.end() || Table()->m_leftToHost.contains(command)) {
    const auto host = HostHandlers().find(command);
    if (host != HostHandlers().end()) host->second(body);
    else Log("No handler for message " + std::to_string(command));
    return;
  }
  const Handler handler = row->second.m_handler;  // a copy: the call may load the modules again
  handler(body);
}

// A command with both a module's handler and a host handler counts twice.
size_t ClientSinkCallbackMgr::Count() const { return Table()->m_byCommand.size() + HostHandlers().size(); }

void CZGUtils::SetSecialProcessPacketValue(int command, bool byHost) {
  if (byHost) Table()->m_leftToHost.insert(command);
  else Table()->m_leftToHost.erase(command);
}

void Network_Poll() {
  ClientSink::GetInstance().Poll();
  Http_Poll();
}

void KeepSentRequests() { State()->m_keepRequests = true; }
// Returns the stored list itself, so a caller can clear it between two steps of a test.
std::vector<Request>& SentRequests() { return State()->m_requests; }

}  // namespace zgame
