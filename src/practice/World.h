#pragma once
#include <deque>

#include "host/Held.h"
#include "practice/Map.h"
#include "practice/Rooms.h"
#include "practice/Saved.h"
#include "practice/Secrets.h"
#include "protobuf/account.pb.h"
#include "protobuf/building.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/hero.pb.h"
#include "protobuf/herofight.pb.h"
#include "protobuf/item.pb.h"
#include "protobuf/login.pb.h"
#include "protobuf/march.pb.h"
#include "protobuf/march3.pb.h"

namespace protocol {
class SuperHostpitalInfo;
}  // namespace protocol

namespace practice {

// A hero battle of the campaign, and what is left of each life in it, by object ID.
struct HeroFight {
  protocol::FightInitScence scene;
  std::map<int, int64_t> lives;
};

// A role and all that it owns, kept as the messages that tell the player of it.
struct Role {
  std::string account;
  protocol::UserInfo user;
  int firstServer = 0;  // where the city was founded. What was put around it stays there when it moves
  zgame::Tile firstTile;
  bool isNew = false;      // it has never seen its city
  int god = 0;             // whom it worships
  int64_t recovered = 0;   // until then, of the points that come back with time
  int64_t lovesAgain = 0;  // then the city may move to that of its lover again
  protocol::BuildingNtfInfo buildings;
  protocol::BuildProgNtfInfo builds;
  std::map<int, int> researches;  // their levels
  protocol::UpgradeResearchNtfInfo researching;
  protocol::SyncResourceInfo resources;
  protocol::TroopInfo troops;
  protocol::RepairFactoryInfo hospital;
  std::map<int, protocol::TroopProgInfo> camps;  // what they train, by its attack type
  protocol::UserItems items;
  protocol::UserShieldInfo shield;  // over the city
  int64_t veilEnd = 0;              // until then nobody can scout it
  protocol::HeroList heroes;
  std::map<int, protocol::MiscFuncHeroList> heroFunctions;  // formations
  Held<protocol::SuperHostpitalInfo> fallen;
  int64_t deleteDeadline = 0;  // until then a deleted role can be taken back
  int64_t lastPlayed = 0;
  std::deque<MapFight> fights;           // the last ones, the newest at the end
  std::map<int, HeroFight> heroBattles;  // by fight ID
  bool hasHelped = false;                // the ally
  bool hasBound = false;                 // its player has just bound his account, for which a reward is due

  std::map<std::pair<int, int>, int64_t> asked;  // queues, by kind and ID, and when the ally helps; 0: he has

  Records records;  // what features keep of it

  protocol::BuildingInfo* Building(int id);  // null when the role has none of that ID
  protocol::BuildingInfo& AddBuilding(int type, int level);
  int SenateLevel() const;  // 0 without one
  int64_t Amount(int resource) const;
  void Add(int resource, int64_t amount);  // a negative amount takes away
  void AddTroops(int type, int64_t count);
  protocol::BaseHero* Hero(int id);  // null when the role has none of that ID
  const protocol::BaseHero& AddHero(int id, int level, int quality);
  bool HasShield() const;
  bool HasVeil() const;
  int ItemAmount(int item) const;
  void AddItem(int item, int amount);
};

// The entry of a kind of troops, made where none is.
using Army = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;
protocol::ProArmyInfo& TroopsOf(Army& list, int type);
int64_t SoldiersIn(const Army& list);

struct Kingdom;  // what its king decides

// What a new player sees before his city.
enum class Welcome { None, Opening, Trailer };
// How far his city is. A settled player has finished all guides, lives in an alliance and owns something of everything; a grown one
// has played for a year.
enum class Beginning { New, Settled, Grown };

// Everything that the practice server knows. Saved.cpp keeps it from one run to the next.
struct World {
  static constexpr int kServers[] = {11, 12};

  std::map<std::string, std::string> passwords;  // by account, hashed
  std::map<std::string, std::string> guests;     // account by device
  std::map<std::string, int64_t> tokens;         // the role that each login may play
  std::map<int64_t, Role> roles;                 // by user ID
  Maps maps;
  int64_t lastMail = 0;                              // its ID
  std::map<int, std::shared_ptr<Kingdom>> kingdoms;  // by server
  std::map<std::string, std::string> payments;       // receipts that the store keeps, by number
  std::set<std::string> receipts;                    // of payments whose goods were given
  Welcome welcome = Welcome::None;
  Beginning beginning = Beginning::New;
  int senate = 0;           // its level in a new city; 0 leaves it to the beginning
  std::set<int> guides;     // when there are some, a new player has finished all others
  Rooms rooms;              // of the chat
  int64_t eventsSince = 0;  // the hour from which their times count

  Records records;  // what features keep

  // What the social platforms give a player whom they have signed in, and only him. A portal asks them about it.
  std::string platformToken = NewSecret();

  // Newer files of the game, by name: "text_en.csv". Who plays fetches them before the login.
  std::map<std::string, std::string> files;

  Role& NewRole(const std::string& account, int server);
  // The account's role with that user ID, or else its role on that server, or else the one that was played last. A role is
  // made where none is; deleted ones don't count.
  Role& Choose(const std::string& account, int64_t userID, int server);
};

}  // namespace practice
