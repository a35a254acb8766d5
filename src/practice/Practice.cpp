/*
 * Runs the practice server inside the caller's thread, on two loopback ports: an HTTP portal for
 * logins and a gate for players. Poll drives everything: it accepts connections, hands each
 * session's packets to the handlers registered by the features, and then runs the steps of the
 * frame. Answers leave through Session::Send, which queues them by due time and can delay, alter
 * or cut them. Handlers share the world of the Practice object, and nothing moves between calls of
 * Poll.
 */
#include "practice/Practice.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "host/Clock.h"
#include "host/Connection.h"
#include "host/Log.h"
#include "practice/Session.h"

namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using boost::system::error_code;

namespace practice {
namespace {
// A static inside a function is created at its first use, so features can register during static
// initialisation, whatever the order of the source files.
auto& Features() {
  static std::map<std::string, void (*)(Answers&)> features;
  return features;
}

// A request to the login portal, and its response.
class Visit : public std::enable_shared_from_this<Visit> {
 public:
  using Answer = std::function<PortalReply(const std::string& path, const std::string& body)>;

  Visit(tcp::socket socket, Answer answer) : m_socket(std::move(socket)), m_answer(std::move(answer)) {}
  // The callbacks hold a shared pointer to the visit, which keeps the socket and the buffers alive
  // until the reading or writing is done.
  void Start() {
    http::async_read(m_socket, m_buffer, m_request, [self = shared_from_this()](error_code error, size_t) {
      if (!error) self->Reply();
    });
  }

 private:
  void Reply() {
    const std::string target(m_request.target());
    PortalReply reply = m_answer(target.substr(target.find_first_not_of('/')), m_request.body());
    // A status of 0 means no response: the last pointer to the visit goes away, and the socket
    // closes.
    if (!reply.status) return;
    m_response.result(static_cast<unsigned>(reply.status));
    m_response.set(http::field::content_type, "application/json");
    m_response.keep_alive(false);
    m_response.body() = std::move(reply.body);
    // Sets the content length from the body, so the body must be in place by now.
    m_response.prepare_payload();
    http::async_write(m_socket, m_response, [self = shared_from_this()](error_code, size_t) {});
  }

  tcp::socket m_socket;
  Answer m_answer;
  boost::beast::flat_buffer m_buffer;
  http::request<http::string_body> m_request;
  http::response<http::string_body> m_response;
};
}  // namespace

// The name is the key, so a second feature of that name would be dropped silently without this
// exception.
AnswersEntry::AnswersEntry(const char* feature, void (*add)(Answers&)) {
  if (!Features().emplace(feature, add).second) throw std::logic_error("Two features are named " + std::string(feature));
}
// The map is sorted, so features add their handlers in the order of their names, not in that of
// registration.
Answers::Answers() {
  for (const auto& [name, add] : Features()) add(*this);
}

struct Practice::Sockets {
  explicit Sockets(Practice& owner) : practice(owner) {
    AcceptVisit();
    AcceptPlayer();
  }

  void AcceptVisit() {
    portal.async_accept([this](error_code error, tcp::socket socket) {
      if (error) return;
      std::make_shared<Visit>(std::move(socket), [this](const std::string& path, const std::string& body) {
        // Visits are recorded even if a prepared reply from portalReplies then replaces the
        // portal's own answer.
        practice.portalVisits[path] = body;
        ++practice.portalVisitCount;
        const auto reply = practice.portalReplies.find(path);
        if (reply != practice.portalReplies.end()) return reply->second;
        return PortalReply{
            200, Portal_Answer(practice.world, path, body, {portal.local_endpoint().port(), gate.local_endpoint().port()})};
      })->Start();
      // An accept covers one connection, so it has to be started again each time.
      AcceptVisit();
    });
  }
  void AcceptPlayer() {
    gate.async_accept([this](error_code error, tcp::socket socket) {
      if (error) return;
      auto connection = std::make_shared<zgame::Connection>(context);
      connection->Accepted(std::move(socket));
      sessions.push_back(std::make_shared<Session>(practice, answers, connection));
      AcceptPlayer();
    });
  }
  void Serve(Session& session) {
    // A mute server still takes the packets off the connection, but leaves them unanswered.
    while (const auto packet = session.connection->Next()) {
      if (!practice.mute) session.Serve(packet->command, packet->body);
    }
    // Comes before the test of the role, because answers to a connection without a login can be
    // delayed too.
    session.SendLate();
    if (!session.role) return;
    for (const auto step : answers.everyFrame) step(session);
    constexpr int64_t kDay = 86'400'000;
    // The device time is a moment ahead, and the handlers would still find the old day in ServerTime().
    const int64_t today = zgame::ServerTime() / kDay, before = session.day;
    if (today <= before) return;  // TIME_NTF can set the server time back by a moment
    session.day = today;
    // A day of 0 means that none was stored yet, so the first frame after login isn't taken for a
    // midnight. Later, a change from day 20000 to 20001 calls the handlers once.
    if (!before) return;
    for (const auto tell : answers.atMidnight) tell(session);
  }

  Practice& practice;
  Answers answers;
  boost::asio::io_context context;
  // Port 0 lets the system choose a free port; local_endpoint() tells which. The context must be
  // declared before the acceptors that use it.
  tcp::acceptor portal{context, {boost::asio::ip::address_v4::loopback(), 0}};
  tcp::acceptor gate{context, {boost::asio::ip::address_v4::loopback(), 0}};
  std::vector<std::shared_ptr<Session>> sessions;
};

Practice::Practice() : m_sockets(std::make_unique<Sockets>(*this)) {}
Practice::~Practice() { CutConnections(); }

std::string Practice::portalAddress() const {
  return "http://127.0.0.1:" + std::to_string(m_sockets->portal.local_endpoint().port()) + "/";
}

void Practice::Poll() {
  // Runs the callbacks that are ready and returns without waiting.
  m_sockets->context.poll();
  // sessions() returns a copy, so a handler may cut connections while this loop runs.
  for (const auto& session : sessions()) m_sockets->Serve(*session);
  std::erase_if(m_sockets->sessions, [](const auto& session) {
    return session->connection->GetState() != zgame::Connection::Open || session->connection->IsBroken();
  });
}

void Practice::CutConnections() {
  // The list is emptied before the first connection closes.
  for (const auto& session : std::exchange(m_sockets->sessions, {})) session->connection->Close();
}

std::vector<std::shared_ptr<Session>> Practice::sessions() const { return m_sockets->sessions; }
std::shared_ptr<Session> Practice::SessionOf(int64_t user) {
  const auto role = world.roles.find(user);
  if (role == world.roles.end()) return nullptr;
  for (const auto& session : m_sockets->sessions)
    if (session->role == &role->second) return session;
  // A player who is away gets a temporary session without a connection. Handlers can change the
  // role through it, and Send does nothing. It isn't added to the list, so it lives as long as the
  // caller keeps it.
  const auto away = std::make_shared<Session>(*this, m_sockets->answers, nullptr);
  away->role = &role->second;
  return away;
}

Session::Session(Practice& owner, const Answers& served, std::shared_ptr<zgame::Connection> end)
    : practice(owner), answers(served), connection(std::move(end)) {}

void Session::Serve(int command, std::string_view body) {
  const auto answer = answers.byCommand.find(command);
  if (answer == answers.byCommand.end()) {
    zgame::Fault("The practice server has no handler for " + std::to_string(command) + " " + cmd_name(command));
    return Acknowledge(command, ErrorCode::ERROR_UNKOWN_PARAM);
  }
  // Before the login there is no role, and handlers rely on one.
  if (!role && command != LOGIN_REQ) return Acknowledge(command, ErrorCode::ERROR_UNKOWN_PARAM);
  m_serving = command;
  m_body = body;
  m_isRefused = false;
  answer->second(*this, body);
  // Messages sent outside a handler, such as those of a frame, aren't reported to onAnswer.
  m_serving = 0;
  if (!m_isRefused) m_served[command] = {m_body, zgame::DeviceTime()};
}

void Session::Send(int command, const google::protobuf::MessageLite& message) {
  if (!connection) return;
  std::string body = message.SerializePartialAsString();
  // onAnswer gets the body as the handler made it, before tamper changes it.
  if (m_serving && practice.onAnswer) practice.onAnswer({m_serving, m_body, command, body});
  if (practice.tamper) practice.tamper(body);
  const std::string frame = zgame::Frame(command, body);
  if (practice.cutInside != command) {
    const auto forCommand = practice.arrivals.find(command),
               arrival = forCommand == practice.arrivals.end() ? practice.arrivals.find(Practice::kAnyAnswer) : forCommand;
    // Each delay sends one copy: {0, 1.5} sends the frame now and again after 1500 ms, and an
    // empty list drops it.
    const std::vector<double> delays = arrival == practice.arrivals.end() ? std::vector{0.0} : arrival->second;
    for (const double seconds : delays)
      m_late.emplace(zgame::DeviceTime() + static_cast<int64_t>(seconds * 1000), Late{command, frame});
    return SendLate();
  }
  // Reset first, so the cut happens once. The player receives half a frame, and then the
  // connection closes.
  practice.cutInside = 0;
  connection->Send(std::string_view(frame).substr(0, frame.size() / 2));
  connection->CloseWhenSent();
}

void Session::SendLate() {
  while (!m_late.empty() && m_late.begin()->first <= zgame::DeviceTime()) {
    // Taken out of the queue before it is sent, because onSent may send more and so enter this
    // function again.
    const Late due = m_late.extract(m_late.begin()).mapped();
    connection->Send(due.frame);
    if (practice.onSent) practice.onSent(*this, due.command);
  }
}

void Session::Send(int command) { Send(command, protocol::NullMsg()); }

void Session::Acknowledge(int request, int code, const std::string& text) {
  protocol::CommonAckInfo answer;
  answer.set_api(request);
  answer.set_code(code);
  answer.set_msg(text);
  Send(COMMON_ACK, answer);
}
void Session::Did(const Deed& deed) {
  for (const auto count : answers.atDeed) count(*this, deed);
}
void Session::Refuse(int request, const std::string& why) {
  constexpr int64_t kDoubleTap = 700;  // ms; on a slow connection, the player taps again before the response arrives
  const auto served = m_served.find(request);
  // The same request with the same body, handled without a refusal less than 700 ms ago, counts as
  // a second tap. It gets an acknowledgement without the reason: a repeat after 300 ms stays
  // quiet, one after 700 ms is explained.
  const bool wasServed =
      served != m_served.end() && served->second.body == m_body && zgame::DeviceTime() - served->second.time < kDoubleTap;
  m_isRefused = true;
  wasServed ? Acknowledge(request, ErrorCode::ERROR_UNKOWN_PARAM) : Acknowledge(request, ErrorCode::BAD_PARAM, why);
}

int ServerOf(const Session& session) { return session.role->user.locationserverid(); }

}  // namespace practice
