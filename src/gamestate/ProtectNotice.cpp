/*
 * Decides at each city entry whether to warn that the protection ends soon, and opens a page with
 * a countdown. The remaining time is rounded up to days and compared with the day of the last
 * confirmed notice, which the game record keeps across sessions. Only the confirm button stores a
 * new day, so an unconfirmed notice can return at the next entry.
 */
#include "gamestate/ProtectNotice.h"

#include "Enum/AccountKey.h"
#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "host/AccountData.h"

namespace {
constexpr char kPage[] = "UI/KingProtectNotice";
constexpr Color kBodyColor{0x3D, 0x2F, 0x24};
constexpr int kBodySize = 22, kBelowBody = 20;

constexpr int kFromSenate = 5, kNoticeDays = 7;
// In milliseconds, like the times that are compared here.
constexpr int64_t kDay = 24 * 3600 * 1000;

struct State {
  int m_noticeDay = -1;    // the days left at the last notice; -1 until it is read from the game record
  bool m_noticed = false;  // no further notice in this session
} state;

// Returns the remaining days, rounded up. Returns 0 if there are more than seven.
int DaysLeft(int64_t left) {
  // Adding a day less one millisecond rounds up: 1 ms and exactly 24 hours both give 1, and 24
  // hours plus 1 ms gives 2. Anything above seven full days gives 8 and thus returns 0.
  const int64_t days = (left + kDay - 1) / kDay;
  return days <= kNoticeDays ? static_cast<int>(days) : 0;
}

// Adds the explanation in a row that is as high as its text.
void AddBody(const Page& page) {
  Layout row = UI_GetCloneLayout(UI_GetLayout(page, "Row"));
  Text body = UI_GetText(row, "Body");
  RichText text = UI_ShowRichText(body, GetGameTextChar("LC_COMMON_End_of_protection"), {kBodyColor, kBodySize});
  // Body and row get the same height, and the text sits at its middle: a text 100 high makes a row
  // of 120, with the text at 60.
  const double height = text.getContentSize().height + kBelowBody;
  body.setContentSize(body.getContentSize().width, height);
  row.setContentSize(row.getContentSize().width, height);
  text.setPositionY(height / 2);
  UI_GetListView(page, "List").pushBackCustomItem(row);
}

void Confirm(int day) {
  // Updates the state along with the record, because the record is not read again once m_noticeDay
  // is set.
  state = {.m_noticeDay = day, .m_noticed = true};
  SetGameRecordConf(RecordKey::KingProtectNoticeDay, day);
  SaveGameRecord();
  UI_ClosePageLayerByName(kPage);
}

void Open(int day, int64_t left) {
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_COMMON_sever_restart_title");
  Say(page, "Caption", "LC_POPBOX_Protectzone_text3");
  // The timer gets seconds, so the milliseconds are divided.
  UI_GetTextBMFont(page, "CountDown").startTimer(left / 1000.0);
  AddBody(page);
  UI_SetButton(page, "Confirm", "ConfirmCaption", "LC_ALLIANCE_alliance_recruitment5", [day] { Confirm(day); });
}
}  // namespace

void GameLogic_Print_PopKingProtectNoticePage() {
  // These early returns leave the state untouched, so the next entry checks again.
  if (UI_HasPageLayer("UI/GoldenAgeGuide") || Gamelogic_IsGuideRunning()) return;
  if (GetSenateBuildLevel() < kFromSenate || state.m_noticed) return;
  const zgame::CAccountData& account = GetAccountData();
  if (account.GetHomeServerID() != account.GetLocationServerID()) return;

  const int64_t left = account.GetInt64Param(Account::ProtectTime) - GetCurrServerTime();
  if (state.m_noticeDay < 0) state.m_noticeDay = ToInt(GetGameRecordConf(RecordKey::KingProtectNoticeDay));
  const int day = DaysLeft(left);
  // Ends the checks for this session if the protection is over or this day was already confirmed.
  // With 3 recorded, 2.5 days left round to 3 and open nothing, while 1.5 days give 2 and open the
  // page.
  state.m_noticed = left <= 0 || day == state.m_noticeDay;
  if (!state.m_noticed) Open(day, left);
}

MODULE(Account, ProtectNotice) { state = {}; }
