#pragma once

// VIP levels.
void Vip_OpenPage(int level);
int Vip_GetMaxVipLv();
void Vip_RefreshDiamond();
void Vip_PerClear();
