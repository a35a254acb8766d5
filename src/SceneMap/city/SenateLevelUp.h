#pragma once

// Opens the page "UI/levelup_notice" with the rewards and features of the senate's new level.
void maincity_openSenateUpgradePage();
