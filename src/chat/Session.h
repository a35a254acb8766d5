#pragma once

// The player's session with the chat service.
void Chat_Helper_DoLogOut();        // ends the session and closes all chat windows
void Chat_Helper_QuickReConnect();  // ends the session and prepares the chat for the next one
