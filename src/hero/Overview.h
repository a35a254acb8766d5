#pragma once

void Hero_Overview_Open(int heroId);  // a hero that the player needn't own
