#include "outside/TrainPage.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void SoldierCamp_Train_OpenTrainPage(int, int) { NotAvailable(__func__); }
void SoldierCamp_Train_ClosePage() { Note(__func__); }
int SoldierCamp_Train_GetSelectedArmyType() { return 0; }
void SoldierCamp_Train_ResetPage(bool) { Note(__func__); }
void SoldierCamp_Train_RefreshTrainBtnState() { Note(__func__); }
void SoldierCamp_SetOpenForGuide(bool) { Note(__func__); }
void SoldierCamp_Destory_RefreshHasInfo() { Note(__func__); }
void SoldierCamp_Destory_RefreshTrainBtnState() { Note(__func__); }
