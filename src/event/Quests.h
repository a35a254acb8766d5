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

// The quests of events. The server keeps those of all types in one shape; they are read from Event_Data(type).quests.

// Claimable quests come first, then those in progress, then claimed ones; by ID.
bool Event_TurntableQuestListCompare(const protocol::TurntableQuest& one, const protocol::TurntableQuest& other);
bool Quest_CanClaim(int type);                             // one of a listed event: for EventKind::hasReward
void Quest_Claim(int type, int id, bool quietly = false);  // for the player, who goes on meanwhile
bool Quest_IsClaimedQuietly();                             // the answer to that is still to come
// A chest of the event's track, by its index; 1 for the column that not everybody has. What comes says so with the next list.
void Chest_Claim(int type, int index, int senior = 0);
bool Chest_CanClaim(int type, int senior = 0);  // one that its points have reached
// To where a quest is done: the event's pages close first, and that of all events.
void Quest_Go(int type, std::string_view jump);

// How far a quest has come, in the units that the player reads: the table counts some goals in finer ones. The row is the
// quest's one in TurntableQuestData.
struct QuestProgress {
  double points = 0, most = 0;
};
QuestProgress Quest_Progress(const zgame::DataRow& row, double points, int64_t done = 0);  // with what was done since

// What a quest asks for: its text with the goal, after what the table has to say about it ("of at least Lv.2") and before
// what only some know.
std::string Quest_Text(const zgame::DataRow& row, const TextValue& goal, const std::vector<TextValue>& more = {});
// The same and how far it has come: "Train soldiers (120/500)".
std::string Event_GetTaskDesc(const zgame::DataRow& row, const protocol::TurntableQuest& quest);

// Its Picture and Small picture, and the Points that it gives. What the table doesn't know keeps the look of the layout.
void Quest_ShowLook(const Node& parent, const zgame::DataRow& row);

// A row's button "Act", which claims or leads to where the quest is done, its text "Open" where nothing leads there, and its
// stamp "Claimed".
struct QuestWords {
  std::string_view claim = "LC_EVENT_ComeBack_Signin_Btn_2";
  std::string_view go = "LC_MAP_coordinate_find_botton";
  std::string_view open = "LC_EVENT_Daily_recharge_btn_4";
  bool closes = false;          // the event's pages, on the way to where the quest is done
  void (*atClaim)() = nullptr;  // with his touch
};
void Quest_ShowState(const Node& row, const protocol::TurntableQuest& quest, const QuestWords& words = {});
// All that the tables know, as rows of the panel's "List": copies of its "Quest", with a Text, the items that each gives, and
// its state.
void Quest_AddRows(const Node& panel, int type, const QuestWords& words = {});
// The same for quests that give points: with their look (above) and the Progress in place of items.
void Quest_AddMissions(const Node& panel, int type, const QuestWords& words = {});

// The news of quests, for whoever hands them over: all of an event, or one.
void Event_TurntableQuestListNtf(Held<protocol::TurntableQuestList> list);
void Event_TurntableQuestNtf(const protocol::TurntableQuest& news);

// Whether something can be claimed in the weekly quests, the constellation's missions and the wheels.
bool Event_QuestHasFinish();
bool Event_ConstellationHasFinish();
bool Event_TurntableQuestHasFinish();
void Event_TurntableQuestRedPointReresh();  // marks the tab of quests on the page of the wheel
