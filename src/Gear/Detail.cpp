/*
 * Shows one piece of gear with its bonuses, buttons and four rune holes, and starts the actions on
 * it: wearing, dissolving, upgrading, opening a hole and choosing a rune. Gear_OpenDetailInfoPage
 * stores the ID of the piece and hands its runes to the rune code; the two refresh functions read
 * both back, so this has to happen before the first painting. The callbacks carry IDs rather than
 * the gear object, so Decompose and EquipOrTakeOff judge the piece as it is when the button is
 * touched.
 */
#include "Gear/Detail.h"

#include "Cinematic/Focus.h"
#include "Enum/Cmd.h"
#include "Enum/Gear.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Gear/Forge.h"
#include "Gear/GearBuffs.h"
#include "Gear/GearForge.h"
#include "Gear/GearHero.h"
#include "Gear/GearLooks.h"
#include "Gear/GodLevel.h"
#include "Gear/Replace.h"
#include "Gear/RuneComplex.h"
#include "Gear/RunePage.h"
#include "Gear/RunePanel.h"
#include "Gear/Runes.h"
#include "UISystem/Attention.h"
#include "UISystem/Icon.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/GearSystem.h"
#include "protobuf/item.pb.h"

using protocol::RuneInfo;
using zgame::CGear;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Gear_Rune";
// The page needs one control for each hole, named "Hole1" to "Hole4".
constexpr int kHoles = 4;

struct State {
  int64_t m_currProtoID = 0;
  Wanted m_decomposeRequest;
} state;

// Looks the piece up anew for each refresh. If it no longer exists, the result is empty and the
// refresh functions do nothing.
CGear ShownGear() { return GetGearSystem().GetGearByProtoID(state.m_currProtoID); }

// ---- Dissolving

void Decompose(int64_t protoID) {
  const CGear gear = GetGearSystem().GetGearByProtoID(protoID);
  // A piece must be free of runes and not worn. One that fails both tests only gets the tip about
  // the runes.
  if (gear.GetRunesCount() > 0) return Tip("LC_EQUIP_Rune_text_8");
  if (gear.GetPos() != 0) return Tip("LC_OTHER_Decompose_Wearing_Equipment_Tips");
  MessageBox_Ask(GetGameTextChar("LC_OTHER_Decompose_Equipment_Tips"), "LC_COMMON_Warning", "LC_COMMON_Ok", [protoID] {
    Request(EPUIP_DECOMPOSE_REQ, protoID, state.m_decomposeRequest);
    // Closes the page without waiting for the answer, unless it shows another piece by the time
    // the player confirms.
    if (state.m_currProtoID == protoID) UI_ClosePageLayerByName(kPage);
  });
}

void Gear_DecompGearAck(const protocol::ProItemInfo& given) {
  // The pages are told of the change even if the answer wasn't awaited here; the reward appears
  // only for an awaited one.
  Gear_Changed();
  if (Answered(state.m_decomposeRequest)) RewardShowManager_ShowItemReward({{given.id(), given.amount()}});
}

// ---- Runes

void OpenHole(int64_t protoID) {
  // ShowHole writes the same price as a text of its own, so the two must change together.
  constexpr int kLibraryLevel = 21, kPrice = 500;
  const int library = GetBuildLevel(MainCity_Type_Library);
  // The checks run from the building to the money: without a library nothing happens, below level
  // 21 a tip names the level, and with 499 diamonds a message appears, while exactly 500 are
  // enough.
  if (!library) return;
  if (library < kLibraryLevel) return Tip("LC_BUILD_Library_Page_Limit", {kLibraryLevel});
  if (CommUIFunc_GetResNumByResType(RES_DIAMOND) < kPrice)
    return MessageBox_CreateOne(GetGameTextChar("LC_COMMON_Titan_tips_7"), GetGameTextChar("LC_COMMON_Tips_icon"),
                                GetGameTextChar("LC_COMMON_Ok"));
  MessageBox_CreateDiamondConfirm(kPrice, [protoID] {
    // The request names the piece but not the touched hole, as the runes only record how many
    // holes are open.
    protocol::RuneOpReq request;
    request.set_optype(RUNE_OPEN_HOLE);
    request.set_equipid(protoID);
    Rune_Ask(request);
  });
}

// Opens the rune page on the first free rune of the type that fits this gear. If there is none,
// the player is offered to compose one.
void ChooseRune(RuneHole hole) {
  const std::vector<RuneInfo> free = Rune_GetRuneByPos(hole.runeType);
  if (!free.empty()) return Rune_OpenPage(free.front().uuid(), hole);
  MessageBox_Ask(GetGameTextChar("LC_EQUIP_Rune_text_5"), "LC_POPBOX_Titile_Notice", "LC_HERO_Evolution_button1",
                 [type = hole.runeType] { Rune_OpenRuneRuneComplex(type); });
}

// Decides between four looks: locked, for sale, open but empty, and filled. Holes count from 1.
// With 3 allowed and 1 opened, hole 1 is open, holes 2 and 3 show the price, and hole 4 is locked.
void ShowHole(const Node& place, const CGear& gear, int hole, int allowed) {
  const protocol::RuneInfoAck& runes = Rune_OfShownGear();
  const int gearType = gear.GetGearData().GetInt("Type");
  const RuneHole target{gear.GetProtoID(), gearType, hole, Rune_TypeForGear(gearType)};
  const auto rune = std::ranges::find(runes.runes(), hole, &RuneInfo::pos);
  const bool isAllowed = hole <= allowed, isOpen = isAllowed && hole <= runes.holenum();
  const bool isFilled = isOpen && rune != runes.runes().end();
  Show(place, "Lock", !isAllowed);
  for (const char* part : {"PriceIcon", "Price"}) Show(place, part, isAllowed && !isOpen);
  Write(place, "Price", "500");
  UI_BlinkMark(UI_GetNode(place, "Add"), isOpen && !isFilled);
  Show(place, "Icon", isFilled);
  ShowEffect(UI_GetNode(place, "Glow"), "Fx_rune_Frame_Glow.bin", isFilled && !Rune_GetRuneSuitBuffList().empty());
  // A locked hole also gets the listener for buying below, so this is what keeps it from being
  // bought.
  place.setTouchEnabled(isAllowed);
  if (!isOpen) return place.addTouchEventListener([id = gear.GetProtoID()] { OpenHole(id); });
  if (!isFilled) return place.addTouchEventListener([target] { ChooseRune(target); });
  ShowRune(UI_GetNode(place, "Icon"), rune->id(), rune->quality());
  // The uuid is copied because the listener outlives this call, while `rune` points into the rune
  // list.
  place.addTouchEventListener([target, uuid = rune->uuid()] { Rune_OpenPage(uuid, target); });
}

// ---- The piece of gear

void EquipOrTakeOff(int64_t protoID) {
  const CGear gear = GetGearSystem().GetGearByProtoID(protoID);
  const DataRow row = gear.GetGearData();
  // The level limit applies only to putting gear on; a worn piece can be taken off at any level.
  if (!gear.GetPos() && row.GetInt("LevelLimit") > GodLevel()) return Tip("LC_OTHER_Wear_Level_Tips");
  // The position on the body is the type of the gear, and 0 takes it off.
  Gear_Wear(protoID, gear.GetPos() ? 0 : row.GetInt("Type"));
}

void ShowHeader(const Page& page, const CGear& gear, const DataRow& row) {
  const GearLook look = g_gearTypeInfo[row.GetInt("Type")];
  const int level = row.GetInt("LevelLimit");
  Util_SetGearIcon(UI_GetNode(page, "Icon"), row, true);
  Show(page, "Worn", gear.GetPos() != 0);
  Say(page, "Name", row.GetChar("Desc"));
  UI_GetImageView(page, "TypeIcon").loadTexture(look.icon);
  Write(page, "Type", "(" + GetGameTextChar(look.name) + ")" + LevelText(level));
  UI_GetText(page, "Type").setTextColor(level > GodLevel() ? kBad : kPlain);
}

void ShowButtons(const Page& page, const CGear& gear, const DataRow& row) {
  const int64_t id = gear.GetProtoID();
  // Gear in the forge, or marked as not forgable, can be neither dissolved nor upgraded.
  const bool inForge = GearForge_GetGearInForge(id), isFree = !inForge && row.GetInt("Not_forgable") != 1;
  const Node panel = UI_GetNode(page, "Forge");
  // ShowForge is only reached for the piece that is being upgraded. If the forge works on
  // something else, the panel stays hidden here.
  panel.setVisible(inForge && ShowForge(panel));
  UI_GetNode(page, "Decompose").setEnabled(isFree);
  OnTouch(page, "Decompose", [id] { Decompose(id); });
  Show(page, "Upgrade", isFree);
  // Quality 6 is the highest, so its button stays visible but can't be used.
  UI_GetNode(page, "Upgrade").setEnabled(row.GetInt("Quality") < 6);
  OnTouch(page, "Upgrade", [id] { GearForge_OpenPageByProtoID(id); });
  ShowEffect(UI_GetNode(page, "Shine"), "UI_button_shine.bin", isFree && GearForge_CanLvlUp(gear.GetGearID()));
  Say(page, "WearText", gear.GetPos() ? "LC_OTHER_Disrobe_Button" : "LC_OTHER_Wear_Button");
  OnTouch(page, "Wear", [id] { EquipOrTakeOff(id); });
}

void ShowBuffs(const Page& page, const CGear& gear) {
  const ListView list = UI_GetListView(page, "GearBuffs");
  // The page is repainted while open, and without this each refresh would add the same rows again.
  list.removeAllItems();
  const auto add = [&](const BuffLine& line) { ShowBuffLine(UI_AddRow(list, UI_GetNode(page, "GearBuff")), line); };
  for (const GearBuff& buff : BuffsOf(gear.GetBuffs())) add(LineOf(buff));
  if (const auto ally = AllyLineOf(gear.GetGearID(), gear.GetGearID() % 100)) add(*ally);
}
}  // namespace

void Gear_OpenDetailInfoPage(const protocol::RuneInfoAck& runes) {
  const Page page = OpenGearPage(kPage);
  state.m_currProtoID = runes.equipid();
  Rune_KeepGear(runes);
  Rune_ShowGear(runes.equipid());
  Say(page, "Title", "LC_OTHER_Details_Button");
  Say(page, "DecomposeText", "LC_OTHER_Decompose_Button");
  Say(page, "UpgradeText", "LC_OTHER_Advanced_Button");
  Say(page, "BuffTitle", "LC_OTHER_Equipment_Addition_Title");
  Say(page, "RuneTitle", "LC_OTHER_Rune_Title");
  Say(page, "RuneBuffTitle", "LC_EQUIP_Rune_text_1");
  Say(page, "SetBuffTitle", "LC_EQUIP_Rune_Suit_N");
  Say(page, "SetNote", "LC_EQUIP_Rune_Suit_D");
  UI_SetCloseListener(page, Rune_RestEquipRune);
  // Runs both refreshes whenever the gear changes; they read the piece from the state, which is
  // why it is set above.
  PaintWithGear(page, [] {
    Gear_RefreshDetailInfoPage();
    Gear_RefreshRuneDetailInfoPage();
  });
  // Asks for the runes of the piece shown at that moment, not of the one that was shown when this
  // was registered.
  Outdated.on(page, [] { Packet_Number(RUNE_INFO_REQ, state.m_currProtoID); });
}

// Without `withBuffs`, the bonus list keeps its present rows.
void Gear_RefreshDetailInfoPage(bool withBuffs) {
  const Page page = UI_GetPageLayerByName(kPage);
  const CGear gear = ShownGear();
  if (!page || !gear) return;
  const DataRow row = gear.GetGearData();
  ShowHeader(page, gear, row);
  ShowButtons(page, gear, row);
  if (withBuffs) ShowBuffs(page, gear);
}

void Gear_RefreshRuneDetailInfoPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const CGear gear = ShownGear();
  // The kept runes may belong to another piece, and would otherwise be drawn into the holes of
  // this one.
  if (!page || !gear || Rune_OfShownGear().equipid() != gear.GetProtoID()) return;
  // The number of allowed holes depends on the quality, the last two digits of the gear ID. At
  // least one is allowed, even if the table gives 0.
  const int allowed = std::max(GetConstLimit("Equip_Hole", gear.GetGearID() % 100, true), 1);
  for (int hole = 1; hole <= kHoles; ++hole) ShowHole(UI_GetNode(page, "Hole" + std::to_string(hole)), gear, hole, allowed);
  ShowRuneBuffs(page, "RuneBuffs", Rune_GetRuneBuffList());
  ShowRuneBuffs(page, "SetBuffs", Rune_GetRuneSuitBuffList());
  Show(page, "SetNote", Rune_GetRuneSuitBuffList().empty());
  // Clears the flag as it reads it, so the guide points at the first hole once and not at every
  // repaint.
  if (std::exchange(m_runeguide, false)) Cinematic_Guide_FocusControl(UI_GetNode(page, "Hole1"), {.closeWhenTouched = true});
}

MODULE(Features, GearDetail) {
  state = {};
  HANDLE(EPUIP_DECOMPOSE_ACK, Gear_DecompGearAck);
}
