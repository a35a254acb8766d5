#include "event/quests/WelcomeBackOffer.h"

#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/quests/WelcomeBack.h"
#include "login/AccountCentre.h"
#include "protobuf/event3.pb.h"
#include "protobuf/login.pb.h"

namespace {
constexpr char kPage[] = "UI/Ui_WelcomeBackPop";

struct State {
  Held<protocol::ReturnWelcome> m_offer;
  int m_server = 0;        // the new kingdom, if the player has chosen it
  int m_staySchedule = 0;  // accepts the choice to stay after one second, unless the server has refused it by then
  Wanted m_stayRequest;
  bool m_hasChosen = false;
} state;

// Sends the choice to stay. The server only responds if it refuses, so the choice counts after one second. If a refusal
// arrives later, the player is asked again at the next visit to the city.
void Stay() {
  Request(RETURN_EVENT_SELECT_NOW_REQ, state.m_stayRequest);
  RemoveSchedule(state.m_staySchedule);
  state.m_staySchedule = AddSchedule(
      [] {
        if (!Answered(state.m_stayRequest)) return;
        state.m_hasChosen = true;
        UI_ClosePageLayerByName(kPage);
        Event_WelcomeBackMainOpenReq();
      },
      1, 0);
}
bool StayRefused(const protocol::CommonAckInfo& answer) {
  if (answer.code() > 0) state.m_hasChosen = false;
  return false;
}

// The offer stays open below the account center, so that a player who goes back can choose again.
void Leave() {
  state.m_server = state.m_offer->latestserver();
  Login_AccountCenterOpen();
}
}  // namespace

int Event_WelcomeBackRecomandServer() { return Event_WelcomeBackNeedChoose() ? state.m_server : 0; }
bool Event_WelcomeBackNeedChoose() {
  const int64_t now = GetCurrServerTime();
  return !state.m_hasChosen && state.m_offer && state.m_offer->starttime() < now && now < state.m_offer->endtime();
}

void Event_WelcomeBackOpen() {
  const Page page = UI_CreatePageLayerByFileName(kPage);
  Say(page, "Title", "LC_EVENT_Reflux_title");
  Say(page, "Text", "LC_EVENT_Reflux_dse");
  const auto show = [&](Control panel, std::string_view portrait, std::string_view title, std::string_view text, Action go) {
    const Node choice = UI_GetNode(page, panel);
    UI_GetImageView(choice, "Portrait").loadTexture(portrait);
    Say(choice, "Title", title);
    Say(choice, "Text", text);
    Say(choice, "Go", "LC_COMMON_Position");
    OnTouch(choice, "Go", std::move(go));
  };
  show("Stay", "generalFightUI/HeroHalfAvatar_Helen.png", "LC_EVENT_Reflux_title1", "LC_EVENT_Reflux_dse1", Stay);
  show("Leave", "generalFightUI/HeroHalfAvatar_Cassandra.png", "LC_EVENT_Reflux_title2", "LC_EVENT_Reflux_dse2", Leave);
}

void Event_WelcomeBackNtf(Held<protocol::ReturnWelcome> offer) {
  state.m_offer = offer;
  state.m_hasChosen = false;
}

MODULE(Events, WelcomeBackOffer) {
  RemoveSchedule(state.m_staySchedule);
  state = {};
  HANDLE(RETURN_EVENT_WELCOME_NTF, Event_WelcomeBackNtf);
  Ack_On(RETURN_EVENT_SELECT_NOW_REQ, StayRefused);
}
