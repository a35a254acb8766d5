#pragma once

// The page on which the player puts a hero into the army's formation, in place of another one.
void Hero_ChgSLGHero_Open(int heroID);
void Hero_ChgSLGHero_Close();
