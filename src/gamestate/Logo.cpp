/*
 * Runs the first screen of the game, from reading the configuration and the stored account to the
 * change to the download state. On entry it requests the emergency announcement and, if no server
 * is selected yet, opens the splash page, where the player signs in or is signed in automatically.
 * These two paths run side by side and meet in gamestate_Update_GameLogo, which goes on only when
 * the announcement is settled and either a server is selected or the sign-in is done. On leaving,
 * the request is ended so that no late answer reaches another state.
 */
#include "gamestate/Logo.h"

#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/Page.h"
#include "UISystem/Description.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Edition.h"
#include "core/Frame.h"
#include "core/GameRecord.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Scene.h"
#include "core/Sound.h"
#include "core/Waiting.h"
#include "gamestate/DataFiles.h"
#include "gamestate/Download.h"
#include "gamestate/Load.h"
#include "gamestate/PlayerSwitches.h"
#include "gamestate/SceneResources.h"
#include "host/Actions.h"
#include "host/Caches.h"
#include "host/Cjson.h"
#include "host/Files.h"
#include "host/GameLogic.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/AccountCentre.h"
#include "login/Connection.h"
#include "login/PlatformLogin.h"
#include "login/Portal.h"
#include "login/PortalRequest.h"
#include "outside/UserOption.h"

using zgame::Cjson;

namespace {
constexpr char kPage[] = "UI/ui_splash", kStartPage[] = "UI/ui_logo";

constexpr Color kAgreementColor{255, 255, 255};
constexpr double kSignInTimeOut = 15;

struct State {
  // Set when the sign-in is done, and reset by gamestate_Update_GameLogo when it requests the next
  // state.
  bool m_goNextState = false;
  // Whether the player may go on, which is not the same as the stored consent: it is also true
  // where no agreement is asked for.
  bool m_bIsPrivacyAgreement = false;
  // Comes with the answer to the announcement request, so it stays empty until then.
  std::string m_agreementContent;
  PortalRequest m_request;  // for the emergency announcement
};
State state;

// Declared early because the request and its retry call each other.
void gamestate_logo_ReqSpecialAnnouce();

// ---- The privacy agreement

bool AsksForAgreement() { return Util_GetPlatform() == zgame::Platform_IOS && g_isOpenAgreement; }

void gamestate_logo_RefreshIsAgreement() {
  // Where AsksForAgreement is false, as on every platform but iOS, the result is true even if no
  // consent is stored.
  state.m_bIsPrivacyAgreement = GameRecord_GetPrivacyAgreementState() || !AsksForAgreement();
}

void gamestate_logo_RefreshAgreementState(const Page& page) {
  Layout agreement = UI_GetLayout(page, "Agreement");
  agreement.setVisible(AsksForAgreement());
  Show(UI_GetLayout(agreement, "CheckBox"), "Mark", state.m_bIsPrivacyAgreement);
}

// Changes the stored consent first, then derives m_bIsPrivacyAgreement from it, and then redraws
// the mark, which shows the derived value.
void ToggleAgreement() {
  GameRecord_SetPrivacyAgreementState(!GameRecord_GetPrivacyAgreementState());
  gamestate_logo_RefreshIsAgreement();
  gamestate_logo_RefreshAgreementState(UI_GetPageLayerByName(kPage));
}

void ShowAgreementLine(const Page& page) {
  const Layout agreement = UI_GetLayout(page, "Agreement");
  const RichText line =
      UI_ShowRichText(UI_GetText(agreement, "Line"), GetGameTextChar("LC_COMMON_Privacy_Policy_Button"), {kAgreementColor});
  Layout box = UI_GetLayout(agreement, "CheckBox");
  // The left edge of the text, converted through world space because the text and the box have
  // different parents.
  const double left = agreement.convertToNodeSpace(line.convertToWorldSpace({0, 0})).x;
  // Puts the right edge of the box at the left edge of the text, whatever the anchor of the box
  // is. With left = 200, a width of 40 and an anchor of 0.5, x becomes 180 and the box reaches
  // from 160 to 200.
  box.setPositionX(left - box.getContentSize().width * (1 - box.getAnchorPoint().x));
  OnTouch(box, "Toggle", ToggleAgreement);
  // The content is read at the touch, not when the page opens, so a text that arrives later is
  // still shown.
  OnTouch(agreement, "Open",
          [] { Util_ShowDescription(GetGameTextChar("LC_ALERT_CommonNoticeTitle"), state.m_agreementContent); });
}

// Returns a button handler that calls `operation` only if the player has accepted the privacy agreement.
zgame::NodeHandler RequireAgreement(void (*operation)()) {
  // The consent is checked at each press, so a button made before the player ticks the box works
  // afterwards.
  return [operation] {
    if (state.m_bIsPrivacyAgreement) return operation();
    Tip("LC_COMMON_Privacy_Policy_Tips");
  };
}

// ---- Signing in

void ShowButtons(const Page& page, bool shown) {
  for (Control button : {"Enter", "ChangeAccount"}) Show(page, button, shown);
}

void CreateGuest() {
  SetAccountInfo(CreatetAnonymousAccountInfo());
  SaveNewPlayer(1);
  g_isNewDevice = true;
}

void SignInWithApple(const AccountInfo& account) {
  // The part after the first colon is passed on: "a:b" gives "b". Without a colon there is only
  // one part, and an empty string is passed.
  const std::vector<std::string> parts = Split(account.account, ':');
  const AppleTokens tokens = GameRecord_GetAppleTokens();
  Login_AppleLogin(false, parts.size() > 1 ? parts[1] : "", tokens.identityToken, tokens.authorizationCode);
}

void WaitForPlatform() {
  // If no response ends the spinner within 15 seconds, the player gets a message and the buttons
  // back, as an automatic login has hidden them. The page is looked up when the wait starts, and
  // may be missing.
  WaitingConnnect_Start(kSignInTimeOut, {.onTimeOut = [page = UI_GetPageLayerByName(kPage)] {
                          MessageBox_CreateOneWithType(MSG_SEP_TYPE_HELPSHIFT, GetGameTextChar("LC_COMMON_Link_failed"),
                                                       GetGameTextChar("LC_COMMON_splash_hint_1_title"),
                                                       GetGameTextChar("LC_COMMON_Ok"));
                          if (page) ShowButtons(page, true);
                        }});
}

// Logs in with the stored account or a new guest account. With the account of a social platform, the game continues after
// the platform's response.
void EnterGame() {
  const AccountInfo account = GetAccountInfo();
  const std::pair<std::string_view, void (*)(const AccountInfo&)> kPlatforms[] = {
      {"googleplus", [](const AccountInfo&) { Login_GoogleLogin(false); }},
      {"facebook", [](const AccountInfo&) { Login_FBLogin(false); }},
      {"twitter", [](const AccountInfo&) { Login_TwitterLogin(false); }},
      {"apple", SignInWithApple},
      {"vk", [](const AccountInfo&) { Login_VKIDLogin(false); }},
  };
  // A match returns before m_goNextState is set, so the game stays here until the platform's
  // response or gamestate_logo_SettleAnnouncement lets it go on.
  for (const auto& [type, signIn] : kPlatforms) {
    if (account.type != type) continue;
    WaitForPlatform();
    return signIn(account);
  }
  // Only a device without an account gets a new guest. An account of a type that isn't in the
  // table continues unchanged.
  if (account.type == "none") CreateGuest();
  state.m_goNextState = true;
}

// ---- The announcement

void gamestate_logo_reconnectAnnouceServer() {
  Login_SelectHttpByLocal(G_SELECET_STATE_RETRY);
  gamestate_logo_ReqSpecialAnnouce();
}

// Requests the announcement again. After too many failures, or after a logout or a failed login, the game continues without
// it.
void RetryOrGiveUp() {
  // The limit itself still allows a retry: if kMostRetries were 3, a count of 3 would ask again
  // and a count of 4 would give up.
  if (g_isChannelSelect || Login_GetRetryTime() > kMostRetries) return gamestate_logo_SettleAnnouncement();
  gamestate_logo_reconnectAnnouceServer();
}

void OnAnnouncement(const zgame::HttpAnswer& answer) {
  // A status other than 200 leaves the reply empty, and so it is handled like a body that can't be
  // parsed: both lead to a retry.
  const Cjson reply = answer.status == 200 ? Cjson::Create(answer.body) : Cjson();
  if (!reply) return RetryOrGiveUp();
  state.m_agreementContent = reply.GetValueStr("privacytxt");
  gamestate_SetAnnouceStr(reply.GetValueStr("emergencybulletin"));
  gamestate_SetAnnouceTranslateStr(reply.GetValueStr("emergencytranslatebulletin"));
  // Without an open announcement there is nothing for the player to close, so it is settled at
  // once. Otherwise g_isAnnouceClosed stays false and holds the game in this state while the
  // announcement is shown.
  if (reply.GetValueInt("isopen") <= 0) return gamestate_logo_SettleAnnouncement();
  gamestate_showSpecialAnnouncementPage();
}

void gamestate_logo_ReqSpecialAnnouce() {
  // Once the announcement is settled, a further request could only show it again.
  if (g_isAnnouceClosed) return;
  Cjson body = Cjson::Create();
  body.SetValueInt("language", gamestate_getServerLangInt(userOption_Language_GetLanguage()));
  state.m_request.Post("GetEmergencyAnnonce", body, OnAnnouncement, RetryOrGiveUp);
}

// ---- The splash page

void LoadTexts() { ExplainBrokenFile(LoadText(userOption_Language_GetLanguage()), LoadTexts); }

// Only a stored "0" switches a setting off.
bool IsOn(std::string_view key) { return GetGameRecordConf(key) != "0"; }

void AddLogo(const Page& page, Control panel, std::string_view file) {
  zgame::Particle logo = GetParticleManager().CreateParticleEffect(file, true);
  UI_GetLayout(page, panel).addChild(logo);
  logo.Play();
}

void Decorate(const Page& page) {
  if (!Util_IsBanShuVersion()) AddLogo(page, "FirstLogo", "UI_logo.bin");
  AddLogo(page, "SecondLogo", "UI_logo_2.bin");
  Text animated = UI_GetText(page, "TapToStart");
  animated.setString(GetGameTextChar("LC_OTHER_Acc_button2"));
  zgame::ActionTimeline timeline = zgame::ActionTimeline::create(kPage);
  // The timeline comes from the page's file but runs on this text alone, looping from frame 0.
  animated.runAction(timeline);
  timeline.gotoFrameAndPlay(0, true);
  Write(page, "Version", "Version: " + zgame::CZGUtils::GetVersionCode() + "  Local: " + Login_GetLoginLocal());
}

void gamestate_LogoOpen() {
  const bool hasAccount = GetAccountInfo().type != "none";
  Util_SetMusicEnable(IsOn(RecordKey::MusicEnable));
  Util_SetSoundEffectEnable(IsOn(RecordKey::SoundEffEnable));
  Util_SetTaskRedBarEnable(IsOn(RecordKey::TaskRedEnable));
  UI_ClosePageLayerByName(kStartPage);
  zgame::RemoveSpriteFrames("packedgfx/ui_Logo.plist");

  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (!page) return;
  page.addSubFlag(EUIWidgetFlag_NotCloseAnyWay);  // a late response may close all pages, but this one is needed to log in
  // Without an account, a consent left in the record doesn't count for the new player. It is reset
  // before the next line reads it.
  if (!hasAccount) GameRecord_SetPrivacyAgreementState(false);
  gamestate_logo_RefreshIsAgreement();
  ShowAgreementLine(page);
  UI_SetButton(page, "Enter", "EnterCaption", "LC_MAP_Ui_button19", RequireAgreement(EnterGame));
  UI_SetButton(page, "ChangeAccount", "ChangeAccountCaption", "LC_OTHER_Acc_Button16",
               RequireAgreement(Login_ChannelMainSelect));
  Decorate(page);

  // After a logout or a return to the choice of account, the player must press a button, since an
  // automatic login would lead straight back into the old account.
  const bool waits = g_isChannelSelect || GetGameRecordConf(RecordKey::loggedOut) == "1";
  if (hasAccount && !waits && state.m_bIsPrivacyAgreement) {
    // Set before EnterGame, because gamestate_logo_SettleAnnouncement uses it to decide whether to
    // stop waiting for the platform.
    g_isAutoLogin = true;
    EnterGame();
    ShowButtons(page, false);
  }
  // Comes after all changes to the consent, so that the mark shows the final state.
  gamestate_logo_RefreshAgreementState(page);
}
// Reads the stored account and opens the splash page, unless the player has already chosen a role. If the account can't be
// read, the player can only retry: a new account would replace it.
void BeginLogin() {
  if (!LoadGameRecord()) {
    const std::string problem = PlainText(zgame::CZGUtils::GetFileProblem());
    return MessageBox_CreateOne(GameTextStringReplace(GetGameTextChar("LC_ALERT_UnreadableRecord"), problem, 1),
                                GetGameTextChar("LC_POPBOX_Titile_Notice"), GetGameTextChar("LC_COMMON_Retry"), BeginLogin);
  }
  // The count must start at zero before the request below, as RetryOrGiveUp compares it with the
  // limit.
  Login_RestRetryTime();
  Login_SelectHttpByLocal(G_SELECET_STATE_FIRSTENTER);
  gamestate_logo_RefreshIsAgreement();
  gamestate_logo_ReqSpecialAnnouce();
  // With a server already selected, no sign-in is needed: gamestate_Update_GameLogo goes on as
  // soon as the announcement is settled.
  if (GetSelectServerID() > 0) return UI_ClosePageLayerByName(kStartPage);
  gamestate_LogoOpen();
  Util_PlayMusic("BGM_splash.mp3", true);
}
}  // namespace

bool g_isNewDevice = false;
bool g_isAnnouceClosed = false;
bool g_isAutoLogin = false;
bool g_isOpenAgreement = true;

void gamestate_Start_GameLogo() { GetGameLogicManager().SetNextState(enGameState_Logo); }

void gamestate_logo_Enter() {
  GetGameLogicManager().LoadGameConfig();
  Login_InitConnectParam();
  // The texts come before BeginLogin, whose dialogs and buttons use them.
  LoadTexts();
  GetParticleManager().LoadParticleRes();
  zgame::CTexturePoolManager::GetInstance().addItemToPool(enPoolCategoryTexture, "packparticle.png",
                                                          enTexturePoolDefaultConstant, true);
  LoadUserProgramShaders();
  BeginLogin();
}

void gamestate_Update_GameLogo() {
  if (g_currentLoadingType == LOADING_LOGOUT) return;  // a logout was requested in this state: wait for its load
  // With no server selected and m_goNextState false, the game waits even if the announcement is
  // settled. With server 5 selected, only the announcement counts.
  if ((GetSelectServerID() <= 0 && !state.m_goNextState) || !g_isAnnouceClosed) return;
  // Both flags are reset so that the next visit to this state waits for a new sign-in and a new
  // announcement.
  state.m_goNextState = g_isAnnouceClosed = false;
  GetGameLogicManager().SetNextState(enGameState_Download);
}

void gamestate_logo_Leave() {
  state.m_request.End();  // a late response must not affect the next game states
  ClearAllParticles();
  UI_ClosePageLayerByName(kPage);
  // The mark of a logout has kept gamestate_LogoOpen from logging in automatically. The record is
  // saved only if the mark was set.
  if (GetGameRecordConf(RecordKey::loggedOut) != "1") return;
  SetGameRecordConf(RecordKey::loggedOut, "");  // the player is logging in again
  SaveGameRecord();
}

void gamestate_LogoShowBtn() {
  // The player decides from here on, so a later gamestate_logo_SettleAnnouncement must not
  // continue the automatic login.
  g_isAutoLogin = false;
  if (const Page page = UI_GetPageLayerByName(kPage)) ShowButtons(page, true);
}

// Reports that the sign-in is done. The change of state still waits for the announcement.
void gamestate_logo_OnEnter() {
  g_isAutoLogin = false;
  state.m_goNextState = true;
}

// Lets the game continue after the announcement. An automatic login then doesn't wait for the social platform any longer,
// unless the stored account has no password.
void gamestate_logo_SettleAnnouncement() {
  g_isAnnouceClosed = true;
  // In the other cases only the announcement is settled, and m_goNextState must still come from
  // the sign-in.
  if (g_isAutoLogin && !GetAccountInfo().password.empty()) gamestate_logo_OnEnter();
}

MODULE(States, Logo) {
  Frame_InStates({enGameState_Logo}, FramePlace::State, gamestate_Update_GameLogo);
  // Ended before the state is replaced, so that an answer to the old request can't write into the
  // new state.
  state.m_request.End();
  state = {};
  g_isNewDevice = g_isAnnouceClosed = g_isAutoLogin = false;
  g_isOpenAgreement = true;
}
