/*
 * Lets the player pick a god and waits for the server to accept it. OpenSelectGod fills the page,
 * the arrows change the viewed god, and OK sends that god as a request. OnChoice handles the
 * response and, on success, calls Cinematic_SelectGod_Recv, which closes the page and sets the
 * flag that WaitingSelectGod polls. The viewed god, the requested god and the flag share one
 * state, so a command that runs later sees what a button did earlier. The status map decides which
 * god is marked as recommended and which one the arrows skip.
 */
#include "Cinematic/GodSelection.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/God.h"
#include "UISystem/Effect.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Analytics.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "outside/UserOption.h"
#include "protobuf/hero.pb.h"
#include "protobuf/login.pb.h"

std::map<int, int> g_godStateListInGodSelPage;
const std::map<int, std::string> g_GodParName = {
    {enGodApollo, "UI_God_Apollo.bin"}, {enGodAres, "UI_God_Ares.bin"}, {enGodAthena, "UI_God_Athena.bin"}};
const std::map<int, int> g_TabGodBGPanel = {{enGodApollo, 701}, {enGodAres, 702}, {enGodAthena, 703}};

namespace {
constexpr char kPage[] = "UI/UserOption_Faith";
constexpr int kPointer = 194250;

struct State {
  int m_CurrViewGodID = 0;
  int m_chosen = 0;  // the god in the last request from this page, until the response; 0: none
  bool m_bIsSelectSuc = false;
  Wanted m_wanted;
} state;

// A god that is missing from the map matches no status. Uses find because operator[] would add an
// entry.
bool Is(int god, int status) {
  const auto known = g_godStateListInGodSelPage.find(god);
  return known != g_godStateListInGodSelPage.end() && known->second == status;
}

// Goes round in both directions, for IDs that follow each other from APOLLO_ID. Adding enGodCount
// keeps the left side of % from going negative: with a count of 3, one step back from the first
// god gives (0 - 1 + 3) % 3 = 2, the last god.
int Neighbour(int god, int step) { return (god - APOLLO_ID + step + enGodCount) % enGodCount + APOLLO_ID; }

// Shows the next or the previous god, but skips the most powerful one.
void Turn(int step) {
  state.m_CurrViewGodID = Neighbour(state.m_CurrViewGodID, step);
  // Goes one god further in the same direction and doesn't check again, so a turn skips one god at
  // most.
  if (Is(state.m_CurrViewGodID, GOD_STATUS_MAXPOER)) state.m_CurrViewGodID = Neighbour(state.m_CurrViewGodID, step);
  Cinematic_RefreshSelectGodPage();
}

// A recommended status wins, then the god that was viewed last, which outlives the page. The
// account's recommendation counts only if nothing was viewed yet. It needs a background panel,
// because the refresh draws nothing for a god without one.
int FirstInView() {
  for (int god = APOLLO_ID; god <= ATHENA_ID; ++god)
    if (Is(god, GOD_STATUS_RECOMMEND)) return god;
  if (state.m_CurrViewGodID) return state.m_CurrViewGodID;
  const int recommended = GetAccountData().GetIntParam(Account::RecommendID);
  return g_TabGodBGPanel.contains(recommended) ? recommended : APOLLO_ID;
}

void Choose() {
  UI_ClosePageLayerByName("UI/ui_guide_Focus");
  protocol::FaithInfoReq request;
  // Kept apart from the viewed god, so the tip in OnChoice names the requested god even if the
  // view has changed by then.
  request.set_id(state.m_chosen = state.m_CurrViewGodID);
  Request(SET_FAITH_REQ, request, state.m_wanted);
}

// After a refusal, the player can choose again. There is one exception: if the response to a new player's first choice was
// lost, the city already has its god, and the server refuses every other choice. Then the opening continues. Later, players
// can change their god here or on an external page.
bool OnChoice(const protocol::CommonAckInfo& answer) {
  // Only a success can end here, with the page and m_chosen untouched. A refusal goes on to the
  // checks below.
  if (!Answered(state.m_wanted) && answer.code() == 0) return true;
  // Cleared before the refusal check, so a refused god can't turn up in a later tip.
  const int chosen = std::exchange(state.m_chosen, 0);
  const bool isChange = GameLogic_IsEnterGame(), hasGod = !isChange && GetAccountData().GetIntParam(Account::GodID) > 0;
  if (answer.code() != 0 && !hasGod) return false;
  Cinematic_SelectGod_Recv();
  if (chosen && isChange)
    Tip("LC_COMMON_Geekgod_chosen", {GetGameTextChar("LC_COMMON_Geekgod_name_" + std::to_string(chosen))});
  return true;
}
}  // namespace

void Cinematic_RefreshSelectGodPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const int god = state.m_CurrViewGodID;
  // The check for a panel also protects the at() below, since both tables have the same keys.
  if (!page || !g_TabGodBGPanel.contains(god)) return;
  const Node effect = UI_GetNode(page, "Effect");
  // Lasting effects would otherwise pile up with each turn.
  effect.removeAllChildren();
  UI_LastingEffect(effect, g_GodParName.at(god));
  for (const auto& [id, background] : g_TabGodBGPanel) Show(page, background, id == god);
  const std::string number = std::to_string(god);
  Say(page, "Name", "LC_COMMON_Geekgod_name_" + number);
  UI_GetImageView(page, "Card").loadTexture("ui_godcard_" + number + ".png");
  Say(page, "Description", "LC_TUT_God_" + number);
  Say(page, "Caption", "LC_COMMON_Ok");
  Show(page, "Ok");
  OnTouch(page, "Ok", Choose);
  const bool recommended = Is(god, GOD_STATUS_RECOMMEND);
  Show(page, "Chest", recommended);
  Show(page, "Recommended", recommended);
  Say(page, "Recommended", "LC_TUT_Newguide_Weakside");
}

void Cinematic_SelectGod_Recv() {
  UI_ClosePageLayerByName(kPage);
  // WaitingSelectGod needs this flag as well as the closed page. Closing the page alone doesn't
  // end the wait.
  state.m_bIsSelectSuc = true;
  Util_MissionOnCompleted("selectGod");
}

namespace cinematic {

bool OpenSelectGod::Run() const {
  if (!isGameState) {
    Util_MissionOnBegin("selectGod");
    // Without this, a success from an earlier choice would end the next wait as soon as the page
    // closes.
    state.m_bIsSelectSuc = false;
  }
  const Page page = UI_OpenFullPage(kPage);
  if (!page) return false;
  zgame::PlayTimeline(page, true);
  Show(page, "Change", false);
  Show(page, "Main");
  Show(page, "Close", isGameState);
  if (const Node figure = UserOption_FaithCreateSpritInstance()) UI_GetNode(page, "Figure").addChild(figure);
  for (const char* wall : {"Wall1", "Wall2", "Wall3"}) UI_GetImageView(page, wall).loadTexture("FlyCutter_wall.png");
  OnTouch(page, "Previous", [] { Turn(-1); });
  OnTouch(page, "Next", [] { Turn(1); });
  // Must come before the refresh, which draws whatever god is set here.
  state.m_CurrViewGodID = FirstInView();
  Cinematic_RefreshSelectGodPage();
  return true;
}

bool WaitingSelectGod::Run() const {
  if (UI_HasPageLayer(kPage)) Cinematic_TakeYourTime();
  return !UI_HasPageLayer(kPage) && state.m_bIsSelectSuc;
}

bool ShowSelectParticle::Run() const {
  const Page page = UI_GetPageLayerByName(kPage);
  // Without the page there is nothing to highlight, so the command counts as done.
  if (!page) return true;
  const Node button = UI_GetNode(page, "Ok");
  button.setVisible(true);
  // The tag shows that the highlight is already there, so running the command again adds no second
  // one.
  if (button.findByTag(kPointer)) return true;
  zgame::Particle pointer = GetParticleManager().CreateParticleEffect("UI_yindaoquan.bin", true);
  button.addChild(pointer, 999, kPointer);
  const zgame::Size size = button.getContentSize();
  // Relative to the button: a size of 200 by 80 gives the middle at (100, 40).
  pointer.setPosition(size.width / 2, size.height / 2);
  pointer.Play();
  return true;
}

}  // namespace cinematic

MODULE(Features, GodSelection) {
  using namespace cinematic;
  // Also forgets the god viewed last, so FirstInView starts from the recommendations again.
  state = {};
  g_godStateListInGodSelPage = {
      {enGodApollo, GOD_STATUS_NORMAL}, {enGodAres, GOD_STATUS_NORMAL}, {enGodAthena, GOD_STATUS_NORMAL}};
  SCRIPT_COMMAND(OpenSelectGod);
  SCRIPT_COMMAND(WaitingSelectGod);
  SCRIPT_COMMAND(ShowSelectParticle);
  Ack_On(SET_FAITH_REQ, OnChoice);
  Await_Outside(SET_FAITH_REQ, state.m_wanted);
}
