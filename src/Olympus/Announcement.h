#pragma once
#include <string>

// The announcement of a kingdom and the mails to all its players, which its king or conqueror writes. Olympus_Job_IsSpeaker
// returns whether the player may write them for the kingdom in view: as its king if it is the kingdom of the player's
// alliance, otherwise as its conqueror.
bool Olympus_Job_IsSpeaker();
void Olympus_Job_SetAnnounce(std::string text);
void Announcement_Ask(int server);  // requests the announcement; the response opens its page
void Olympus_Job_OpenAnnounce();    // opens the page for writing if the player may write, otherwise for reading
void Olympus_Job_OpenReadAnnounce();
void Olympus_Job_RefreshReadAnnounce();
void Olympus_Job_OpenSendAnnounce();

// Whether there was an announcement at the login. The chat then shows a message about it.
void Olympus_Job_SetShowAnnounce(bool show);
bool Olympus_Job_GetShowAnnounceFlag();
void Olympus_Job_ShowAnnounce();

void Olympus_Job_EventSendServerMail();  // opens the page for a mail to all players of the kingdom in view
