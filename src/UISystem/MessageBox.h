#pragma once

void MessageBox_ClearMessageBoxData();  // drops every dialog, open or waiting
