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

// A role and all that it owns, kept as the messages that tell the player of it.
struct Role {
  std::string account;
  protocol::UserInfo user;
  int firstServer = 0;  // where the city was founded. What was put around it stays there when it moves
  zgame::Tile firstTile;
  bool isNew = false;  // it has never seen its city
  int god = 0;         // whom it worships
  protocol::BuildingNtfInfo buildings;
  protocol::SyncResourceInfo resources;
  protocol::TroopInfo troops;
  protocol::UserItems items;
  protocol::HeroList heroes;
  int64_t deleteDeadline = 0;  // until then a deleted role can be taken back
  int64_t lastPlayed = 0;

  Records records;  // what features keep of it

  protocol::BuildingInfo* Building(int id);  // null when the role has none of that ID
  protocol::BuildingInfo& AddBuilding(int type, int level);
  int SenateLevel() const;  // 0 without one
  int64_t Amount(int resource) const;
  void Add(int resource, int64_t amount);  // a negative amount takes away
  void AddTroops(int type, int64_t count);
  protocol::BaseHero* Hero(int id);  // null when the role has none of that ID
  const protocol::BaseHero& AddHero(int id, int level, int quality);
  int ItemAmount(int item) const;
  void AddItem(int item, int amount);
};

// The entry of a kind of troops, made where none is.
using Army = google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>;
protocol::ProArmyInfo& TroopsOf(Army& list, int type);
int64_t SoldiersIn(const Army& list);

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
  int64_t lastMail = 0;  // its ID
  Welcome welcome = Welcome::None;
  Beginning beginning = Beginning::New;
  int senate = 0;            // its level in a new city; 0 leaves it to the beginning
  std::set<int> guides;      // when there are some, a new player has finished all others
  int64_t eventsSince = 0;   // the hour from which their times count
  bool hasAllEvents = true;  // at once, so that they can be tried; else each player has a dozen that suit him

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
