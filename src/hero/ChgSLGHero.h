#pragma once

// The page on which the player says in whose place a hero joins the army's formation.
void Hero_ChgSLGHero_Open(int heroID);
void Hero_ChgSLGHero_Close();
