#pragma once
#include <string>

// What the king of a server, or its conqueror, tells everybody there: an announcement that stands, and mails.
bool Olympus_Job_IsSpeaker();  // the king on his alliance's own server, the conqueror on another
void Olympus_Job_SetAnnounce(std::string text);
void Announcement_Ask(int server);  // its answer opens the page
void Olympus_Job_OpenAnnounce();    // to write, for who may; to read, for all others
void Olympus_Job_OpenReadAnnounce();
void Olympus_Job_RefreshReadAnnounce();
void Olympus_Job_OpenSendAnnounce();

// One was there at the login, and the chat shows it.
void Olympus_Job_SetShowAnnounce(bool show);
bool Olympus_Job_GetShowAnnounceFlag();
void Olympus_Job_ShowAnnounce();

void Olympus_Job_EventSendServerMail();  // writes to every player of the server in view
