/*
 * Lets players read a server's announcement, and lets those who may speak for the server change it
 * or send a mail to the server. The text in state comes from the server's notification, whose type
 * decides what happens next: a confirmation, an opened page or a floating message in the chat. The
 * reading page is painted from state, including the switch between the original and its
 * translation. The writing pages only send requests; the handlers at the end deal with the
 * answers.
 */
#include "Olympus/Announcement.h"

#include "Enum/Chat.h"
#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "Olympus/OlympusMsg.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/Tips.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "chat/Translation.h"
#include "core/AccountData.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "login/Connection.h"
#include "outside/Chat.h"
#include "outside/Union.h"
#include "protobuf/login.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr char kRead[] = "UI/Olympus_Announce", kWrite[] = "UI/union_change_notice", kMail[] = "UI/union_mail";

struct State {
  std::string m_text, m_translated;  // the translation is empty until it is received
  bool m_showsTranslation = false;
  bool m_shownInChat = false;
  Wanted m_noteRequest, m_changeRequest, m_mailRequest;
} state;

// Shows the length of the text in characters, followed by the limit, such as " / 2000".
void ShowLength(const Node& parent, std::string_view limit) {
  const std::string& text = UI_GetTextField(parent, "Text").getString();
  // In UTF-8, each byte after the first of a character has the form 10xxxxxx, and these aren't
  // counted. The two bytes C3 A9, for example, give C0 and 80 after the mask, so they count as one
  // character.
  const auto characters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
  Write(parent, "Count", std::to_string(characters) + std::string(limit));
}
// Shows the length once at the start, because the listener runs only on input. The listener keeps
// a view of limit, so pass a literal or other text that outlives the page.
void ShowLengthWhileTyping(const Page& page, std::string_view limit) {
  ShowLength(page, limit);
  UI_GetTextField(page, "Text").addReturnListener([limit](const EditBox& typed) { ShowLength(typed.getParent(), limit); });
}

// ---- Reading

void Olympus_Job_TranslateCb(const std::string& translated, bool success) {
  // After a failure the original stays on the page. The translation is still empty, so the next
  // touch requests it again.
  if (!success || translated.empty()) return;
  state.m_translated = translated;
  state.m_showsTranslation = true;
  Olympus_Job_RefreshReadAnnounce();
}

// Requests the translation if there is none yet. Otherwise switches between the original and the translation.
void Translate() {
  constexpr double kTimeout = 40;
  if (state.m_translated.empty() && !state.m_text.empty())
    return Chat_Helper_AddTranslationQuest(
        state.m_text, Chat_Helper_GetUserLanguageInGoogleFormat(),
        [original = state.m_text](const std::string& translated, bool success) {
          // The announcement may have been replaced while the translation was under way. The copy
          // of the original reveals this, and the late result is dropped.
          if (original == state.m_text) Olympus_Job_TranslateCb(translated, success);
        },
        kTimeout);
  // Without a translation this gives false, so an empty announcement never switches.
  state.m_showsTranslation = !state.m_translated.empty() && !state.m_showsTranslation;
  Olympus_Job_RefreshReadAnnounce();
}
}  // namespace

// On the server of the player's alliance, this takes the president's title. On any other server,
// the player must be its conqueror.
bool Olympus_Job_IsSpeaker() {
  const int server = GetAccountData().GetCurrentViewServerID();
  if (GetAccountData().GetMyAllianceServerID() != server) return AccountData_IsConquerorOfServer(server);
  return AccountData_GetMyTitleIDByTitleType(TITLE_TYPE_KING) == GOVERNMENT_TITLE_PRES;
}

void Olympus_Job_SetAnnounce(std::string text) { state.m_text = std::move(text); }
void Olympus_Job_SetShowAnnounce(bool show) { state.m_shownInChat = show; }
bool Olympus_Job_GetShowAnnounceFlag() { return state.m_shownInChat; }
void Olympus_Job_ShowAnnounce() {
  if (state.m_shownInChat) Olympus_Job_OpenReadAnnounce();
}
// The answer arrives in Olympus_Msg_OnServerAnnounceNtf, which opens the page for writing or
// reading, depending on Olympus_Job_IsSpeaker.
void Announcement_Ask(int server) { Request(MONUMENT_NOTE_NEW_REQ, server, state.m_noteRequest); }
void Olympus_Job_OpenAnnounce() {
  Olympus_Job_IsSpeaker() ? Olympus_Job_OpenSendAnnounce() : Olympus_Job_OpenReadAnnounce();
}

void Olympus_Job_OpenReadAnnounce() {
  const auto city = Olympus_Msg_GetOlympusDetail();
  if (Gamelogic_IsGuideRunning() || !city) return;
  // Each opening starts with the original. An old translation could belong to an earlier text, and
  // Translate would show it instead of requesting a new one.
  state.m_translated.clear();
  state.m_showsTranslation = false;
  const protocol::SimpleMonument& king = city->simple();
  const Page page = UI_OpenPage(kRead, "LC_ALLIANCE_guild_announcement");
  Say(page, "Empty", "LC_HINT_Monument8");
  Write(page, "Name", FullName(king.name(), king.alliance().abbr()));
  CommUIFunc_SetPlayerAvatar(king.presidentid(), king.icon(), king.avatar(), UI_GetImageView(page, "Portrait"));
  OnTouch(page, "Translate", Translate);
  Olympus_Job_RefreshReadAnnounce();
}

void Olympus_Job_RefreshReadAnnounce() {
  const Page page = UI_GetPageLayerByName(kRead);
  if (!page) return;
  Show(page, "Empty", state.m_text.empty());
  UI_GetButton(page, "Translate")
      .loadTextureNormal(state.m_showsTranslation ? "ui_button_translate_2.png" : "ui_button_translate_1.png");
  const Text line = UI_GetCloneText(UI_GetText(page, "Line"));
  line.setVisible(true);
  line.setString(state.m_showsTranslation ? state.m_translated : state.m_text);
  // Measured after the text is set: the height must fit the whole text for the list to scroll
  // through it.
  line.setContentSize(line.getContentSize().width, line.GetTextRealSize().height + 10);
  ListView text = UI_GetListView(page, "Text");
  text.removeAllItems();
  text.pushBackCustomItem(line);
}

// ---- Writing

void Olympus_Job_OpenSendAnnounce() {
  if (!Olympus_Job_IsSpeaker()) return;
  const Page page = UI_OpenAnew(kWrite);
  Say(page, "Title", "LC_ALLIANCE_guild_announcement");
  const EditBox text = UI_GetTextField(page, "Text");
  text.setPlaceHolder(GetGameTextChar("LC_COMMON_Tap_to_enter"));
  text.setString(state.m_text);
  // Comes after setString, so the first count includes the current announcement.
  ShowLengthWhileTyping(page, "/500");
  Say(page, "Cancel", "LC_COMMON_Cancel");
  UI_CloseOnTouch(page, "Cancel");
  Say(page, "Ok", "LC_COMMON_Ok");
  // The server is fixed when the page opens, so the text goes there even if the player views
  // another server by then. The page closes without waiting, and state keeps the old text until
  // the server's notification brings the new one.
  OnTouch(page, "Ok", [page, server = GetAccountData().GetCurrentViewServerID()] {
    protocol::ChangeMonumentNoteInfo request;
    request.set_note(UI_GetTextField(page, "Text").getString());
    request.set_serverid(server);
    Request(MONUMENT_NOTE_MODIFY_REQ, request, state.m_changeRequest);
    UI_ClosePageLayerByName(kWrite);
  });
}

namespace {
void SendMail(const Page& page, int server) {
  const std::string text = UI_GetTextField(page, "Text").getString();
  // Only the content is required; a mail without a subject is sent.
  if (text.empty()) return Tip("LC_POPBOX_Chat_Empty");
  protocol::CreateMailInfo request;
  request.set_serverid(server);
  request.set_title(UI_GetTextField(page, "Subject").getString());
  request.set_content(text);
  Request(CREATE_MAIL_REQ, request, state.m_mailRequest);
}

// Closes the page when the mail has been sent. After an error, the page stays open so that the player can correct the text.
bool HandleMailResult(const protocol::CommonAckInfo& answer) {
  // Codes above 0 are errors. Returning here leaves the page and the typed text as they are.
  if (answer.code() > 0) return false;
  if (Answered(state.m_mailRequest)) UI_ClosePageLayerByName(kMail);
  return true;
}
}  // namespace

void Olympus_Job_EventSendServerMail() {
  if (!Olympus_Job_IsSpeaker()) return;
  const Page page = UI_OpenFullPageAnew(kMail, "LC_ALLIANCE_Function5");
  UI_GetImageView(page, "Emblem").loadTexture(AllianceFlag(Union_GetAllianceLogo()));
  Write(page, "Sender", FullName(GetAccountData().GetStringParam(Account::Name), Union_GetIDAbbrName().abbr));
  ShowLengthWhileTyping(page, " / 2000");
  Say(page, "Send", "LC_ALLIANCE_BBS_button2");
  OnTouch(page, "Send", [page, server = GetAccountData().GetCurrentViewServerID()] { SendMail(page, server); });
}

// ---- Responses and notifications

void Olympus_Msg_OnServerAnnounceNtf(const protocol::MonumentNote& note) {
  enum : int { kChanged, kAtLogin };
  Util_DebugShowCurProtocolName(__func__);
  // Stored before the type is examined, because the page opened below shows this text.
  Olympus_Job_SetAnnounce(note.note());
  if (note.type() == kChanged) {
    // The notification also comes without a change by this player. The tip is only for the one who
    // is waiting for the confirmation.
    if (Answered(state.m_changeRequest)) Tip("LC_OTHER_PUSH_socializing_text10");
    return;
  }
  // Other types answer Announcement_Ask, and open a page only if that request is still pending.
  if (note.type() != kAtLogin) {
    if (Answered(state.m_noteRequest)) Olympus_Job_OpenAnnounce();
    return;
  }
  // At login, an empty announcement leaves the chat alone. Otherwise the flag set below allows
  // Olympus_Job_ShowAnnounce to open the text.
  if (note.note().empty()) return;
  Olympus_Job_SetShowAnnounce(true);
  Chat_Window_SetAnnonumentChangeTitle(note.changenotetitleid());
  Chat_Main_AddFloatingMessage(FLOATING_MESSAGE_TYPE_KING_ANNOUNCE);
  if (Chat_Main_IsOpen()) Chat_Window_RefreshFloatingPanel(Chat_Main_GetCurrentActiveChannelType());
}

MODULE(Features, Announcement) {
  state = {};
  HANDLE(MONUMENT_NOTE_NTF, Olympus_Msg_OnServerAnnounceNtf);
  // The result of a mail comes as a general acknowledgement, so it is registered by the command of
  // the request.
  Ack_On(CREATE_MAIL_REQ, HandleMailResult);
}
