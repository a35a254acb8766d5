#pragma once

// The page on which heroes are placed before a fight.
void Hero_Formation_RefreshOtherInfo();
