#include "hero/HeroHall.h"

#include "core/Jump.h"
#include "core/Module.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

void Hero_Hall_Open(int, int) { NotAvailable(__func__); }
void Hero_Hall_RefreshList() { Note(__func__); }
void Hero_Hall_RefreshTab3() { Note(__func__); }
void Hero_Hall_PlayChgSlgFormationEffect() { Note(__func__); }
void Hero_Hall_RefreshHeroBanner() { Note(__func__); }
void Hero_Hall_OpenCanSLGLvupHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanLvupHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanAdvanceHero() { NotAvailable(__func__); }
void Hero_Hall_OpenCanTrainHero() { NotAvailable(__func__); }

MODULE(Features, HeroHall) {
  Jump_On("openherohall", [] { Hero_Hall_Open(); });
}
