/*
 * Returns an empty holder as the royal city's detail, and has the menu calls do nothing but report
 * their own names.
 */
#include "Olympus/RoyalCity.h"

#include "host/Log.h"
#include "outside/NotAvailable.h"
#include "protobuf/monument2.pb.h"

using zgame::Note;

// The royal city isn't kept yet.
Held<protocol::MonumentDetailInfo> Olympus_Msg_GetOlympusDetail() { return {}; }
void Olympus_OpenPopMenu() { NotAvailable(__func__); }
void Olympus_OpenPopMenuInner() { Note(__func__); }
void Olympus_SkillDonate_RefreDiamond() { Note(__func__); }
