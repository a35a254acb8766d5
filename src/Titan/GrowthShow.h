#pragma once

namespace protocol {
class BaseTitanInfo;
}

// The page that shows what a titan has gained from a new level or star.
enum class TitanGrowth { Level = 1, Star };
void TitanDetail_ShowSuccPageByType(const protocol::BaseTitanInfo& before, const protocol::BaseTitanInfo& now,
                                    TitanGrowth kind);
