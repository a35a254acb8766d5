#pragma once

// Binds a mail address to the account, so that it is not lost with the device.
bool BindMail_IsBindedMail();
bool BindMail_IsNeedValidate();    // the binding has to be verified on this device
void BindMail_OpenPage(int mode);  // BIND_MAILBOX or NEW_DEVICE_VERIF
void BindMail_ShowBindMailDialog(bool remind = false);
