/*
 * Builds the pages that show a ruler's titles and let players give them or take them away. Each
 * type of title registers a TitleKind, and the shared pages get the layout, the holders and the
 * permission checks from it. A tap in the list can lead to the page of one title, whose buttons
 * compare the holder shown there with the current one before they send a request. The list keeps
 * its type and the receiving player in one shared state, which must be set before the page is
 * painted.
 */
#include "Olympus/TitlePages.h"

#include "Enum/DataFile.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "Olympus/GodLordSkills.h"
#include "Olympus/Titles.h"
#include "UISystem/NodeActions.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "host/Kept.h"
#include "host/ListContents.h"
#include "outside/UserOption.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr char kDetail[] = "UI/Olympus_JobDetail", kGuide[] = "UI/Guide_GiveHat";
constexpr char kNobody[] = "ui_icon_headNone.png";

Kept<std::map<int, TitleKind>> kinds;

// The titles that the open page shows.
struct State {
  // Keeps its value after the page is closed, so it doesn't tell whether a page is open.
  int m_kind = 0;
  int64_t m_userID = 0;  // the player who gets the title; 0 if the page only shows the titles
} state;

// An unregistered type gives a shared empty TitleKind, so the reference is valid for any number.
// Its function pointers are null, which is why Olympus_Job_OpenJobDetail tests `holder` before it
// calls it.
const TitleKind& KindOf(int kind) {
  static const TitleKind none;
  const auto found = kinds->find(kind);
  return found == kinds->end() ? none : found->second;
}
zgame::DataRow TitleRow(int titleID) { return GetGameData(DataFileTitle, titleID); }

std::string BuffText(int titleID) {
  std::string text;
  // The line break goes before each line but the first, so "A" and "B" give "A\nB" without a break
  // at the end.
  for (const std::string& line : Olympus_Job_GetBuffDesc(titleID)) text += (text.empty() ? "" : "\n") + line;
  return text;
}

void ShowPortrait(const Node& parent, const protocol::TitleInfo& title) {
  const ImageView portrait = UI_GetImageView(parent, "Portrait");
  // Loads the placeholder first, so that a title without a holder doesn't keep the portrait of an
  // earlier one.
  portrait.loadTexture(kNobody);
  if (title.userid() > 0) CommUIFunc_SetPlayerAvatar(title.userid(), title.icon(), title.avatar(), portrait);
}

std::string NameOf(const protocol::TitleInfo& title) {
  return title.userid() > 0 ? FullName(title.name(), title.alliance().abbr()) : "";
}

// ---- All titles

void PaintRuler(const Node& ruler, const TitleKind& kind) {
  const protocol::TitleInfo& title = kind.holder(kind.ruler);
  // The final overlord title uses the line format of Olympus_Job_GetGodBuffDesc. Other rulers get
  // lines whose bonuses aren't coloured.
  const std::vector<std::string> buffs = kind.ruler == OVERLOARD_FINAL_TITLE_ID ? Olympus_Job_GetGodBuffDesc(kind.ruler)
                                                                                : Olympus_Job_GetBuffDesc(kind.ruler, false);
  // Writes all three places even if there are fewer bonuses, so that old texts disappear on a
  // refresh. Bonuses after the third aren't shown.
  for (size_t i = 0; i < 3; ++i)
    UI_ShowRichText(UI_GetNode(ruler, "Buff" + std::to_string(i + 1)), i < buffs.size() ? buffs[i] : "", {});
  Write(ruler, "Name", NameOf(title));
  ShowPortrait(ruler, title);
  // Captures only the user ID, because `title` refers to stored data that may change before the
  // tap.
  OnTouch(ruler, "Info", [user = title.userid()] {
    if (user > 0) UserOption_PlayerInfo_Request(user);
  });
}

// While the player chooses a title for a user, opens the page of the title. Otherwise, a title without a holder opens an
// explanation. One with a holder opens the holder's profile or, if the player is an officer, the page of the title.
void OpenTappedTitle(int titleID) {
  const TitleKind& kind = KindOf(state.m_kind);
  // Reads the holder at the time of the tap, which may differ from the one that the row shows.
  const int64_t holder = kind.holder(titleID).userid();
  if (state.m_userID) return Olympus_Job_OpenJobDetail(titleID, state.m_userID);
  if (holder <= 0) return Olympus_Job_OpenGuideGiveHat();
  if (!kind.isOfficer()) return UserOption_PlayerInfo_Request(holder);
  Olympus_Job_OpenJobDetail(titleID);
}

void AddTitle(const Page& page, const TitleKind& kind, int titleID) {
  const zgame::DataRow row = TitleRow(titleID);
  // A title ID that isn't in the table adds no row.
  if (!row) return;
  const protocol::TitleInfo& title = kind.holder(titleID);
  const Layout cell = UI_AddRow(UI_GetListView(page, "Titles"), UI_GetNode(page, "Row"));
  UI_GetImageView(cell, "Icon").loadTexture(row.GetChar("Icon"));
  Say(cell, "Name", row.GetChar("Name_LC"));
  Write(cell, "Holder",
        title.userid() > 0 ? FullName(title.name(), title.alliance().abbr(), title.serverid(), NameIn::List) : "");
  ShowPortrait(cell, title);
  UI_ShowRichText(UI_GetNode(cell, "Buffs"), BuffText(titleID), {.size = 18});
  // Marks a title that the chosen user could get at once: it has no holder and the player may give
  // it. Without a receiving user, canGive isn't called.
  const bool free = state.m_userID && title.userid() <= 0 && kind.canGive(titleID, state.m_userID);
  Show(cell, "Free", free);
  if (free) CommonUIAction_FadeInOutRepeatSimple(0.7, UI_GetNode(cell, "Free"));
  OnTouch(cell, "Open", [titleID] { OpenTappedTitle(titleID); });
}
}  // namespace

// Adding a type a second time replaces its earlier registration.
void TitlePages_Add(int kind, TitleKind pages) { (*kinds)[kind] = std::move(pages); }

void TitlePages_Open(int kind, int64_t userID) {
  // Must come before the refresh at the end, which does nothing for a type other than the one in
  // `state`.
  state = {kind, userID};
  const Page page = UI_OpenFullPage(KindOf(kind).layout, KindOf(kind).heading);
  UI_GetImageView(page, "Hat").loadTexture(KindOf(kind).hat);
  OnTouch(page, "Guide", Olympus_Job_OpenGuideGiveHat);
  UI_Find<Text>(page, "RulerTitle").setString(GetGameTextChar("LC_TopBattlefield_Godlord_event_text5"));
  UI_Find<Button>(page, "Skills").setTitleText(GetGameTextChar("LC_COMMON_Godlord_Skill_Name"));
  UI_Find(page, "Skills").addTouchEventListener(Olympus_Job_EventOpenGodLordSkill);
  TitlePages_Refresh(kind);
}

// Several types of titles use the same layout. Refreshes the page only if it shows this type.
void TitlePages_Refresh(int kind) {
  // The type is compared first because the layout name can't tell the types apart. The lookup by
  // name then tells whether the page is open.
  const Page page = kind == state.m_kind ? UI_GetPageLayerByName(KindOf(kind).layout) : Page();
  if (!page) return;
  PaintRuler(UI_GetNode(page, "Ruler"), KindOf(kind));
  const ListView titles = UI_GetListView(page, "Titles");
  SetContents(titles, {kind});
  // Without this, each refresh would append all titles again below the old rows.
  titles.removeAllItems();
  for (const int title : KindOf(kind).given) AddTitle(page, KindOf(kind), title);
}

void TitlePages_Given(int kind) {
  // The user must be cleared before the refresh, because AddTitle reads it to mark free titles. A
  // page of another type keeps its user.
  if (kind == state.m_kind) state.m_userID = 0;
  TitlePages_Refresh(kind);
}

// ---- One title

void Olympus_Job_EventEmployConfirm(int titleID, int64_t holder, int64_t userID) {
  // The type comes from the title's table row and not from `state`, because the page of a title
  // can be open without the list.
  const TitleKind& kind = KindOf(TitleRow(titleID).GetInt("TitleType"));
  // Checked before the page closes, so a refusal shows the tip and leaves the page open.
  if (!kind.canGive(titleID, userID)) return Tip("LC_ALERT_Need_Title1");
  // Must come before the page is opened again below, because Olympus_Job_OpenJobDetail returns at
  // once while a page of this name exists.
  UI_ClosePageLayerByName(kDetail);
  // If the page showed holder 50 and the title has since gone to 60, nothing is sent. The page
  // opens again with 60, and the player has to confirm anew.
  if (kind.holder(titleID).userid() != holder) return Olympus_Job_OpenJobDetail(titleID, userID);
  kind.give(titleID, userID);
}

void Olympus_Job_EventDismiss(int titleID, int64_t holder) {
  const TitleKind& kind = KindOf(TitleRow(titleID).GetInt("TitleType"));
  UI_ClosePageLayerByName(kDetail);
  // Opens the page without a receiving user, so that it can offer to dismiss the new holder.
  if (kind.holder(titleID).userid() != holder) return Olympus_Job_OpenJobDetail(titleID);
  kind.give(titleID, 0);
}

namespace {
void ShowChoices(const Page& page, const TitleKind& kind, int titleID, int64_t userID) {
  // The holder at the time of painting is captured by both handlers, which lets them notice a
  // change before the tap.
  const int64_t holder = kind.holder(titleID).userid();
  // Giving and dismissing exclude each other: with a receiving user, only the button to give is
  // shown.
  const bool dismisses = !userID && holder > 0 && kind.canDismiss(titleID);
  Show(page, "Line", userID || dismisses);
  Show(page, "Give", userID != 0);
  Say(page, "Give", holder > 0 ? "LC_COMMON_Replace" : "LC_COMMON_Appoint");
  OnTouch(page, "Give", [=] { Olympus_Job_EventEmployConfirm(titleID, holder, userID); });
  Show(page, "Dismiss", dismisses);
  Say(page, "Dismiss", "LC_ALLIANCE_Create_button_revoke");
  OnTouch(page, "Dismiss", [=] { Olympus_Job_EventDismiss(titleID, holder); });
}
}  // namespace

void Olympus_Job_OpenJobDetail(int titleID, int64_t userID) {
  const zgame::DataRow row = TitleRow(titleID);
  const TitleKind& kind = KindOf(row.GetInt("TitleType"));
  // Without a receiving user, the king's title has a page of its own. With one, it uses the common
  // page, which has the button to give it.
  if (titleID == GOVERNMENT_TITLE_PRES && userID <= 0) return Olympus_Job_OpenJobDetailGod(titleID);
  // Stops for a title that isn't in the table, for an unregistered type, and while a page of this
  // kind is already open.
  if (!row || !kind.holder || UI_HasPageLayer(kDetail)) return;
  const protocol::TitleInfo& title = kind.holder(titleID);
  const Page page = UI_OpenPage(kDetail);
  OnTouch(page, "Guide", Olympus_Job_OpenGuideGiveHat);
  Say(page, "Title", row.GetChar("Name_LC"));
  UI_ShowRichText(UI_GetNode(page, "Buffs"), BuffText(titleID), {.size = 18});
  Write(page, "Holder", NameOf(title));
  Show(page, "Icon", title.userid() <= 0);
  UI_GetImageView(page, "Icon").loadTexture(row.GetChar("Icon"));
  // Must come before the next step, which replaces the placeholder set here if the title has no
  // holder.
  ShowPortrait(page, title);
  if (title.userid() > 0) OnTouch(page, "Portrait", [user = title.userid()] { UserOption_PlayerInfo_Request(user); });
  else UI_GetImageView(page, "Portrait").loadTexture("ui_icon_BG_Blue.png");
  // ShowChoices takes any user ID other than 0 as a receiver, so a negative one is raised to 0
  // first.
  ShowChoices(page, kind, titleID, std::max<int64_t>(userID, 0));
}

// The page of the king's title has little space, so some bonuses have a short name there.
static std::string NameOfBuff(int attribute) {
  // The position in this list gives the number of the text, so the order must match the texts.
  // Attribute 219 is third and gives "LC_MAP_Title_effect_3".
  constexpr int kNamed[] = {227, 220, 219, 101, 110, 502, 606, 609, 108, 202, 107};
  const auto named = std::ranges::find(kNamed, attribute);
  if (named == std::end(kNamed)) return GetGameData(DataFileCityAttributes, attribute).GetChar("Desc");
  return "LC_MAP_Title_effect_" + std::to_string(named - kNamed + 1);
}

void Olympus_Job_OpenJobDetailGod(int titleID) {
  const protocol::TitleInfo& king = Olympus_Job_GetJobInfoByID(titleID);
  const zgame::DataRow row = TitleRow(titleID);
  // Olympus_Job_GetJobInfoByID returns an empty message for a title that isn't in the stored list.
  // It has no title ID, so no page opens.
  if (titleID != GOVERNMENT_TITLE_PRES || !king.has_titleid() || !row) return;
  const Page page = UI_OpenAnew("UI/Olympus_JobDetail_GOD");
  Say(page, "Title", row.GetChar("Name_LC"));
  ShowPortrait(page, king);
  Write(page, "Name", NameOf(king));
  Show(page, "Plate", king.userid() > 0);
  const auto buffs = GetEntries(row.GetChar("Buff"));
  for (size_t i = 0; i < 3; ++i) {
    // The value stays empty if there is no such bonus or its entry has fewer than two parts. The
    // next two lines rely on this: they then clear the place and don't read the entry.
    const std::string number = std::to_string(i + 1), value = i < buffs.size() && buffs[i].size() > 1 ? buffs[i][1] : "";
    Say(page, "Buff" + number, value.empty() ? "" : NameOfBuff(ToInt(buffs[i][0])));
    // Only the plus sign has to be added, as a negative value brings its own sign: "15" gives
    // "+15%" and "-5" gives "-5%".
    Write(page, "Value" + number, value.empty() ? "" : (ToNumber(value) > 0 ? "+" : "") + value + "%");
  }
}

void Olympus_Job_OpenTitleOption(const std::vector<int>& offered, int64_t userID) {
  const Page page = UI_OpenAnew("UI/Olympus_EmployTitleOption", "LC_TopBattlefield_tittle_type_select_text1");
  Say(page, "Text", "LC_TopBattlefield_tittle_type_select_text2");
  for (size_t i = 0; i < offered.size(); ++i) {
    // The buttons are numbered by position and not by type: for the types {2, 6}, "Kind1" stands
    // for 2 and "Kind2" for 6.
    const std::string button = "Kind" + std::to_string(i + 1);
    Show(page, button);
    Say(page, button, KindOf(offered[i]).caption);
    // Copies the type out of the vector, which may be gone when the button is tapped.
    OnTouch(page, button, [userID, kind = offered[i]] {
      UI_ClosePageLayerByName("UI/Olympus_EmployTitleOption");
      KindOf(kind).askToGive(userID);
    });
  }
}

// ---- Explanations

namespace {
// One layout serves all explanations, and `picture` names the control in it that is made visible.
void OpenGuide(Control picture, std::string_view title, std::string_view text) {
  const Page page = UI_OpenAnew(kGuide);
  Show(page, picture);
  Say(page, "Title", title);
  Say(page, "Text", text);
}
}  // namespace

void Olympus_Job_OpenGuideGiveHat() { OpenGuide("Titles", "LC_COMMON_GodTitle_Help_T", "LC_COMMON_GodTitle_Help_D"); }
void Olympus_Job_OpenGuideSkill() { OpenGuide("Skills", "LC_COMMON_God_Skill_Help_1", "LC_COMMON_God_Skill_Help_2"); }
void Olympus_Job_OpenGuideGodlordSkill() {
  OpenGuide("GodLordSkills", "LC_COMMON_Godlord_Skill_Help_1", "LC_COMMON_God_Skill_Help_2");
}

void Olympus_Job_EventOpenJobDetail(const Node& touched) {
  Olympus_Job_OpenJobDetail(touched.getIntUserData(), touched.getInt64UserData());
}
void Olympus_Job_EventOpenGiveHatGuide(const Node&) { Olympus_Job_OpenGuideGiveHat(); }
void Olympus_Job_EventOpenGodLordSkill(const Node&) { Olympus_OpenGodlordSkillPage({}); }

// Resets only the shown type and the receiving user. The registrations in `kinds` aren't touched
// here.
MODULE(Features, TitlePages) { state = {}; }
