/*
 * Logs a second player in to the practice server over its own connection. The constructor connects
 * and sends the login at once, but packets are only collected in Poll(), so a test has to keep
 * calling it before it asks Got().
 */
#pragma once
#include "Enum/Cmd.h"
#include "host/Connection.h"
#include "login/Portal.h"
#include "practice/Practice.h"
#include "protobuf/login.pb.h"

// The client of another player. It only sends requests, and records what the server sends.
class OtherGame {
 public:
  explicit OtherGame(practice::Practice& server) : OtherGame(server, server.world.NewRole("other", 11)) {}
  OtherGame(practice::Practice& server, practice::Role& player) : role(player) {
    const std::string token = "other" + std::to_string(id());
    // The server must know the token before the login request that carries it arrives.
    server.world.tokens[token] = id();
    m_line->Connect("127.0.0.1", s_GameServerPath.m_port);
    protocol::LoginInfo login;
    login.set_token(token);
    Send(LOGIN_REQ, login);
  }
  ~OtherGame() { Close(); }

  practice::Role& role;
  int64_t id() const { return role.user.id(); }
  zgame::Tile home() const { return {role.user.xpos(), role.user.ypos()}; }

  void Send(int command, const google::protobuf::MessageLite& message) {
    m_line->Send(zgame::Frame(command, message.SerializePartialAsString()));
  }
  void Close() { m_line->Close(); }
  void Poll() {
    // Runs the handlers that are ready and returns without waiting. Bodies of the same command are
    // joined in order of arrival.
    m_context.poll();
    while (const auto packet = m_line->Next()) m_got[packet->command] += packet->body;
  }
  // Without words, a command counts as soon as one packet of it came, even with an empty body.
  bool Got(int command, const std::string& words = "") const {
    const auto got = m_got.find(command);
    return got != m_got.end() && got->second.find(words) != std::string::npos;
  }
  void Forget() { m_got.clear(); }

 private:
  // Declared before the connection that is built on it, so it is also destroyed after it.
  boost::asio::io_context m_context;
  const std::shared_ptr<zgame::Connection> m_line = std::make_shared<zgame::Connection>(m_context);
  std::map<int, std::string> m_got;
};
