#include "UISystem/MessageBox.h"

void MessageBox_ClearMessageBoxData() {}
