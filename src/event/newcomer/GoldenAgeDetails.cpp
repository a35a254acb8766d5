/*
 * Opens three small pages over the priority: the next level's gains, one bonus, and the soldiers
 * in store. They read the held priority message and copy its figures once on opening, so an open
 * page doesn't follow later messages. The first two also compare the player's points with the
 * points that the next level needs, and TipFor turns the result into a hint.
 */
#include <algorithm>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ResourceLooks.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "core/SoldierCamp.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgePages.h"
#include "event/newcomer/GoldenAgePriority.h"
#include "protobuf/draw3.pb.h"

// Small pages with details about the priority.
namespace {
constexpr char kDescPage[] = "UI/Event_GoldenAgePandoraDesc", kBonusPage[] = "UI/Event_GoldenAgeBuffDetail",
               kArmyPage[] = "UI/Event_GoldenAgeArmyDetail";

// Texts of the bonus page, looked up by the buffid of the bonus whose button was touched.
struct BonusText {
  int type;
  std::string_view title, text;
};
constexpr BonusText kBonusTexts[] = {
    {BUFF_TYPE_GATHER_NUMBER_INCREASE, "LC_COMMON_Territory_gather", "LC_BUILD_Library_detail_Profession_7"},
    {BUFF_TYPE_RESEARCH, "LC_MAP_Title_effect_5", "LC_BUILD_Library_information_benifits"},
    {BUFF_TYPE_TRAINING_SPEED, "LC_MAP_Title_effect_10", "LC_ALLIANCE_GuildRC_research_9_D"}};

// Returns the text key that says how to reach the next level, which needs `points`. `onTheWay` is the key while the player
// has fewer points.
std::string_view TipFor(int64_t points, std::string_view onTheWay) {
  // Players without the priority get the first hint whatever their points are. For the others, a
  // level that needs 500 points gives `onTheWay` at 499 points and the "reached" hint at 500. The
  // event's message is dereferenced here, so callers check it first.
  if (Event_GoldenAge_GetMsg()->senior() != 1) return "LC_STORE_ITM_Golden_5";
  return Event_GoldenAge_GetMsg()->curpoint() >= points ? "LC_STORE_ITM_Golden_age_QH" : onTheWay;
}
}  // namespace

void Event_GoldenAge_OpenPriorityDesc() {
  const Held<protocol::PandoraBox> box = Event_GoldenAge_GetPriorityMsg();
  if (!box || !Event_GoldenAge_GetMsg() || UI_HasPageLayer(kDescPage)) return;
  const Page page = UI_OpenPage(kDescPage);
  Say(page, "Title", "LC_STORE_ITM_Golden_15");
  Say(page, "GivesTitle", "LC_STORE_ITM_Golden_16");
  Say(page, "NeedsTitle", "LC_STORE_ITM_Golden_17");
  Say(page, "Tip", TipFor(box->nextpoint(), "LC_COMMON_Golden_age_KIN"));
  AddText(page, "List", "Text", GetGameTextChar("LC_STORE_ITM_Golden_4"));
  // A nextpoint of 0 or less means that there is no further level, so exactly one of the two
  // controls is visible.
  Show(page, "Next", box->nextpoint() > 0);
  Show(page, "Top", box->nextpoint() <= 0);
  Say(page, "Top", "LC_STORE_ITM_Golden_age_Q");
  // The order of the resources decides the cell: food goes to Gain1 and coins go to Gain4. Gain5
  // is for troops, which come from a separate field of the message.
  for (int place = 1; const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) {
    const Node cell = UI_GetNode(page, "Gain" + std::to_string(place++));
    UI_GetImageView(cell, "Icon").loadTexture(CommUIFunc_GetSmallIconByResType(resource));
    Write(cell, "Amount", Short(Event_FindRes(box->nextres(), resource).amount()));
  }
  Write(UI_GetNode(page, "Gain5"), "Amount", Short(box->nexttroop()));
  Write(page, "Needs", Whole(box->nextpoint()));
}

void Event_GoldenAge_EventOpenBuffDetail(const Node& button) {
  const Held<protocol::PandoraBox> box = Event_GoldenAge_GetPriorityMsg();
  // ShowBonuses in GoldenAgePriority.cpp puts the type of the bonus into the button's integer. A
  // type that the message doesn't contain opens nothing.
  const auto buff = std::ranges::find(box->buff(), button.getIntUserData(), &protocol::PandoraBuff::buffid);
  if (!Event_GoldenAge_GetMsg() || buff == box->buff().end()) return;
  // A next value of 0 or less marks the highest level, which has nothing to show but this tip.
  if (buff->nexbuffnum() <= 0) return Tip("LC_ALERT_material_reach_maxlevel");
  const Page page = UI_OpenPage(kBonusPage);
  for (const BonusText& bonus : kBonusTexts) {
    if (bonus.type != buff->buffid()) continue;
    Say(page, "Title", bonus.title);
    Say(page, "Text", bonus.text);
  }
  Say(page, "Tip", TipFor(buff->nextpoint(), "LC_COMMON_Golden_age_JS"));
  Say(page, "GivesTitle", "LC_STORE_ITM_Golden_16");
  Say(page, "NeedsTitle", "LC_STORE_ITM_Golden_17");
  Write(page, "Gives", std::to_string(buff->nexbuffnum()) + "%");
  Write(page, "Needs", Whole(buff->nextpoint()));
}

void Event_GoldenAge_EventOpenArmyDetail(const Node&) {
  const Held<protocol::PandoraBox> box = Event_GoldenAge_GetPriorityMsg();
  if (!box || UI_HasPageLayer(kArmyPage)) return;
  const Page page = UI_OpenPage(kArmyPage);
  // Takes the last store, so the page depends on the order of GoldenAge_Stores().
  GoldenAge_ShowStore(page, GoldenAge_Stores().back());
  const ListView list = UI_GetListView(page, "List");
  // Rows follow the order of the troop list, not that of the message. `shown` grows only when a
  // row is added, so soldiers without an entry leave no gap: if the first and third have entries,
  // they get rows 0 and 1.
  for (size_t shown = 0; const int soldier : SoldierCamp_TroopKeyList()) {
    const auto army = std::ranges::find(box->army(), soldier, &protocol::ProArmyInfo::armytype);
    if (army == box->army().end()) continue;
    const Node cell = UI_AddCell(list, UI_GetNode(page, "Row"), shown++);
    UI_GetImageView(cell, "Icon").loadTexture(GetGameData(DataFileWarriorData, soldier).GetChar("Icon"));
    UI_GetImageView(cell, "Stars").loadTexture(CommUIFunc_GetSoldierStartIconBytype(soldier));
    Write(cell, "Count", Whole(army->armycount()));
    Show(cell, "Elite", army->elite());
  }
}
