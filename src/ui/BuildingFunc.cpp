#include "ui/BuildingFunc.h"

#include "host/Log.h"

using zgame::Note;

namespace {
struct State {
  int m_focusButton = 0;
} state;
}  // namespace

void BuildingFunc_Menu_SetNeedFocusMenuType(int button) { state.m_focusButton = button; }
int BuildingFunc_Menu_GetNeedFocusMenuType() { return state.m_focusButton; }

void BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu() { Note(__func__); }
void StartCloseMainCityBuildPanel() { Note(__func__); }
void BuildingLvup_OpenLvupPage(int) { Note(__func__); }
void BuildingLvup_RefreshPage() { Note(__func__); }
void BuildingLvup_ClosePage() { Note(__func__); }

void BuildingFunc_Load() { state = {}; }
