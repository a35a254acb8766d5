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

// The pages for mails and battle reports. Mails_Changed is called when mails arrive, change or are deleted.
extern Changed Mails_Changed;

// ---- Only for stand-in pages

// A mail of the player or, if `shared`, the mail of another player that was opened last. Mail_Get returns an empty mail if
// it no longer exists.
struct MailID {
  int64_t id = 0;
  bool shared = false;
};
const protocol::OneMail& Mail_Get(MailID mail);

std::string Mail_MonsterName(int enemyID);  // "Lv.2 Wolves"
std::string Mail_Resources(
    const google::protobuf::RepeatedPtrField<protocol::SimpleRes>& resources);  // "Food 1,000, Wood 20"
void Mail_ShowPlace(const Page& page, const protocol::TilePos& place);  // with a button that shows the tile on the map

// Shows the buttons "Keep" and "Delete". Shared mails don't have them.
void Mail_ShowButtons(const Page& page, MailID mail);

// Returns a function that opens the chat and the mail lists again, if they are open now.
Action Mail_WayBack();

constexpr char kMailReport[] = "UI/Mail_Combat_List_Detail_Fight";
void MailReport_Open(MailID mail);
