#pragma once
#include "core/ItemList.h"
#include "practice/Practice.h"

namespace protocol {
class EnlistAwardHero;
class IAPPackageInfo;
}

namespace zgame {
class Connection;
class DataRow;
}

namespace practice {

struct Answers;

// What the player has done, for whatever counts it: events, tasks, milestones. Events of points know these numbers.
struct Deed {
  enum Kind {
    Build = 1,
    Research,
    Train,
    Power,
    Gather,
    DefeatMonster,
    DefeatSoldier,
    HurryBuild,
    HurryTraining,
    HurryResearch,
    WoundBoss,
    Draw
  } kind;
  int64_t amount = 1;  // of time in milliseconds
  int about = 0;       // the level of a monster, what was gathered
};

// One client that is connected to the game server.
class Session {
 public:
  Session(Practice& practice, const Answers& answers, std::shared_ptr<zgame::Connection> connection);

  void Send(int command, const google::protobuf::MessageLite& message);
  void Send(int command);
  void SendLate();  // what was held back until now
  // The common answer: what became of a request that has no answer of its own.
  void Acknowledge(int request, int code, const std::string& text = "");
  void Refuse(int request, const std::string& why);  // which the player reads
  void Did(const Deed& deed);

  Practice& practice;
  const Answers& answers;
  Role* role = nullptr;  // null until the login
  const std::shared_ptr<zgame::Connection> connection;
  std::string groups;  // his armies that stand on the map, as he was told

 private:
  struct Late {
    int command;
    std::string frame;
  };
  std::multimap<int64_t, Late> m_late;  // by the time when it goes out
};
int ServerOf(const Session& session);  // on whose map the player's city stands

// What the game server does, of which each feature registers its part:
//   ANSWERS(SignIn) { answers.Add(SIGN_IN_REQ, &Sign); }
// They register in the order of their names, and no feature may need more order than that.
struct Answers {
  Answers();  // of all features

  std::map<int, std::function<void(Session&, std::string_view body)>> byCommand;
  std::vector<void (*)(Session&)> atLogin;     // what a client must know before it shows the city
  std::vector<void (*)(Session&)> everyFrame;  // for whoever plays
  std::vector<void (*)(Session&, const Deed&)> atDeed;
  std::vector<void (*)(Session&, const protocol::IAPPackageInfo&)> atPurchase;  // before the pack's goods come

  void Add(int command, std::function<void(Session&, std::string_view body)> answer) {
    if (!byCommand.emplace(command, std::move(answer)).second) throw std::logic_error("Two answers to one command");
  }
  void Add(int command, void (*answer)(Session&)) {
    Add(command, [=](Session& session, std::string_view) { answer(session); });
  }
  template <class Message>
  void Add(int command, void (*answer)(Session&, const Message&)) {
    Add(command, [=](Session& session, std::string_view body) {
      Message message;
      message.ParsePartialFromArray(body.data(), static_cast<int>(body.size()));
      answer(session, message);
    });
  }
};
struct AnswersEntry {
  AnswersEntry(const char* feature, void (*add)(Answers&));
};
#define ANSWERS(feature)                                                   \
  static void feature##_Answers(Answers& answers);                         \
  static const AnswersEntry feature##_entry(#feature, &feature##_Answers); \
  static void feature##_Answers(Answers& answers)

void SendMisc(Session& session);
int SkinInUse(Session& session);       // 100 times the skin of the city and its level
void SendFights(Session& session);     // on the map where the player is
void SendChatToken(Session& session);  // with it the player enters the chat of the kingdom where his city stands
// A negative amount takes away.
void GiveResource(Session& session, int resource, int64_t amount);
void GiveItem(Session& session, int item, int64_t amount);
template <class List>
void AddItems(List& list, const ItemList& items) {  // to the items of a message
  for (const ItemCount& item : items) {
    auto& entry = *list.Add();
    entry.set_id(item.id);
    entry.set_amount(static_cast<int>(item.count));
  }
}
void GiveItems(Session& session, const ItemList& items, int reason = 0);  // with a REASON_ they pop up
// Pieces of him when the player has him already.
protocol::EnlistAwardHero GiveHero(Session& session, int id, int quality);
// In ANSWERS: what items of an INT_OpType do when they are used.
void Item_On(int operation, void (*use)(Session&, const zgame::DataRow& item, int count));
// For a queue: "SpeedUp#", its kind, "#", its ID. False: that queue has ended.
bool City_UseItem(Session& session, const zgame::DataRow& item, int count, const std::string& purpose);
protocol::UserBonus BonusesOf(const Session& session);
void SendBonuses(Session& session);                     // whenever they change
void BreakShield(Session& session);                     // over the player's city
void TellOfBlow(Session& session, int boss, int part);  // of its life, in percent, that it has lost to the player
int MostMarches(const Role& role);                      // that are out at the same time, and as many scouts
bool IsScouting(int marchType);
bool HasMarchedOff(const Session& session, int hero);
protocol::ProTile SeenTile(const Session& session, int server, zgame::Tile at);  // with the player's own armies there
void PostScouting(Session& session, const March& march);                         // what the player's scout has seen there
void PostGift(Session& session, const std::string& title, const std::string& text, const ItemList& items);  // to him
void PostLetter(Session& session, const std::string& title, const std::string& text);  // to all lords of the player's server
void SendRoyalCity(Session& session, int server);  // with each look at another server's map
void AddDivinityPoints(Session& session, int64_t points);
void LayToRest(Role& role, int type, int64_t soldiers);  // until the gods bring them back; whom there is no room for is gone
enum DivinityTask { kGatherFood = 1, kFinishResearch, kVisitCity };
void CountForTask(Session& session, DivinityTask task, int64_t done);
void City_Step(Session& session);  // ends the builds whose time has come
void Research_Step(Session& session);
using Bill = std::vector<std::pair<zgame::DataRow, int64_t>>;         // the rows, and how many times each is paid
bool TakeCosts(Session& session, int request, const Bill& bill);      // false: refused
bool PayItems(Session& session, int request, const ItemList& price);  // all of them, or false: refused
void CallBack(Session& session, zgame::Tile from, int march);         // of the player's, who works or walks there. 0: all
bool LeadsGarrison(const Session& session, zgame::Tile place, int march);                     // with that army
void TellGarrison(Practice& practice, int server, zgame::Tile place, int march, int change);  // to whoever looks at it
bool PayDiamonds(Session& session, int request, int64_t price);                               // false: refused
bool MayMove(Session& session, int request);   // false: refused, because armies are on their way
void FindLover(Session& session);              // near whom the city may stand
void MoveAnywhere(Session& session);           // the city, to a free tile of the same map
void RaisePower(Session& session, int level);  // of what has grown
int ResultOf(const HeroFight& fight);          // ATK_WIN..., RPG_FIGHT_TIMEOUT while both sides stand
int StarsOf(const HeroFight& fight);           // 0 unless won
void SendHelps(Session& session);
void CloseHelp(Session& session, int progType, int id);  // nobody can help that queue any more

}  // namespace practice
