#include "ui/Harvest.h"

#include "host/Log.h"

using zgame::Note;

void Harvest_Res_EventOpenGetTroop() { Note(__func__); }
void Harvest_Res_EventOpenTrade() { Note(__func__); }
void Harvest_Res_EventOpenHospital() { Note(__func__); }
void Harvest_Res_EventOpenBarbarian() { Note(__func__); }
void Harvest_Res_EventOpenGodBlood() { Note(__func__); }
void Harvest_Res_EventOpenBillBoard() { Note(__func__); }
void Harvest_Res_EventOpenMilestone() { Note(__func__); }
void Harvest_Res_EventOpenHole() { Note(__func__); }
void Harvest_Res_EventOpenDungeon() { Note(__func__); }
void Harvest_Res_EventOpenDockShop() { Note(__func__); }
void Harvest_Res_EventOpenKnife() { Note(__func__); }
void Harvest_Res_EventOpenTemple() { Note(__func__); }
void Harvest_Res_EventOpenWallRepair() { Note(__func__); }
void Harvest_Res_EventOpenDiamondCave() { Note(__func__); }
