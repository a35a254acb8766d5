#include "host/Cjson.h"
#include "practice/Practice.h"

namespace practice {
namespace {
using zgame::Cjson;

// A guest has no name yet and is known by its device. An account that this run has not seen is taken as it comes: its
// player knows it from an earlier run.
bool LogIn(World& world, Cjson& account) {
  std::string name = account.GetValueStr("username"), password = account.GetValueStr("pwd");
  if (name.empty()) {
    std::string& guest = world.guests[account.GetValueStr("open_udid")];
    if (guest.empty()) guest = "guest" + std::to_string(world.guests.size());
    name = guest;
    password = world.passwords.emplace(name, name + "-password").first->second;
  }
  account.SetValueStr("username", name);
  account.SetValueStr("pwd", password);
  return world.passwords.emplace(name, password).first->second == password;
}

Cjson Authenticate(World& world, Cjson account, int gatePort) {
  Cjson reply = Cjson::Create();
  if (!LogIn(world, account)) {
    reply.SetValueStr("code", "2");
    return reply;
  }
  const std::string name = account.GetValueStr("username");
  const Role& role = world.Choose(name, account.GetValueInt("user_id"), static_cast<int>(account.GetValueInt("server_id")));
  const std::string token = "token" + std::to_string(world.tokens.size() + 1);
  world.tokens[token] = role.user.id();
  reply.SetValueStr("code", "");
  reply.SetValueInt("user_id", role.user.id());
  reply.SetValueStr("account", name);
  reply.SetValueStr("pwd", account.GetValueStr("pwd"));
  reply.SetValueInt("server_id", role.user.homeserverid());
  reply.SetValueStr("token", token);
  reply.SetValueStr("gate_ip", "127.0.0.1");
  reply.SetValueStr("gate_port", std::to_string(gatePort));
  reply.SetValue("net_proxy_list", Cjson::CreateArray());
  return reply;
}

Cjson CheckVersion() {
  Cjson reply = Cjson::Create();
  reply.SetValueStr("bulletin", "");
  reply.SetValueStr("version", "1");
  reply.SetValueStr("minver", "1");
  reply.SetValueStr("status", "0");
  return reply;
}

Cjson Announcement() {
  Cjson reply = Cjson::Create();
  reply.SetValueInt("isopen", 0);
  reply.SetValueStr("emergencybulletin", "");
  reply.SetValueStr("emergencytranslatebulletin", "");
  reply.SetValueStr("privacytxt", "Practice only: nothing leaves this machine.");
  return reply;
}
}  // namespace

std::string Portal_Answer(World& world, const std::string& path, const std::string& body, int gatePort) {
  if (path == "checkversion") return CheckVersion().toString();
  if (path == "GetEmergencyAnnonce") return Announcement().toString();
  if (path == "auth") return Authenticate(world, Cjson::Create(body), gatePort).toString();
  return "{}";
}

}  // namespace practice
