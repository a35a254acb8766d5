#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace zgame {

// Adds a line to the host's log. It must not contain passwords, tokens or receipts.
void Log(std::string_view line);

// Logs an error in our own code or data, such as an unknown column or a control that isn't in a layout. Tests and play
// scripts fail on it.
void Fault(std::string_view line);
const std::vector<std::string>& Faults();
void ClearFaults();

// Records a call, mostly because it has no other effect here, such as Note("purgeCachedData"). Tests read these notes.
void Note(std::string_view line);
const std::vector<std::string>& Notes();

// Also writes the log to a file, for the terminal. Tests read LogLines().
void SetLogFile(const std::string& path);
const std::vector<std::string>& LogLines();

}  // namespace zgame
