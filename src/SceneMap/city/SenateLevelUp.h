#pragma once

// "UI/levelup_notice": what the senate's new level brings.
void maincity_openSenateUpgradePage();
