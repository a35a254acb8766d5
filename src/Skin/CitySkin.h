#pragma once

// The look of the player's city: 100 times the skin and its level; 0 until the server has told.
extern int g_curSelSkinID;

void Skin_ReqSkinList();      // opens their page
void Skin_JustReqSkinList();  // asks for the skins that are owned and on sale, unless they are known
