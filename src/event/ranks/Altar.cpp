/*
 * Runs two pages: one for the event, with the player's own contribution and a search for an altar,
 * and one for a single altar, with its total and a way to send resources. The event page draws
 * from the held reply. The altar page is built directly from the map's message, and nothing of it
 * is kept in the state. Its list of effects is filled by a separate function that finds the page
 * by name, so the page must exist before that call.
 */
#include "event/ranks/Altar.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Monster.h"
#include "SceneMap/map/WorldMapJump.h"
#include "SceneMap/tile/MonsterPages.h"
#include "UISystem/ItemRow.h"
#include "UISystem/MarchTime.h"
#include "UISystem/Period.h"
#include "UISystem/ResourceLooks.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "outside/ResourceTransport.h"
#include "protobuf/event3.pb.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_AltarAlive", kAltar[] = "UI/Event_AltarPop";
constexpr int kType = SOLO_EVENT_MAP_BUILDING;

struct State {
  Held<protocol::AltarEventInfo> m_altar;
  Wanted m_findRequest;
} state;

// Shared by the module's registration, the opening request and the timer on the page, so all three
// send the same request.
const EventAsk AskAltar = AskFor(ALTAR_Of_GOD_REBEL_EVENT_REQ, ALTAR_Of_GOD_REBEL_EVENT_ACK);

void Paint(const EventPage& page) {
  const protocol::AltarEventInfo& altar = *state.m_altar;
  if (const EventRecord event = page.event())  // the altar's state can change when the event begins or ends
    Event_ShowTime(UI_GetNode(page, "Time"), Event_Times(*event), [] { AskAltar.send(kType); });
  const bool exists = altar.isaltaralive() == 1;
  Say(page, "Title", "LC_EVENT_AltarOfGod_text1");
  Say(page, "Name", "LC_EVENT_AltarOfGod_text2");
  Say(page, "Tips", "LC_EVENT_EVENT_title_tips");
  Say(page, "Go", "LC_EVENT_EVENT_Monster_siege_12");
  // The player's amount is capped at the requirement: 700 brought of 500 needed is shown as 500 of
  // 500.
  Say(page, "Brought", "LC_EVENT_AltarOfGod_text6",
      {Short(std::min(altar.mineresnum(), altar.needresnum())), Short(altar.needresnum())});
  UI_GetListView(page, "List").removeAllItems();
  AddText(page, "List", "Body", GetGameTextChar("LC_EVENT_AltarOfGod_text5"));
  UI_ShowPeriod(UI_GetNode(page, "Altar"), 0, altar.endtimestampms());
  Say(page, "State", exists ? "LC_EVENT_AltarOfGod_text4" : "LC_EVENT_AltarOfGod_text3");
  // The search makes sense only while an altar exists, so the same flag sets both the state text
  // and the button.
  UI_GetButton(page, "Go").setEnabled(exists);
  OnTouch(page, "Go", [] { Request(ALTAR_Of_GOD_REBEL_FIND_REQ, state.m_findRequest); });
  UI_ShowFirstItems(page, altar.awarditemlist(), GetGameTextChar("LC_COMMON_Bonus"));
  Show(page, "Done", altar.isgetaward() == 1);
}

std::string Percentage(double percent) { return ToText(percent) + "%%"; }
}  // namespace

void Event_AltarAliveOpenReq() { Event_Ask(kType, {AskAltar}, Event_AltarAliveOpen); }
void Event_ALTAR_Of_GOD_REBEL_EVENT_ACK(const protocol::AltarEventInfo& altar) {
  // The handler receives a plain reference, so the message is wrapped in a Held for the repaints
  // that come later.
  state.m_altar = Held<protocol::AltarEventInfo>(altar);
  Event_Came(kType, ALTAR_Of_GOD_REBEL_EVENT_ACK);
}
void Event_AltarAliveOpen() { EventPage_Open(kType); }
void Event_SearchAltarAck(const protocol::SearchPersianCampAck& found) {
  // Protobuf returns default values for an unset position instead of failing, so without has_pos
  // the map would jump to a meaningless place.
  if (Answered(state.m_findRequest) && found.has_pos()) CommUIFunc_JumpToWorldMap(found.pos().xpos(), found.pos().ypos());
}

// ---- The altar itself

void AltarOfGod_Open(const protocol::RebelTileDetail& rebel) {
  // Reading this before the check of has_altarinfo is allowed, because protobuf returns a default
  // message for an unset one. Nothing is shown until the check has passed.
  const protocol::AltarDetail& altar = rebel.altarinfo();
  const int kind = rebel.stat(), resource = altar.restype(), x = altar.pos().xpos(), y = altar.pos().ypos();
  // Only two kinds of rebel tile are altars. Any other kind, or a tile without altar data, opens
  // nothing.
  if ((kind != MAP_LAND_REBEL && kind != MAP_LIFE_REBEL) || !rebel.has_altarinfo()) return;
  const bool complete = altar.sendresnum() >= altar.needrestotal();
  // The bar gets the exact value and the text two decimals: 1 of 3 is written as 33.33%.
  const double filled = Percent(altar.sendresnum(), altar.needrestotal());
  // The prefix is joined with "debuff" or "buff" further down, which gives names such as
  // "AltarOfGod_Monster_buff". Both constants must exist for each kind.
  const std::string constant = kind == MAP_LAND_REBEL ? "AltarOfGod_Resources_" : "AltarOfGod_Monster_";
  const Page page = UI_OpenPage(kAltar, "LC_EVENT_AltarOfGod_text1");
  UI_GetLoadingBar(page, "Filled").setPercent(filled);
  Write(page, "FilledText", ToText(GetPreciseDecimal(filled, 2)) + "%");
  Say(page, "OwnTitle", "LC_EVENT_Active_Transport_1");
  Write(page, "Own", std::to_string(altar.minesendresnum()));
  UI_GetImageView(page, "Resource").loadTexture(CommUIFunc_GetSmallIconByResType(resource));
  Write(page, "Need",
        GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_AltarOfGod_text10"), {Short(altar.needrestotal())}) +
            GetGameTextChar(CommUIFunc_GetNameByResType(resource)));
  UI_ShowPeriod(page, 0, altar.endtimestampms());
  // The constants are in hundredths of a percent, so 1250 means 12.5. Dividing by 100.0 rather
  // than 100 keeps the fraction. The page was created above, as this call needs it.
  AltarOfGod_RefreshBuff(complete, GetConstInt(constant + "debuff") / 100.0, GetConstInt(constant + "buff") / 100.0, kind);
  // A complete altar takes no more resources, so the whole sending panel is hidden.
  Show(page, "Sending", !complete);
  Write(page, "Arrival", GetGameTextChar("LC_COMMON_Time_Until_Reach") + GetFormatTimeString(ResourcesArriveIn(x, y)));
  Say(page, "Send", "LC_BUILD_Library_talent_product_11");
  // Captures plain copies, including the tile's ID, because the message belongs to the caller and
  // may be gone when the player taps.
  OnTouch(page, "Send", [=, id = rebel.cfgid()] {
    UI_ClosePageLayerByName(kAltar);
    ResourceTransportOpenPageForEventTransport(id, GetGameTextChar("LC_EVENT_AltarOfGod_text1"),
                                               std::string(CommUIFunc_GetSmallIconByResType(resource)),
                                               ResourcesBut(resource), x, y, true);
  });
}

void AltarOfGod_RefreshBuff(bool complete, double curse, double blessing, int kind) {
  const Page page = UI_GetPageLayerByName(kAltar);
  // The page may have been closed in the meantime; then there is nothing to update.
  if (!page) return;
  const bool land = kind == MAP_LAND_REBEL;
  const int radius = GetConstInt("AltarOfGod_Resources_Radius");
  const std::string cursed = GameTextStringReplaceTab(
      GetGameTextChar(land ? "LC_EVENT_AltarOfGod_text14" : "LC_EVENT_AltarOfGod_text17"), {radius, Percentage(curse)});
  const std::string blessed = GameTextStringReplaceTab(
      GetGameTextChar(land ? "LC_EVENT_AltarOfGod_text16" : "LC_EVENT_AltarOfGod_text18"), {radius, Percentage(blessing)});
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  // Adds a heading and then its text. Both are appended to the list, so the order of the calls is
  // the order on the page.
  const auto add = [&](std::string_view heading, std::string_view text) {
    Say(UI_AddRow(list, UI_GetNode(page, "Section")), "Text", heading);
    AddText(page, "List", "Body", text);
  };
  // A complete altar shows only its blessing. Otherwise the current curse comes first, followed by
  // the blessing that completion would bring.
  if (complete) return add("LC_EVENT_AltarOfGod_text9", blessed);
  add("LC_EVENT_AltarOfGod_text13", cursed);
  add("LC_EVENT_AltarOfGod_text15", blessed);
}

void WorldMapMsg_OpenAltarRebelPage(const protocol::RebelTileDetail& altar) {
  Answered();
  AltarOfGod_Open(altar);
}

MODULE(Events, Altar) {
  state = {};
  Event_Is({kType}, {.asks = {AskAltar}, .page = kPage, .paint = Paint});
  HANDLE(ALTAR_Of_GOD_REBEL_EVENT_ACK, Event_ALTAR_Of_GOD_REBEL_EVENT_ACK);
  HANDLE(ALTAR_Of_GOD_REBEL_FIND_ACK, Event_SearchAltarAck);
}
