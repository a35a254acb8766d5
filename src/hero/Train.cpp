#include "hero/Train.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Hero_Train_Open(int) { NotAvailable(__func__); }
void Hero_Train_RefreshPage() { Note(__func__); }
void Hero_Train_RefreshOtherInfo() { Note(__func__); }
void Hero_Train_RunTrainSuccAction(const protocol::BaseHero&) { Note(__func__); }
void Hero_Train_PlayLevelupEffect() { Note(__func__); }
