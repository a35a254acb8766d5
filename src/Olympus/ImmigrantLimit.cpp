/*
 * Shows the limits that the server offers for the power of new players and sends the chosen one.
 * The list received last is kept and the page is painted from it, so it must have arrived before
 * the page opens. Olympus_ImmigrantLimitOpenWithRequest ensures this by leaving the opening to the
 * answer's handler. Touching a choice marks it and enables the confirm button, which sends the key
 * of the choice, not its power.
 */
#include "Olympus/ImmigrantLimit.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Olympus/OlympusMsg.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "protobuf/server3.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_ImmigrantLimit";

struct State {
  Held<protocol::ServerImmigrationPowerList> m_PowerList;
  Wanted m_wanted;
} state;

// A limit of 0 or less means that there is no limit.
std::string LimitText(int64_t power) {
  return power > 0 ? std::to_string(power) : GetGameTextChar("LC_COMMON_Immigration_Unlimited");
}

void Choose(const Page& page, int key) {
  // The key stored in a row identifies its choice. The description and the current limit are in
  // the same list, so a row without a mark has to be skipped.
  for (const Node& row : UI_GetListView(page, "List").getItems())
    if (const Node mark = UI_Find(row, "Mark")) mark.setVisible(row.getIntUserData() == key);
  UI_GetButton(page, "Confirm").setEnabled(true);
  OnTouch(page, "Confirm", [key] { Packet_Number(SERVER_IMMIGRATION_SET_POWER_REQ, key); });
}

void AddChoice(const Page& page, const protocol::PairValueInt64& choice) {
  const Layout row = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, "Choice"));
  row.setIntUserData(choice.key());
  Write(row, "Choose", LimitText(choice.value()));
  // The limit in force is marked at first, although the player hasn't selected anything yet and
  // the confirm button is still disabled.
  Show(row, "Mark", choice.value() == state.m_PowerList->curlimitpower());
  OnTouch(row, "Choose", [page, key = choice.key()] { Choose(page, key); });
}
}  // namespace

int64_t Olympus_ImmigrantLimitEndTime() { return state.m_PowerList ? state.m_PowerList->expiretime() : GetCurrServerTime(); }
bool Olympus_ImmigrantLimitCanOpen() { return state.m_PowerList->isopen() && !Event_HasEventByType(SERVER_EVENT_ZVZ); }
bool Olympus_ImmigrantLimitHasRedPoint() { return state.m_PowerList->isopen() && !state.m_PowerList->isclick(); }

void Olympus_ImmigrantLimitOpenWithRequest() { Request(SERVER_IMMIGRATION_POWER_LIST_REQ, state.m_wanted, kQuietly); }

void Olympus_ImmigrantLimitOpen() {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  UI_CloseOnTouch(page, "Mask");
  Say(page, "Title", "LC_COMMON_Immigration_Setup_Title1");
  Say(page, "Confirm", "LC_COMMON_Ok");
  Olympus_ImmigrantLimitRefresh();
}

// The player can't confirm before selecting a limit.
void Olympus_ImmigrantLimitRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  // Rebuilding the list discards the selection, so the button has to be disabled again.
  UI_GetButton(page, "Confirm").setEnabled(false);
  ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  const Layout description = UI_GetCloneLayout(UI_GetLayout(page, "Description"));
  Say(description, "Text", "LC_COMMON_Immigration_Setup");
  // The text must be set before it is measured. A text 90 high gives a row of 100.
  description.setContentSize(description.getContentSize().width,
                             UI_GetText(description, "Text").GetTextRealSize().height + 10);
  list.pushBackCustomItem(description);
  const Layout current = UI_AddRow(list, UI_GetNode(page, "Current"));
  Say(current, "Label", "LC_COMMON_Immigration_Setup_Title2");
  Write(current, "Limit", std::to_string(state.m_PowerList->curlimitpower()));
  for (const protocol::PairValueInt64& choice : state.m_PowerList->limitpowerlist()) AddChoice(page, choice);
}

void Olympus_PowerListAck(Held<protocol::ServerImmigrationPowerList> limits) {
  state.m_PowerList = limits;
  RoyalCity_Changed();  // refreshes the royal city's page, which has a button for this one
  Olympus_ImmigrantLimitRefresh();
  // A list that nobody is waiting for only refreshes. Answered is checked first, so the wait ends
  // even if the page is already open.
  if (Answered(state.m_wanted) && !UI_HasPageLayer(kPage)) Olympus_ImmigrantLimitOpen();
}
void Olympus_PowerUpdateAck() { Answered(); }

MODULE(Features, ImmigrantLimit) {
  state = {};
  HANDLE(SERVER_IMMIGRATION_POWER_LIST_NTF, Olympus_PowerListAck);
  HANDLE(GS_UPDATE_GS_RELOCATE_POWER, Olympus_PowerUpdateAck);
}
