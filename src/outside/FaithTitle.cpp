/*
 * Looks up the rank of a title in the title table. The other functions change nothing here: a
 * request for the player's rank is reported as not available, and the rest are only noted.
 */
#include "outside/FaithTitle.h"

#include "Enum/DataFile.h"
#include "UISystem/NotAvailable.h"
#include "core/GameData.h"
#include "host/DataManager.h"
#include "host/Log.h"

using zgame::Note;

void FaithTitle_InitFaithTitleNumericData() { Note(__func__); }
int FaithTitle_GetTitleRankFromTitleID(int titleID) { return GetGameData(DataFileTitle, titleID).GetInt("Rank"); }
void FaithTitle_SetFaithTitleFrameNode(const zgame::Node&, int, int, bool) { Note(__func__); }

void FaithTitle_SetCurrentChallengeTitleID(int) { Note(__func__); }
void FaithTitle_RequestMyGodRankInfo(int, int) { NotAvailable(__func__); }
void FaithTitle_ReceiveRankData(int, int64_t, int) { Note(__func__); }
