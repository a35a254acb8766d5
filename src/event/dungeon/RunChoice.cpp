/*
 * Lets the player choose the next round or a reward, and accept or decline random events and star
 * signs. Round kinds and offers arrive as messages and are stored in g_run; then the panel on the
 * run's page or a dialog shows them. A tap sends the choice back, and the next record or offer
 * from the server ends the wait in actionRequest. An offer moves from offeredEntry to
 * acceptedEntry when the player accepts it, and moves back if the server refuses. Tips for rewards
 * that the server grants are shown here too.
 */
#include "event/dungeon/RunChoice.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Roguelike.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/CommonAck.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "event/dungeon/Run.h"
#include "event/dungeon/RunFight.h"
#include "event/dungeon/RunPage.h"
#include "hero/EmployShow.h"
#include "outside/Mail.h"
#include "protobuf/common.pb.h"
#include "protobuf/login.pb.h"

namespace {
constexpr char kBlessing[] = "UI/Event_RroguelikeSkillPop";
constexpr int kMostStarSigns = MAX_STARSIGN_NUM - 1;  // one of the slots is for the god's buff

// ---- The panel of choices on the page of the run

enum { kNothing, kRounds, kReward, kBossReward };

// The panel's integer says what it offers, such as kRounds. Its 64-bit integer is the round of this choice.
Node Panel() { return UI_Find(UI_GetPageLayerByName(kRunPage), "Choice"); }
// The panel keeps its integer after it is hidden, so the visibility has to be checked as well.
// Without the page the result is kNothing.
int ShownChoice() { return Panel() && Panel().isVisible() ? Panel().getIntUserData() : kNothing; }
void HideChoice() { Panel().setVisible(false); }

// Rounds and rewards share this command.
void SendChoice(int id) { Request(ROUGE_CHOOSE_ROUND_REQ, id, g_run.actionRequest); }

// Remembers the round in which the question was asked. If it was asked in round 7 and a new record
// has moved the run to round 8 before the player confirms, nothing is sent.
void ConfirmRound(int id, const char* textKey) {
  MessageBox_Ask(GetGameTextChar(textKey), "LC_POPBOX_Titile_Notice", "LC_COMMON_Ok", [id, round = g_run.record->round()] {
    if (g_run.record->round() == round) SendChoice(id);
  });
}

// The check for full star signs comes before the panel is hidden, so the player can still pick
// another option after the tip. Events and star signs need a confirmation; other kinds go straight
// to RunFight_Send.
void ChooseRound(int id) {
  if (id == ENTRY_TYPE_STAR && g_run.record->starsigns_size() >= kMostStarSigns)
    return Tip("LC_ALERT_ERROR_ROUGE_LIKE_STAR_FULL");
  HideChoice();
  if (id == ENTRY_TYPE_EVENT) return ConfirmRound(id, "LC_EVENT_Roguelike_129");
  if (id == ENTRY_TYPE_STAR) return ConfirmRound(id, "LC_EVENT_Roguelike_128");
  RunFight_Send(id);
}
void ChooseReward(int id) {
  HideChoice();
  SendChoice(id);
}

// Does nothing without the page or while another choice is visible. To replace a choice, hide it
// first, as RunChoice_Refresh does.
void ShowChoice(int choice, const char* titleKey, const std::vector<int>& ids) {
  const Node panel = Panel();
  if (!panel || ShownChoice()) return;
  panel.setIntUserData(choice);
  // RunChoice_Refresh compares this with the current round to detect an outdated choice.
  panel.setInt64UserData(g_run.record->round());
  panel.setVisible(true);
  Say(panel, "ChoiceTitle", titleKey);
  Say(panel, "Later", "LC_COMMON_Ui_Close");
  // The reward after a boss can't be postponed.
  Show(panel, "Later", choice != kBossReward);
  OnTouch(panel, "Later", HideChoice);
  for (int place = 1; place <= MAX_ROUND_ID_NUM; ++place) {
    const Node option = UI_GetNode(panel, "Option" + std::to_string(place));
    // Places count from 1. If there are fewer IDs than options, the remaining options find no name
    // and are hidden below.
    const int id = At(ids, place);
    const RoundKind kind = choice == kRounds ? RoundKindOf(id) : RewardOf(id);
    option.setVisible(!kind.name.empty());
    Say(option, "Name", kind.name);
    UI_GetImageView(option, "Picture").loadTexture(kind.picture);
    Show(option, "Troops", !kind.troops.empty());
    UI_GetImageView(option, "Troops").loadTexture(kind.troops);
    // Copies `choice` and `id`, so each option keeps its own values after the loop.
    option.addTouchEventListener([=] { choice == kRounds ? ChooseRound(id) : ChooseReward(id); });
  }
}

// These numbers serve both as keys for RewardOf and as the IDs sent to the server.
constexpr std::initializer_list<int> kRewards = {1, 2, 3};

// ---- Random events and star signs

void AnswerOffer(int answer) {
  // An offer can be answered once. The exchange below empties offeredEntry, so a second tap
  // returns here without sending anything.
  if (!g_run.offeredEntry) return;
  const auto entry = std::exchange(g_run.offeredEntry, {});
  // Kept until the next record, in case the server refuses. A declined offer isn't kept.
  if (answer == ENTRY_CONFIRMED) g_run.acceptedEntry = entry;
  Packet_Number(ROUGE_CONFIRM_ENTRY_REQ, answer);
}

// Accepts an event only if it has a text, and a star sign only if the tables contain it. Other
// offers would have no dialog in which the player could answer them.
bool IsKnown(const protocol::RandomEntryInfo& entry) {
  return (entry.entrytype() == ENTRY_TYPE_EVENT && !RandomEvent(entry.id()).empty()) ||
         (entry.entrytype() == ENTRY_TYPE_STAR && StarSign(entry.id()));
}

// Closes the details before asking. The request is sent only after the confirmation.
void AskToDrop(int starSign) {
  UI_ClosePageLayerByName(kBlessing);
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Roguelike_119"), "LC_POPBOX_Titile_Notice", "LC_COMMON_Ok",
                 [=] { Packet_Number(ROUGE_STAR_SIGN_DROP_REQ, starSign); });
}
}  // namespace

void RunChoice_AskRounds() { Request(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_REQ, g_run.roundKindsRequest); }

// Rewards are always the same three, while the kinds of round come from the server. If none have
// arrived, the panel stays closed.
void Event_RoguelikeMain_OpenChooseRoundPage(bool isReward) {
  const auto& kinds = g_run.roundKinds->chooseids();
  if (isReward) return ShowChoice(kReward, "LC_EVENT_Roguelike_43", kRewards);
  if (!kinds.empty()) ShowChoice(kRounds, "LC_EVENT_Roguelike_18", {kinds.begin(), kinds.end()});
}

void Event_RoguelikeMain_OpenBossChoosePage() { ShowChoice(kBossReward, "LC_EVENT_Roguelike_157", kRewards); }

// Hides the panel if it was opened in another round, or if exactly one of two things is true: a
// boss reward is due, a boss reward is shown. For example, when a boss has just been beaten and
// round kinds are still visible, they are hidden and the rewards take their place. Boss rewards
// already shown in the same round stay, because ShowChoice then returns early.
void RunChoice_Refresh() {
  const bool rewards = g_run.record->status() == RSTATUE_AFTER_BOSS;
  if (Panel().getInt64UserData() != g_run.record->round() || rewards != (ShownChoice() == kBossReward)) HideChoice();
  if (rewards) Event_RoguelikeMain_OpenBossChoosePage();
}

// Stores the kinds even if nobody asked, but opens the panel only after RunChoice_AskRounds.
// Storing comes first because the panel reads them from g_run.
void Event_RoguelikeMain_NewRoundChooseNtf(Held<protocol::OpenRoundChooseInfo> kinds) {
  g_run.roundKinds = std::move(kinds);
  if (Answered(g_run.roundKindsRequest)) Event_RoguelikeMain_OpenChooseRoundPage();
}

void Event_RoguelikeMain_RandomEntryNtf(Held<protocol::RandomEntryInfo> entry) {
  // Ends the wait even if the offer turns out to be unknown; otherwise the request would stay
  // pending.
  Answered(g_run.actionRequest);
  if (!IsKnown(*entry)) return;
  g_run.offeredEntry = std::move(entry);
  // If the page is closed, the offer stays stored and RunChoice_ShowEntry can show it later.
  if (UI_HasPageLayer(kRunPage)) RunChoice_ShowEntry();
}

void RunChoice_ShowEntry() {
  Event_RoguelikeMain_ConfirmPageEvent(g_run.offeredEntry->entrytype(), g_run.offeredEntry->id());
}

void Event_RoguelikeMain_ConfirmPageEvent(int entryType, int id) {
  if (entryType == ENTRY_TYPE_EVENT) Event_RoguelikeMain_OpenConfirmEventPage(entryType, RandomEvent(id));
  // The 0 marks this as an offer, so the star sign itself has to be passed along.
  if (entryType == ENTRY_TYPE_STAR) Event_RoguelikeMain_OpenConfirmPage(0, entryType, StarSign(id));
}

void Event_RoguelikeMain_OpenConfirmEventPage(int entryType, const std::string& textKey) {
  if (entryType != ENTRY_TYPE_EVENT || textKey.empty()) return;
  MessageBox_CreateTwo(
      GetGameTextChar(textKey), GetGameTextChar("LC_POPBOX_Titile_Notice"),
      GetGameTextChar("LC_ALLIANCE_DominionList_Manage1"), [] { AnswerOffer(ENTRY_CANCEL); },
      GetGameTextChar("LC_ALLIANCE_alliance_applicationAndinvite5"), [] { AnswerOffer(ENTRY_CONFIRMED); });
}

// Serves two purposes, told apart by `id`. With 0 it shows an offer with the buttons Take and
// Leave. With another ID it shows a blessing the player already has, with the button Single, which
// drops a star sign but merely closes the dialog for anything else. If no blessing is passed, the
// ID is looked up as a star sign; if that fails too, nothing opens.
void Event_RoguelikeMain_OpenConfirmPage(int id, int entryType, Blessing blessing) {
  if (!blessing) blessing = StarSign(id);
  if (!blessing) return;
  const bool offered = !id, isStar = entryType == ENTRY_TYPE_STAR;
  const Page page = UI_OpenAnew(kBlessing);
  // Set or removed explicitly, so neither case depends on an earlier state of the page.
  offered ? page.addSubFlag(EUIWidgetFlag_KeepOnBack) : page.removeSubFlag(EUIWidgetFlag_KeepOnBack);
  UI_GetImageView(page, "Picture").loadTexture(blessing.picture);
  Say(page, "Name", blessing.name);
  Say(page, "Text", blessing.text);
  Say(page, "Take", "LC_ALLIANCE_alliance_applicationAndinvite5");
  Say(page, "Leave", "LC_ALLIANCE_DominionList_Manage1");
  for (const auto& [button, answer] : {std::pair("Take", ENTRY_CONFIRMED), std::pair("Leave", ENTRY_CANCEL)}) {
    Show(page, button, offered);
    OnTouch(page, button, [answer] {
      UI_ClosePageLayerByName(kBlessing);
      AnswerOffer(answer);
    });
  }
  Show(page, "Single", !offered);
  Show(page, "Close", !offered);  // an offer must be accepted or declined
  if (offered) return;
  Say(page, "Single", isStar ? "LC_EVENT_Throw_Away" : "LC_COMMON_Ok");
  if (isStar) OnTouch(page, "Single", [id] { AskToDrop(id); });
  else UI_CloseOnTouch(page, "Single");
}

// ---- Rewards and reports of a run

void Event_RoguelikeMain_OpenFightMail() {
  Mail_Combat_ShareCacheList_Open();
  Event_RoguelikeMain_RefreshMailRedNode();
}

// `amount` matters only for heroes and soldiers. Soldiers are announced with their number before
// the name, such as 200 and the name of the type. Unlisted kinds of award show nothing.
void Event_RoguelikeMain_ShowTips(int awardType, int id, int amount) {
  const auto won = [](const std::string& what, const char* placeKey) {
    Tip("LC_EVENT_Roguelike_32", {what, GetGameTextChar(placeKey)});
  };
  switch (awardType) {
    case AWARD_TYPE_HERO:
      // Without an amount there is no hero to present.
      if (amount) Hero_Employ_Show_OpenHero(id, amount);
      return;
    case AWARD_TYPE_ARMY: {
      const std::string name = GetGameTextChar(GetGameData(DataFileWarriorData, id).GetChar("STR_LC_N"));
      return won(std::to_string(amount) + " " + name, "LC_EVENT_Roguelike_17");
    }
    case AWARD_TYPE_EQUIP:
      return won(GetGameTextChar(GetGameData(DataFileEquipment, id).GetChar("Desc")), "LC_QUEST_Quest_type9");
    case AWARD_TYPE_STAR: return Tip("LC_EVENT_Roguelike_33", {GetGameTextChar(StarSign(id).name)});
    case AWARD_TYPE_TEMP_BUFF: return Tip("LC_EVENT_Roguelike_125");
  }
}

// After the purchase of the buff for the next battle, the page must not offer it again.
void Event_RoguelikeMain_NewRewardNtf(const protocol::NewAwardAck& award) {
  // The award may arrive when no run is stored; then only the tip is shown.
  if (award.awardtype() == AWARD_TYPE_TEMP_BUFF && g_run.record) g_run.record.edit().set_tempbufftimes(0);
  Event_RoguelikeMain_ShowTips(award.awardtype(), award.param(), award.param2());
}

MODULE(Events, RunChoice) {
  HANDLE(ROUGE_FIGHT_OPEN_ROUND_CHOOSE_NTF, Event_RoguelikeMain_NewRoundChooseNtf);
  HANDLE(ROUGE_RANDOM_ENTRY_INFO_NTF, Event_RoguelikeMain_RandomEntryNtf);
  HANDLE(ROUGE_GET_NEW_AWARD_NTF, Event_RoguelikeMain_NewRewardNtf);
  // A positive code is a refusal. The accepted entry becomes the open offer again, and
  // acceptedEntry is emptied so that this happens once. Nothing is displayed here;
  // RunChoice_ShowEntry does that.
  Ack_On(ROUGE_CONFIRM_ENTRY_REQ, [](const protocol::CommonAckInfo& answer) {
    if (answer.code() > 0 && g_run.acceptedEntry) g_run.offeredEntry = std::exchange(g_run.acceptedEntry, {});
    return false;
  });
}
