#pragma once

// The types of chat channels. The world, the alliance and the faith must be 1 to 3.
enum : int {
  CHAT_CHANNEL_TYPE_WORLD = 1,
  CHAT_CHANNEL_TYPE_CLUB,        // of the alliance
  CHAT_CHANNEL_TYPE_PARLIAMENT,  // of the faith
  CHAT_CHANNEL_TYPE_PRIVATE,
  CHAT_CHANNEL_TYPE_NEWS,
  CHAT_CHANNEL_TYPE_GROUP,
  CHAT_CHANNEL_TYPE_CHAT_ROOM,
};
static_assert(CHAT_CHANNEL_TYPE_CLUB == 2 && CHAT_CHANNEL_TYPE_PARLIAMENT == 3);

// The windows of the chat. Each has the number of its channel type.
enum : int {
  CHAT_TAG_WORLD = CHAT_CHANNEL_TYPE_WORLD,
  CHAT_TAG_CLUB = CHAT_CHANNEL_TYPE_CLUB,
  CHAT_TAG_PARLIAMENT = CHAT_CHANNEL_TYPE_PARLIAMENT,
  CHAT_TAG_CUSTOMER = CHAT_CHANNEL_TYPE_PRIVATE,  // all channels that aren't public
  CHANNEL_TAG_CUSTORM = CHAT_TAG_CUSTOMER,
  CHAT_TAG_NEWS = CHAT_CHANNEL_TYPE_NEWS,
};
static_assert(CHAT_TAG_WORLD < CHAT_TAG_CUSTOMER && CHAT_TAG_CUSTOMER < CHAT_TAG_NEWS);

// The channels that the chat joins again after it has connected, as bits.
enum : int {
  CHANNEL_TYPE_PUBLIC = 1,
  CHANNEL_TYPE_CHATROOM = 2,
};

// The types of chat messages.
enum : int {
  NORMAL_MESSAGE = 1,
  SHARE_POS_MESSAGE,
  SHARE_MAIL_MESSAGE,
  RECRUIT_NTF,
  RED_BAG_CHAT_NTF,
  RALLY_CHAT_NTF,
  FAITH_TITLE_MESSAGE,
  GROUP_ARENA_INVIDE_CHAT_NTF,
  GROUP_MAN_AND_GOD_CHAT_NTF,
  SENATE_LEVELUP_CHAT_NTF,
  JOIN_ALLIANCE_CHAT_NTF,
  QUIT_ALLIANCE_CHAT_NTF,
  FLOWER_CHAT_NTF,
  FLOWER_TITLE_CHAT_NTF,
  FLOWER_WHISPER_CHAT_NTF,
  RELEASE_PRESIDENT_SKILL_MESSAGE,
  RELEASE_GOD_SKILL_MESSAGE,
  REVENGE_INVADER_RELOCATE,
  NEW_ALLIANCE_VOTE_NTF,
};

// Whether a message has been translated, and which text is shown.
enum : int {
  MSG_NOT_TRANSLATE,
  MSG_TRANSLATE_DONE,
};

enum : int {
  enShowChatText_WithOrgString,
  enShowChatText_WithTranslateString,
};

// What happened to a faith title.
enum : int {
  FAITH_TITLE_CHANNLENGE = 1,
  FAITH_TITLE_CHANGE,
};

// What is open below the messages of a chat.
enum : int {
  g_TOUCH_PANEL_CLOSE,
  g_TOUCH_PANEL_EMOJI,
  g_TOUCH_PANEL_KEYBOARD,
};

// Results of the chat service, the translation and the cache for portraits.
constexpr int enChatRequestResult_SUCCESS = 0, enChatRequestResult_Failed = 1;
constexpr int enTranslateResult_Success = 0, enTranslateResult_Failed = 1;
constexpr int GET_CHAT_MSG_ERROR = -1;
constexpr int ICON_TEXTURE_READY = 1;

// A message that floats above the messages of the chat.
constexpr int FLOATING_MESSAGE_TYPE_KING_ANNOUNCE = 1;

// What players share in the chat. Each has a limit (see chat/ShareLimit.h).
enum : int {
  SHARE_COORD = 1,
  SHARE_FIGHTMAIL,
};

// How a value from the server is formatted in a text.
enum : int {
  MAIL_NORMAL,  // unchanged
  MAIL_LOGO,    // in short form
  MAIL_COMMA,   // with thousands separators
  MAIL_LOCAL,   // a time, as local date and time
  MAIL_GMT,     // a time, as date and time in UTC
};
