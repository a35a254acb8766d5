#include "outside/BindMail.h"

#include "UISystem/NotAvailable.h"
#include "host/Log.h"

using zgame::Note;

// The server sends nothing about email addresses, so none is bound and none must be verified.
bool BindMail_IsBindedMail() { return false; }
bool BindMail_IsNeedValidate() { return false; }
void BindMail_OpenPage(int) { NotAvailable(__func__); }
void BindMail_ShowBindMailDialog(bool) { Note(__func__); }
