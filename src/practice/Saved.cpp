/*
 * Turns the whole world into one text and back. The same Keep functions save and load, depending
 * on whether Saved was created with a text. WorldFile loads the world when it is created, and
 * save() writes only if the text has changed. Member names are the keys in the file, so a renamed
 * member no longer finds its saved value.
 */
#include "practice/Saved.h"

#include "host/Files.h"
#include "practice/World.h"

namespace practice {
namespace {
constexpr char kFile[] = "Server";

// Login tokens aren't saved: after a restart of the server, players log in again.
void Keep(Saved& saved, World& world) {
  // The names and the values must be in the same order. WorldFile looks for "roles" to recognize a
  // sound file.
  saved.fields("passwords, guests, roles, maps, lastMail, eventsSince, records", world.passwords, world.guests, world.roles,
               world.maps, world.lastMail, world.eventsSince, world.records);
}
}  // namespace

// Each part is stored with its length: "3:abc".
void Saved::add(std::string_view part) {
  m_text += std::to_string(part.size()) + ":";
  m_text += part;
}
std::vector<std::string> Saved::parts() const {
  std::vector<std::string> parts;
  for (std::string_view rest = m_text; !rest.empty();) {
    size_t size = 0;
    const char* const end = std::from_chars(rest.data(), rest.data() + rest.size(), size).ptr;
    const size_t number = end - rest.data();
    // "4:abc" is damaged, because only three characters follow the colon. The end must be checked
    // before `*end` is read.
    if (!number || number >= rest.size() || *end != ':' || size > rest.size() - number - 1) return {};
    parts.emplace_back(rest.substr(number + 1, size));
    rest.remove_prefix(number + 1 + size);
  }
  return parts;
}

void Saved::field(std::vector<std::string>& old, std::string_view&, Records& records) {
  if (m_reads) {
    // Names and values alternate. Fields that were loaded before have cleared their names, so what
    // is left belongs to records.
    for (size_t i = 0; i + 1 < old.size(); i += 2)
      if (!old[i].empty()) records.m_all[old[i]].text = std::move(old[i + 1]);
    return;
  }
  for (const auto& [name, record] : records.m_all) {
    add(name);
    add(record.value ? record.write(record.value.get()) : record.text);
  }
}

void Keep(Saved& saved, google::protobuf::MessageLite& message) {
  if (saved.reads()) message.ParsePartialFromString(saved.text());
  else saved.setText(message.SerializePartialAsString());
}

void Keep(Saved& saved, zgame::Tile& tile) { KEEP_ALL(saved, tile, x, y); }
void Keep(Saved& saved, MapFight& fight) { KEEP_ALL(saved, fight, mail, server, floor, report, lords); }
void Keep(Saved& saved, March& march) {
  KEEP_ALL(saved, march, news, server, attacks, allies, workUntil, workSince, fight, beaten, resources, items);
}
void Keep(Saved& saved, Maps& maps) { KEEP_ALL(saved, maps, changed, regrow, marches, lastMarch); }
void Keep(Saved& saved, Role& role) {
  KEEP_ALL(saved, role, account, user, firstServer, firstTile, isNew, god, buildings, resources, troops, items, heroes,
           deleteDeadline, lastPlayed, records);
}

WorldFile::WorldFile(World& world) : m_world(world) {
  bool damaged = false;
  const auto isSound = [&](const std::string& text) {
    const bool sound = std::ranges::count(Saved(text).parts(), "roles") > 0;
    damaged |= !sound && !text.empty();
    return sound;
  };
  m_last = zgame::CZGUtils::ReadSoundLocalFile(kFile, isSound);
  // An empty file isn't damage, and neither is one bad copy if the other can be used.
  m_isLost = damaged && m_last == "";
  Saved saved(m_last.value_or(""));
  Keep(saved, world);
}

bool WorldFile::save() {
  Saved saved;
  Keep(saved, m_world);
  if (saved.text() == m_last) return true;
  // The text is remembered only after it was written, so a failed save is tried again at the next
  // call.
  if (!m_last || !zgame::CZGUtils::WriteLocalFileTwice(saved.text(), kFile)) return false;
  m_last = saved.text();
  return true;
}

}  // namespace practice
