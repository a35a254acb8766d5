#include "Enum/Cmd.h"

// The switch doesn't compile if two commands have the same number.
const char* cmd_name(int command) {
  switch (command) {
#define COMMAND(name, number, message) \
  case name:                           \
    return #name;
#include "Enum/commands.inc"
#undef COMMAND
  }
  return "";
}

const char* cmd_msgtable(int command) {
  switch (command) {
#define COMMAND(name, number, message) \
  case name:                           \
    return #message;
#include "Enum/commands.inc"
#undef COMMAND
  }
  return "";
}
