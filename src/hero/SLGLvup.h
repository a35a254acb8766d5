#pragma once

// The page that raises a hero's military rank. Heroes with a higher rank lead more troops.
void Hero_SLGLvup_Open(int heroID);
void Hero_SLGLvup_Close();
void Hero_SLGLvup_PlayLvupEffect();
