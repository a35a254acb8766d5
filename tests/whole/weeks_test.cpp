// Plays the events of several weeks as a player who taps everything and buys all packs.
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "Enum/Task.h"
#include "UISystem/MainMenuBarRes.h"
#include "core/City.h"
#include "core/Text.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "practice/Device.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"
#include "store/Purchase.h"
#include "support/Explorer.h"

namespace {
// Returns the message by value. Callers that loop over one of its lists first keep it in a
// variable, because a temporary message could be gone before the loop body runs.
template <class Message>
Message Read(const std::string& body) {
  Message message;
  message.ParseFromString(body);
  return message;
}

// Buys what the server offers and keeps account of it. Messages gathered in heard pass through
// HandleOffers(), which hands packs to Buy() and fills usableItems with the items that events take
// as a price; Buy() fills eventItems. The test clears the three sets each week and expects no
// event item without a use.
struct Customer : Explorer {
  practice::Device device{server.world};
  // This week's packs, the event items in them, and the items that events take.
  std::set<int> boughtPacks, eventItems, usableItems;

  Customer() {
    // The old handler is copied into serve before onFrame is replaced, so it still runs first in
    // each frame. Without the copy, its work would be lost.
    onFrame = [this, serve = onFrame] {
      serve();
      device.Poll();
    };
    server.world.hasAllEvents = false;
  }

  static bool IsForEvents(int item) {
    constexpr int kKind = 5, kKnife = 4028;  // the theater takes knives in every week
    const zgame::DataRow row = GetGameData(DataFileItem, item);
    return row.GetInt("INT_Type") == kKind && !row.GetInt("INT_OpType") && item != kKnife;
  }

  // Buys a pack, once per week, and expects everything that it promises.
  void Buy(const protocol::IAPPackageInfo& pack) {
    constexpr int kStake = 17648, kKnife = 4028;
    constexpr std::array kKeys{19407, 19408, 19409, 19410};
    // insert() both records the pack and tells whether it is new, so a pack offered in several
    // messages is bought once until the set is cleared.
    if (pack.type() == IAP_FREE_EVENT || !boughtPacks.insert(pack.id()).second) return;
    SCOPED_TRACE(pack.title() + " " + pack.productid());
    const int64_t diamonds = CommUIFunc_GetResNumByResType(RES_DIAMOND);
    std::map<int, int64_t> owned;
    // Counts are taken before the purchase: with 3 of an item owned and 2 in the pack, exactly 5
    // must follow.
    for (const ItemCount& item : PackItems(pack)) owned[item.id] = Util_GetItemCount(item.id);
    Util_BuyPacket(pack);
    run(0.3);
    EXPECT_GE(CommUIFunc_GetResNumByResType(RES_DIAMOND), diamonds + pack.diamonds());
    for (const ItemCount& item : PackItems(pack)) {
      EXPECT_EQ(Util_GetItemCount(item.id), owned[item.id] + item.count) << item.id;
      if (IsForEvents(item.id)) eventItems.insert(item.id);
      // Zero stands for an item that needs no building.
      const int place = item.id == kKnife                    ? MainCity_Type_Treater
                        : std::ranges::count(kKeys, item.id) ? MainCity_Type_ArtGallery
                                                             : 0;
      if (place) EXPECT_GT(Util_getMainCityBuildingLvByType(place), 0) << "the city has no building for item " << item.id;
      if (item.id == kStake)
        EXPECT_GE(item.count, GetConstInt("MIN_GAMBLE_COIN_NUM")) << "fewer coins than the smallest bet";
    }
  }

  // Buys all packs that the server has offered, and records which items events take.
  void HandleOffers() {
    const auto addPrice = [&](const protocol::ProItemInfo& price) { usableItems.insert(price.id()); };
    // Loops over a copy, since Buy() runs the game and new messages may change heard meanwhile.
    for (const auto& [command, body] : std::vector(heard)) {
      if (command == IAP_LIST_RSP || command == IAP_LIST_BY_TYPE_ACK)
        for (const auto packs = Read<protocol::IAPListInfo>(body); const auto& pack : packs.list()) Buy(pack);
      if (command == PANDORA_BOX_NTF) Buy(Read<protocol::PandoraBox>(body).pkg());
      if (command == MAG_REWARD_LIST_ACK) Buy(Read<protocol::AmgBoxList>(body).pkg());
      if (command == TURNTABLE_LIST_ACK) addPrice(Read<protocol::TurntableList>(body).item());
      if (command == LUCKYCAT_INFO_NTF) addPrice(Read<protocol::LuckyCatInfo>(body).item());
      if (command == FLIP_BRAND_LIST_ACK) addPrice(Read<protocol::FlipBrandList>(body).costitem());
      if (command == BlISS_LIST_ACK)
        for (const auto board = Read<protocol::BlissList>(body); const auto& box : board.boxes()) addPrice(box.costitem());
      if (command == EXCHANGE_STORE_LIST_ACK)
        for (const auto store = Read<protocol::ProExchangeStoreList>(body); const auto& entry : store.list())
          std::ranges::for_each(entry.itemsreq(), addPrice);
    }
  }

  void VisitShop() {
    GoHome(enGameState_MainCity);
    // Older messages are dropped, so only what arrives from here on is handled.
    heard.clear();
    GameLogic_IapListReq();
    run(1);
    HandleOffers();
  }

  // Counts many actions for the player, then returns all rewards that can be claimed.
  std::map<int, int64_t> ClaimableItems() {
    constexpr int kLevel = 10, kWood = 1, kSackOfWood = 212, kWoodPerSack = 10'000;
    const auto requestStores = [&] {
      Packet_Number(PANDORA_BOX_REQ, SOLO_GOLDEN_AGE);
      run(1);
    };
    heard.clear();
    requestStores();
    HandleOffers();  // buys the packs that came with the response
    // Starts afresh, so that the messages read below tell of the state after the deeds and not
    // before.
    heard.clear();
    for (const auto& [kind, amount] : {std::pair{practice::Deed::Build, 20},
                                       {practice::Deed::Train, 1000},
                                       {practice::Deed::Gather, 1'000'000},
                                       {practice::Deed::DefeatMonster, 20}})
      server.sessions().front()->Did({kind, amount, kLevel});
    // Asks again, because the first answer came before the deeds.
    requestStores();
    std::map<int, int64_t> all;
    const auto add = [&](const ItemList& items) {
      for (const ItemCount& item : items) all[item.id] += item.count;
    };
    for (const int type : Event_KnownTypes()) {
      const protocol::TurntableQuestList& track = *Event_Data(type).quests;
      if (!Event_HasEventByType(type)) continue;
      for (const protocol::TurntableQuest& quest : track.quests())
        if (quest.status() == QSTATUS_FINISH) add(quest.items());
      // A chest counts if its points are reached and it is still unreceived: with 50 points, one
      // at 50 is added and one at 60 isn't.
      const auto addReached = [&](const auto& chests) {
        for (const protocol::ProChest& chest : chests)
          if (chest.status() == AWARD_UNRECEIVE && chest.point() <= track.curpoint()) add(chest.items());
      };
      addReached(track.chests());
      if (track.senior() == 1) addReached(track.seniorchests());
    }
    protocol::AmgBoxList humans;
    protocol::PandoraBox stores;
    // Parsing replaces the earlier content, so the last message of each kind decides.
    for (const auto& [command, body] : heard) {
      if (command == MAG_REWARD_LIST_ACK) humans.ParseFromString(body);
      if (command == PANDORA_BOX_NTF) stores.ParseFromString(body);
    }
    // The plain and the advanced reward of a step are claimed separately, and the advanced one
    // counts only if ifadvanced() is set.
    for (const protocol::AmgBoxInfo& step : humans.list()) {
      if (step.levelpoint() > humans.curpoint()) continue;
      if (!step.status()) add(step.items());
      if (humans.ifadvanced() && !step.advancedstatus()) add(step.advanceditems());
    }
    // Only whole sacks count: 45,000 wood gathered less 12,000 taken leaves 33,000, and the
    // integer division gives 3.
    if (Event_Data(SOLO_GOLDEN_AGE).quests->senior() == 1)
      add({{kSackOfWood, (stores.curres(kWood).amount() - stores.getedres(kWood).amount()) / kWoodPerSack}});
    return all;
  }
  std::map<int, int64_t> ItemsInLetters() {
    std::map<int, int64_t> all;
    for (const auto& [title, items] : Letters())
      for (const auto& [item, count] : items) all[item] += count;
    return all;
  }

  void ExpectNoRefusal() {
    // The position is kept between calls, so each note is checked once.
    for (; m_notesRead < zgame::Notes().size(); ++m_notesRead)
      EXPECT_FALSE(zgame::Notes()[m_notesRead].ends_with("isn't held")) << zgame::Notes()[m_notesRead];
    EXPECT_FALSE(UI_Find(UI_GetPageLayerByName("UI/Event_Package"), "Empty").isVisible()) << "the page offers no packs";
    const std::string tip = Shown(UI_GetPageLayerByName("UI/UI_Tips"));
    for (const char* key :
         {"LC_ALERT_SIGNIN_IS_OVER", "LC_ALERT_istana_not_open", "LC_ALERT_playgame_not_open",
          "LC_OTHER_Equipment_IAP_NOT_TODAY", "LC_OTHER_Bacchus_Festival_WP", "LC_EVENT_EventCalendar_Alert"})
      EXPECT_EQ(tip.find(GetGameTextChar(key)), tip.npos) << tip;
    for (const char* refusal : {"is over", "isn't open", "isn't sold"}) EXPECT_EQ(tip.find(refusal), tip.npos) << tip;
    // Closes the tip after the check, or it could be found again after the next tap.
    UI_ClosePageLayerByName("UI/UI_Tips");
  }

  void Open(int type) {
    GoHome(enGameState_MainCity);
    heard.clear();
    Event_GotoByType(type);
    run(0.3);
    ExpectNoRefusal();
    HandleOffers();
    Look();
  }

  // Taps all controls on the event's pages, and on the pages of other events that they open.
  void TapAllControls(int type) {
    // Searches from the back and accepts only controls that can be found now, belong to an event
    // page and aren't a way out.
    const auto next = [&] {
      return std::find_if(left.rbegin(), left.rend(), [](const std::string& place) {
        return place.starts_with("UI/Event") && !IsWayOut(place) && Find(place);
      });
    };
    left.clear();
    Open(type);
    for (auto found = next();; found = next()) {
      // A tap may have led away from the page. The event is opened once more, and the method ends
      // only if that brings no control either.
      if (found == left.rend()) {
        run(1);  // a quest may still be opening a building's menu
        Open(type);
        found = next();
      }
      if (found == left.rend()) return;
      const std::string place = Take(found);
      SCOPED_TRACE(place);
      Touch(Find(place));
      ExpectNoRefusal();
      HandleOffers();
      Look();
    }
  }

 private:
  size_t m_notesRead = 0;  // the number of notes that were already checked
};
}  // namespace

// No button may lead to an event that isn't open or a pack that isn't sold. Each pack must contain what it shows, and the
// event items in packs must be useful in the same week. Unclaimed rewards must arrive by letter at the end of the week.
TEST(Weeks, EventsAndPacksKeepTheirPromises) {
  constexpr int64_t kWeek = 6 * 24 * 3600 * 1000LL;
  // A new player plays one week, a settled one ten.
  for (const auto& [beginning, weeks] : {std::pair{practice::Beginning::New, 1}, {practice::Beginning::Settled, 10}}) {
    Customer game;
    game.server.world.beginning = beginning;
    ASSERT_TRUE(game.enterCity());
    if (beginning == practice::Beginning::Settled) {  // some events need these buildings
      for (const int place : {MainCity_Type_Treater, MainCity_Type_ArtGallery})
        game.server.sessions().front()->role->AddBuilding(place, 2);
      // The buildings were added on the server's side, so the player logs in again for the client
      // to learn of them.
      Gamelogic_Logout();
      ASSERT_TRUE(game.enterCity());
    }
    game.Look();
    const std::set<std::string> alwaysShown = game.known;
    std::set<int> types;
    for (int week = 1; week <= weeks; ++week) {
      SCOPED_TRACE("week " + std::to_string(week));
      // Moves last week's types into before and leaves types empty for this week's.
      const std::set<int> before = std::exchange(types, {});
      for (const EventRecord& event : Event_List()) types.insert(event->type());
      for (std::set<int>* seen : {&game.boughtPacks, &game.eventItems, &game.usableItems}) seen->clear();
      for (const int type : types) {
        SCOPED_TRACE(std::to_string(type) + " " + Event_GetNameByType(type));
        // Forgets the controls of earlier events, so they count as new again, but keeps those that
        // were there before any event was opened.
        game.known = alwaysShown;
        before.contains(type) ? game.Open(type) : game.TapAllControls(type);  // last week's events have been tapped already
      }
      game.VisitShop();
      std::vector<int> useless;
      // Both inputs must be sorted, which the sets ensure: {1, 2, 3} less {1, 3} leaves 2, an item
      // without a use.
      std::ranges::set_difference(game.eventItems, game.usableItems, std::back_inserter(useless));
      EXPECT_EQ(useless, std::vector<int>());
      const std::map<int, int64_t> owed = game.ClaimableItems();
      // Counted only now, because ClaimableItems() buys packs and performs deeds that may
      // themselves bring letters.
      std::map<int, int64_t> letters = game.ItemsInLetters(), later;
      zgame::Clock_Set(zgame::DeviceTime() + kWeek);
      game.run(2);
      later = game.ItemsInLetters();
      // If 3 are owed and the letters held 2, at least 5 must be there now. More is allowed, and
      // indexing an item that no letter holds gives 0.
      for (const auto& [item, count] : owed) EXPECT_GE(later[item] - letters[item], count) << item;
    }
  }
}
