#include "host/Cjson.h"
#include "host/Digest.h"
#include "practice/Login.h"
#include "practice/Practice.h"
#include "practice/StoreMove.h"

namespace practice {
namespace {
using zgame::Cjson;

bool HasRoles(const World& world, const std::string& account) {
  return std::ranges::any_of(world.roles, [&](const auto& entry) { return entry.second.account == account; });
}

// Returns an unused account name. A player may have registered a name like "guest3".
std::string NewGuest(const World& world) {
  for (size_t number = world.guests.size();; ++number) {
    const std::string name = "guest" + std::to_string(number);
    if (!world.passwords.contains(name) && !HasRoles(world, name)) return name;
  }
}

bool IsSocial(const std::string& account) { return account.find(':') != account.npos; }
// Returns whether a social platform has confirmed this login. The platform gives the token in the password only to players
// who have signed in there.
bool IsVouchedFor(const World& world, const std::string& account, const std::string& password) {
  return IsSocial(account) && password.find(world.platformToken) != password.npos;
}

// Returns false if the password is wrong, or if the platform hasn't confirmed a new social login. A guest sends no name: the
// device ID identifies the account, and each login sets a new password. If no password is stored for an account, because it
// is new or older than stored passwords, the one in the request is stored.
bool LogIn(World& world, Cjson& account) {
  std::string name = account.GetValueStr("username"), password = account.GetValueStr("pwd");
  const bool isGuest = name.empty();
  if (isGuest) {
    const std::string device = account.GetValueStr("open_udid");
    // A guest without a device ID gets a new account at each login.
    std::string stranger, &guest = device.empty() ? stranger : world.guests[device];
    if (guest.empty()) guest = NewGuest(world);
    name = guest;
    password = NewSecret();
  }
  const auto kept = world.passwords.find(name);
  const bool isVouchedFor = isGuest || IsVouchedFor(world, name, password);
  if (!isVouchedFor &&
      (kept == world.passwords.end() ? IsSocial(name) && !HasRoles(world, name) : !IsRight(password, kept->second)))
    return false;
  if (isVouchedFor || kept == world.passwords.end()) world.passwords[name] = Hashed(password);
  account.SetValueStr("username", name);
  account.SetValueStr("pwd", password);
  return true;
}

Cjson Authenticate(World& world, Cjson account, int gatePort) {
  Cjson reply = Cjson::Create();
  if (!LogIn(world, account)) {
    reply.SetValueStr("code", "2");
    return reply;
  }
  const std::string name = account.GetValueStr("username");
  const Role& role = world.Choose(name, account.GetValueInt("user_id"), static_cast<int>(account.GetValueInt("server_id")));
  const std::string token = NewSecret();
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

// Moves all roles of the logged-in account to an account with a name and password or of a social platform. Fails if that
// account already has roles or a password, or if the platform hasn't confirmed it.
Cjson Bind(World& world, const Cjson& request) {
  Cjson reply = Cjson::Create();
  const auto token = world.tokens.find(request.GetValueStr("token"));
  const std::string name = request.GetValueStr("username"), password = request.GetValueStr("pwd");
  const bool bound = token != world.tokens.end() && !name.empty() && !HasRoles(world, name) &&
                     (!IsSocial(name) || IsVouchedFor(world, name, password)) &&
                     world.passwords.emplace(name, Hashed(password)).second;
  reply.SetValueInt("code", bound ? 0 : 8);
  if (!bound) return reply;
  HasBound(world.roles.at(token->second)) = true;
  if (world.hasAllEvents) MoveToOtherStore(world.roles.at(token->second));  // otherwise no event has offered the move
  const std::string guest = world.roles.at(token->second).account;
  for (auto& [id, role] : world.roles)
    if (role.account == guest) role.account = name;
  return reply;
}

// Doesn't really translate: it only puts the target language in front of the text, such as "[fr] Hello".
Cjson Translate(const Cjson& request) {
  Cjson reply = Cjson::Create();
  reply.SetValueStr("text", "[" + request.GetValueStr("target") + "] " + request.GetValueStr("text"));
  return reply;
}

std::string KeyList(const World& world) {
  std::string list;
  for (const auto& [name, content] : world.files)
    list += zgame::Md5(content) + " " + std::to_string(content.size()) + " " + name + "\n";
  return list;
}

Cjson CheckVersion(const World& world, int port) {
  Cjson reply = Cjson::Create();
  reply.SetValueStr("bulletin", "");
  reply.SetValueStr("version", "1");
  reply.SetValueStr("minver", "1");
  reply.SetValueStr("status", "0");
  if (world.files.empty()) return reply;
  reply.SetValueStr("keyListMd5", zgame::Md5(KeyList(world)));
  reply.SetValueStr("resDownloadUrl", "http://127.0.0.1");
  reply.SetValueStr("port", std::to_string(port));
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

std::string Portal_Answer(World& world, const std::string& path, const std::string& body, Ports ports) {
  if (path == "checkversion") return CheckVersion(world, ports.portal).toString();
  if (path == "GetEmergencyAnnonce") return Announcement().toString();
  if (path == "auth") return Authenticate(world, Cjson::Create(body), ports.gate).toString();
  if (path == "bind") return Bind(world, Cjson::Create(body)).toString();
  if (path == "UserGenerateTransferCode") return R"({"Result":0})";
  if (path == "translate") return Translate(Cjson::Create(body)).toString();
  if (path == "keylist") return KeyList(world);
  if (const auto file = world.files.find(path); file != world.files.end()) return file->second;
  return "{}";
}

}  // namespace practice
