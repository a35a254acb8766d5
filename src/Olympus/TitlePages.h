#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class TitleInfo;
}

// Who rules gives titles to others. The pages are the same for every kind of title; its module says what differs:
//   TitlePages_Add(TITLE_TYPE_KING, {.caption = "LC_TopBattlefield_tittle_type1", .ruler = 1, .given = {2, 3, 4},
//   ...});
struct TitleKind {
  std::string_view caption;                         // where the player chooses among kinds
  std::string_view layout, heading;                 // of the page with all titles
  std::string_view hat = "icon_wonderRune_01.png";  // the ruler's
  int ruler = 0;                                    // his own title
  std::vector<int> given;                           // those that he gives, in the order of the page
  const protocol::TitleInfo& (*holder)(int titleID) = nullptr;
  bool (*isOfficer)() = nullptr;  // the player has a say in them
  bool (*canGive)(int titleID, int64_t userID) = nullptr;
  bool (*canDismiss)(int titleID) = nullptr;
  void (*give)(int titleID, int64_t userID) = nullptr;  // asks the server; user 0: whoever holds it loses it
  void (*askToGive)(int64_t userID) = nullptr;          // who holds what; the answer opens the page
};
void TitlePages_Add(int kind, TitleKind pages);  // a TITLE_TYPE_

// All titles of a kind. With a user the player chooses one for him.
void TitlePages_Open(int kind, int64_t userID = 0);
void TitlePages_Refresh(int kind);  // while it is open
void TitlePages_Given(int kind);    // the title is given: now the player only looks

void Olympus_Job_OpenJobDetail(int titleID, int64_t userID = 0);
void Olympus_Job_OpenJobDetailGod(int titleID);                                   // the king's own
void Olympus_Job_OpenTitleOption(const std::vector<int>& kinds, int64_t userID);  // which kind is he to get?

// Ask the server only about what the player saw, the holder of the title: by now somebody else may have it.
void Olympus_Job_EventEmployConfirm(int titleID, int64_t holder, int64_t userID);
void Olympus_Job_EventDismiss(int titleID, int64_t holder);

// Touches. They read the title, and the user who is to get it, from the control.
void Olympus_Job_EventOpenJobDetail(const Node& touched);
void Olympus_Job_EventOpenGiveHatGuide(const Node& touched);
void Olympus_Job_EventOpenGodLordSkill(const Node& touched);

// What titles and skills are for.
void Olympus_Job_OpenGuideGiveHat();
void Olympus_Job_OpenGuideSkill();
void Olympus_Job_OpenGuideGodlordSkill();
