#pragma once
#include "Enum/Monster.h"
#include "practice/Session.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server3.pb.h"
#include "protobuf/temple3.pb.h"

// The kingdoms: their royal cities, kings and titles.
namespace practice {

// A skill of the king, and the time when its state changes next; 0: it isn't active.
struct Spell {
  protocol::PresidentSkill skill;
  int64_t changes = 0;
};

// A player's donations to the royal city, counted for `day`.
struct Donor {
  int64_t day = 0;
  std::map<int, int> times;     // on that day, by kind
  int64_t today = 0, week = 0;  // points on `day`, and in the week of `day`
};

// Waves of monsters that attack the cities of a kingdom. They start when a player joins the defense.
struct Invasion {
  int status = PERSIAN_INVASION_UNJOIN;
  int wave = 0;
  int64_t next = 0;                 // server time in ms when the wave or the status changes next
  std::map<int64_t, int> beatenBy;  // how many waves each player has defeated
};

// The state of a kingdom. Its tiles are in World::maps.
struct Kingdom {
  protocol::MonumentDetailInfo city;
  int wars = 0;  // the number of wars for the royal city so far
  protocol::GovernmentInfo government;
  protocol::ServerImmigrationPowerList immigration;
  std::string announcement;
  Invasion invasion;
  std::map<int64_t, Donor> donors;               // by user ID
  std::map<int, Spell> spells;                   // the king's skills, by ID
  std::map<int, protocol::GodSkillInfo> powers;  // the god lord's skills, by ID
};

using Kingdoms = std::map<int, std::optional<Kingdom>>;  // by server ID; an entry is created when somebody needs it
Kingdoms& KingdomsOf(World& world);
const Kingdoms& KingdomsOf(const World& world);
Kingdom& KingdomOf(Session& session, int server);
// Returns the kingdom where the player's city is, or his home kingdom while the city is on the map of an event.
Kingdom& HomeKingdom(Session& session);
void TellKingdom(Session& session);  // sends the royal city, the limits for immigration and the player's titles
void SendRoyalCity(Session& session, int server);  // needed whenever the player looks at the map of another kingdom
bool IsKingOf(const Session& session, const Kingdom& kingdom);
// Refuses a request that only the king may make. Returns false if the player is the king.
bool RefusedBy(Session& session, const Kingdom& kingdom, int request);

using Titles = std::vector<std::pair<int, int>>;  // pairs of a title's ID and the server ID of its kingdom
Titles TitlesOf(const World& world, int64_t user);
// Returns what the user's titles add to the attribute, as a part of 1.
double TitleBonus(const World& world, int64_t user, int attribute);
void Crown(const World& world, Kingdom& kingdom, int64_t king);
// Returns the royal city with the king's current name and place.
protocol::MonumentDetailInfo RoyalCityOf(const World& world, const Kingdom& kingdom);

// Adds to `city` how often the player has donated today, and how often he still can, by kind.
void AddDonations(Session& session, Kingdom& kingdom, protocol::MonumentDetailInfo& city);

}  // namespace practice
