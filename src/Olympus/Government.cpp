/*
 * Lets a king and his officers give titles to players, and shows who holds them. The pages are
 * drawn by TitlePages; the registration at the end supplies the rules and actions for this type of
 * title. To give a title, the user is stored and the government requested, and the page opens when
 * the answer arrives. The purpose is sent as a flag, and the flag in the answer decides what is
 * opened.
 */
#include "Olympus/Government.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/TitlePages.h"
#include "Olympus/Titles.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/server.pb.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr int kOnlyRefresh = 4;  // the flag of a list that the server sends without a request

struct State {
  int64_t m_userID = 0;  // the user for whom the player chooses a title; 0 if the page only shows the titles
  Wanted m_governmentRequest, m_changeRequest;
} state;

int MyRank() { return Olympus_Job_GetRankByUserID(GetAccountData().GetPlayerUserID()); }
int RankOf(int titleID) { return GetGameData(DataFileTitle, titleID).GetInt("Rank"); }

// An officer can't give a title to another officer; only the king can.
bool CanGive(int titleID, int64_t userID) {
  // A smaller number is a higher rank, so this excludes everyone below the officers.
  if (MyRank() > kOfficersRank) return false;
  const bool toEqual = MyRank() == kOfficersRank && Olympus_Job_GetRankByUserID(userID) == kOfficersRank;
  // The title must rank below the giver's own. An officer therefore can't hand out an officer's
  // title, while the king can.
  return RankOf(titleID) > MyRank() && !toEqual;
}
bool CanDismiss(int titleID) {
  // The king can take away any title, an officer only those below the officers' rank, and other
  // players none.
  return MyRank() == kKingsRank || (MyRank() == kOfficersRank && RankOf(titleID) > kOfficersRank);
}

void SendTitleChange(int titleID, int64_t userID) {
  const zgame::CAccountData& account = GetAccountData();
  protocol::TitleChangeInfo request;
  // The king's title counts in the kingdom of his alliance, an officer's in his home kingdom.
  request.set_serverid(MyRank() == kKingsRank ? account.GetMyAllianceServerID() : account.GetHomeServerID());
  request.set_titleid(titleID);
  request.set_targetid(userID);
  Request(TITLE_CHANGE_REQ, request, state.m_changeRequest);
}
}  // namespace

void Olympus_Job_OpenForEmploy(int64_t userID, bool employ) {
  state.m_userID = employ ? userID : 0;
  if (!employ) return Olympus_Job_OpenForEmployInner();
  Olympus_Msg_ReqForGOVERNMENTInfo(g_Olympus_Job_Employ);
}
void Olympus_Job_OpenForEmployInner() { TitlePages_Open(TITLE_TYPE_KING, state.m_userID); }
void Olympus_Job_RefreshJobPage() { TitlePages_Refresh(TITLE_TYPE_KING); }

// To give a title, requests the government of the kingdom where the player's own title counts. Otherwise, that of the
// kingdom in view.
void Olympus_Msg_ReqForGOVERNMENTInfo(int purpose) {
  const zgame::CAccountData& account = GetAccountData();
  // Rank 0 stands for neither king nor officer, so the request is for the kingdom in view. A
  // player who wants to give a title without holding such a rank gets the same.
  const int rank = purpose == g_Olympus_Job_Employ ? Olympus_Job_GetMyTitleRank() : 0;
  protocol::NewGovermentReq request;
  request.set_serverid(rank == kKingsRank      ? account.GetMyAllianceServerID()
                       : rank == kOfficersRank ? account.GetHomeServerID()
                                               : account.GetCurrentViewServerID());
  request.set_clientflag(purpose);
  Request(NEW_GOVERMENT_REQ, request, state.m_governmentRequest);
}

void Government_TitleGiven(const protocol::TitleInfo& title) {
  // The stored titles must be updated first, so that the page is repainted with the new holder.
  Olympus_Job_UpdateJobInfo(title);
  Olympus_Job_RefreshJobPage();
  Answered(state.m_changeRequest);
}

void Olympus_Msg_OnGOVERNMENT_ACK(Held<protocol::GovernmentInfo> government) {
  Olympus_Job_SetJobInfo(government);
  // This comes before Answered, so a list sent without a request doesn't end the wait for a
  // requested one.
  if (government->flag() == kOnlyRefresh) return Olympus_Job_RefreshJobPage();
  if (!Answered(state.m_governmentRequest)) return;
  switch (government->flag()) {
    // User 0 opens the page only for viewing. In the next case, the user stored before the request
    // is still needed and stays.
    case g_Olympus_Job_OpenPage: return Olympus_Job_OpenForEmploy(0, false);
    case g_Olympus_Job_Employ: UI_ClosePageLayerByName("UI/Olympus_JobDetail"); return Olympus_Job_OpenForEmployInner();
  }
}

MODULE(Features, Government) {
  state = {};
  TitlePages_Add(TITLE_TYPE_KING, {.caption = "LC_TopBattlefield_tittle_type1",
                                   .layout = "UI/TopBattle_Lord_Title",
                                   .heading = "LC_TopBattlefield_tittle_type1",
                                   .ruler = GOVERNMENT_TITLE_PRES,
                                   .given = {2, 3, 4, 5, 6, 7, 8, 9, 10},
                                   .holder = Olympus_Job_GetJobInfoByID,
                                   .isOfficer = [] { return MyRank() <= kOfficersRank; },
                                   .canGive = CanGive,
                                   .canDismiss = CanDismiss,
                                   .give = SendTitleChange,
                                   .askToGive = [](int64_t userID) { Olympus_Job_OpenForEmploy(userID, true); }});
  HANDLE(GOVERNMENT_ACK, Olympus_Msg_OnGOVERNMENT_ACK);
}
