#pragma once
#include <deque>

#include "host/Held.h"
#include "practice/Map.h"
#include "practice/Rooms.h"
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
class DockInfo;
class HistoryQuestNtf;
class SuperHostpitalInfo;
class SuperHostpitalTaskInfo;
}  // namespace protocol

namespace practice {

// A hero battle of the campaign, and what is left of each life in it, by object ID.
struct HeroFight {
  protocol::FightInitScence scene;
  std::map<int, int64_t> lives;
};
struct Campaign;
struct Mailbox;
struct ArenaRecord;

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
  std::map<int, int64_t> nextRecruit;  // when a kind of recruitment is free again, or has other heroes
  std::set<int> recruited;
  int recruits = 0;
  std::set<std::pair<int, int>> extraSkills;                // hero and skill
  std::map<int, protocol::MiscFuncHeroList> heroFunctions;  // formations
  int trainings = 0;
  Held<protocol::DockInfo> ship;  // what the merchant ship has brought
  int64_t offersUntil = 0;        // its special ones, for who has bought a pack
  Held<protocol::SuperHostpitalInfo> fallen;
  Held<protocol::SuperHostpitalTaskInfo> hospitalTasks;
  Held<protocol::HistoryQuestNtf> milestones;
  bool hasPurchased = false;
  int64_t purchasedOn = 0;      // the day, from which the gifts for it count
  int purchaseGifts = 0;        // that he has
  int64_t boughtDiamonds = 0;   // in all
  int64_t greatPurchaseOn = 0;  // the same for those who have bought many; 0: not yet
  int greatGifts = 0;
  int64_t deleteDeadline = 0;  // until then a deleted role can be taken back
  int64_t lastPlayed = 0;
  protocol::EventReadList readEvents;
  std::map<int, protocol::TurntableQuestList> eventQuests;  // by the type of the event
  std::map<int, std::map<int, int64_t>> eventDeeds;         // what counted in it, by kind
  std::map<int, int> draws;                                 // from the wheel of an event
  std::set<int> seenAwards;                                 // of events that are over
  int eventRound = 0;                                       // in which he has done all that
  int64_t eventsToldAt = 0;                                 // the hour up to which he knows which have ended
  int catDraws = 0;                                         // from the lucky cat
  int signedDays = 0;                                       // on the game's birthday
  int64_t signedOn = 0;                                     // the last of them
  int temple = 0;                                           // for which the role has signed up in the top battle
  bool inFinal = false;
  std::shared_ptr<Mailbox> mailbox;                     // none: never looked into
  std::deque<MapFight> fights;                          // the last ones, the newest at the end
  std::set<int> claimedSignUps;                         // the chests of its stages
  std::map<int, protocol::MapPosCollection> bookmarks;  // by ID
  int lastBookmark = 0;
  std::map<int, HeroFight> heroBattles;  // by fight ID
  std::shared_ptr<Campaign> campaign;    // how far it has come; none: not begun
  std::shared_ptr<ArenaRecord> arena;    // how it stands there; none: it hasn't been there
  int towerFloor = 1, sharedFloor = 0;   // the next one to climb, and the last one whose report was shared
  int bosses = 0;                        // of the campaign's chapters, whom it has beaten
  bool hasHelped = false;                // the ally
  bool hasBound = false;                 // its player has just bound his account, for which a reward is due

  std::map<std::pair<int, int>, int64_t> asked;  // queues, by kind and ID, and when the ally helps; 0: he has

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

// What the social platforms give a player whom they have signed in, and only him. A portal asks them about it.
inline constexpr char kPlatformToken[] = "practice-secret";

// The entry of a kind of troops, made where none is.
protocol::ProArmyInfo& TroopsOf(google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& list, int type);

struct Kingdom;  // what its king decides

enum class Beginning { City, Opening, Trailer };  // of a new player's game

// Everything that the practice server knows. Saved.cpp keeps it from one run to the next.
struct World {
  static constexpr int kServers[] = {11, 12};

  std::map<std::string, std::string> passwords;  // by account
  std::map<std::string, std::string> guests;     // account by device
  std::map<std::string, int64_t> tokens;         // the role that each login may play
  std::map<int64_t, Role> roles;                 // by user ID
  Maps maps;
  int64_t lastMail = 0;                              // its ID
  std::map<int, std::shared_ptr<Kingdom>> kingdoms;  // by server
  std::map<std::string, std::string> payments;       // receipts that the store keeps, by number
  std::set<std::string> receipts;                    // of payments whose goods were given
  Beginning beginning = Beginning::City;
  Rooms rooms;                // of the chat
  int64_t eventsSince = 0;    // the hour from which their times count
  bool hasGrownCity = false;  // the first player has played for a year

  // Newer files of the game, by name: "text_en.csv". Who plays fetches them before the login.
  std::map<std::string, std::string> files;

  Role& NewRole(const std::string& account, int server);
  // The account's role with that user ID, or else its role on that server, or else the one that was played last. A role is
  // made where none is; deleted ones don't count.
  Role& Choose(const std::string& account, int64_t userID, int server);
};

}  // namespace practice
