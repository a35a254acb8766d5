#pragma once
#include <cstdint>
#include <string>

#include "Enum/Chat.h"
#include "host/ChatMessage.h"

using zgame::PosShareInfo;
inline PosShareInfo CreatePosShareInfo() { return {}; }

// What a player shares with a message: a tile, a mail, or an invitation to a team or alliance.
struct Share {
  int kind = NORMAL_MESSAGE;  // SHARE_POS_MESSAGE, SHARE_MAIL_MESSAGE or an invitation; NORMAL_MESSAGE shares nothing
  std::string subject = {};   // a tile: "server#x#y"; a mail: "title#replay"; a team: its ID or its captain's ID
  PosShareInfo place = {};    // more about the tile
};

// Share in a public channel (CHAT_CHANNEL_TYPE_...). A tip confirms that a tile or a mail was shared.
void Chat_Helper_ShareMapInfo2PublicChannel(int channelType, const std::string& place, const std::string& words,
                                            const PosShareInfo& tile);
void Chat_Helper_ShareMail2PublicChannel(int channelType, const std::string& mail, const std::string& words);
void Chat_Helper_ShareGroupArenaInvideInfo2Public(int channelType, const std::string& words, int64_t team);
void Chat_Helper_ShareManAndGodTeamInvideInfo2Public(int channelType, const std::string& words, int64_t captain);

// Share with one player.
void Chat_Helper_ShareMapInfo2Private(int64_t player, const std::string& place, const std::string& words,
                                      const PosShareInfo& tile);
void Chat_Helper_ShareMailInfo2Private(int64_t player, const std::string& mail, const std::string& words);
void Chat_Helper_ShareGroupArenaInvideInfo2Private(int64_t player, const std::string& words, int64_t team);
void Chat_Helper_ShareManAndGodTeamInvideInfo2Private(int64_t player, const std::string& words, int64_t captain);

// Share in a group or chat room, by its key.
void Chat_Helper_ShareMapInfo2Group(const std::string& key, const std::string& place, const std::string& words,
                                    const PosShareInfo& tile);
void Chat_Helper_ShareMapInfo2ChatRoom(const std::string& key, const std::string& place, const std::string& words,
                                       const PosShareInfo& tile);
void Chat_Helper_ShareMailInfo2Group(const std::string& key, const std::string& mail, const std::string& words);
void Chat_Helper_ShareGroupArenaInvideInfo2Group(const std::string& key, const std::string& words, int64_t team);
void Chat_Helper_ShareManAndGodTeamInvideInfo2Group(const std::string& key, const std::string& words, int64_t captain);
