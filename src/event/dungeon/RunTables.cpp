/*
 * Turns the numeric IDs of a dungeon run into text keys and picture names. The tables hold the
 * parts that differ, and the functions at the end look up a row and, where needed, build the full
 * key or file name from it. The tables count from 1 and the position of a row is its ID, so
 * inserting or moving a row changes the meaning of the IDs behind it.
 */
#include "event/dungeon/RunTables.h"

#include "core/Numbered.h"

namespace {
std::string Key(int number) { return "LC_EVENT_Roguelike_" + std::to_string(number); }

// `name` and `text` are the numbers for Key. A `name` of 0 marks an unknown ID, so 0 can't be used
// in a table.
struct Row {
  int name, text;
  std::string_view picture;
};
constexpr Numbered<Row, 4> kGodBuffs{{{10, 11, "ui_Rroguelike_flag.png"},
                                      {8, 9, "ui_Rroguelike_sword.png"},
                                      {12, 13, "ui_Rroguelike_favor.png"},
                                      {14, 15, "ui_Rroguelike_gem.png"}}};
// The numbers have no fixed distance to the ID: 9 has the name 99, but 10 has 112 and 11 has 100.
// IDs 28 and 29 share name and picture with 23 and 24 and differ only in the text.
constexpr Numbered<Row, 30> kStarSigns{
    {{91, 64, "01"},  {92, 65, "02"},  {93, 66, "03"},  {94, 67, "13"},   {95, 68, "14"},   {96, 69, "15"},
     {97, 70, "26"},  {98, 71, "25"},  {99, 72, "27"},  {112, 85, "04"},  {100, 73, "17"},  {101, 74, "16"},
     {102, 75, "18"}, {103, 76, "20"}, {104, 77, "19"}, {105, 78, "21"},  {106, 79, "22"},  {107, 80, "24"},
     {108, 81, "23"}, {109, 82, "07"}, {110, 83, "08"}, {111, 84, "10"},  {113, 86, "09"},  {114, 87, "05"},
     {115, 88, "11"}, {116, 89, "06"}, {117, 90, "12"}, {113, 131, "09"}, {114, 132, "05"}, {130, 133, "12"}}};

constexpr std::string_view kCommon = "ui_Rroguelike_common.png", kElite = "ui_Rroguelike_elite.png";
constexpr std::string_view kInfantry = "ui_icon_infantry.png", kArchers = "ui_icon_archer.png",
                           kRiders = "ui_icon_rider.png";
// The keys of archers and riders aren't in the order of the IDs: ID 2 uses 21 and ID 3 uses 20.
// The last two kinds have no soldiers, so `troops` stays empty.
constexpr Numbered<RoundKind, 9> kRounds{{{"LC_EVENT_Roguelike_19", kCommon, kInfantry},
                                          {"LC_EVENT_Roguelike_21", kCommon, kArchers},
                                          {"LC_EVENT_Roguelike_20", kCommon, kRiders},
                                          {"LC_EVENT_Roguelike_22", kCommon, "icon_Unknown.png"},
                                          {"LC_EVENT_Roguelike_23", kElite, kInfantry},
                                          {"LC_EVENT_Roguelike_25", kElite, kArchers},
                                          {"LC_EVENT_Roguelike_24", kElite, kRiders},
                                          {"LC_EVENT_Roguelike_26", "ui_Rroguelike_Buff.png"},
                                          {"LC_EVENT_Roguelike_27", "ui_Rroguelike_random.png"}}};
constexpr Numbered<RoundKind, 3> kRewards{{{"LC_COMMON_Troops", "ui_button_train.png"},
                                           {"LC_OTHER_File_Button3", "ui_button_info2.png"},
                                           {"LC_HERO_Evolution_buff1", "icon_equip_1_3.png"}}};

constexpr int kBossEvery = 6;  // every sixth round is against a boss
constexpr Numbered<RogueBoss, 6> kBosses{{{"1 - 6", "generalFightUI/HeroHalfAvatar_Sinnis.png"},
                                          {"1 - 12", "generalFightUI/HeroHalfAvatar_Chris.png"},
                                          {"2 - 6", "generalFightUI/HeroHalfAvatar_Theseus.png"},
                                          {"2 - 12", "generalFightUI/HeroHalfAvatar_Hannibal.png"},
                                          {"3 - 6", "generalFightUI/HeroHalfAvatar_Hercules.png"},
                                          {"3 - 12", "generalFightUI/HeroHalfAvatar_Ajax.png"}}};
constexpr Numbered<std::string_view, 3> kLayers{{"LC_EVENT_Roguelike_36", "LC_EVENT_Roguelike_37", "LC_EVENT_Roguelike_38"}};
constexpr int kEvents = 20, kFirstEvent = 44;  // the number of random events, and the number in the first one's text key
}  // namespace

Blessing GodBuff(int id) {
  const Row row = kGodBuffs[id];
  return row.name ? Blessing{Key(row.name), Key(row.text), std::string(row.picture)} : Blessing();
}
Blessing StarSign(int id) {
  const Row row = kStarSigns[id];
  return row.name ? Blessing{Key(row.name), Key(row.text), "Icon_roguelike_" + std::string(row.picture) + ".png"}
                  : Blessing();
}
// ID 1 gives 44 - 1 + 1 = 44 and ID 20 gives 63, the last number before the texts of the star
// signs.
std::string RandomEvent(int id) { return id >= 1 && id <= kEvents ? Key(kFirstEvent - 1 + id) : ""; }
RoundKind RoundKindOf(int id) { return kRounds[id]; }
RoundKind RewardOf(int id) { return kRewards[id]; }
// Round 18 gives row 3, which is "2 - 6", since a layer has twelve rounds. Rounds that six doesn't
// divide have no boss.
RogueBoss BossOf(int round) { return round % kBossEvery ? RogueBoss() : kBosses[round / kBossEvery]; }
std::string_view LayerTitle(int layer) { return kLayers[layer]; }
