#pragma once

// The player's session with the chat service.
void Chat_Helper_DoLogOut();        // ends it, with all chat windows
void Chat_Helper_QuickReConnect();  // begins it anew
