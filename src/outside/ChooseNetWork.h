#pragma once

// For a player whose connection fails again and again.
void ChooseNetWork_TryToGetTcpConnectStatus();  // tests the connections; the player chooses one
