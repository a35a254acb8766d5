#pragma once

// Allies shorten each other's queues.
namespace practice {

class Session;

void SendHelps(Session& session);
void CloseHelp(Session& session, int progType, int id);  // removes the help request of a queue that has ended

}  // namespace practice
