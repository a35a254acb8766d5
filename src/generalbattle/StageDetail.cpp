#include "UISystem/MessageBox.h"
#include "core/Text.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"

// A question for as long as a stage has no page of its own.
void generalbattle_OpenDungeonDetailPage(int dungeonId, bool opened) {
  if (!opened) return MessageBox_CreateOne(GetGameTextChar("LC_MAP_Stage_Notopen"), "", GetGameTextChar("LC_COMMON_Ok"));
  MessageBox_CreateTwo(ChapterTitle(dungeonId), "", GetGameTextChar("LC_COMMON_Cancel"), {}, GetGameTextChar("LC_MAP_Stage_Button3"),
                       [=] { gamestate_generalbattlestate_ChallegeScenceReq(dungeonId); });
}
void generalbattle_CloseDungeonDetailPage() {}
