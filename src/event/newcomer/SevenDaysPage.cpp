/*
 * Builds the page of the seven-day event: a row of day buttons, tabs for the kinds of task in the
 * chosen day, and below them a task list, a single offer or the donation panel. The chosen day and
 * tab are the only state of the page; a tap changes them through Choose, which refreshes the page
 * so that Paint draws everything again from the current data. Task data and claims go through the
 * SevenDays_ functions, and the donation panel is painted by SevenDays_PaintDonation. Setup at the
 * end registers the page with the event system and asks for fresh tasks when a day begins.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "UISystem/Description.h"
#include "UISystem/ItemRow.h"
#include "UISystem/KeptRows.h"
#include "UISystem/Period.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "event/Donation.h"
#include "event/newcomer/SevenDaysTasks.h"
#include "host/ListContents.h"
#include "protobuf/event3.pb.h"

using protocol::NewbieTaskDetail;

namespace {
constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY;
// The donation button is handled as one more day after the real ones, so kDonation must be the
// last real day plus one: ShowDays counts from 1 up to it.
constexpr int kDonation = NEWBIE_TASK_TOTAL_AWARD_CONF_ID, kTabs = 4;
constexpr char kPage[] = "UI/Task_7DaysMissions", kPreview[] = "UI/Task_7Day_DailyRewardsPreview";
KeptRows rows(kPage, "Task");

struct State {
  // The tab is a position in the day's list of task types, counted from 1, and not the type
  // itself. Day 0 means that none is chosen yet.
  int m_day = 0, m_tab = 1;  // the chosen day and tab
} state;

void Choose(int day, int tab) {
  state = {day, tab};
  EventPage_Refresh(kType);
}

// Shows the rewards of a day that hasn't opened yet.
void OpenPreview(int day) {
  // The key joins event type and day: for a type of 12, day 3 would be row 1203. This works while
  // days stay below 100.
  const zgame::DataRow row = GetGameData(DataFileNewBieDailyTask, kType * 100 + day);
  if (!row) return;
  const Page page = UI_OpenPage(kPreview, "LC_EVENT_Seven_day_description_1");
  const auto show = [&](Control panel, std::string_view caption, const char* column) {
    Say(UI_GetNode(page, panel), "Caption", caption);
    UI_ShowFirstItems(UI_GetNode(page, panel), GetItemList(row.GetChar(column)), "");
  };
  show("Login", "LC_EVENT_Seven_day_description_2", "AwardLoginDesc");
  show("Tasks", "LC_EVENT_Seven_day_description_3", "AwardSimpleDesc");
}

// An open day is chosen with its first tab, and a closed one only shows its preview, leaving the
// choice as it was.
void TouchDay(int day) {
  if (day == kDonation) {
    // The donation data is requested when it is first needed. Until it arrives the old day stays
    // chosen, so the panel isn't painted without its data.
    if (Event_Data(kType).donation) return Choose(day, 1);
    return Event_Ask(kType, {AskDonation}, [] { Choose(kDonation, 1); });
  }
  IsOpen(SevenDays_Day(day)) ? Choose(day, 1) : OpenPreview(day);
}

void ShowDays(const Page& page) {
  for (int day = 1; day <= kDonation; ++day) {
    const Node button = UI_GetNode(page, "Day" + std::to_string(day));
    const bool isDay = day != kDonation;
    Say(button, "Caption", isDay ? "LC_EVENT_Seven_day_Paging_" + std::to_string(day) : "LC_COMMON_Olympus_donate");
    Write(button, "Value", isDay ? std::to_string(day) : "");
    Show(button, "Icon", !isDay);
    Show(button, "Chosen", day == state.m_day);
    Show(button, "Red", isDay ? SevenDays_CanClaim(SevenDays_Day(day)) : Event_CheckRedPoint());
    // Captures the day by value, because the loop variable is gone when the player taps.
    button.addTouchEventListener([day] { TouchDay(day); });
  }
}

void ShowTabs(const Page& page, const SevenDay& day) {
  Show(page, "Tabs", state.m_day != kDonation);
  for (int tab = 1; tab <= kTabs; ++tab) {
    const Button button = UI_GetButton(UI_GetNode(page, "Tabs"), "Tab" + std::to_string(tab));
    // The type, not the position, selects the caption and the red point. If a day lists the types
    // 4 and 2, tab 1 gets the caption ending in 4 and tab 2 the one ending in 2; tabs 3 and 4 are
    // hidden.
    const int type = At(day.tasktypelist(), tab);
    button.setVisible(tab <= day.tasktypelist_size());
    button.setTitleText(GetGameTextChar("LC_EVENT_Seven_Daily_paging_" + std::to_string(type)));
    // Reads the day at the time of the tap and fixes only the tab.
    button.addTouchEventListener([tab] { Choose(state.m_day, tab); });
    Show(button, "Chosen", tab == state.m_tab);
    Show(button, "Red", SevenDays_CanClaim(day, type));
  }
}

// Shows the day's offer. If the server sends several, the last one counts.
void ShowOffer(const Node& panel, const SevenDay& day) {
  NewbieTaskDetail offer;
  for (const NewbieTaskDetail& task : day.tasks())
    if (task.type() == NEWBIE_TASK_TYPE_BUY_ITEM) offer = task;
  // Also covers a day without an offer, since the default task has no items. The access to item 0
  // below relies on this check.
  if (offer.awarditems().empty()) return;
  const zgame::DataRow row = GetGameData(DataFileNewbieTask, offer.taskid());
  const protocol::ProItemInfo& item = offer.awarditems(0);
  Say(panel, "Title", "LC_EVENT_Seven_day_Discount_Title");
  Say(panel, "OldTitle", "LC_EVENT_Seven_day_description_10");
  Say(panel, "NewTitle", "LC_EVENT_Seven_day_description_9");
  Write(panel, "Old", std::to_string(row.GetInt("OriginalPrice")));
  Write(panel, "New", std::to_string(row.GetInt("DiscountPrice")));
  Write(panel, "Off", "-" + std::to_string(row.GetInt("OffPercent")) + "%");
  // An offer without a discount shows no "-0%".
  Show(panel, "Off", row.GetInt("OffPercent") > 0);
  UI_ShowItem(panel, {item.id(), item.amount()}, {.icon = "Icon", .name = "Name", .count = "Count"});
  // For an offer, the running status means that it can still be bought; any other status shows it
  // as sold out.
  const bool isForSale = SevenDays_StatusOf(offer) == TASK_STATUS_RUNNING;
  Say(panel, "Buy", "LC_EVENT_VIP_Shop_Btn_Buy");
  UI_GetButton(panel, "Buy").setEnabled(isForSale);
  // Keeps only the id, because the offer is a local copy that ends with this function.
  OnTouch(panel, "Buy", [id = offer.taskid()] { SevenDays_Claim(id); });
  Show(panel, "SoldOut", !isForSale);
}

std::string TitleOf(const NewbieTaskDetail& task, const zgame::DataRow& row) {
  std::vector<TextValue> values;
  // The column can hold several values for the text, separated by '#': "5#100" gives 5 and 100.
  for (const std::string& value : Split(row.GetChar("ConditionDisplay"), '#')) values.push_back(value);
  // With fewer than two values the column isn't used, and the task's target becomes the only
  // value.
  if (values.size() < 2) values = {task.maxval()};
  const std::string title = GameTextStringReplaceTab(GetGameTextChar(row.GetChar("Desc")), values);
  // A task without a target has no progress to show. Otherwise 3 of 10 adds " (3/10)".
  if (task.maxval() <= 0) return title;
  return title + " (" + std::to_string(task.curval()) + "/" + std::to_string(task.maxval()) + ")";
}

struct StatusText {
  int status;
  std::string_view text;
  Color color;
};
// The statuses that show a text instead of a button. The claimable and go-to statuses are missing
// here because ShowTask gives them the button "Act".
constexpr StatusText kStatusTexts[] = {{TASK_STATUS_RUNNING, "LC_EVENT_Daily_recharge_btn_4", {0x3d, 0x2f, 0x24}},
                                       {TASK_STATUS_AWARD, "LC_EVENT_Daily_recharge_btn_1", {0x29, 0x91, 0x11}},
                                       {TASK_STATUS_FINISH, "LC_ALLIANCE_FactionGift_Status2", {0x6e, 0x63, 0x58}}};

void ShowTask(const Node& row, const NewbieTaskDetail& task) {
  const zgame::DataRow data = GetGameData(DataFileNewbieTask, task.taskid());
  const std::string jump = data.GetChar("Jump");
  const int status = SevenDays_StatusOf(task);
  // At most one of these is true. If both are false, the button gives way to the status text.
  const bool claimable = status == TASK_STATUS_AVAILABLE, leadsOn = status == TASK_STATUS_GOTO;
  Write(row, "Text", TitleOf(task, data));
  UI_ShowFirstItems(row, task.awarditems(), GetGameTextChar("LC_COMMON_Bonus"));
  Show(row, "Act", claimable || leadsOn);
  Say(row, "Act", claimable ? "LC_OTHER_PrizeCenter_Button" : "LC_MAP_coordinate_find_botton");
  UI_GetButton(row, "Act").loadTextureNormal(claimable ? "ui_button_2.png" : "ui_button_3.png");
  // Copies the jump command and the id, since the tap comes after the task and its data row are
  // gone. The same button claims or jumps, as decided when the row was painted.
  OnTouch(row, "Act", [=, id = task.taskid()] { claimable ? SevenDays_Claim(id) : Util_JumpCmdStr(jump); });
  Show(row, "State", !claimable && !leadsOn);
  for (const StatusText& text : kStatusTexts) {
    if (text.status != status) continue;
    Say(row, "State", text.text);
    UI_GetText(row, "State").setTextColor(text.color);
  }
  // Only tasks that send the player to search for rebels have this extra help.
  Show(row, "Info", leadsOn && jump.find("searchrebel") != std::string::npos);
  UI_HelpOnTouch(row, "Info", "LC_EVENT_Christmas_Donation_Name", "LC_EVENT_Christmas_Donation_monster_D");
}

void ShowTasks(const ListView& list, const std::vector<NewbieTaskDetail>& tasks) {
  list.removeAllItems();
  for (const NewbieTaskDetail& task : tasks) {
    // The list was just emptied, so its count plus 1 gives the rows 1, 2, 3 and so on, in the
    // order of the tasks.
    const Layout row = rows.At(list.getItemsCount() + 1);
    ShowTask(row, task);
    list.pushBackCustomItem(row);
  }
}

void Paint(const EventPage& page) {
  const bool isOpen = state.m_day == kDonation || IsOpen(SevenDays_Day(state.m_day));  // false if the event restarted
  // Opening the page starts at today's first tab. A refresh keeps the choice unless the chosen day
  // is no longer open.
  if (page.cause == kPageOpened || !isOpen) state = {SevenDays_Today(), 1};
  Say(page, "Title", "LC_EVENT_Christmas_Donation_Name");
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Christmas_Donation_Name", "LC_EVENT_Christmas_Donation_D");
  const bool runs = g_EventSevenDaysTime > GetCurrServerTime();
  // Counts down to the end of the tasks, then to the end of their rewards. If the tasks end at
  // 1000, time 999 still shows the first period and time 1000 the second. The refresh at the end
  // of a period makes that switch.
  UI_ShowPeriod(UI_GetNode(page, "Ends"), 0, runs ? g_EventSevenDaysTime : g_EventSevenDaysAwardTime,
                runs ? "LC_EVENT_Seven_day_description_11" : "LC_EVENT_Seven_day_description_4",
                [] { EventPage_Refresh(kType); });
  // Read only after the choice was corrected above, or the page would show the day that is no
  // longer open.
  const SevenDay& day = SevenDays_Day(state.m_day);
  ShowDays(page);
  ShowTabs(page, day);
  const bool donates = state.m_day == kDonation;
  const int type = At(day.tasktypelist(), state.m_tab);
  // Exactly one of the three areas is visible, and the donation takes precedence over the type of
  // the tab.
  const bool offers = !donates && type == NEWBIE_TASK_TYPE_BUY_ITEM;
  Show(page, "Donation", donates);
  Show(page, "Offer", offers);
  Show(page, "List", !donates && !offers);
  if (donates) return SevenDays_PaintDonation(page);
  if (offers) return ShowOffer(UI_GetNode(page, "Offer"), day);
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_day, state.m_tab});
  ShowTasks(list, SevenDays_TasksOf(day, type));
}

// Requests the tasks, and also the donation levels that the player has seen. Only the tasks are needed to open the page.
void RequestTasks(int type) {
  protocol::EventChestReadList seen;
  // Type 0 only reads the list of seen levels; type 1 reports new ones.
  seen.set_optype(0);
  seen.set_eventtype(type);
  Packet_Full(EVENT_CHEST_NEW_REQ, seen);
  protocol::GetSevenDayTaskListReq request;
  request.set_seventdaytasktype(type);
  Packet_Full(GET_SEVEN_DAY_TASK_LIST_REQ, request);
}
}  // namespace

// Ends the event on the client: closes the page, then drops its rows, the choice and the tasks.
void Event_SevenDaysMissions_PerClear() {
  UI_ClosePageLayerByName(kPage);
  rows.Clear();
  state = {};
  Event_SetSevenDaysListData({});
  // Zero marks the event as inactive, which also stops the daily request that is set up below.
  g_EventSevenDaysTime = g_EventSevenDaysAwardTime = 0;
}

MODULE(Events, SevenDaysPage) {
  state = {};
  rows.Clear();
  Day_Begun.always([] {
    // A new day can open new tasks. A nonzero end time means that the tasks are active, so nothing
    // is requested for an event that was cleared.
    if (Event_HasEventByType(kType) && g_EventSevenDaysTime) RequestTasks(kType);
  });
  Event_Is({kType}, {.asks = {{GET_SEVEN_DAY_TASK_LIST_REQ, GET_SEVEN_DAY_TASK_LIST_ACK, RequestTasks}},
                     .page = kPage,
                     .paint = Paint,
                     .hasReward = [](int) { return Event_CheckSevenDaysRedPoint() || Event_CheckRedPoint(); }});
}
