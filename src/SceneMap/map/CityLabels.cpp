// Map labels of cities. In the sea battle, cities are ships.
#include "Enum/DataFile.h"
#include "Enum/Royal.h"
#include "Olympus/PresidentSkills.h"
#include "SceneMap/map/MapLabel.h"
#include "SceneMap/tile/TileMenu.h"
#include "SeaPVP/Bag.h"
#include "UISystem/Icon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Numbered.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/calls.h"
#include "outside/FaithTitle.h"
#include "outside/UserOption.h"
#include "protobuf/map2.pb.h"

using zgame::CWildMapBuilding;

namespace {
constexpr char kLayout[] = "UI/Map_ui";
constexpr Color kOwn{0xED, 0xED, 0xD7}, kAlly{0x5F, 0xD4, 0x56}, kOther{0xE2, 0x50, 0x41}, kKing{0xF8, 0xDF, 0x25};
constexpr Color kOwnShip{0xFC, 0xFA, 0xF0}, kOtherShip{0xFF, 0x59, 0x59};
constexpr Numbered<std::string_view, 4> kCamps{
    {"UI_Sign_DragonBuff_2.png", "UI_Sign_DragonBuff_4.png", "UI_Sign_DragonBuff_3.png", "UI_Sign_DragonBuff_1.png"}};
// Only qualities 2 to 6 are looked up, so the first color stays blank.
constexpr Numbered<Color, 6> kGearFrames{
    {{}, {0x2B, 0xB9, 0x35}, {0x24, 0xA1, 0xEB}, {0xD2, 0x48, 0xFF}, {0xFF, 0xCD, 0x48}, {0xFF, 0x78, 0x78}}};

bool IsMine(const CWildMapBuilding& city) { return city.GetOwnderUserId() == GetAccountData().GetPlayerUserID(); }

// The first match wins, so a city whose owner holds the president's title is golden even if it is
// the player's own.
Color ColorOf(const CWildMapBuilding& city) {
  const protocol::ProCityTile& tile = city.GetTile()->city();
  if (TableFind(tile.titlelist(), static_cast<int>(GOVERNMENT_TITLE_PRES))) return kKing;
  if (IsMine(city)) return kOwn;
  // The alliance ID alone isn't enough: without the check of the abbreviation, a player without an
  // alliance could see other cities without one as allies.
  return !tile.allianceabbr().empty() && city.GetAllianceId() == GetAccountData().GetPlayerAllianceID() ? kAlly : kOther;
}

// Shows a sign next to the name, whatever its length: side -1 is left, 1 is right.
void ShowBeside(const Text& name, const ImageView& sign, std::string_view image, int side) {
  sign.setVisible(!image.empty());
  if (image.empty()) return;
  sign.loadTexture(image);
  // Finds the middle of the text box for any anchor. At x 100 and width 80, an anchor of 0 gives
  // 140 and an anchor of 1 gives 60.
  const double middle = name.getLayoutPosition().x + name.getContentSize().width * (0.5 - name.getAnchorPoint().x);
  // Half of both widths puts the edges together. With the middle at 140, text 60 wide and a sign
  // 20 wide on the right, the sign's center is 140 + 40 = 180, so it begins at 170, where the text
  // ends. The last term corrects for the sign's anchor: with an anchor of 0, the position becomes
  // 170. It uses the real text width because the box can be wider than the text.
  sign.setPositionX(middle + side * (name.GetTextRealSize().width + sign.getContentSize().width) / 2 -
                    sign.getContentSize().width * (0.5 - sign.getAnchorPoint().x));
}

// Replaces the badge that has this name. An empty node only removes it.
void SetBadge(const CWildMapBuilding& city, std::string_view name, const Node& badge, Point place, double scale = 1) {
  const Node node = city.GetNode();
  // The old badge goes first, so repeated refreshes don't stack badges of the same name.
  node.getChildByName(name).removeFromParent();
  if (!badge) return;
  badge.setName(name);
  badge.setPosition(place);
  badge.setScale(scale);
  node.addChild(badge, 1);
}

ImageView Picture(std::string_view image) {
  ImageView picture = ImageView::create();
  picture.loadTexture(image);
  return picture;
}
}  // namespace

int WorldMapView_GetSeaBattleMaxHP() { return GetConstInt("ShipDurability", -1); }

void WoldMapMsg_SetCityCommUI(const CWildMapBuilding& actor) {
  if (!actor) return;
  TileMenu_Changed(actor);
  CWildMapBuilding city = actor;
  const protocol::ProCityTile& tile = city.GetTile()->city();
  // The constructor hides the parts left from the last refresh. A part that isn't shown again
  // below, such as the walls of a repaired city, therefore disappears without further code.
  MapLabel label(city, kLayout);
  const Node panel = label.Show("Name");
  const Text name = UI_GetText(panel, "Text");
  const bool mine = IsMine(city);
  // The player's own city gets a fixed text instead of the owner's name, and no alliance
  // abbreviation.
  name.setString(FullName(mine ? GetGameTextChar("LC_OTHER_Map_Cityname") : tile.ownername(),
                          mine ? "" : tile.allianceabbr(), city.GetHomeServerID()));
  name.setTextColor(ColorOf(city));
  ShowBeside(name, UI_GetImageView(panel, "Flag"), UserOption_language_GetFlagImageByFlag(tile.flag()), -1);
  ShowBeside(name, UI_GetImageView(panel, "Camp"), kCamps[tile.dragoncamp()], 1);

  // Fire and the bar of the walls go together: both appear as soon as the endurance is below its
  // maximum, and the fire is ended again once it is full.
  const bool burns = tile.cityendure() < tile.maxcityendure();
  burns ? city.PlayFireParicle() : city.EndFireParicle();
  if (burns) MapLabel_ShowHealth(UI_GetLoadingBar(label.Show("Walls"), "Bar"), tile.cityendure(), tile.maxcityendure());
}

void WoldMapMsg_SetSeaBattleShipCommUI(const CWildMapBuilding& actor) {
  if (!actor) return;
  CWildMapBuilding ship = actor;
  const protocol::ProCityTile& tile = ship.GetTile()->city();
  MapLabel label(ship, kLayout);
  const bool mine = IsMine(ship);
  // The player's own ship never counts as damaged here, so it shows neither fire nor a hull bar.
  // If the maximum is unknown, it is -1. Health of 0 or more is then not below it, and no bar is
  // filled from an invalid maximum.
  const bool damaged = !mine && !tile.ishide() && tile.seacityhp() < WorldMapView_GetSeaBattleMaxHP();
  damaged ? ship.PlayFireParicle() : ship.EndFireParicle();  // fire would reveal a hidden ship
  // The label has already hidden its parts, so returning here leaves a hidden ship without any
  // text or gear.
  if (tile.ishide()) return;
  const Node panel = label.Show("Ship");
  Say(panel, "Player", mine ? "LC_EVENT_Sea_Playername2" : "LC_EVENT_Sea_Playername1", {tile.seaplayernum()});
  UI_GetText(panel, "Player").setTextColor(mine ? kOwnShip : kOtherShip);
  Show(panel, "Hull", damaged);
  if (damaged) MapLabel_ShowHealth(UI_GetLoadingBar(panel, "Hull"), tile.seacityhp(), WorldMapView_GetSeaBattleMaxHP());
  for (int i = 1; i <= 3; ++i) {
    const zgame::DataRow gear = GetGameData(DataFileSeaPVPEquipment, At(tile.seaequip(), i));
    const int quality = gear.GetInt("Quality");
    // Qualities outside 2 to 6 get the frame of quality 2. For example, 0, 1 and 7 are all drawn
    // like 2.
    SeaPVPBag_ShowGear(UI_GetNode(panel, "Gear" + std::to_string(i)), gear,
                       kGearFrames[quality >= 2 && quality <= 6 ? quality : 2]);
  }
}

void WoldMapMsg_SetCityBuffUI(const CWildMapBuilding& city) {
  if (!city) return;
  constexpr double kWidth = 34;
  std::vector<std::string_view> signs;
  for (const int skill : Olympus_SkillGetBuffByAllianceId(city.GetAllianceId()))
    if (const auto sign = g_PRESIDENT_SKILL_BUFF_SMALL_SIGN.find(skill); sign != g_PRESIDENT_SKILL_BUFF_SMALL_SIGN.end())
      signs.push_back(sign->second);
  // Without signs the node stays empty, which makes SetBadge remove the old row.
  const Node row = signs.empty() ? Node() : Node::create();
  for (size_t i = 0; i < signs.size(); ++i) {
    const ImageView sign = Picture(signs[i]);
    // Centers the row on the city: two signs stand at -17 and 17, three at -34, 0 and 34. The loop
    // doesn't run for an empty list, so size() - 1 can't wrap around.
    sign.setPositionX((static_cast<double>(i) - static_cast<double>(signs.size() - 1) / 2) * kWidth);
    row.addChild(sign);
  }
  SetBadge(city, "Buffs", row, {0, 120});
}

// Shows the title that the owner has selected, or else the owner's title in the faith.
void WoldMapMsg_SetCityShowTitle(const CWildMapBuilding& city) {
  if (!city) return;
  constexpr Point kPlace{0, 25};
  const protocol::ProCityTile& tile = city.GetTile()->city();
  // A selected title settles the matter. If it has no icon, the badge is removed, and the faith
  // title isn't used instead.
  if (tile.showtitleid() > 0) {
    const std::string icon = GetGameData(DataFileTitle, tile.showtitleid()).GetChar("Icon");
    return SetBadge(city, "Title", icon.empty() ? Node() : Picture(icon), kPlace);
  }
  // Rank 0 leads to an empty frame, so an owner without either title loses the old badge.
  const int rank = tile.faithtitleid() > 0 ? FaithTitle_GetTitleRankFromTitleID(tile.faithtitleid()) : 0;
  const Node frame = rank > 0 ? Node::create() : Node();
  if (frame) FaithTitle_SetFaithTitleFrameNode(frame, rank, city.GetGod(), true);
  SetBadge(city, "Title", frame, kPlace, 0.83);
}

void WoldMapMsg_SetCityShowCampTitle(const CWildMapBuilding& city) {
  if (!city) return;
  const std::string_view camp = kCamps[city.GetTile()->city().dragoncamp()];
  // A camp without a picture clears the badge that an earlier camp left.
  SetBadge(city, "CampTitle", camp.empty() ? Node() : Picture(camp), {-90, 25});
}
