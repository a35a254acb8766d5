#pragma once

// The steps of the login.
enum : int {
  enLogin_None,
  enLogin_HttpGet,
  enLogin_HttpWaiting,
  enLogin_Connect,
  enLogin_ConnectWaiting,
};

// The state of the resource download when there is nothing left to download.
constexpr int enDownloadEnd = 1;

// When the address of the login portal is selected.
enum : int {
  G_SELECET_STATE_FIRSTENTER,
  G_SELECET_STATE_RETRY,
};

// Why the server has closed the connection.
enum : int {
  CONNECT_KICK_ACTION_REPEAT_LOGIN = 1,
  CONNECT_KICK_ACTION_SERVER_STOP,
};

// Features of the client that the server can switch on and off.
enum : int {
  CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN = 1,
  CLIENT_SWITCH_OPEN_SKIP,
  CLIENT_SWITCH_PLAY_ANIMATION,
};

enum : int {
  CLIENT_SWITCH_VALUE_CLOSE,
  CLIENT_SWITCH_VALUE_OPEN,
};

// Which of the player's names changes.
enum : int {
  MODIFY_NAME = 1,
  MODIFY_NICKNAME,
};

// Why the details of another player were requested.
enum : int {
  NEW_GOVERMENT_REQ_FLAG_OPEN_TITLE_PAGE = 1,
  SYNC_LOVER_RELOCATE_TARGET_INFO,
};

// Why the page for email addresses opens: to link an address, or to verify a new device.
enum : int {
  BIND_MAILBOX = 1,
  NEW_DEVICE_VERIF,
};
