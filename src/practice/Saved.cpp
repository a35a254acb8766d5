#include "practice/Saved.h"

#include "host/Files.h"
#include "practice/World.h"
#include "protobuf/quest.pb.h"
#include "protobuf/task3.pb.h"

namespace practice {
namespace {
constexpr char kFile[] = "Server";

// Logins and their secrets end with the server. Whoever comes back is known by his account.
void Keep(Saved& saved, World& world) {
  saved.fields("guests, roles, maps, lastMail, kingdoms, payments, receipts, rooms, eventsSince", world.guests, world.roles,
               world.maps, world.lastMail, world.kingdoms, world.payments, world.receipts, world.rooms, world.eventsSince);
}
}  // namespace

// "3:abc" for each
void Saved::add(std::string_view part) {
  m_text += std::to_string(part.size()) + ":";
  m_text += part;
}
std::vector<std::string> Saved::parts() const {
  std::vector<std::string> parts;
  for (std::string_view rest = m_text; !rest.empty();) {
    size_t size = 0;
    const char* end = std::from_chars(rest.data(), rest.data() + rest.size(), size).ptr;
    rest.remove_prefix(std::min<size_t>(end - rest.data() + 1, rest.size()));
    parts.emplace_back(rest.substr(0, size));
    rest.remove_prefix(std::min(size, rest.size()));
  }
  return parts;
}

void Keep(Saved& saved, google::protobuf::MessageLite& message) {
  if (saved.reads()) message.ParsePartialFromString(saved.text());
  else saved.setText(message.SerializePartialAsString());
}

void Keep(Saved& saved, zgame::Tile& tile) { KEEP_ALL(saved, tile, x, y); }
void Keep(Saved& saved, MapFight& fight) { KEEP_ALL(saved, fight, mail, server, floor, report); }
void Keep(Saved& saved, March& march) {
  KEEP_ALL(saved, march, news, server, attacks, allies, workUntil, workSince, fight, beaten, resources, items);
}
void Keep(Saved& saved, Maps& maps) { KEEP_ALL(saved, maps, changed, regrow, marches, lastMarch); }
void Keep(Saved& saved, Room& room) { KEEP_ALL(saved, room, type, title, posts, lastID, heard); }
void Keep(Saved& saved, Reply& reply) { KEEP_ALL(saved, reply, time, room, to, words); }
void Keep(Saved& saved, Rooms& rooms) { KEEP_ALL(saved, rooms, byKey, replies, blocked, lastMessages, mutedUntil); }
void Keep(Saved& saved, HeroFight& fight) { KEEP_ALL(saved, fight, scene, lives); }
void Keep(Saved& saved, Role& role) {
  KEEP_ALL(saved, role, account, user, firstServer, firstTile, isNew, god, recovered, lovesAgain, buildings, builds,
           researches, researching, resources, troops, hospital, camps, items, shield, veilEnd, heroes, nextRecruit,
           recruited, recruits, extraSkills, heroFunctions, trainings, ship, offersUntil, fallen, hospitalTasks, milestones,
           hasPurchased, deleteDeadline, lastPlayed, readEvents, eventQuests, catDraws, signedDays, temple, inFinal, mailbox,
           fights, claimedSignUps, bookmarks, lastBookmark, heroBattles, campaign, arena, towerFloor, sharedFloor, bosses,
           hasHelped, hasBound, asked, eventDeeds, draws, seenAwards, eventRound, eventsToldAt, signedOn, purchasedOn,
           purchaseGifts, boughtDiamonds, greatPurchaseOn, greatGifts);
}

WorldFile::WorldFile(World& world) : m_world(world) {
  const auto isSound = [](const std::string& text) { return !Saved(text).parts().empty(); };
  m_last = zgame::CZGUtils::ReadSoundLocalFile(kFile, isSound);
  Saved saved(m_last.value_or(""));
  Keep(saved, world);
}

void WorldFile::save() {
  Saved saved;
  Keep(saved, m_world);
  if (m_last && saved.text() != *m_last && zgame::CZGUtils::WriteLocalFileTwice(saved.text(), kFile)) m_last = saved.text();
}

}  // namespace practice
