#pragma once

// The page on which the player selects the hero that a new one replaces in the army's formation.
void Hero_ChgSLGHero_Open(int heroID);
void Hero_ChgSLGHero_Close();
