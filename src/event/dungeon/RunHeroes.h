#pragma once

void Event_RoguelikeMain_OpenHeroPage();  // whom and what a run has to fight with; nothing before its first hero
