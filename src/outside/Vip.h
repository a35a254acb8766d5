#pragma once

// The VIP levels. Purchases raise the player's level, and higher levels bring more advantages.
void Vip_OpenPage(int level);
int Vip_GetMaxVipLv();
void Vip_RefreshDiamond();
void Vip_PerClear();
