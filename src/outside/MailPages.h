#pragma once
#include <string>

#include <google/protobuf/repeated_field.h>

#include "UISystem/Changed.h"
#include "UISystem/UIManager.h"

namespace protocol {
class OneMail;
class SimpleRes;
class TilePos;
}  // namespace protocol

extern Changed Mails_Changed;

// ---- Only for stand-in pages

// A mail of the player's own, or the one of another player that he has read last. It is empty once it is gone.
struct MailID {
  int64_t id = 0;
  bool shared = false;
};
const protocol::OneMail& Mail_Get(MailID mail);

std::string Mail_MonsterName(int enemyID);  // "Lv.2 Wolves"
std::string Mail_Resources(
    const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& resources);  // "Food 1,000, Wood 20"
void Mail_ShowPlace(const Page& page, const protocol::TilePos& place);          // and the way there

// The buttons "Keep" and "Delete", which only an own mail has.
void Mail_ShowButtons(const Page& page, MailID mail);

// Over which pages of mails the player stands now: run, it opens them again.
Action Mail_WayBack();

constexpr char kMailReport[] = "UI/Mail_Combat_List_Detail_Fight";
void MailReport_Open(MailID mail);  // a battle
