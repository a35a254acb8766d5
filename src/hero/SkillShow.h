#pragma once

// Opens a page with the army skills of one of the player's heroes or, with `inRun`, of a hero in a dungeon run. Does nothing
// if the page is already open.
void Hero_Hall_OpenHeroSkillShowPage(int heroID, bool inRun = false);
