#pragma once
#include "practice/Map.h"
#include "practice/Saved.h"
#include "practice/Secrets.h"
#include "protobuf/account.pb.h"
#include "protobuf/building.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"

namespace practice {

// A role and everything it owns, mostly stored as the messages that the game receives.
struct Role {
  std::string account;
  protocol::UserInfo user;
  int firstServer = 0;  // where the city was founded; the objects around it stay there after a relocation
  zgame::Tile firstTile;
  bool isNew = false;  // the player hasn't left the opening or the trailer yet (see Welcome)
  int god = 0;         // the god of the player's faith
  protocol::BuildingNtfInfo buildings;
  protocol::SyncResourceInfo resources;
  protocol::TroopInfo troops;
  protocol::UserItems items;
  protocol::HeroList heroes;
  int64_t deleteDeadline = 0;  // until when a deleted role can be restored; 0 if it isn't deleted
  int64_t lastPlayed = 0;

  Records records;  // data of single features about this role

  protocol::BuildingInfo* Building(int id);  // null when the role has none of that ID
  protocol::BuildingInfo& AddBuilding(int type, int level);
  int SenateLevel() const;  // 0 without a senate
  int64_t Amount(int resource) const;
  void Add(int resource, int64_t amount);  // `amount` can be negative
  void AddTroops(int type, int64_t count);
  protocol::BaseHero* Hero(int id);  // null when the role has none of that ID
  const protocol::BaseHero& AddHero(int id, int level, int quality);
  int ItemAmount(int item) const;
  void AddItem(int item, int amount);
};

using Army = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;
// Returns the entry for a type of soldiers. Creates it if it is missing.
protocol::ProArmyInfo& TroopsOf(Army& list, int type);
int64_t SoldiersIn(const Army& list);

// The scene that a new player sees before the city.
enum class Welcome { None, Opening, Trailer };
// What a newly created role has already done. A settled player has finished the guides and is in an alliance. A grown player
// has played for a year.
enum class Beginning { New, Settled, Grown };

// All data of the practice server. Saved.cpp saves what must be kept after a restart.
struct World {
  static constexpr int kServers[] = {11, 12};

  std::map<std::string, std::string> passwords;  // hashes, by account
  std::map<std::string, std::string> guests;     // accounts, by device ID
  std::map<std::string, int64_t> tokens;         // user IDs, by login token
  std::map<int64_t, Role> roles;                 // by user ID
  Maps maps;
  int64_t lastMail = 0;  // the ID of the last mail
  Welcome welcome = Welcome::None;
  Beginning beginning = Beginning::New;
  int senate = 0;            // level of the senate in a new city; 0 for the default
  std::set<int> guides;      // if there are any, a new player has finished all guides except these
  int64_t eventsSince = 0;   // when the events began, rounded down to the hour
  bool hasAllEvents = true;  // all events at once, so that they can be tested; otherwise some per week (Program.cpp)

  Records records;  // data of single features that belongs to no role

  // Social platforms give this token to players who have signed in. The login portal accepts it as proof.
  std::string platformToken = NewSecret();

  // Newer versions of the game's files, by name, such as "text_en.csv". The game downloads them before the login.
  std::map<std::string, std::string> files;

  Role& NewRole(const std::string& account, int server);
  // Returns the account's role with this user ID, or else its role in this kingdom, which is created if it is missing. If
  // the server ID is unknown, returns the role that was played last, or creates the first one. Deleted roles don't count.
  Role& Choose(const std::string& account, int64_t userID, int server);
};

}  // namespace practice
