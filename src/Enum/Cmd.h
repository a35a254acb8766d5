#pragma once

// The IDs of all commands of the game protocol, such as LOGIN_REQ. commands.inc lists them.
enum : int {
#define COMMAND(name, number, message) name = number,
#include "Enum/commands.inc"
#undef COMMAND
};

// Both return "" for an unknown command.
const char* cmd_name(int command);      // "LOGIN_REQ"
const char* cmd_msgtable(int command);  // its message type: "LoginInfo"; "NullMsg" has no fields
