/*
 * Plays through the rune pages with a simulated player and server: taps lead to requests, and
 * delivered responses or notifications change the rune list and the open pages. A piece of gear is
 * first requested with Gear_RuneInfoREQ and then described with tell, which also gives the number
 * of open holes. The tests share the rune functions' global state, so each one builds its own
 * GearGame. Later tests turn to composing, the storeroom and set bonuses.
 */
#include "Gear/Runes.h"

#include "Enum/Constellation.h"
#include "Gear/Replace.h"
#include "Gear/RuneComplex.h"
#include "Gear/RuneSets.h"
#include "Gear/Storeroom.h"
#include "GearGame.h"
#include "UISystem/Changed.h"

namespace {
constexpr char kDetail[] = "UI/Gear_Rune", kChoice[] = "UI/Gear_RuneReplacement", kComplex[] = "UI/Gear_RuneComplex";

// Pushes a change of the rune list as a notification, without a request before it. The tests pass
// RUNES_GAINED or RUNES_GONE as kind.
void Change(GearGame& game, int kind, std::vector<protocol::RuneInfo> runes) {
  protocol::RuneListOp change;
  change.set_optype(kind);
  change.mutable_list()->Assign(runes.begin(), runes.end());
  game.deliver(RUNE_CHG_NTF, change);
}
bool Touch(GearGame& game, std::string_view page, std::string_view place) { return zgame::Screen_Tap(game.at(page, place)); }
// Rows hold four cells, and the tags in a row start at 1. Index 5 would be row 5 / 4 = 1 and tag 5
// % 4 + 1 = 2.
Node Cell(GearGame& game, std::string_view page, int index) {
  return ListView(game.at(page, "List")).getItem(index / 4).getChildByTag(index % 4 + 1);
}
}  // namespace

TEST(Runes, HolesAreFilledOpenedOrLocked) {
  GearGame game;
  game.own(RES_DIAMOND, 500);
  game.have({game.piece(5, 104)});  // its quality allows three holes
  game.runes({game.rune(11, 3), game.rune(12, 5)});
  Gear_RuneInfoREQ(5);
  // The piece has rune 13 in hole 1 and two open holes. Hole 1 therefore shows its icon, hole 2
  // offers to add a rune, hole 3 shows a price, and hole 4 stays locked because it lies beyond the
  // three that the quality allows.
  game.tell(5, {game.rune(13, 2, 1)}, 2);
  const auto shows = [&](int hole, const char* part) {
    return UI_GetNode(game.at(kDetail, "Hole" + std::to_string(hole)), part).isVisible();
  };
  EXPECT_TRUE(shows(1, "Icon") && shows(2, "Add") && shows(3, "Price") && shows(4, "Lock"));
  EXPECT_FALSE(shows(2, "Icon") || shows(3, "Add") || shows(4, "Price"));

  ASSERT_TRUE(Touch(game, kDetail, "Hole3"));
  ASSERT_TRUE(game.answer("UI/ui_messageBoxRadioButton", "Right"));
  EXPECT_EQ(game.sent<protocol::RuneOpReq>(RUNE_OP_REQ).optype(), RUNE_OPEN_HOLE);
  protocol::RuneOpAck other;  // for a piece that isn't shown
  other.set_optype(RUNE_OPEN_HOLE);
  other.set_equipid(6);
  other.set_holenum(4);
  game.deliver(RUNE_OP_ACK, other);
  EXPECT_TRUE(shows(3, "Price"));

  // Hole 2 is open and empty, so this tap leads to the choice page. No cell is tapped before Set,
  // so the request depends on the page's own preselection, and its pos has to come from the tapped
  // hole.
  ASSERT_TRUE(Touch(game, kDetail, "Hole2"));
  EXPECT_EQ(game.text(kChoice, "Name"), "LC_EQUIP_Rune_1");
  ASSERT_TRUE(game.tap(kChoice, "Set"));
  const auto request = game.sent<protocol::RuneOpReq>(RUNE_OP_REQ);
  EXPECT_EQ(request.optype(), STAR_EQUIP_OPTYPE_EQUIP);
  EXPECT_EQ(request.uuids(0), 12) << "the best one is chosen";
  EXPECT_EQ(request.equipid(), 5);
  EXPECT_EQ(request.pos(), 2);
}

TEST(Runes, OpeningAHoleNeedsDiamondsAndALibraryLevel) {
  // The first pair meets both conditions exactly, with 500 diamonds and library level 21. Each of
  // the others misses one of them by one.
  for (const auto& [diamonds, library] : {std::pair{500, 21}, {499, 21}, {500, 20}}) {
    GearGame game;
    game.put({MainCity_Type_Library, library});
    game.own(RES_DIAMOND, diamonds);
    game.have({game.piece(5, 104)});
    Gear_RuneInfoREQ(5);
    game.tell(5, {}, 2);
    EXPECT_TRUE(Touch(game, kDetail, "Hole3"));
    // The hole can be touched in all three cases. The difference shows here, where the dialog can
    // be answered with Right in the first case alone.
    EXPECT_EQ(game.answer("UI/ui_messageBoxRadioButton", "Right"), diamonds == 500 && library == 21);
  }
}

TEST(Runes, PageStaysCorrectAfterNewHoleReconnectAndOtherPiece) {
  GearGame game;
  game.own(RES_DIAMOND, 1000);
  game.have({game.piece(5, 104), game.piece(6, 201)});
  Gear_RuneInfoREQ(5);
  protocol::RuneInfoAck runes;
  runes.set_equipid(5);
  runes.set_holenum(1);
  runes.add_runebuffs()->set_buffid(1);
  game.deliver(RUNE_INFO_ACK, runes);
  ASSERT_EQ(Rune_GetRuneBuffList().size(), 1u);

  ASSERT_TRUE(Touch(game, kDetail, "Hole2"));
  ASSERT_TRUE(game.answer("UI/ui_messageBoxRadioButton", "Right"));
  // This response carries a hole count but no bonuses. The bonus from the earlier info response
  // must survive it; copying the empty list from here would lose it.
  protocol::RuneOpAck opened;
  opened.set_optype(RUNE_OPEN_HOLE);
  opened.set_equipid(5);
  opened.set_holenum(2);
  game.deliver(RUNE_OP_ACK, opened);
  EXPECT_EQ(Rune_GetRuneBuffList().size(), 1u);

  // Earlier requests are dropped first, so the info request found below must come from Outdated.
  // It has to name piece 5, which is still shown.
  game.forgetSent();
  Outdated();
  EXPECT_EQ(game.sent<protocol::SingleInt32>(RUNE_INFO_REQ).id(), 5);
  // The answer now reports three holes instead of two, so the price on hole 3 must disappear
  // without any tap.
  runes.set_holenum(3);
  game.deliver(RUNE_INFO_ACK, runes);
  EXPECT_FALSE(UI_GetNode(game.at(kDetail, "Hole3"), "Price").isVisible());

  // The runes of another piece, which arrive in the meantime, must not change this page.
  game.runes({game.rune(11, 3)});
  *runes.add_runes() = game.rune(12, 3, 1);
  runes.add_runeexbuffs()->set_buffid(1);
  game.deliver(RUNE_INFO_ACK, runes);
  // The choice page opens for piece 5, whose hole 1 holds rune 12. Then piece 6 is requested and
  // turns out to have no runes, and the detail page closes. The choice page must keep what belongs
  // to piece 5: rune 12 first, Set visible and no note about missing set bonuses.
  ASSERT_TRUE(Touch(game, kDetail, "Hole1"));
  Gear_RuneInfoREQ(6);
  game.tell(6, {});
  UI_ClosePageLayerByName(kDetail);
  game.run(1);
  EXPECT_EQ(Cell(game, kChoice, 0).getInt64UserData(), 12);
  EXPECT_TRUE(game.at(kChoice, "Set").isVisible());
  EXPECT_FALSE(game.at(kChoice, "SetNote").isVisible()) << "this piece has set bonuses";
}

TEST(Runes, RuneInOtherGearCannotBeRemovedHere) {
  GearGame game;
  game.have({game.piece(5, 104)});
  game.runes({game.rune(11, 3, 1), game.rune(12, 5, 2), game.rune(13, 4, 3)});  // rune 12 is in another piece
  Gear_RuneInfoREQ(5);
  game.tell(5, {game.rune(11, 3, 1), game.rune(13, 4, 3)});
  ASSERT_TRUE(Touch(game, kDetail, "Hole1"));
  EXPECT_EQ(Cell(game, kChoice, 0).getInt64UserData(), 11) << "the rune in the hole comes first";
  EXPECT_TRUE(game.at(kChoice, "Set").isVisible());
  EXPECT_FALSE(game.at(kChoice, "Dissolve").isVisible());
  // Index 1 is rune 12, so Set disappears. Index 2 is rune 13 in hole 3 of this piece, and the
  // request must name that hole, not hole 1 through which the page was opened.
  ASSERT_TRUE(zgame::Screen_Tap(Cell(game, kChoice, 1)));
  EXPECT_FALSE(game.at(kChoice, "Set").isVisible());
  ASSERT_TRUE(zgame::Screen_Tap(Cell(game, kChoice, 2)));
  ASSERT_TRUE(game.tap(kChoice, "Set")) << "the player can remove a rune from another hole of this piece";
  const auto request = game.sent<protocol::RuneOpReq>(RUNE_OP_REQ);
  EXPECT_EQ(request.optype(), STAR_EQUIP_OPTYPE_UNEQUIP);
  EXPECT_EQ(request.pos(), 3);
}

TEST(Runes, ComposesThreeRunesAndKeepsChoiceAfterRefusal) {
  GearGame game;
  game.runes({game.rune(11, 1), game.rune(12, 1, 2), game.rune(13, 1), game.rune(14, 7), game.rune(15, 13)});
  Rune_OpenRuneRuneComplex();
  // Fills one slot through the selection popup. Index 0 is used for each of the three slots in
  // turn, and the request must still carry three runes.
  const auto choose = [&](int slot, int index) {
    EXPECT_TRUE(Touch(game, kComplex, "Slot" + std::to_string(slot)));
    EXPECT_TRUE(zgame::Screen_Tap(Cell(game, "UI/Gear_RuneComSelectPop", index)));
    EXPECT_TRUE(game.tap("UI/Gear_RuneComSelectPop", "Confirm"));
  };
  EXPECT_EQ(Rune_GetCompRuneByPosAndQuality().size(), 4u) << "only runes of the selected type";
  for (int slot = 1; slot <= 3; ++slot) choose(slot, 0);
  EXPECT_TRUE(Rune_FinishRune().isAlike);
  ASSERT_TRUE(game.tap(kComplex, "Compose"));
  EXPECT_EQ(game.sent<protocol::RuneOpReq>(RUNE_OP_REQ).uuids_size(), 3);
  // Ends the wait without any response, which is how a refusal reaches the page. The choice may
  // not be cleared when the request is sent.
  WaitingConnnect_End();
  EXPECT_TRUE(Rune_FinishRune().isAlike) << "the runes are still chosen after a refused request";

  // Slot 3 gets a different rune, so the three chosen ones now belong to two kinds and are no
  // longer alike.
  choose(3, 0);
  EXPECT_EQ(Rune_FinishRune().kinds.size(), 2u);
  game.runes({game.rune(11, 2), game.rune(12, 1, 2), game.rune(13, 1), game.rune(14, 7), game.rune(15, 13)});
  EXPECT_TRUE(Rune_FinishRune().kinds.empty()) << "the first rune has risen to another quality";
  // Rune 11 returns to its first state and slot 1 is filled again. The loss of rune 12 is then
  // tested on its own, apart from the change of quality before it.
  game.runes({game.rune(11, 1), game.rune(12, 1, 2), game.rune(13, 1), game.rune(14, 7), game.rune(15, 13)});
  choose(1, 0);
  Change(game, RUNES_GONE, {game.rune(12, 1)});
  EXPECT_TRUE(Rune_FinishRune().kinds.empty()) << "one rune no longer exists";
  // The button names the quality of the result, which is made from runes one quality lower. No
  // rune of quality 2 is left, so Quality3 lists nothing. Quality2 lists the four from the start
  // without rune 12, so three.
  ASSERT_TRUE(game.tap(kComplex, "Quality3"));
  EXPECT_EQ(Rune_GetCompRuneByPosAndQuality().size(), 0u);
  ASSERT_TRUE(game.tap(kComplex, "Quality2"));
  EXPECT_EQ(Rune_GetCompRuneByPosAndQuality().size(), 3u) << "another quality clears the choice";
}

TEST(Runes, ComposingHighQualityNeedsMaterial) {
  // Ten of 20501 are needed. The runes are the same in both runs, so the stock of nine or ten
  // alone decides whether a request goes out.
  for (const int material : {9, 10}) {
    GearGame game;
    game.bag(20501, material);
    game.runes({game.rune(11, 4), game.rune(12, 4), game.rune(13, 4)});
    Rune_OpenRuneRuneComplex();
    ASSERT_TRUE(game.tap(kComplex, "Quality5"));
    for (int slot = 1; slot <= 3; ++slot) {
      ASSERT_TRUE(Touch(game, kComplex, "Slot" + std::to_string(slot)));
      ASSERT_TRUE(zgame::Screen_Tap(Cell(game, "UI/Gear_RuneComSelectPop", 0)));
      ASSERT_TRUE(game.tap("UI/Gear_RuneComSelectPop", "Confirm"));
    }
    // The result of the tap isn't asserted, because the outcome is judged by the request on the
    // next line.
    game.tap(kComplex, "Compose");
    EXPECT_EQ(game.wasSent(RUNE_OP_REQ), material == 10);
  }
}

TEST(Runes, ComposedRunesLeaveTheirGear) {
  GearGame game;
  game.have({game.piece(5, 104), game.piece(6, 201)});
  // Piece 5 comes last, so it is the one shown. The runes are numbered 10 plus the piece: 16 sits
  // in piece 6 and 15 in piece 5.
  for (const int piece : {6, 5}) {
    Gear_RuneInfoREQ(piece);
    game.tell(piece, {game.rune(10 + piece, 1, 1)});
  }
  protocol::RuneOpReq request;
  request.set_optype(STAR_EQUIP_OPTYPE_UPGRADE);
  Rune_Ask(request);
  // Clears the compose request and the two info requests before it, so the one checked below must
  // be a reaction to the response.
  game.forgetSent();
  protocol::RuneOpAck composed;
  composed.set_optype(STAR_EQUIP_OPTYPE_UPGRADE);
  game.deliver(RUNE_OP_ACK, composed);
  EXPECT_EQ(game.sent<protocol::SingleInt32>(RUNE_INFO_REQ).id(), 5) << "the piece that is shown";
  EXPECT_FALSE(Rune_GetRuneByProtoID(16).uuid()) << "the rune of the other piece may no longer exist";
}

TEST(Runes, DuplicateRuneIsListedOnceAndStoreroomRefreshes) {
  GearGame game;
  game.runes({game.rune(11, 3)});
  Change(game, RUNES_GAINED, {game.rune(12, 2)});
  // The same rune is reported again, now in hole 1. It must replace its earlier entry: two runes
  // in the list instead of three, with the newer position.
  Change(game, RUNES_GAINED, {game.rune(12, 2, 1)});
  ASSERT_EQ(Rune_GetRuneList().size(), 2u);
  EXPECT_EQ(Rune_GetRuneByProtoID(12).pos(), 1);

  Gear_SwithToBag();
  ASSERT_TRUE(game.tap("UI/Gear_Bag", "Tab2"));
  ASSERT_TRUE(zgame::Screen_Tap(Cell(game, "UI/Gear_Bag", 0)));
  ASSERT_TRUE(game.tap("UI/Gear_Bag", "Dissolve"));
  ASSERT_TRUE(game.tap("UI/Hero_Star_decompose", "Confirm"));
  EXPECT_EQ(game.sent<protocol::RuneOpReq>(RUNE_OP_REQ).uuids(0), 11);
  // Rune 11 is the one selected in the storeroom. When it disappears, its panel has to go too, or
  // it would offer a rune that no longer exists.
  Change(game, RUNES_GONE, {game.rune(11, 3)});
  EXPECT_FALSE(game.at("UI/Gear_Bag", "RunePanel").isVisible());
}

TEST(Runes, SetsCountRunesOfTheFirstHighQuality) {
  GearGame game;
  struct Case {
    std::vector<int> runes;
    int count;
  };
  // The first rune of quality 5 or more decides which quality is counted. Four fives give 4. With
  // 5, 5, 5, 6 just three match, which is too few for a set. With a 6 in front, the four fives
  // behind it don't count, and runes of quality 4 don't start a set at all.
  for (const Case& test : {Case{{5, 5, 5, 5}, 4}, Case{{5, 5, 5, 6}, 0}, Case{{6, 5, 5, 5, 5}, 0}, Case{{4, 4, 4, 4}, 0}}) {
    std::vector<protocol::RuneInfo> runes;
    for (const int id : test.runes) runes.push_back(game.rune(int(runes.size()) + 1, id));
    Rune_SetEquipRuneList(runes);
    Rune_InitRuneSet();
    const int counted = Rune_GetRuneActiveList().empty() ? 0 : Rune_GetRuneActiveList().front().cnt;
    // The expected count applies if the table has an entry 100 for this set. Without that entry,
    // no set can be active and 0 is expected.
    EXPECT_EQ(counted, GetGameData(DataFileStarsSet, 100) ? test.count : 0);
    // Clears the runes before the next case, which numbers its own from 1 again. The lookup of
    // rune 1 must then find nothing.
    Rune_RestEquipRune();
    EXPECT_TRUE(Rune_GetEquipRuneList().empty());
    EXPECT_FALSE(Rune_GetRuneByProtoID(1).uuid());
  }
  RuneOpenSetType(false);
  EXPECT_EQ(ListView(game.at("UI/Gear_RuneBook", "List")).getItemsCount(), 6);
}
