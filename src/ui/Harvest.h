/*
 * Declares a function for each kind of bubble, without arguments or result, so that each can serve
 * as the tap that Harvest_Res_OpenPage calls.
 */
#pragma once

// What a tap on the bubble above a building does.
void Harvest_Res_EventOpenGetTroop();
void Harvest_Res_EventOpenTrade();
void Harvest_Res_EventOpenHospital();
void Harvest_Res_EventOpenBarbarian();
void Harvest_Res_EventOpenGodBlood();
void Harvest_Res_EventOpenBillBoard();
void Harvest_Res_EventOpenMilestone();
void Harvest_Res_EventOpenHole();
void Harvest_Res_EventOpenDungeon();
void Harvest_Res_EventOpenDockShop();
void Harvest_Res_EventOpenKnife();
void Harvest_Res_EventOpenTemple();
void Harvest_Res_EventOpenWallRepair();
void Harvest_Res_EventOpenDiamondCave();
