/*
 * Shows the bonds of a titan in a page with two tabs, each with the members and level bonuses of
 * one bond. A request leads to a response, which replaces the stored bonds and opens the page;
 * from then on, opening, changing tabs and refreshing work on that stored copy. Tabs count from 1
 * and the bond list from 0.
 */
#include "Titan/Bonds.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Titan/Detail.h"
#include "UISystem/Attribute.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/MessageBox.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/ListContents.h"
#include "protobuf/titan3.pb.h"

using protocol::Bond;

namespace {
constexpr char kPage[] = "UI/Titan_Ties";
constexpr int kFewest = 2, kMost = 5;  // the number of members in a bond

struct State {
  Held<protocol::HeroBondInfo> m_bonds;
  int m_tab = 1;
  Wanted m_bondsRequest;
} state;

zgame::DataRow RowOf(const Bond& bond) { return GetGameData(DataFileTitanCollect, bond.bondid()); }

void ShowMember(const Node& cell, const protocol::BondHero& member) {
  Util_SetIconInWidget(UI_GetNode(cell, "Icon"), GetGameData(DataFileTitanBase, member.heroid()).GetChar("Titan_Icon"),
                       member.quality(), 0, !member.own());
  UI_SetGray(UI_GetNode(cell, "Link"), !member.own());
  // Captures only the ID, because the member belongs to the stored bonds, which the next response
  // replaces.
  OnTouch(cell, "Member", [id = member.heroid()] {
    Titan_Ties_ClosePage();
    Titan_OpenDetailPageByID(id);
  });
}

// Congratulates the player on a new bond. Marks the bond, so that a refresh doesn't repeat the message.
void Congratulate(Bond& bond) {
  if (bond.isactivation() || bond.level() <= 0) return;
  bond.set_isactivation(true);
  MessageBox_CreateOne(GetGameTextChar("LC_COMMON_Bond_Congratulate") + GetGameTextChar(RowOf(bond).GetChar("Name")),
                       GetGameTextChar("LC_POPBOX_Titile_Notice"), GetGameTextChar("LC_COMMON_Ok"));
}

void ChooseTab(int tab) {
  // A tab without a bond can't be chosen: with one bond, touching tab 2 does nothing.
  if (tab == state.m_tab || tab > state.m_bonds->bondlist_size()) return;
  state.m_tab = tab;
  Titan_Ties_RefreshPageByBond();
}

void Titan_Ties_BondInfoAck(Held<protocol::HeroBondInfo> bonds) {
  state.m_bonds = std::move(bonds);
  // Answered comes first, so the request is settled even if the page is already open. Bonds that
  // arrive without a request while the page is closed are only stored.
  if (Answered(state.m_bondsRequest) || UI_HasPageLayer(kPage)) Titan_Ties_OpenPage();
}
}  // namespace

void Titan_Ties_Ask(int titanId) {
  protocol::HeroIdInfo request;
  request.set_heroid(titanId);
  Request(TITAN_BOND_INFO_REQ, request, state.m_bondsRequest, kQuietly);
}

void Titan_Ties_OpenPage() {
  if (state.m_bonds->bondlist().empty()) return;
  // A new response may hold fewer bonds: tab 2 becomes 1 if only one bond is left.
  state.m_tab = std::min(state.m_tab, state.m_bonds->bondlist_size());
  const Page page = UI_OpenAnew(kPage);
  UI_SetCloseListener(page, [] { state.m_tab = 1; });
  UI_GetImageView(page, "Back").loadTexture("BG_Peak_1.png");
  Say(page, "PageTitle", "LC_EVENT_Titan_bonus_effect");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Titan_bonus_effect", "LC_EVENT_Titan_bonus_effect_D");
  for (int tab = 1; tab <= 2; ++tab) {
    const bool known = tab <= state.m_bonds->bondlist_size();
    Say(page, "Tab" + std::to_string(tab),
        known ? RowOf(state.m_bonds->bondlist(tab - 1)).GetChar("Name") : "LC_COMMON_Bond_Closed");
    OnTouch(page, "Tab" + std::to_string(tab), [=] { ChooseTab(tab); });
  }
  Titan_Ties_RefreshPageByBond();
}

void Titan_Ties_RefreshPageByBond() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page || state.m_tab > state.m_bonds->bondlist_size()) return;
  // Refers to the stored bond, not a copy, because Congratulate marks it. A mark on a copy would
  // be lost and the message would return at each refresh.
  Bond& bond = *state.m_bonds.edit().mutable_bondlist(state.m_tab - 1);
  const int members = bond.herolist_size();
  for (int tab = 1; tab <= 2; ++tab) Show(page, "TabMark" + std::to_string(tab), tab == state.m_tab);
  for (int count = kFewest; count <= kMost; ++count) Show(page, "Panel_hero" + std::to_string(count), count == members);
  // Panels exist for 2 to 5 members. For other sizes the loop above has hidden them all, and there
  // is nothing to fill.
  if (members < kFewest || members > kMost) return;
  const Node panel = UI_GetNode(page, "Panel_hero" + std::to_string(members));
  for (int i = 1; i <= members; ++i) ShowMember(UI_GetNode(panel, "Member" + std::to_string(i)), bond.herolist(i - 1));
  UI_SetGray(UI_GetNode(panel, "Emblem"), bond.level() <= 0);
  // The tab identifies the contents, so refreshing the same tab counts as unchanged and keeps the
  // scroll position.
  SetContents(UI_GetListView(page, "Levels"), {state.m_tab});
  UI_ShowBondLevels(page, bond.levelbufflist(), bond.level(), RowOf(bond));
  Congratulate(bond);
}

void Titan_Ties_ClosePage() { UI_ClosePageLayerByName(kPage); }

MODULE(Features, TitanBonds) {
  state = {};
  HANDLE(TITAN_BOND_INFO_ACK, Titan_Ties_BondInfoAck);
}
