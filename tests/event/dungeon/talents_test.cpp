/*
 * Plays the server's side of a dungeon run: it delivers run, talent and equipment messages, taps
 * the pages and checks which requests go out. A run message supplies the round and the worn
 * pieces, and a talent list supplies the learned talents and unspent points. Requests that must
 * not be sent are checked before the step that allows them, because the record of sent messages
 * isn't cleared here.
 */
#include "event/dungeon/RunTalents.h"

#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "event/dungeon/RunEquipment.h"
#include "protobuf/common.pb.h"
#include "protobuf/rogue3.pb.h"
#include "support/City.h"

namespace {
void DeliverRunAndTalents(Game& game, int round, std::initializer_list<int> learned, int points) {
  protocol::RougeBattleInfo run;
  run.set_round(round);
  run.set_maxround(36);
  run.set_maxlosepoint(3);
  game.deliver(ROUGE_FIGHT_NTF, run);
  protocol::TalentListInfo talents;
  for (const int id : learned) {
    protocol::TalentAckInfo& talent = *talents.add_alltalentlist();
    talent.set_talentid(id);
    talent.set_islearned(true);
  }
  talents.set_talentpoint(points);
  game.deliver(ROUGE_DUNGEON_TALENT_LIST_ACK, talents);
}
}  // namespace

// Up to round 12 the player can still gain points, so talents count as available. After that, the player needs unspent
// points.
TEST(DungeonTalents, EachTalentRequiresThePreviousOne) {
  // With 201 and 202 learned, 203 is next in its row and 204 would skip it. Talent 101 has no
  // predecessor, so it shows the point rule alone: open with no points in round 12, closed in
  // round 13, open again with one point.
  const struct {
    int round, points, talent;
    bool open;
  } kCases[] = {{12, 0, 101, true}, {12, 0, 203, true},  {12, 5, 204, false}, {13, 0, 101, false},
                {13, 1, 101, true}, {13, 1, 204, false}, {1, 9, 106, false},  {1, 9, 501, false}};
  City game;
  for (const auto& test : kCases) {
    SCOPED_TRACE(std::to_string(test.round) + " " + std::to_string(test.talent));
    DeliverRunAndTalents(game, test.round, {201, 202}, test.points);
    EXPECT_EQ(Event_RoguelikeTalent_CheckTalentCanLearnByID(test.talent), test.open);
  }
}

TEST(DungeonTalents, LearningATalentRequiresAPoint) {
  constexpr char kPage[] = "UI/Event_RoguelikeTalent";
  City game;
  Event_RoguelikeTalent_ReqTalentList();
  DeliverRunAndTalents(game, 1, {101}, 0);
  EXPECT_TRUE(game.tap(kPage, 101));
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kPage), "Learn").isEnabled()) << "the talent is already learned";
  EXPECT_TRUE(game.tap(kPage, 102));
  // The button accepts the tap because round 1 still counts talents as available, but with zero
  // points no request may follow.
  EXPECT_TRUE(game.tap(kPage, "Learn"));
  EXPECT_FALSE(game.wasSent(ROUGE_DUNGEON_BUY_TALENT_REQ));
  DeliverRunAndTalents(game, 1, {101}, 1);
  EXPECT_TRUE(game.tap(kPage, 102));
  EXPECT_TRUE(game.tap(kPage, "Learn"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_DUNGEON_BUY_TALENT_REQ).id(), 102);
}

TEST(DungeonEquipment, AtMostEightPiecesCanBeEquipped) {
  constexpr char kPage[] = "UI/Event_RroguelikeLookBag";
  City game;
  protocol::RougeBattleInfo run;
  // Nine pieces with 203 left off make exactly eight worn.
  for (const int id : {101, 102, 103, 104, 105, 106, 201, 202, 203}) {
    protocol::RougeEquips& equip = *run.add_equips();
    equip.set_equipid(id);
    equip.set_color(2);
    equip.set_isequiped(id != 203);
  }
  game.deliver(ROUGE_FIGHT_NTF, run);
  Event_RoguelikeMain_OpenEquipPage();
  // One button both puts on and takes off; the state of the selected piece decides which request
  // is sent.
  const auto wear = [&](int id) {
    Event_RoguelikeMain_RefreshEquipInfo(id);
    UI_GetNode(UI_GetPageLayerByName(kPage), "Info").setVisible(true);
    return game.tap(kPage, "Wear");
  };
  EXPECT_TRUE(wear(203));
  EXPECT_FALSE(game.wasSent(ROUGE_EQUIP_ON_REQ));
  EXPECT_TRUE(wear(104));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_EQUIP_OFF_REQ).id(), 104);
  protocol::RougeEquipList equips;
  *equips.mutable_equips() = run.equips();
  // Index 3 is piece 104. Without it seven pieces are worn, so 203 fits as the eighth.
  equips.mutable_equips(3)->set_isequiped(0);
  game.deliver(ROUGE_EQUIP_ON_ACK, equips);
  EXPECT_TRUE(wear(203));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(ROUGE_EQUIP_ON_REQ).id(), 203);
}
