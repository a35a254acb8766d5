#pragma once

// Helps a player whose connection fails repeatedly.
void ChooseNetWork_TryToGetTcpConnectStatus();  // tests the connections, and the player chooses one
