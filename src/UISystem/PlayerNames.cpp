/*
 * Writes the names and portraits of players and alliances into widgets, at once if the account
 * data has them, otherwise after they arrive. A writer that lacks the data stamps the ID on the
 * widget, puts a call to itself into state.m_waiting and requests the data.
 * PlayerNames_FillWaiting later runs these calls, which then find the data and take the normal
 * path. The stamp decides whether a waiting call is still wanted, so a writer must set it before
 * it queues or returns early.
 */
#include "UISystem/PlayerNames.h"

#include "UISystem/NameCache.h"
#include "UISystem/PlayerIcon.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/AccountData.h"
#include "host/Action.h"

namespace {
constexpr Color kOwn{0xED, 0xED, 0xD7}, kAlly{0x16, 0x81, 0x2F}, kStranger{0xF1, 0x2C, 0x2C},
    kOtherAlliance{0xE2, 0x50, 0x41};

// A text or portrait that waits for the data of a player or alliance. The widget's user data contains the ID.
struct Waiting {
  Node m_widget;
  int64_t m_id = 0;
  bool m_isPlayer = false;
  Action m_write;

  // A widget can be reused while it waits. If a text waits for player 17 and is then given player
  // 18, whose data is known, no new entry replaces the old one, but the stamp is now 18 and the
  // entry for 17 no longer matches. Players use the 64-bit stamp, alliances the int one.
  bool isObsolete() const {
    return !m_widget || m_id != (m_isPlayer ? m_widget.getInt64UserData() : m_widget.getIntUserData());
  }
  bool isKnown() const {
    const zgame::CAccountData& account = GetAccountData();
    return bool(m_isPlayer ? account.GetSimpleUserInfo(m_id) : account.GetSimpleAllianceInfo(static_cast<int>(m_id)));
  }
};
struct State {
  std::vector<Waiting> m_waiting;
} state;

// Keeps at most one entry per widget: the latest call wins.
void AddWaiting(Waiting waiting) {
  std::erase_if(state.m_waiting, [&](const Waiting& before) { return before.m_widget == waiting.m_widget; });
  state.m_waiting.push_back(std::move(waiting));
}

std::string Unoccupied(const std::string& prefix) { return prefix + GetGameTextChar("LC_COMMON_Unoccupied"); }

// Players without an alliance have an empty abbreviation. Without the first test, two of them
// would count as allies.
bool IsAlly(const std::string& abbr) {
  return !abbr.empty() && abbr == GetAccountData().GetStringParam(Account::AllianceAbbr);
}
}  // namespace

Color RelationColor(int64_t userID, bool isAlly) {
  // Comes before the ally test, because the player's own abbreviation also matches his alliance.
  if (userID == GetAccountData().GetPlayerUserID()) return kOwn;
  return isAlly ? kAlly : kStranger;
}

std::string FullName(std::string_view name, std::string_view abbr, int server, NameIn place) {
  const bool list = place == NameIn::List;
  std::string text;
  // With the home server 17, "ABC" and "Kora" give "(ABC)Kora" in a text, but "#17 (ABC)Kora" in a
  // list.
  if (server && (list || server != GetAccountData().GetHomeServerID())) {
    text = "#" + std::to_string(server) + (list ? " " : "");
  }
  if (!abbr.empty()) text.append("(").append(abbr).append(place == NameIn::Menu ? ") " : ")");
  return text.append(name);
}

void CommUIFunc_SetTextAllianceInfo(Text text, int allianceID, const std::string& prefix, bool relationColor) {
  if (!text) return;
  // Set before the early return: the stamp 0 makes an entry that still waits for an earlier
  // alliance obsolete.
  text.setIntUserData(std::max(allianceID, 0));
  if (allianceID <= 0) return text.setString(Unoccupied(prefix));
  const zgame::CZGBaseData alliance = GetAccountData().GetSimpleAllianceInfo(allianceID);
  if (!alliance) {
    text.setString(prefix);
    // The lambda holds copies of all arguments, since it runs long after this call has returned.
    AddWaiting({text, allianceID, false, [=] { CommUIFunc_SetTextAllianceInfo(text, allianceID, prefix, relationColor); }});
    return worldmap_RequestSimpleAlliance(allianceID);
  }
  if (relationColor) text.setTextColor(allianceID == GetAccountData().GetPlayerAllianceID() ? kOwn : kOtherAlliance);
  const zgame::ZGProperty fields = alliance.GetSubParam();
  text.setString(prefix + "(" + fields.GetString("Abbr") + ")" + fields.GetString("Name"));
}

void CommUIFunc_SetTextUserInfo(Text text, int64_t userID, const std::string& prefix, bool relationColor,
                                PlayerWidgets others) {
  if (!text) return;
  text.setInt64UserData(std::max<int64_t>(userID, 0));
  const zgame::CZGBaseData user = GetAccountData().GetSimpleUserInfo(userID);
  if (userID <= 0 || !user) {
    text.setString(userID <= 0 ? Unoccupied(prefix) : prefix);
    // A reused row must not keep the power and portrait of the player it showed before.
    others.power.setString("");
    others.portrait.loadTexture("");
    if (userID <= 0) return;
    // Also makes an entry of CommUIFunc_ShowPortrait for another player on this picture obsolete.
    others.portrait.setInt64UserData(userID);
    AddWaiting({text, userID, true, [=] { CommUIFunc_SetTextUserInfo(text, userID, prefix, relationColor, others); }});
    return worldmap_RequestSimpleUser(userID);
  }
  const zgame::ZGProperty fields = user.GetSubParam();
  if (relationColor) {
    text.setTextColor(RelationColor(userID, IsAlly(fields.GetString("Abbr"))));
  } else if (others.color) {
    text.setTextColor(*others.color);
  }
  text.setString(prefix + FullName(fields.GetString("Name"), fields.GetString("Abbr"), fields.GetInt("HomeServerID")));
  others.power.setString(Whole(fields.GetInt64("Power")));
  CommUIFunc_SetPlayerFaceIconWidget(others.portrait, fields.GetInt("Icon"), fields.GetString("Avatar"), userID);
}

void CommUIFunc_ShowPortrait(const ImageView& picture, int64_t userID) {
  picture.setInt64UserData(userID);
  const zgame::CZGBaseData user = GetAccountData().GetSimpleUserInfo(userID);
  if (!user) {
    AddWaiting({picture, userID, true, [=] { CommUIFunc_ShowPortrait(picture, userID); }});
    return worldmap_RequestSimpleUser(userID);
  }
  const zgame::ZGProperty fields = user.GetSubParam();
  CommUIFunc_SetPlayerAvatarAndFrame(picture, fields.GetInt("Icon"), fields.GetString("Avatar"), userID,
                                     fields.GetInt("HeadFrameID"));
}

// Doesn't request missing names again: if the server doesn't know them, the requests would never end.
void PlayerNames_FillWaiting() {
  std::erase_if(state.m_waiting, [](const Waiting& waiting) { return waiting.isObsolete(); });
  std::vector<Waiting> known;
  // Known entries leave the queue before any of them runs, because a write can call AddWaiting,
  // and changing the vector during a loop over it would invalidate the iterators.
  std::erase_if(state.m_waiting, [&](const Waiting& waiting) {
    if (waiting.isKnown()) known.push_back(waiting);
    return waiting.isKnown();
  });
  for (const Waiting& waiting : known) waiting.m_write();
}

MODULE(UISystem, PlayerNames) { state = {}; }
