#pragma once
#include <string>
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/Text.h"
#include "host/Action.h"
#include "host/DataManager.h"
#include "host/Held.h"

namespace protocol {
class TurntableQuest;
class TurntableQuestList;
}

// The quests of events, from Event_Data(type).quests. They have the same format for all event types.

// Sorts claimable quests first, then those in progress, then claimed ones. Quests with the same status are sorted by ID.
bool Event_TurntableQuestListCompare(const protocol::TurntableQuest& one, const protocol::TurntableQuest& other);
bool Quest_CanClaim(int type);                             // returns whether the event is listed and has a claimable quest
void Quest_Claim(int type, int id, bool quietly = false);  // quietly: in the background
bool Quest_IsClaimedQuietly();                             // returns whether a claim in the background is pending
// Claims a chest of the event's reward track. `senior` is 1 for the second column, which the player must unlock. The server
// sends the chest's new state with the next list of quests.
void Chest_Claim(int type, int index, int senior = 0);
bool Chest_CanClaim(int type, int senior = 0);  // returns whether the player has enough points for an unclaimed chest
// Runs the jump command that shows where a quest is done. First closes the event center and the pages of the event.
void Quest_Go(int type, std::string_view jump);

// The progress of a quest in the unit that the player sees; the table can use a smaller one. `row` is the quest's row in
// TurntableQuestData.
struct QuestProgress {
  double points = 0, most = 0;
};
// Returns the progress for `points`, which are in the player's unit, plus `done`, which is in the table's unit.
QuestProgress Quest_Progress(const zgame::DataRow& row, double points, int64_t done = 0);

// Returns the text of a quest, which says what it requires. Its placeholders are filled with the table's column Display
// ("Lv.2"), if it isn't empty, then the goal, then `more`.
std::string Quest_Text(const zgame::DataRow& row, const TextValue& goal, const std::vector<TextValue>& more = {});
// Returns the text of a quest with its progress: "Train soldiers: 500 (120/500)".
std::string Event_GetTaskDesc(const zgame::DataRow& row, const protocol::TurntableQuest& quest);

// Fills the controls Picture, Small (a small picture) and Points, which `sign` precedes. If the quest isn't in the table, they
// keep the look of the layout.
void Quest_ShowLook(const Node& parent, const zgame::DataRow& row, std::string_view sign = "");

// Shows the state of a quest. The button "Act" claims the reward or goes to where the quest is done. The text "Open"
// replaces it for an unfinished quest without a jump command. "Claimed" is a stamp.
struct QuestWords {
  std::string_view claim = "LC_EVENT_ComeBack_Signin_Btn_2";
  std::string_view go = "LC_MAP_coordinate_find_botton";
  std::string_view open = "LC_EVENT_Daily_recharge_btn_4";
  bool closes = false;          // closes the event center and the event's pages before the jump
  void (*atClaim)() = nullptr;  // runs after the tap that claims the reward
};
void Quest_ShowState(const Node& row, const protocol::TurntableQuest& quest, const QuestWords& words = {});
// Adds a row to the panel's "List" for each quest that is in the table. It is a copy of "Quest" with the Text, the reward
// items and the state.
void Quest_AddRows(const Node& panel, int type, const QuestWords& words = {});
// Adds rows for quests that reward points: with the controls of Quest_ShowLook and the text Progress instead of items.
void Quest_AddMissions(const Node& panel, int type, const QuestWords& words = {});

// The handlers of received quests: all quests of an event, or one. The functions for external pages also call them.
void Event_TurntableQuestListNtf(Held<protocol::TurntableQuestList> list);
void Event_TurntableQuestNtf(const protocol::TurntableQuest& news);

// Return whether a quest can be claimed: a weekly quest, a constellation mission, or a quest of the wheels.
bool Event_QuestHasFinish();
bool Event_ConstellationHasFinish();
bool Event_TurntableQuestHasFinish();
void Event_TurntableQuestRedPointReresh();  // refreshes the red dot for quests on the wheel page
