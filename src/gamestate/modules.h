#pragma once

// At a logout: gives every module its first state again and registers its handlers.
void reload_script_files();

// A game as it is on its first start: nothing kept, every module loaded.
void FreshGame();
