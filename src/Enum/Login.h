#pragma once

// The steps of the login.
enum : int {
  enLogin_None,
  enLogin_HttpGet,
  enLogin_HttpWaiting,
  enLogin_Connect,
  enLogin_ConnectWaiting,
};

// The resource download has ended.
constexpr int enDownloadEnd = 1;

// From where a portal address is chosen.
enum : int {
  G_SELECET_STATE_FIRSTENTER,
  G_SELECET_STATE_RETRY,
};

// Why the server ended the connection.
enum : int {
  CONNECT_KICK_ACTION_REPEAT_LOGIN = 1,
  CONNECT_KICK_ACTION_SERVER_STOP,
};

// What the server switches on and off in the client, and how.
enum : int {
  CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN = 1,
  CLIENT_SWITCH_OPEN_SKIP,
  CLIENT_SWITCH_PLAY_ANIMATION,
};

enum : int {
  CLIENT_SWITCH_VALUE_CLOSE,
  CLIENT_SWITCH_VALUE_OPEN,
};

// Which name changed.
enum : int {
  MODIFY_NAME = 1,
  MODIFY_NICKNAME,
};

// Why another player's card was asked for.
enum : int {
  NEW_GOVERMENT_REQ_FLAG_OPEN_TITLE_PAGE = 1,
  SYNC_LOVER_RELOCATE_TARGET_INFO,
};

// The mode in which the page for mail addresses and devices opens.
enum : int {
  BIND_MAILBOX = 1,
  NEW_DEVICE_VERIF,
};
