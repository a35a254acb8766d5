/*
 * Tests the client's socket against a plain TCP server that the fixture opens on the same machine.
 * The test writes raw bytes, so it can split, shorten or spoil messages at will. The client's side
 * advances through Poll and Until, which let it deliver bodies to the registered handlers and
 * count lost or failed connections in calls. Most of the checks concern the order of messages and
 * that a loss is reported once.
 */
#include <atomic>
#include <boost/asio.hpp>
#include <thread>

#include "Net.h"
#include "core/Packet.h"
#include "host/Clock.h"
#include "host/Framing.h"
#include "host/Log.h"
#include "protobuf/common.pb.h"

using boost::asio::ip::tcp;
using zgame::ClientSink;
using zgame::ClientSinkCallbackMgr;

namespace {
ClientSink& sink = ClientSink::GetInstance();
ClientSinkCallbackMgr& handlers = ClientSinkCallbackMgr::GetInstance();

class Socket : public Net {
 protected:
  // The client must start first, because accept blocks until a connection arrives. The client
  // learns of its success only while it is polled, hence the wait.
  void Connect() {
    sink.Connect("127.0.0.1", m_acceptor.local_endpoint().port());
    m_server = m_acceptor.accept();
    ASSERT_TRUE(Until([] { return sink.IsConnected(); }));
  }
  void Send(std::string_view bytes) { boost::asio::write(m_server, boost::asio::buffer(bytes)); }
  // Copies each body, since the view need not outlive the handler. Messages of all commands
  // handled this way share one list in order of arrival.
  void Handle(int command) {
    handlers.RegisterHandler(command, "Test_Handle", [this](std::string_view body) { m_got.emplace_back(body); });
  }

  boost::asio::io_context m_context;
  // Port 0 lets the system choose a free port. The context is declared before the acceptor and the
  // socket, so it is destroyed after them.
  tcp::acceptor m_acceptor{m_context, {boost::asio::ip::address_v4::loopback(), 0}};
  tcp::socket m_server{m_context};
  std::vector<std::string> m_got;
};
}  // namespace

TEST_F(Socket, MessagesArriveUnchangedHoweverTheyAreSplit) {
  // The explicit length keeps the zero byte; without it the string would end after "a".
  const std::string body("a\0b\xff", 4);
  Handle(7);
  Connect();
  sink.sendStringPacket(300, body);
  std::string sent(12, ' ');
  boost::asio::read(m_server, boost::asio::buffer(sent));
  // The header has two 32-bit numbers with the highest byte first: the command, 300 = 0x012c, and
  // the body's length, 4. With the body that makes the 12 bytes read above.
  EXPECT_EQ(sent, std::string("\0\0\1\x2c\0\0\0\4", 8) + body);

  // One message arrives in three parts, the last part together with two more messages.
  const std::string message = zgame::Frame(7, body);
  // The message has 12 bytes. The first part ends inside the command, the second after the first
  // byte of the body, so neither may lead to a delivery.
  for (const auto& [from, size] : {std::pair{0, 3}, std::pair{3, 6}}) {
    Send(message.substr(from, size));
    Poll(20);
    EXPECT_TRUE(m_got.empty());
  }
  Send(message.substr(9) + zgame::Frame(7, "") + zgame::Frame(7, std::string(100000, 'x')));
  EXPECT_TRUE(Until([&] { return m_got.size() == 3; }));
  EXPECT_EQ(m_got, (std::vector<std::string>{body, "", std::string(100000, 'x')}));
  EXPECT_EQ(calls.closed, 0);
}

TEST_F(Socket, ReportsALostConnectionOnceAfterTheLastMessage) {
  // A header has 8 bytes, so 5 bytes end inside the length and 9 bytes leave one byte of the body.
  // The length in the fourth case is 0x01000001, or 16,777,217 bytes.
  const std::pair<const char*, std::string> cases[] = {
      {"closed between messages", ""},
      {"closed in a header", zgame::Frame(7, "abc").substr(0, 5)},
      {"closed in a body", zgame::Frame(7, "abc").substr(0, 9)},
      {"a body that is too long", std::string("\0\0\0\7\1\0\0\1", 8)},
      {"no command", std::string("\xff\0\0\7\0\0\0\0", 8)},
  };
  for (const auto& [name, bytes] : cases) {
    SCOPED_TRACE(name);
    Handle(7);
    m_got.clear();
    calls = {};
    Connect();
    Send(zgame::Frame(7, "last") + bytes);
    // The two cases of 8 bytes are complete headers that the client must reject by itself, so the
    // server stays open for them. In the others the server ends the connection.
    if (bytes.size() != 8) m_server.close();
    EXPECT_TRUE(Until([] { return calls.closed; }));
    EXPECT_EQ(m_got, std::vector<std::string>{"last"});
    EXPECT_FALSE(sink.IsConnected());
    Poll(10);
    EXPECT_EQ(calls.closed, 1);
    m_server.close();
  }
}

TEST_F(Socket, ReportsAnUnreachableServer) {
  const int port = m_acceptor.local_endpoint().port();
  m_acceptor.close();
  sink.Connect("127.0.0.1", port);
  EXPECT_TRUE(Until([] { return calls.connectFailed; }));
  EXPECT_EQ(calls.connectFailed, 1);
  EXPECT_EQ(calls.closed, 0);
}

// The server's queue is full: it neither accepts nor refuses another connection.
TEST_F(Socket, ConnectingTimesOutAfterFifteenSeconds) {
  // The shortest queue is soon filled by the four connections below, which nobody accepts. The
  // client's own attempt then stays pending.
  m_acceptor.listen(0);
  std::vector<tcp::socket> others;
  for (int i = 0; i < 4; ++i) {
    others.emplace_back(m_context).async_connect(m_acceptor.local_endpoint(), [](boost::system::error_code) {});
  }
  sink.Connect("127.0.0.1", m_acceptor.local_endpoint().port());
  // The clock is moved instead of waiting: 14.9 seconds are within the limit, and 15.1 are past
  // it.
  zgame::Clock_Step(14.9);
  Poll(20);
  EXPECT_EQ(calls.connectFailed, 0);
  zgame::Clock_Step(0.2);
  Poll(5);
  EXPECT_EQ(calls.connectFailed, 1);
}

TEST_F(Socket, ConnectionClosedBeforeAnyMessageCountsAsFailed) {
  Connect();
  m_server.close();
  // Waits for either report, so that a wrong one fails at the next line instead of running into
  // the time limit.
  EXPECT_TRUE(Until([] { return calls.connectFailed + calls.closed; }));
  EXPECT_EQ(calls.connectFailed, 1);
}

TEST_F(Socket, LimitsTheMessagesPerFrame) {
  constexpr int kAll = 60000;
  int got = 0;
  std::atomic<bool> sentAll = false;
  // Each body starts with its number, so comparing it with the count finds lost, repeated and
  // reordered messages. The zero bytes after the digits end the number for atoi.
  handlers.RegisterHandler(7, "Test_Flood", [&](std::string_view body) { EXPECT_EQ(std::atoi(body.data()), got++); });
  Connect();
  // Sending needs its own thread, because Send blocks once the buffers are full. The messages add
  // up to about 60 MB.
  std::jthread sender([&] {
    for (int i = 0; i < kAll; ++i) Send(zgame::Frame(7, std::to_string(i) + std::string(1000, '\0')));
    sentAll = true;
  });
  int most = 0;
  while (got < kAll && !calls.closed) {
    const int before = got;
    Poll(1);
    most = std::max(most, got - before);
    // While less than a quarter has been handled, the sender must still be blocked. If it had
    // finished, the client would be storing messages without a limit.
    if (got < kAll / 4) EXPECT_FALSE(sentAll) << "the server must wait until the game has read its messages";
  }
  EXPECT_LE(most, 500);
}

TEST_F(Socket, NoMoreMessagesArriveAfterAHandlerClosesTheConnection) {
  int got = 0;
  handlers.RegisterHandler(7, "Test_Leave", [&](std::string_view body) {
    ++got;
    // Both messages are sent together, so "late" may already be there when the handler closes the
    // connection. It must be dropped, and the body of the current message must stay readable after
    // Close. Closing by choice isn't counted as a loss.
    sink.Close();
    EXPECT_EQ(body, "leave");
  });
  Connect();
  Send(zgame::Frame(7, "leave") + zgame::Frame(7, "late"));
  EXPECT_TRUE(Until([&] { return got; }));
  Poll(10);
  EXPECT_EQ(got, 1);
  EXPECT_EQ(calls.closed, 0);
}

TEST_F(Socket, RequestsWithoutAConnectionAreDroppedButRecorded) {
  zgame::KeepSentRequests();
  Packet_Cmd(5);
  protocol::SingleInt32 message;
  message.set_id(12);
  Packet_Full(BREAK_SHIELD_NTF, message);
  ASSERT_EQ(zgame::SentRequests().size(), 2u);
  EXPECT_EQ(zgame::SentRequests()[0].body, "");
  EXPECT_EQ(zgame::SentRequests()[1].body, message.SerializeAsString());
  EXPECT_EQ(zgame::LogLines().size(), 2u);
}

namespace {
// Test_Held stores the id and Test_Plain its negative, so the sign shows which handler ran.
int called = 0, id = 0;
void Test_Nothing() { ++called; }
void Test_Held(Held<protocol::SingleInt32> message) { id = message->id(); }
void Test_Plain(const protocol::SingleInt32& message) { id = -message.id(); }
}  // namespace

TEST_F(Socket, EachCommandHasOneHandlerThatReceivesTheParsedMessage) {
  protocol::SingleInt32 message;
  message.set_id(12);
  const std::string body = message.SerializeAsString();
  HANDLE(BREAK_SHIELD_NTF, Test_Nothing);
  HANDLE(REQUEST_ONE_REBEL_POS_REQ, Test_Held);
  HANDLE(BLACK_FRIDAY_INFO_REQ, Test_Plain);
  HANDLE(BLACK_FRIDAY_INFO_REQ, Test_Plain);  // allowed, because modules load again after each logout
  EXPECT_TRUE(zgame::Faults().empty());

  called = 0;
  handlers.Deliver(BREAK_SHIELD_NTF, "");
  EXPECT_EQ(called, 1);
  handlers.Deliver(REQUEST_ONE_REBEL_POS_REQ, body);
  EXPECT_EQ(id, 12);
  // The two bytes announce field 2 with 127 bytes, but none follow. The complete field before them
  // must still reach the handler.
  handlers.Deliver(BLACK_FRIDAY_INFO_REQ, body + "\x12\x7f");  // an incomplete field at the end
  EXPECT_EQ(id, -12);

  // A different handler for a command that has one is a fault, and the first one stays: called
  // rises to 2.
  HANDLE(BREAK_SHIELD_NTF, Test_Held);
  EXPECT_EQ(zgame::Faults().size(), 1u);
  handlers.Deliver(BREAK_SHIELD_NTF, body);
  EXPECT_EQ(called, 2);

  // While this value is set for a command, Deliver doesn't call its handler, so called stays at 2.
  zgame::CZGUtils::SetSecialProcessPacketValue(BREAK_SHIELD_NTF, true);
  handlers.Deliver(BREAK_SHIELD_NTF, body);
  EXPECT_EQ(called, 2);
}
