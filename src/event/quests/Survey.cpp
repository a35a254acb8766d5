/*
 * Leads the player through a table of multiple-choice topics, one at a time, and sends all answers
 * together at the end. Marks stay in m_marked until Confirm copies them to m_answers, so moving to
 * another topic drops unconfirmed marks. The arrows follow the confirmed answers rather than the
 * topic numbers, because an answer can skip topics. Paint loads the answers only when the page
 * opens, and later changes arrive through refreshes. The reply to the submission writes the
 * answers into the held survey, after which the page no longer offers choices.
 */
#include "event/quests/Survey.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/AwardBox.h"
#include "UISystem/MessageBox.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/DataManager.h"
#include "host/ListContents.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event3.pb.h"

using protocol::AnswerInfo;
using protocol::SurveyMainAck;

namespace {
constexpr char kPage[] = "UI/Eventsurvey";
// kOptions limits the letters to A through H. kMostChosen applies only to topics that allow
// several options.
constexpr int kType = SOLO_EVENT_PLAYER_SURVEY, kSubmitted = 1, kOptions = 8, kMostChosen = 3;

struct Answer {
  int topic;
  std::vector<int> options;  // sorted; 1 is option A
};
struct State {
  Held<SurveyMainAck> m_survey;
  int m_topic = 1;
  std::vector<int> m_marked;      // the marked options of the current topic
  std::vector<Answer> m_answers;  // in the order in which the player answered
  Wanted m_submitRequest;
} state;

bool IsSubmitted() { return state.m_survey->status() == kSubmitted; }
int Topics() { return GetDataManager().GetDataSize(DataFileEventSurvey); }
zgame::DataRow Topic() { return GetGameData(DataFileEventSurvey, state.m_topic); }
// Options count from 1, so 1 gives A and 3 gives 'A' + 3 - 1, which is C.
char LetterOf(int option) { return static_cast<char>('A' + option - 1); }
// Option 2 of the current topic is read from the column "Anawer_B". The spelling must match the
// table.
std::string OptionKey(int option) { return Topic().GetChar(std::string("Anawer_") + LetterOf(option)); }

// Returns an iterator into m_answers, or its end if the topic isn't confirmed yet. Adding or
// removing answers can invalidate it.
auto AnswerTo(int topic) { return std::ranges::find(state.m_answers, topic, &Answer::topic); }

void GoTo(int topic) {
  state.m_topic = topic;
  const auto answer = AnswerTo(topic);
  state.m_marked = answer == state.m_answers.end() ? std::vector<int>() : answer->options;
  EventPage_Refresh(kType);
}
// Moves one step along the confirmed answers. With answers to topics 1, 4 and 5, going back from 4
// gives place 0 and so topic 1, not topic 3.
void GoToNeighbour(int way) {
  const auto here = AnswerTo(state.m_topic);
  // An unconfirmed topic has no place among the answers. Going back from it leads to the latest
  // answer, and going forward does nothing.
  if (here == state.m_answers.end()) {
    if (way < 0 && !state.m_answers.empty()) GoTo(state.m_answers.back().topic);
    return;
  }
  const int64_t place = here - state.m_answers.begin() + way;
  // The place is signed, so a step back from the first answer gives -1 and is refused here instead
  // of wrapping around.
  if (place >= 0 && place < std::ssize(state.m_answers)) GoTo(state.m_answers[place].topic);
}

// ---- The answers

void ToggleOption(int option) {
  const bool single = Topic().GetInt("INT_Use") == 1;
  // A single choice replaces the old mark, so tapping the marked option again leaves it marked.
  if (single) state.m_marked = {option};
  else if (!std::erase(state.m_marked, option)) {
    // std::erase returned 0, so the option wasn't marked yet. A fourth mark is refused with a tip,
    // and the three existing ones stay.
    if (std::ssize(state.m_marked) >= kMostChosen) return Tip("LC_EVENT_Survey_text_3");
    state.m_marked.push_back(option);
    // Tapping C and then A gives {1, 3}. NextTopic relies on the lowest option being first.
    std::ranges::sort(state.m_marked);
  }
  EventPage_Refresh(kType);
}

AnswerInfo ToMessage(const Answer& answer) {
  AnswerInfo message;
  message.set_id(answer.topic);
  message.mutable_answerlist()->Assign(answer.options.begin(), answer.options.end());
  return message;
}
void Submit() {
  // Sorts a copy, because the arrows need m_answers to stay in the order of answering while the
  // request lists the answers by topic.
  std::vector<Answer> answers = state.m_answers;
  std::ranges::sort(answers, {}, &Answer::topic);
  protocol::SurveyReq request;
  for (const Answer& answer : answers) *request.add_surveylist() = ToMessage(answer);
  Request(PLAYER_SURVEY_REQ, request, state.m_submitRequest);
}

// Returns the next topic. With "B#4" in the table, answer B skips to topic 4. If the player goes back and confirms such an
// answer, all later answers are deleted.
int NextTopic(size_t place, bool isNew) {
  const std::vector<std::string> jump = Split(Topic().GetChar("Hyperlink"), '#');
  // Only the lowest marked option can trigger the jump: with "B#4", the marks B and C lead to
  // topic 4, but A and B lead to the next number. Text without '#' never jumps. Reading the first
  // mark is valid because Confirm refuses an empty choice.
  if (jump.size() < 2 || jump[0] != std::string(1, LetterOf(state.m_marked[0]))) return state.m_topic + 1;
  // A new answer is already the last one, so there is nothing behind it to delete.
  if (!isNew) state.m_answers.resize(place + 1);
  return ToInt(jump[1]);
}

// Stores the answer and shows the next topic. After the last one, asks whether to submit the survey.
void Confirm() {
  if (state.m_marked.empty()) return Tip("LC_EVENT_Survey_text_4");
  const auto old = AnswerTo(state.m_topic);
  // Taken before push_back, which can invalidate the iterator. For a new answer this is the old
  // size, which is exactly the index where the answer lands.
  const size_t place = old - state.m_answers.begin();
  const bool isNew = old == state.m_answers.end();
  if (isNew) state.m_answers.push_back({state.m_topic, state.m_marked});
  else old->options = state.m_marked;
  const int next = NextTopic(place, isNew);
  // A number above the last topic ends the survey, whether it comes from counting on or from a
  // jump. With 6 topics, 7 leads to the question about submitting.
  if (next <= Topics()) return GoTo(next);
  // The current topic stays open behind the message box, and the refresh lets the progress include
  // the answer just stored.
  EventPage_Refresh(kType);
  MessageBox_CreateTwo(GetGameTextChar("LC_EVENT_Survey_submit_confirm"), GetGameTextChar("LC_COMMON_sever_restart_title"),
                       GetGameTextChar("LC_COMMON_Ok"), Submit, GetGameTextChar("LC_COMMON_Cancel"), {});
}

// ---- The page

ItemList Reward() { return GetItemList(GetConstText("Self_Survey_Rewards")); }

void PaintProgress(const Node& page) {
  const bool begun = !state.m_answers.empty();
  // Progress is the topic number of the latest answer, not the number of answers. Answers to
  // topics 1 and 4 out of 8 show 4/8.
  const int last = begun ? state.m_answers.back().topic : 0;
  Show(page, "Right", begun && last > state.m_topic);
  Show(page, "Left", begun && state.m_answers.front().topic < state.m_topic);
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(last, Topics()));
  Write(page, "Progress", std::to_string(last) + "/" + std::to_string(Topics()));
  OnTouch(page, "Right", [] { GoToNeighbour(1); });
  OnTouch(page, "Left", [] { GoToNeighbour(-1); });
}

void PaintOptions(const Node& page) {
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_topic});
  list.removeAllItems();
  // The first empty column ends the list, so an option after a gap in the table is not shown.
  for (int option = 1; option <= kOptions && !OptionKey(option).empty(); ++option) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Option"));
    Write(row, "Text", std::string(1, LetterOf(option)) + "." + GetGameTextChar(OptionKey(option)));
    Show(row, "Mark", TableFind(state.m_marked, option));
    // After submission the marks remain visible, but the rows can't be chosen.
    Show(row, "Choose", !IsSubmitted());
    OnTouch(row, "Choose", [option] { ToggleOption(option); });
  }
}

// Starts at the first topic. A submitted survey shows the answers that were sent. Otherwise, the answers from before are
// still there, unless the player has closed the page with its close button.
void LoadAnswers(const Page& page) {
  if (IsSubmitted()) {
    // The survey's own list replaces whatever was kept locally, so nothing is listed twice.
    state.m_answers.clear();
    for (const AnswerInfo& answer : state.m_survey->surveylist())
      state.m_answers.push_back({answer.id(), {answer.answerlist().begin(), answer.answerlist().end()}});
  }
  // Sets the topic and marks directly instead of calling GoTo, which would request another refresh
  // while Paint is still running.
  state.m_topic = 1;
  const auto first = AnswerTo(1);
  state.m_marked = first == state.m_answers.end() ? std::vector<int>() : first->options;
  OnTouch(page, "Close", CloseSurveyPage);
}

void Paint(const EventPage& page) {
  // Loading on each refresh would send the player back to topic 1 after every tap.
  if (page.cause == kPageOpened) LoadAnswers(page);
  Say(page, "Head", "LC_EVENT_Survey_text_5");
  Say(page, "Confirm", "LC_EVENT_Survey_text_6");
  Show(page, "Confirm", !IsSubmitted());
  OnTouch(page, "Confirm", Confirm);
  Say(page, "RewardTitle", "LC_EVENT_Star_Festival_D_1");
  if (IsSubmitted()) UI_GetImageView(page, "Reward").loadTexture("icon_box3_open.png");
  OnTouch(page, "Reward", [] { Util_OpenAwardBox(Reward(), 1); });
  PaintProgress(page);
  Say(page, "Kind", Topic().GetInt("INT_Use") == 1 ? "LC_EVENT_Survey_text_2" : "LC_EVENT_Survey_text_3");
  Write(page, "Question",
        GameTextStringReplaceTab(GetGameTextChar("LC_EVENT_Survey_Qu"), {state.m_topic}) + "\n" +
            GetGameTextChar(Topic().GetChar("Name")));
  Write(page, "Topic", std::to_string(state.m_topic) + "/" + std::to_string(Topics()));
  PaintOptions(page);
}
}  // namespace

void CloseSurveyPage() {
  state.m_answers.clear();
  UI_ClosePageLayerByName(kPage);
}

void Event_PlayerSurveyMainAck(Held<SurveyMainAck> survey) {
  state.m_survey = survey;
  Event_Came(kType, PLAYER_SURVEY_MAIN_ACK);
}

void Event_PlayerSurveyAck() {
  // A reply that Answered doesn't accept is dropped, so the reward isn't shown for it.
  if (!Answered(state.m_submitRequest)) return;
  SurveyMainAck& survey = state.m_survey.edit();
  survey.set_status(kSubmitted);
  // The list must be emptied first, since add_surveylist only appends.
  survey.clear_surveylist();
  // Keeps the order of answering, unlike the request. If the page is opened again, the arrows
  // follow the same path. This copy also has to be made before CloseSurveyPage clears m_answers.
  for (const Answer& answer : state.m_answers) *survey.add_surveylist() = ToMessage(answer);
  EventPage_Refresh(kType);
  Tip("LC_QUEST_ChapterName_Complete");
  RewardShowManager_ShowItemReward(Reward(), 0, CloseSurveyPage);
}

MODULE(Events, Survey) {
  state = {};
  Event_Is({kType},
           {.asks = {AskFor(PLAYER_SURVEY_MAIN_REQ, PLAYER_SURVEY_MAIN_ACK), AskWheel}, .page = kPage, .paint = Paint});
  HANDLE(PLAYER_SURVEY_MAIN_ACK, Event_PlayerSurveyMainAck);
  HANDLE(PLAYER_SURVEY_ACK, Event_PlayerSurveyAck);
}
