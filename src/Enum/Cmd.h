#pragma once

// The commands of the game protocol, as plain numbers: LOGIN_REQ. They are listed in commands.inc.
enum : int {
#define COMMAND(name, number, message) name = number,
#include "Enum/commands.inc"
#undef COMMAND
};

// For traces. Both answer "" for what the table does not hold.
const char* cmd_name(int command);      // "LOGIN_REQ"
const char* cmd_msgtable(int command);  // the type of its message: "LoginInfo"; "NullMsg" for one without fields
