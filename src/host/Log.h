#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// A line in the host's log. Passwords, tokens and receipts never stand in one.
void Log(std::string_view line);

// A line about something that our own code or data got wrong (an unknown column, a control that a layout lacks).
// Tests and played scripts fail on it.
void Fault(std::string_view line);
const std::vector<std::string>& Faults();
void ClearFaults();

// What the game did outside this system and leaves no other trace: Note("purgeCachedData").
void Note(std::string_view line);
const std::vector<std::string>& Notes();

// Where log lines go besides the log kept for tests; the terminal sends them to a file.
void SetLogFile(const std::string& path);
const std::vector<std::string>& LogLines();

}  // namespace zgame
