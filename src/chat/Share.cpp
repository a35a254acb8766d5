/*
 * Shares a place on the map, a mail or a team invitation with a public channel, a player, a group
 * or a chat room. The small builders at the top turn the item into a Share, whose kind tells the
 * receiver how to read the subject, and Chat_Send delivers it. Public channels are given by type,
 * so ToPublic finds their key first; the other targets are passed on directly.
 */
#include "chat/Share.h"

#include "UISystem/Tips.h"
#include "chat/Channels.h"
#include "chat/Send.h"
#include "core/Text.h"

namespace {
// `place` must have the form "server#x#y", such as "3#120#45": ReadPlace rejects other texts, and
// the push text is built from the same parts.
Share Place(const std::string& place, const PosShareInfo& tile) { return {SHARE_POS_MESSAGE, place, tile}; }
// `mail` has the form "title#replay". The last "#" separates them, so the title may contain more.
Share Mail(const std::string& mail) { return {SHARE_MAIL_MESSAGE, mail}; }
// The subject of a Share is text, so the ID is written as digits: team 42 becomes "42".
Share ArenaInvitation(int64_t team) { return {GROUP_ARENA_INVIDE_CHAT_NTF, std::to_string(team)}; }
Share GodTeamInvitation(int64_t captain) { return {GROUP_MAN_AND_GOD_CHAT_NTF, std::to_string(captain)}; }

// The conditions are checked from left to right, so nothing is sent, and no tip about muting
// appears, unless the type is public and its channel exists. False can also mean that the player
// is muted.
bool ToPublic(int channelType, const std::string& words, const Share& what) {
  const std::string key = ChatWindowManager_GetChannelKey(channelType);
  return Chat_Helper_IsPublicChannel(channelType) && Chat_Helper_GetChatChannel(key) &&
         Chat_Send({.channel = key}, words, what);
}
// Stays silent on failure. A muted player has already seen the tip of IsMuted.
void ShowSharedTip(bool shared) {
  if (shared) Tip("LC_HINT_MailShare");
}
}  // namespace

void Chat_Helper_ShareMapInfo2PublicChannel(int channelType, const std::string& place, const std::string& words,
                                            const PosShareInfo& tile) {
  ShowSharedTip(ToPublic(channelType, words, Place(place, tile)));
}
void Chat_Helper_ShareMail2PublicChannel(int channelType, const std::string& mail, const std::string& words) {
  ShowSharedTip(ToPublic(channelType, words, Mail(mail)));
}
void Chat_Helper_ShareGroupArenaInvideInfo2Public(int channelType, const std::string& words, int64_t team) {
  // The result is dropped: unlike for places and mails, no tip confirms an invitation.
  ToPublic(channelType, words, ArenaInvitation(team));
}
void Chat_Helper_ShareManAndGodTeamInvideInfo2Public(int channelType, const std::string& words, int64_t captain) {
  ToPublic(channelType, words, GodTeamInvitation(captain));
}

void Chat_Helper_ShareMapInfo2Private(int64_t player, const std::string& place, const std::string& words,
                                      const PosShareInfo& tile) {
  // Without a channel, Chat_Send takes the way through the game server. The result isn't used, so
  // no tip confirms the sharing.
  Chat_Send({.player = player}, words, Place(place, tile));
}
void Chat_Helper_ShareMailInfo2Private(int64_t player, const std::string& mail, const std::string& words) {
  Chat_Send({.player = player}, words, Mail(mail));
}
void Chat_Helper_ShareGroupArenaInvideInfo2Private(int64_t player, const std::string& words, int64_t team) {
  Chat_Send({.player = player}, words, ArenaInvitation(team));
}
void Chat_Helper_ShareManAndGodTeamInvideInfo2Private(int64_t player, const std::string& words, int64_t captain) {
  Chat_Send({.player = player}, words, GodTeamInvitation(captain));
}

void Chat_Helper_ShareMapInfo2Group(const std::string& key, const std::string& place, const std::string& words,
                                    const PosShareInfo& tile) {
  Chat_Send({.channel = key}, words, Place(place, tile));
}
void Chat_Helper_ShareMapInfo2ChatRoom(const std::string& key, const std::string& place, const std::string& words,
                                       const PosShareInfo& tile) {
  // The same call as for a group: the key is enough, and SendPush looks up the type of the channel
  // itself.
  Chat_Send({.channel = key}, words, Place(place, tile));
}
void Chat_Helper_ShareMailInfo2Group(const std::string& key, const std::string& mail, const std::string& words) {
  Chat_Send({.channel = key}, words, Mail(mail));
}
void Chat_Helper_ShareGroupArenaInvideInfo2Group(const std::string& key, const std::string& words, int64_t team) {
  Chat_Send({.channel = key}, words, ArenaInvitation(team));
}
void Chat_Helper_ShareManAndGodTeamInvideInfo2Group(const std::string& key, const std::string& words, int64_t captain) {
  Chat_Send({.channel = key}, words, GodTeamInvitation(captain));
}
