#pragma once
#include "Enum/Monster.h"
#include "practice/Session.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server3.pb.h"
#include "protobuf/temple3.pb.h"

namespace practice {

// A skill that was cast, and when it comes to its next state.
struct Spell {
  protocol::PresidentSkill skill;
  int64_t changes = 0;
};

// What somebody has donated, and on which day last.
struct Donor {
  int64_t day = 0;
  std::map<int, int> times;     // that day, by kind
  int64_t today = 0, week = 0;  // divine power
};

// Monsters who march on the cities, wave after wave, once somebody has called for the defence.
struct Invasion {
  int status = PERSIAN_INVASION_UNJOIN;
  int wave = 0;
  int64_t next = 0;                 // the next wave, or the end
  std::map<int64_t, int> beatenBy;  // how many waves each lord's city has held out against
};

// A royal city and what its king decides.
struct Kingdom {
  protocol::MonumentDetailInfo city;
  int wars = 0;  // that it has seen
  protocol::GovernmentInfo government;
  protocol::ServerImmigrationPowerList immigration;
  std::string announcement;
  Invasion invasion;
  std::map<int64_t, Donor> donors;               // by user
  std::map<int, Spell> spells;                   // of the king, by skill
  std::map<int, protocol::GodSkillInfo> powers;  // of the god lord, by skill
};

using Kingdoms = std::map<int, std::optional<Kingdom>>;  // by server; none until somebody asks for it
Kingdoms& KingdomsOf(World& world);
const Kingdoms& KingdomsOf(const World& world);
Kingdom& KingdomOf(Session& session, int server);
Kingdom& HomeKingdom(Session& session);            // where the player's city stands
void TellKingdom(Session& session);                // who rules there, and what the player is
void SendRoyalCity(Session& session, int server);  // with each look at another server's map
bool IsKingOf(const Session& session, const Kingdom& kingdom);
// The answer to a request that only the king may make; true when he isn't the player.
bool RefusedBy(Session& session, const Kingdom& kingdom, int request);

using Titles = std::vector<std::pair<int, int>>;  // each with the kingdom where it counts
Titles TitlesOf(const World& world, int64_t user);
double TitleBonus(const World& world, int64_t user, int attribute);  // what his titles add to it, as a part of one
void Crown(const World& world, Kingdom& kingdom, int64_t king);
protocol::MonumentDetailInfo RoyalCityOf(const World& world, const Kingdom& kingdom);  // as it is now

// What the player himself has donated.
void AddDonations(Session& session, Kingdom& kingdom, protocol::MonumentDetailInfo& city);

}  // namespace practice
