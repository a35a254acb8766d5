#pragma once
#include "host/Held.h"

namespace protocol {
class MonumentDetailInfo;
}

// The royal city of the viewed server.
Held<protocol::MonumentDetailInfo> Olympus_Msg_GetOlympusDetail();
void Olympus_OpenPopMenu();
void Olympus_OpenPopMenuInner();
void Olympus_SkillDonate_RefreDiamond();
