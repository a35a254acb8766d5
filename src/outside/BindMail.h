#pragma once

// Binds an email address to the account, so that the player keeps the account without this device.
bool BindMail_IsBindedMail();
bool BindMail_IsNeedValidate();    // true: the address must be verified on this device
void BindMail_OpenPage(int mode);  // BIND_MAILBOX or NEW_DEVICE_VERIF
void BindMail_ShowBindMailDialog(bool remind = false);
