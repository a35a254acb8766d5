/*
 * Builds icons from clones of shared templates and attaches them to a placeholder under a tag, by
 * which the next call removes them. The setters for items and gear read picture and grade from
 * data rows and end in Util_CreateItemIcon. Those for constellations fill a StarEquip and end in
 * Util_SetConstellationIcon. Util_SetIcon decides between the two paths by the item's operation
 * type.
 */
#include "UISystem/Icon.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Effect.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "protobuf/gear3.pb.h"

namespace {
// These two image views of the constellation template are found by number instead of by name.
enum {
  kBackLeft = 1636,
  kBackRight = 280,
};

struct Templates {
  Node m_item, m_constellation, m_head;
};
Kept<Templates> templates;

bool IsAmountShown(int64_t amount) { return amount != 0 && amount != 1; }

// Writes 999 as "x999", and shortens amounts from 1000. The position 46 is the middle of an icon
// 92 wide, the width at which Util_CreateItemIcon uses a scale of 1.
TextBMFont AddAmount(Node icon, int64_t amount) {
  TextBMFont number = TextBMFont::create();
  number.setString("x" + (amount < 1000 ? std::to_string(amount) : Short(amount)));
  number.setAnchorPoint(0.5, 0);
  number.setPosition(46, 2.5);
  icon.addChild(number);
  return number;
}

ImageView AddPlate(Node icon) {
  ImageView plate = ImageView::create();
  plate.loadTexture("ui_rect_17.png");
  plate.setContentSize(86, 38);
  plate.setAnchorPoint(0, 0);
  plate.setPosition(3, 2.5);
  icon.addChild(plate);
  return plate;
}

// The anchor is the upper right corner, so the text keeps its distance from that corner when it is
// scaled.
Text AddCorner(Node icon, std::string_view text) {
  Text corner = Text::create();
  corner.setName("TextPic");
  corner.setString(text);
  corner.setTextColor({255, 231, 135});
  corner.setContentSize(80, 30);
  corner.setAnchorPoint(1, 1);
  corner.setPosition(87, 87);
  icon.addChild(corner);
  return corner;
}
}  // namespace

// ---- Templates

void Util_InitItemIconWidget() {
  if (!templates->m_item) templates->m_item = GetGameLogicManager().GetIconTemplateObj();
}
void Util_InitConstellationWidget() {
  if (!templates->m_constellation) templates->m_constellation = GetGameLogicManager().GetConstellationIconObj();
}
void Util_InitHeadIconWidget() {
  if (!templates->m_head) templates->m_head = GetGameLogicManager().GetHeadIconObj();
}
// Returns the template itself. Clone it before changing it, or the change would show in later
// icons.
ImageView Util_GetItemIconWidget() {
  Util_InitItemIconWidget();
  return ImageView(templates->m_item);
}
Layout Util_GetConstellationWidget() {
  Util_InitConstellationWidget();
  return Layout(templates->m_constellation);
}
Layout Util_GetHeadIconWidget() {
  Util_InitHeadIconWidget();
  return Layout(templates->m_head);
}

// ---- Pictures in the frame of a grade

Node Util_CreateItemIcon(const Node& target, std::string_view picture, int grade, Size size, int64_t amount, bool gray,
                         IconMarks marks) {
  if (!target || picture.empty()) return {};
  // An image view becomes the frame itself. Any other control gets a frame behind its children.
  const bool isFrame = target.getKind() == zgame::WidgetKind::ImageView;
  const ImageView icon = Util_GetItemIconWidget().clone();
  // With an image view, the target shows the grade and the clone shows the picture. Otherwise, the
  // clone shows the grade and a second clone inside it shows the picture. Either way, `icon` is
  // the node that gets the tag and is returned.
  ImageView frame(isFrame ? target : icon), inside(isFrame ? icon : icon.clone());
  if (!isFrame) frame.addChild(inside);
  Node(target).removeChildByTag(kItemIcon);
  Node(target).addChild(icon, isFrame ? 0 : -1, kItemIcon);

  frame.loadTexture(s_IConGradeBG[grade]);
  inside.loadTexture(picture);
  // The layers share the gray state and the full icon size. Plate, number and corner stay out,
  // because they are scaled separately.
  std::vector<Node> layers{frame, inside};
  // "a.png#b.png" gives two overlays, and empty parts are skipped.
  for (const std::string& small : Split(marks.small, '#')) {
    if (small.empty()) continue;
    ImageView overlay = Util_GetItemIconWidget().clone();
    overlay.setName("ImageRight");
    overlay.loadTexture(small);
    inside.addChild(overlay);
    layers.push_back(overlay);
  }
  ImageView plate;
  TextBMFont number;
  if (IsAmountShown(amount)) {
    plate = AddPlate(inside);
    number = AddAmount(inside, amount);
  }
  Text corner;
  // The value "-1" means no corner text, like an empty one.
  if (!marks.corner.empty() && marks.corner != "-1") corner = AddCorner(inside, marks.corner);

  for (Node& layer : layers) UI_SetGray(layer, gray);  // also resets the gray of an icon that the frame showed before
  if (size.width <= 0 || size.height <= 0) return icon;
  for (Node& layer : layers) layer.setContentSize(size);
  // A width of 184 gives a scale of 2. A width of 46 would give 0.5, but 0.7 is the lower limit,
  // so that the texts stay readable.
  const double scale = std::max(size.width / 92, 0.7);
  corner.setScale(scale);
  corner.setPosition(size.width - 5 * scale, size.height);
  // Above 1, IsAmountShown was true as well, so plate and number exist from here on.
  if (amount <= 1) return icon;
  plate.setContentSize(size.width - 6, 38 * scale);
  number.setScale(scale);
  number.setPosition(size.width / 2, 2.5);
  return icon;
}

Node Util_SetIconInWidget(const Node& target, std::string_view picture, int grade, int64_t amount, bool gray,
                          IconMarks marks) {
  return Util_CreateItemIcon(target, picture, grade, target.getContentSize(), amount, gray, marks);
}

void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t amount, bool gray) {
  if (!item) return;
  // Removes both kinds, because the placeholder may have shown the other kind before. A missing
  // row returns earlier and keeps the old icon.
  Node(target).removeChildByTag(kConstellationIcon);
  Node(target).removeChildByTag(kItemIcon);
  if (item.GetInt("INT_OpType") == ITEM_OP_CONSTELLATION) {
    // The columns contain ID, star and level, in this order. `gray` isn't passed on, so it has no
    // effect on constellations.
    return Util_SetConstellationIconCommon(target, item.GetInt("INT_OpValue"), item.GetInt("ExtParam"),
                                           item.GetInt("ExtParam1"), amount);
  }
  // Two columns differ only in case: STR_PIC is the picture, STR_Pic the corner text.
  Util_SetIconInWidget(target, item.GetChar("STR_PIC"), item.GetInt("INT_Grade"), amount, gray,
                       {.small = item.GetChar("Icon_Small"), .corner = item.GetChar("STR_Pic")});
}

void Util_SetIconByItemID(const Node& target, int itemId, int64_t amount, bool gray) {
  Util_SetIcon(target, GetGameData(DataFileItem, itemId), amount, gray);
}

void Util_SetGearIcon(const Node& target, const zgame::DataRow& gear, bool showLevel, bool gray) {
  if (!gear) return;
  const std::string level = showLevel ? Util_LevelString() + gear.GetChar("LevelLimit") : "";
  Util_SetIconInWidget(target, gear.GetChar("Icon"), gear.GetInt("Quality"), 0, gray, {.corner = level});
}

void Util_SetPVPGearIcon(const Node& target, const zgame::DataRow& equipment) {
  if (!equipment) return;
  Util_SetIconInWidget(target, equipment.GetChar("icon"), equipment.GetInt("Quality"));
}

void Util_SetIconEquip(const Node& target, int equipId, int level, bool gray) {
  const zgame::DataRow base = GetGameData(DataFileEquipBase, equipId);
  // The key joins ID and level: ID 12 at level 3 is row 12003. Levels must stay below 1000, or
  // they would run into the rows of the next ID. The picture comes from the base row, but the
  // frame can change with the level.
  const zgame::DataRow ofLevel = GetGameData(DataFileEquip, equipId * 1000 + level);
  if (!base || !ofLevel) return;
  Util_SetIconInWidget(target, base.GetChar("Equip_Icon"), ofLevel.GetInt("Equip_Clolor"), 0, gray);
}

// ---- Constellations

void Util_SetConstellationIcon(const Node& target, const protocol::StarEquip& constellation, Size size, int64_t amount) {
  const zgame::DataRow row = GetGameData(DataFileStars, constellation.id());
  if (!target || !row) return;
  Node icon = Util_GetConstellationWidget().clone();
  // Keeps the icon from taking touches meant for the placeholder.
  icon.setTouchEnabled(false);

  const std::string star = std::to_string(constellation.star()) + ".png";
  // Position 1 gives 0 degrees, position 4 gives 180.
  UI_GetImageView(icon, "Arrow").setRotation((row.GetInt("position") - 1) * 60);  // clockwise; there are six positions
  for (int half : {kBackLeft, kBackRight}) UI_GetImageView(icon, half).loadTexture("ui_icon_HeroStar_bg_" + star);
  UI_GetImageView(icon, "Picture").loadTexture(row.GetChar("icon"));
  ImageView mark = UI_GetImageView(icon, "Star");
  mark.loadTexture("icon_S_star_" + star);
  mark.setVisible(constellation.star() > 0);
  Text level = UI_GetText(icon, "Level");
  level.setString(LevelText(constellation.level()));
  level.setVisible(constellation.level() > 0);

  TextBMFont number;
  if (IsAmountShown(amount)) number = AddAmount(icon, amount);
  if (size.width > 0 && size.height > 0) {
    const Size own = icon.getContentSize();
    // The larger ratio wins, so the icon fills the size in both directions and may exceed it in
    // one.
    const double scale = std::max(size.width / own.width, size.height / own.height);
    icon.setScale(scale);
    icon.setPosition(size.width / 8, size.height / 8);
    // The factor is 1.5 for each scale below 0.6, since 1 / scale is then larger. At 0.5, the
    // level appears at 0.75 of its own size.
    if (scale < 0.6) level.setScale(std::min(1.5, 1 / scale));  // keeps the text readable
    if (amount > 1) {
      number.setScale(1.5);
      number.setPosition(size.width / 2 + 5, -20);
    }
  }
  // The old icon goes only now, so an unknown ID, which returns at the top, leaves it in place.
  Node(target).removeChildByTag(kConstellationIcon);
  Node(target).addChild(icon, 0, kConstellationIcon);
}

void Util_SetConstellationIconCommon(const Node& target, int id, int star, int level, int64_t amount) {
  // An image view may still show the frame of a grade from an earlier item icon. The transparent
  // picture clears it.
  if (target.getKind() == zgame::WidgetKind::ImageView) ImageView(target).loadTexture("ui_icon_BG_Transparent.png");
  protocol::StarEquip constellation;
  constellation.set_id(id);
  constellation.set_star(star);
  constellation.set_level(level);
  Util_SetConstellationIcon(target, constellation, target.getContentSize(), amount);
}

// Unlike Util_SetConstellationIconCommon, this passes no size, so the icon keeps the template's
// size, and it leaves the target's own picture alone.
void Util_SetConstellationIconByIDStarLV(const Node& target, int id, int star, int level) {
  protocol::StarEquip constellation;
  constellation.set_id(id);
  constellation.set_star(star);
  constellation.set_level(level);
  Util_SetConstellationIcon(target, constellation);
}
