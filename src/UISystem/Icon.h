#pragma once
#include <cstdint>
#include <string_view>

#include "UISystem/Widgets.h"
#include "core/Numbered.h"
#include "host/DataManager.h"

namespace protocol {
class StarEquip;
}

// Icons of items, gear and constellations. The functions draw an icon into a placeholder of the page. Util_SetIcon and
// Util_SetIconByItemID replace any old icon. The others replace only their own kind: constellations, or all other icons.
// Amounts of 0 and 1 aren't shown.

// The tags of the icons, which are children of their placeholder.
constexpr int kItemIcon = 6522445, kConstellationIcon = 3141592;

void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t amount = 0, bool gray = false);
void Util_SetIconByItemID(const Node& target, int itemId, int64_t amount = 0, bool gray = false);
void Util_SetGearIcon(const Node& target, const zgame::DataRow& gear, bool showLevel = false, bool gray = false);
void Util_SetPVPGearIcon(const Node& target, const zgame::DataRow& equipment);
void Util_SetIconEquip(const Node& target, int equipId, int level, bool gray = false);

// Draws any picture in the frame of a grade.
struct IconMarks {
  std::string_view small{};   // pictures on top of it, separated by "#"
  std::string_view corner{};  // a text in the upper right corner
};
Node Util_SetIconInWidget(const Node& target, std::string_view picture, int grade, int64_t amount = 0, bool gray = false,
                          IconMarks marks = {});
Node Util_CreateItemIcon(const Node& target, std::string_view picture, int grade, Size size, int64_t amount = 0,
                         bool gray = false, IconMarks marks = {});

// The frames by grade, which are also the backgrounds of heroes by quality.
inline constexpr Numbered<std::string_view, 13> s_IConGradeBG{
    {"ui_icon_BG_Gray.png", "ui_icon_BG_Green.png", "ui_icon_BG_Blue.png", "ui_icon_BG_Purple.png", "ui_icon_BG_Golden.png",
     "ui_icon_BG_Red.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png",
     "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png", "ui_icon_BG_Awaken.png"}};

// A size of 0 keeps the icon's own size.
void Util_SetConstellationIcon(const Node& target, const protocol::StarEquip& constellation, Size size = {},
                               int64_t amount = 0);
void Util_SetConstellationIconCommon(const Node& target, int id, int star, int level, int64_t amount = 0);
void Util_SetConstellationIconByIDStarLV(const Node& target, int id, int star, int level);
constexpr std::string_view CommUIFunc_GetIconBGResByQuality(int quality) { return s_IConGradeBG[quality]; }

// The templates that icons and player portraits are copied from. Each is fetched from the host once.
void Util_InitItemIconWidget();
void Util_InitConstellationWidget();
void Util_InitHeadIconWidget();
ImageView Util_GetItemIconWidget();
Layout Util_GetConstellationWidget();
Layout Util_GetHeadIconWidget();
