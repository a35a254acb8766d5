/*
 * Tests HTTP requests and the player pictures that are built on them, against sockets on the local
 * machine. Portal answers one request from its own thread, while the test thread polls until the
 * callback has run. Other tests use a bare acceptor that never answers, to hold requests open.
 * Timeouts follow a clock that the test steps by hand, so no test waits for them in real time.
 */
#include <boost/asio.hpp>

#include <filesystem>

#include "Net.h"
#include "core/ChatIcons.h"
#include "host/Clock.h"
#include "host/Files.h"
#include "host/Http.h"
#include "host/Log.h"

using boost::asio::ip::tcp;

namespace {
// A web server that sends a fixed response to one request, and then closes the connection.
class Portal {
 public:
  // The acceptor is already listening when the constructor body starts the thread, so a client may
  // connect before accept() is reached.
  explicit Portal(std::string answer) {
    m_thread = std::thread([this, answer] {
      tcp::socket socket = m_acceptor.accept();
      // A request is complete at the empty line after its headers, but a POST, known by its first
      // letter, must also have a body that ends with "}". The first letter is looked at only after
      // the empty line was found, so the string isn't empty then.
      while (m_request.find("\r\n\r\n") == m_request.npos || (m_request[0] == 'P' && !m_request.ends_with("}"))) {
        char bytes[1000];
        boost::system::error_code end;
        const size_t size = socket.read_some(boost::asio::buffer(bytes), end);
        if (end) return;
        m_request.append(bytes, size);
      }
      // The socket closes when the thread's function returns. That tells the client that a
      // response shorter than its Content-Length won't continue.
      boost::asio::write(socket, boost::asio::buffer(answer));
    });
  }
  // Waits for the thread, which blocks until a client connects. A test that creates a Portal must
  // therefore send it a request.
  ~Portal() { m_thread.join(); }
  std::string address() const {
    return "http://127.0.0.1:" + std::to_string(m_acceptor.local_endpoint().port()) + "/auth?token=secret";
  }
  // Written by the thread. Tests read it after the response has arrived, when the thread no longer
  // changes it.
  std::string m_request;

 private:
  boost::asio::io_context m_context;
  // Port 0 lets the system choose a free port, which address() then asks for.
  tcp::acceptor m_acceptor{m_context, {boost::asio::ip::address_v4::loopback(), 0}};
  std::thread m_thread;
};
}  // namespace

TEST_F(Net, EachHttpRequestGetsOneResponse) {
  struct Case {
    std::string answer;
    int status;
    std::string text, body;
  };
  // An error such as 502 is still a response and keeps its body. The third case announces 8 bytes
  // but sends 3, and counts as failed: status 0 and no partial body.
  const Case cases[] = {
      {"HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n{\"a\":12}", 200, "OK", "{\"a\":12}"},
      {"HTTP/1.1 502 Bad Gateway\r\nContent-Length: 4\r\n\r\noops", 502, "Bad Gateway", "oops"},
      {"HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n{\"a", 0, "", ""},
      {"no HTTP at all\r\n\r\n", 0, "", ""},
      {"", 0, "", ""},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.answer);
    std::vector<zgame::HttpAnswer> answers;
    Portal portal(test.answer);
    EXPECT_TRUE(
        zgame::Http_Post(portal.address(), "{\"pwd\":\"secret\"}", [&](auto& answer) { answers.push_back(answer); }));
    ASSERT_TRUE(Until([&] { return !answers.empty(); }));
    EXPECT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].status, test.status);
    EXPECT_EQ(answers[0].body, test.body);
    if (test.status) EXPECT_EQ(answers[0].statusText, test.text);
    EXPECT_TRUE(portal.m_request.starts_with("POST /auth?token=secret HTTP/1.1\r\n"));
    EXPECT_NE(portal.m_request.find("Content-Type: application/json\r\n"), std::string::npos);
  }
  // Three of the five cases have status 0, and each leaves one line. Neither the token in the
  // address nor the password in the body may appear there.
  EXPECT_EQ(zgame::LogLines().size(), 3u);
  for (const auto& line : zgame::LogLines()) EXPECT_EQ(line.find("secret"), std::string::npos) << line;
}

TEST_F(Net, HttpRequestsEndByTimeoutOrAbort) {
  boost::asio::io_context context;
  // The system completes connections to a listening socket even if nobody accepts them, so these
  // requests stay open without a response.
  tcp::acceptor silent{context, {boost::asio::ip::address_v4::loopback(), 0}};
  const std::string address = "http://127.0.0.1:" + std::to_string(silent.local_endpoint().port()) + "/auth";
  int late = 0, aborted = 0, wrong = 0;
  zgame::Http_Get(
      address, [&](auto& answer) { late += answer.status == 0; }, 20);
  // It has the same timeout as the request before it, so that only the abort can explain why its
  // callback doesn't run.
  const int request = zgame::Http_Get(
      address, [&](auto&) { ++aborted; }, 20);
  zgame::Http_Get("file:///etc/hostname", [&](auto& answer) { wrong += answer.status == 0 && answer.body.empty(); });
  EXPECT_TRUE(Until([&] { return wrong; }));
  // 19.9 s is just below the timeout of 20 s, and the later step of 0.2 s makes it 20.1 s.
  zgame::Clock_Step(19.9);
  zgame::Network_Poll();
  EXPECT_EQ(late, 0);
  zgame::Http_Abort(request);
  zgame::Clock_Step(0.2);
  zgame::Network_Poll();
  EXPECT_EQ(late, 1);
  EXPECT_EQ(aborted, 0);
}

// A long list of players requests all pictures at once.
TEST_F(Net, OnlyAFewPicturesDownloadAtATime) {
  boost::asio::io_context context;
  tcp::acceptor portal(context, {boost::asio::ip::address_v4::loopback(), 0});
  const std::string address = "http://127.0.0.1:" + std::to_string(portal.local_endpoint().port()) + "/";
  for (int player = 1; player <= 100; ++player) Chat_Helper_GetIcon(player, address + std::to_string(player) + "|me.png");
  Poll(100);
  // Without blocking, accept reports an error as soon as no connection is waiting, which ends the
  // loop.
  portal.non_blocking(true);
  std::vector<tcp::socket> asked;
  boost::system::error_code none;
  while (!none) asked.push_back(portal.accept(none));
  // The failed last accept also adds a socket, so the count is one too high: 2 to 9 sockets mean 1
  // to 8 downloads.
  EXPECT_GT(asked.size(), 1u);
  EXPECT_LT(asked.size(), 10u);
}

TEST_F(Net, PlayerPicturesAreDownloadedOnceAndKeptOnTheDevice) {
  constexpr int64_t kPlayer = 1001;
  // The process id keeps test runs that happen at the same time out of each other's folder.
  const std::string folder = testing::TempDir() + "head_icons" + std::to_string(getpid());
  zgame::SetWritableDirectory(folder);
  {
    Portal portal("HTTP/1.1 200 OK\r\nContent-Length: 7\r\n\r\npicture");
    const std::string picture = portal.address() + "|me.png";
    Chat_Helper_GetIcon(kPlayer, picture);
    // The second call comes before the picture is there and must not start another download, as
    // the portal answers just once.
    Chat_Helper_GetIcon(kPlayer, picture);
    EXPECT_FALSE(Chat_Helper_GetIconTextureReady(kPlayer));
    ASSERT_TRUE(Until([] { return Chat_Helper_GetIconTextureReady(kPlayer); }));
  }
  // Acts like a restart of the game: the picture has to be found again from its file name, which
  // consists of the player's id and the chosen name.
  zgame::ResetKeptValues();
  zgame::SetWritableDirectory(folder);
  Chat_Helper_CreateIconFileNameMap();
  EXPECT_TRUE(Chat_Helper_GetIconTextureReady(kPlayer));
  EXPECT_EQ(zgame::CZGUtils::ReadLocalFile("icon/1001_me.png"), "picture");

  // Another player has chosen this file name. It must not be used as a path.
  Chat_Helper_GetIcon(kPlayer + 1, "http://127.0.0.1:1/a|/../GameRecord");
  Poll(20);
  EXPECT_TRUE(zgame::LogLines().empty());
  std::filesystem::remove_all(folder);
}
