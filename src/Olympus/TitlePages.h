#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class TitleInfo;
}

// Pages for the titles that a ruler gives to other players. All types of titles use the same pages. Their modules register
// the differences:
//   TitlePages_Add(TITLE_TYPE_KING, {.caption = "LC_TopBattlefield_tittle_type1", .ruler = 1, .given = {2, 3, 4}, ...});
struct TitleKind {
  std::string_view caption;                         // of the button on the page where the player chooses the type
  std::string_view layout, heading;                 // of the page with all titles
  std::string_view hat = "icon_wonderRune_01.png";  // image for the ruler
  int ruler = 0;                                    // title ID of the ruler
  std::vector<int> given;                           // title IDs that the ruler can give, in the order of the page
  const protocol::TitleInfo& (*holder)(int titleID) = nullptr;
  bool (*isOfficer)() = nullptr;  // returns whether the player can give or take some titles of this type
  bool (*canGive)(int titleID, int64_t userID) = nullptr;
  bool (*canDismiss)(int titleID) = nullptr;
  void (*give)(int titleID, int64_t userID) = nullptr;  // sends the request; user 0 takes the title away
  void (*askToGive)(int64_t userID) = nullptr;          // requests the holders, then opens the page for this user
};
void TitlePages_Add(int kind, TitleKind pages);  // `kind` is a TITLE_TYPE_... constant

// Opens the page with all titles of a type. With a user, the player chooses a title for that user.
void TitlePages_Open(int kind, int64_t userID = 0);
void TitlePages_Refresh(int kind);  // does nothing if the page is closed or shows another type
void TitlePages_Given(int kind);    // called when a title was given or taken away; the page then only shows the titles

void Olympus_Job_OpenJobDetail(int titleID, int64_t userID = 0);
void Olympus_Job_OpenJobDetailGod(int titleID);                                   // the king's title
void Olympus_Job_OpenTitleOption(const std::vector<int>& kinds, int64_t userID);  // lets the player choose the type

// Send the request only if `holder` still holds the title. Otherwise, open the title's page again with the new holder.
void Olympus_Job_EventEmployConfirm(int titleID, int64_t holder, int64_t userID);
void Olympus_Job_EventDismiss(int titleID, int64_t holder);

// Handlers for taps, also on external pages. The first one reads the title ID and the user ID from the control.
void Olympus_Job_EventOpenJobDetail(const Node& touched);
void Olympus_Job_EventOpenGiveHatGuide(const Node& touched);
void Olympus_Job_EventOpenGodLordSkill(const Node& touched);

// Explanations of titles and skills.
void Olympus_Job_OpenGuideGiveHat();
void Olympus_Job_OpenGuideSkill();
void Olympus_Job_OpenGuideGodlordSkill();
