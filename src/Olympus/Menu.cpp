/*
 * Builds the page from the stored record of the royal city and repaints it as a whole when the
 * record changes. Olympus_OpenMenuPage needs that record, opens the page at most once, and has
 * Paint called on RoyalCity_Changed. Paint derives one Holder from the record and gives it to the
 * painting functions for the portrait, the location and the buttons, so that they agree on who
 * counts as conqueror or enemy. Handlers of touches outlive a Holder, so they copy plain values or
 * read the record again.
 */
#include "Olympus/Menu.h"

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "Olympus/Announcement.h"
#include "Olympus/CityState.h"
#include "Olympus/Donation.h"
#include "Olympus/Government.h"
#include "Olympus/ImmigrantLimit.h"
#include "Olympus/OlympusMsg.h"
#include "Olympus/SkillPage.h"
#include "SceneMap/map/WorldMapJump.h"
#include "UISystem/Effect.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "outside/UserOption.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_MenuNew";
constexpr Color kPurple{126, 66, 250}, kBrown{99, 67, 52}, kWhite{255, 255, 255};

// The holder of the royal city, and whether he is a conqueror from another kingdom or an enemy of the player.
struct Holder {
  // Refers into the record, so a Holder may live only as long as the handle it was made from. The
  // fields below are initialized in the order they are declared, and isConqueror depends on exists
  // being set already.
  const protocol::SimpleMonument& city;
  bool exists = city.presidentid() > 0;
  // With kingdom 12 in view, a holder whose alliance belongs to 15 is a conqueror, and one from 12
  // is not. A city without a king has no conqueror.
  bool isConqueror = exists && city.allianceserverid() != GetAccountData().GetCurrentViewServerID();
  bool isEnemy = IsEnemy();

  bool IsEnemy() const {
    const int home = GetAccountData().GetHomeServerID(), viewed = GetAccountData().GetCurrentViewServerID();
    // At home, each alliance from another kingdom is an enemy; 0 stands for no alliance and is
    // none.
    if (home == viewed) return city.allianceserverid() > 0 && city.allianceserverid() != home;
    // Abroad, only a kingdom that is the opponent in the war between kingdoms can show an enemy.
    // With home 12 and opponent 15 in view, the city counts as hostile if it is held by 15 or by
    // nobody, but not if 12 has taken it.
    return GetAccountData().IsZVZEnemyServer(viewed) && city.allianceserverid() != home;
  }
};

// ---- The holder

void PaintFrame(const Node& door, const Holder& holder) {
  const Node glow = UI_GetNode(door, "Glow");
  UI_GetNode(door, "Frame").setColor(holder.isEnemy ? kPurple : kWhite);
  // Paint can run many times on the same page, so the effects from the last run are taken out of
  // this node before new ones go in.
  glow.removeAllChildren();
  if (holder.isConqueror) UI_LastingEffect(glow, "UI_wangcheng_touxiang_conquer.bin");
  // Comes on top of the effect for a conqueror. A conqueror need not be an enemy: if the player's
  // own kingdom holds a foreign city, only the first effect is shown.
  if (holder.isConqueror && holder.isEnemy) UI_LastingEffect(glow, "UI_wangcheng_touxiang_conquer_zvz.bin");
  if (!holder.isConqueror)
    UI_LastingEffect(glow, holder.isEnemy ? "UI_wangcheng_touxiang_zvz.bin" : "UI_wangcheng_touxiang.bin");
  if (!holder.isConqueror) UI_LastingEffect(door, "wangcheng_touxiang_light.bin");
}

void PaintLocation(const Node& place, const Holder& holder) {
  const protocol::ServerTilePos& city = holder.city.presidentpos();
  // Plain copies, which the touch handler below can capture by value. A reference into the record
  // could be stale by the time of the touch.
  const int server = city.serverid(), x = city.pos().xpos(), y = city.pos().ypos();
  place.setVisible(holder.exists);
  UI_GetImageView(place, "Icon").loadTexture(holder.isConqueror ? "icon_wonderRune_93.png" : "icon_wonderRune_01.png");
  Write(place, "Coordinates", "[" + PlaceText(server, x, y) + "]");
  Say(place, "Jump", "LC_COMMON_Position");
  // The jump takes the coordinates first and the kingdom last, unlike PlaceText above.
  OnTouch(place, "Jump", [=] { CommUIFunc_JumpToWorldMap(x, y, server); });
}

void PaintHolder(const Page& page, const Holder& holder) {
  Say(page, "HolderTitle", holder.isConqueror ? "LC_MAP_Mon_Gov_Title_11_1" : "LC_MAP_Mon_Gov_Title1");
  Say(page, "Conquest", "LC_MAP_Mon_Gov_Title_11_Anoun");
  Show(page, "Conquest", holder.isConqueror);
  Show(page, "ConquestBack", holder.isConqueror);
  const Node door = UI_GetNode(page, "Door");
  const ImageView portrait = UI_GetImageView(door, "Portrait");
  // Set before the avatar is requested, so that a city without a king shows the empty head instead
  // of the portrait from an earlier paint.
  portrait.loadTexture("ui_icon_headNone.png");
  if (holder.exists)
    CommUIFunc_SetPlayerAvatar(holder.city.presidentid(), holder.city.icon(), holder.city.avatar(), portrait);
  Write(door, "Name", holder.exists ? FullName(holder.city.name(), holder.city.alliance().abbr(), 0) : "");
  UI_GetText(door, "Name").setTextColor(holder.isEnemy ? kWhite : kBrown);
  Show(door, "NameBack", holder.exists);
  UI_GetNode(door, "NameBack").setColor(holder.isEnemy ? kPurple : kWhite);
  OnTouch(door, "Info", [] {
    // Reads the king at the moment of the touch, so the information is about the present one even
    // if the holder has changed since the page was painted.
    const int64_t president = Olympus_Msg_GetOlympusDetail()->simple().presidentid();
    if (president > 0) UserOption_PlayerInfo_Request(president);
  });
  PaintFrame(door, holder);
  PaintLocation(UI_GetNode(page, "Place"), holder);
}

void PaintState(const Node& panel) {
  const CityState state = RoyalCityState();
  UI_GetImageView(panel, "Icon").loadTexture(state.sign);
  Say(panel, "Text", state.text);
  // An end of 0 means that the state has no known end, so the countdown is hidden.
  Show(panel, "TimeLeft", state.end != 0);
  UI_ShowPeriod(panel, 0, state.end);
}

// ---- Buttons

struct Choice {
  // The name of the button's node in the page and the text key of its caption.
  const char *button, *caption;
  bool enabled;
  Action choose;
};

// All four buttons stay visible, and those that can't be used now are disabled. As this is decided
// anew with each paint, a change of the war status takes effect while the page is open.
void PaintChoices(const Page& page, const Holder& holder, int status) {
  constexpr int kSenateForAnnouncements = 6;
  const int server = GetAccountData().GetCurrentViewServerID();
  // Peace means the closed status only. While the war is locked, the announcement and the mail are
  // disabled, but the skills are not, as they are barred only by an open war.
  const bool peace = status == MONUMENT_STAT_CLOSE, atHome = server == GetAccountData().GetHomeServerID();
  for (const Choice& choice :
       {Choice{"Skills", "LC_COMMON_King_Title_Skill", atHome && !holder.isConqueror && status != MONUMENT_STAT_OPEN,
               [] { Olympus_SkillDonate_OpenSkillPage({}); }},
        Choice{"Titles", "LC_TopBattlefield_tittle_type1", !holder.isConqueror,
               [] { Olympus_Msg_ReqForGOVERNMENTInfo(g_Olympus_Job_OpenPage); }},
        Choice{"Announcement", "LC_COMMON_King_Title_Announce", peace && GetSenateBuildLevel() >= kSenateForAnnouncements,
               [server] { Announcement_Ask(server); }},
        Choice{"Mail", "LC_COMMON_King_Title_Mail",
               peace && GetAccountData().GetMyAllianceServerID() > 0 && Olympus_Job_IsSpeaker(),
               Olympus_Job_EventSendServerMail}}) {
    Say(page, choice.button, choice.caption);
    UI_GetButton(page, choice.button).setEnabled(choice.enabled);
    OnTouch(page, choice.button, choice.choose);
  }
}

void PaintImmigration(const Page& page) {
  const Button button = UI_GetButton(page, "Immigration");
  const int64_t end = Olympus_ImmigrantLimitEndTime();
  // Shown to the king alone, and only while the end lies in the future; an end of 0 hides it.
  // Whether the visible button can be pressed is decided separately in the next line.
  button.setVisible(end > GetCurrServerTime() && Olympus_Msg_CheckIsPresident(GetAccountData().GetPlayerUserID()));
  button.setEnabled(Olympus_ImmigrantLimitCanOpen());
  Say(button, "Caption", "LC_COMMON_Immigration_Setup_Title1");
  Show(button, "Red", Olympus_ImmigrantLimitHasRedPoint());
  UI_ShowPeriod(button, 0, end);
  button.addTouchEventListener(Olympus_ImmigrantLimitOpenWithRequest);
}

void Paint() {
  const Page page = UI_GetPageLayerByName(kPage);
  const auto city = Olympus_Msg_GetOlympusDetail();
  // The record is empty once the map shows a kingdom for which none is stored. The page then keeps
  // what it showed before.
  if (!page || !city) return;
  // The local handle above keeps the record alive while the Holder refers to it.
  const Holder holder{city->simple()};
  PaintHolder(page, holder);
  PaintState(UI_GetNode(page, "State"));
  PaintChoices(page, holder, city->status().status());
  PaintImmigration(page);
}
}  // namespace

void Olympus_OpenMenuPage() {
  if (!Olympus_Msg_GetOlympusDetail() || UI_HasPageLayer(kPage)) return;
  const Page page = UI_OpenFullPage(kPage, "LC_OTHER_More_government_title");
  RoyalCity_Changed.on(page, Paint);
  // The event reports later changes only, so the first paint has to be done here.
  Paint();
}

void Olympus_UI_Donation() { Olympus_SkillDonate_OpenPage(); }
void Olympus_UI_CloseOlympusMenuPage() {
  UI_ClosePageLayerByName(kPage);
  UI_ClosePageLayerByName("UI/Olympus_PopMenu");
}
