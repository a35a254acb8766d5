#pragma once

// Gives every module its first state and registers its handlers. A fresh game runs all of them; a logout runs those
// that keep what belongs to one login.
void Modules_LoadAll();
void reload_script_files();

// A game as it is on its first start: nothing kept, every module loaded.
void FreshGame();
