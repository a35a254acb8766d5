#pragma once

namespace practice {

class Session;

void SendHelps(Session& session);
void CloseHelp(Session& session, int progType, int id);  // nobody can help that queue any more

}  // namespace practice
