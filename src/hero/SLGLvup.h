#pragma once

// The page that raises a hero's military rank, and with it the troops that he leads.
void Hero_SLGLvup_Open(int heroID);
void Hero_SLGLvup_Close();
void Hero_SLGLvup_PlayLvupEffect();
