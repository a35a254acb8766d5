#pragma once

// The army skills of a hero, the player's or one of his run through the dungeon. Nothing while the page is open already.
void Hero_Hall_OpenHeroSkillShowPage(int heroID, bool inRun = false);
