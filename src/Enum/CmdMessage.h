#pragma once
#include "Enum/Cmd.h"

// The message type of each command, for checks at compile time. This is a small hash table, because each handler and request
// looks up a command and must still compile quickly.
struct CommandMessages {
  struct Row {
    int command = 0;
    const char* message = nullptr;
  } rows[4096];

  constexpr CommandMessages() {
#define COMMAND(name, number, message) At(number) = {number, #message};
#include "Enum/commands.inc"
#undef COMMAND
  }
  constexpr Row& At(int command) {
    Row* row = rows + command % 4096;
    while (row->message && row->command != command) row = row == rows + 4095 ? rows : row + 1;
    return *row;
  }
  consteval const char* Of(int command) const {
    const Row* row = rows + command % 4096;
    while (row->message && row->command != command) row = row == rows + 4095 ? rows : row + 1;
    return row->message ? row->message : "";
  }
};
inline constexpr CommandMessages kCommandMessages;
