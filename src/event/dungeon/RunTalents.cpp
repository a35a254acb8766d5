/*
 * Shows four chains of talents and lets the player learn them with talent points. The list in
 * state.m_talents says what is learned, while texts and pictures come from the tables here,
 * through Event_RoguelikeTalent_GetTalentInfoByID. The same answer follows a request for the list
 * and one to learn a talent: the first opens the page, the second refreshes it. The Learn button
 * works on state.m_selected, which a tap on a talent sets.
 */
#include "event/dungeon/RunTalents.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "UISystem/Attention.h"
#include "UISystem/Description.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "event/dungeon/Run.h"

namespace {
constexpr char kPage[] = "UI/Event_RoguelikeTalent";
constexpr zgame::Color kOpenWay{0x4A, 0xAE, 0xE8}, kClosedWay{0xAF, 0xAB, 0xA5};

struct Kind {
  const char *picture, *name;
};
constexpr Kind kKinds[] = {{"icon_equip_1_3.png", "LC_QUEST_Quest_type9"},
                           {"ui_button_info2.png", "LC_HERO_Hero_Name"},
                           {"ui_button_train.png", "LC_COMMON_Troops"},
                           {"icon_Event_luckycoin.png", "LC_COMMON_Troops"}};

// The ID of a talent is 100 times its kind plus its position in the chain: 203 is the third talent of the second kind.
constexpr int kChain = 5, kFirstText = 134;
struct Look {
  std::string_view picture, small{};
};
// The numbers in the file names don't always follow the position, so each name is written out; the
// second chain has 9 before 8.
constexpr Look kLooks[std::size(kKinds)][kChain] = {
    {{"Icon_Talent_1.png"}, {"Icon_Talent_2.png"}, {"Icon_Talent_3.png"}, {"Icon_Talent_4.png"}, {"Icon_Talent_5.png"}},
    {{"Icon_Talent_6.png"}, {"Icon_Talent_7.png"}, {"Icon_Talent_9.png"}, {"Icon_Talent_8.png"}, {"Icon_Talent_10.png"}},
    {{"Icon_Talent_11.png"},
     {"icon_S_Infantry_T3.png"},
     {"icon_S_Infantry_T4.png"},
     {"icon_S_Infantry_T5.png"},
     {"Icon_Talent_15.png"}},
    {{"Icon_Talent_17.png", "ui_icon_Coin.png"},
     {"Icon_Talent_17.png", "icon_attack_up.png"},
     {"Icon_Talent_18.png", "ui_icon_Coin.png"},
     {"Icon_Talent_18.png", "icon_attack_up.png"},
     {"Icon_Talent_16.png", "icon_attack_up.png"}}};

struct State {
  Wanted m_listRequest, m_learnRequest;
  Held<protocol::TalentListInfo> m_talents;
  int m_selected = 0;
} state;

// Event_RoguelikeTalent_CheckTalentCanLearnByID can also be true for a learned talent, so that
// case is excluded here. With nothing selected, the ID is 0, which belongs to no talent, and the
// button stays off.
bool CanSelectedBeLearned() {
  return Event_RoguelikeTalent_CheckTalentCanLearnByID(state.m_selected) &&
         !Event_RoguelikeTalent_CheckTalentIsLearnedByID(state.m_selected);
}

void ShowSelection(const Page& page) {
  for (int kind = 1; kind <= std::ssize(kKinds); ++kind)
    for (int id = kind * 100 + 1; id <= kind * 100 + kChain; ++id)
      Show(UI_GetNode(page, id), "Mark", id == state.m_selected);
  UI_GetButton(page, "Learn").setEnabled(CanSelectedBeLearned());
}

void Select(const Node& node) {
  // Relies on the tag of the node being the ID of its talent.
  state.m_selected = node.getTag();
  ShowSelection(UI_GetPageLayerByName(kPage));
  Util_ShowItemInfoStr(node, GetGameTextChar(Event_RoguelikeTalent_GetTalentInfoByID(state.m_selected).text));
}

void ShowTalent(const Page& page, const RogueTalent& talent) {
  const bool learned = Event_RoguelikeTalent_CheckTalentIsLearnedByID(talent.id);
  const bool open = Event_RoguelikeTalent_CheckTalentCanLearnByID(talent.id), next = open && !learned;
  const Node node = UI_GetNode(page, talent.id);
  UI_GetImageView(node, "Picture").loadTexture(talent.picture);
  UI_GetImageView(node, "Small").loadTexture(talent.small);
  Show(node, "Small", !talent.small.empty());
  // A learned talent has neither lock nor arrow, one that can be learned now has the arrow, and
  // the others have the lock.
  Show(node, "Lock", !learned && !next);
  if (const Node arrow = UI_GetNode(node, "Arrow"); arrow.isVisible() != next) UI_FloatMark(arrow, next);
  node.addTouchEventListener(Select);
  // The control is named after both ends of the way: "Image_202_203_1" for talent 203. The first
  // talent of a chain has 0 before it, as in "Image_0_201_1".
  const std::string way = "Image_" + std::to_string(talent.before) + "_" + std::to_string(talent.id) + "_1";
  UI_Find(page, way).setColor(open ? kOpenWay : kClosedWay);
}

void Learn() {
  const RogueTalent talent = Event_RoguelikeTalent_GetTalentInfoByID(state.m_selected);
  if (!talent.id) return;
  // The button can be on without enough points, because
  // Event_RoguelikeTalent_CheckTalentCanLearnByID doesn't look at the cost, so it is checked here.
  if (Event_RoguelikeMain_GetTalentPoint() < talent.cost) return Tip("LC_COMMON_Unlock_Favor_Text_3");
  Event_RoguelikeTalent_LearnTalentByID(talent.id);
}
}  // namespace

RogueTalent Event_RoguelikeTalent_GetTalentInfoByID(int id) {
  const int kind = id / 100, place = id % 100;
  if (kind < 1 || kind > std::ssize(kKinds) || place < 1 || place > kChain) return {};
  const Look& look = kLooks[kind - 1][place - 1];
  // ID 203 has kind 2 and place 3, which gives 134 + 5 + 3 - 1 = 141. The last talent, 405, gets
  // 153; 154 is already the title of the page, so a longer table needs other numbers.
  const int text = kFirstText + (kind - 1) * kChain + place - 1;
  return {id, "LC_EVENT_Roguelike_" + std::to_string(text), look.picture, look.small, place > 1 ? id - 1 : 0};
}

// Reads state.m_talents, so a list must have arrived before. A talent that the list doesn't
// contain counts as not learned.
bool Event_RoguelikeTalent_CheckTalentIsLearnedByID(int id) {
  const auto& all = state.m_talents->alltalentlist();
  const auto talent = std::ranges::find(all, id, &protocol::TalentAckInfo::talentid);
  return talent != all.end() && talent->islearned();
}

bool Event_RoguelikeTalent_CheckTalentCanLearnByID(int id) {
  const RogueTalent talent = Event_RoguelikeTalent_GetTalentInfoByID(id);
  // In the rounds up to this limit, a talent can be open even with 0 points; after them, at least
  // one point is needed.
  const bool gainsPoints = Event_RoguelikeMain_GetCurRound() <= GetConstInt("Max_Talent_Point");
  return talent.id && (gainsPoints || Event_RoguelikeMain_GetTalentPoint() > 0) &&
         (!talent.before || Event_RoguelikeTalent_CheckTalentIsLearnedByID(talent.before));
}

void Event_RoguelikeTalent_ReqTalentList() { Request(ROUGE_DUNGEON_TALENT_LIST_REQ, state.m_listRequest); }

void Event_RoguelikeTalent_OpenPage() {
  const Page page = UI_OpenPage(kPage, "LC_EVENT_Roguelike_154");
  for (int kind = 1; const Kind& look : kKinds) {
    const Node head = UI_GetNode(page, "Kind" + std::to_string(kind++));
    UI_GetImageView(head, "Picture").loadTexture(look.picture);
    Say(head, "Name", look.name);
  }
  Say(page, "Learn", "LC_COMMON_Upgrade");
  OnTouch(page, "Learn", Learn);
  UI_HelpOnTouch(page, "Help", "LC_EVENT_Roguelike_154", "LC_EVENT_Roguelike_156");
  Event_RoguelikeTalent_RefreshTalentList();
}

void Event_RoguelikeTalent_RefreshTalentList() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const std::string points = std::to_string(Event_RoguelikeMain_GetTalentPoint());
  Write(page, "Points", points);
  Write(page, "PointsLeft", GetGameTextChar("LC_EVENT_Roguelike_155") + points);
  for (int kind = 1; kind <= std::ssize(kKinds); ++kind)
    for (int place = 1; place <= kChain; ++place)
      ShowTalent(page, Event_RoguelikeTalent_GetTalentInfoByID(kind * 100 + place));
  // Each refresh drops the selection, so after learning, the Learn button is off until the player
  // taps a talent again.
  state.m_selected = 0;
  ShowSelection(page);
}

void Event_RoguelikeTalent_LearnTalentByID(int id) { Request(ROUGE_DUNGEON_BUY_TALENT_REQ, id, state.m_learnRequest); }

void Event_RoguelikeMain_RefreshTalentRedNode(Layout runPage) {
  const Node page = runPage ? runPage : UI_GetPageLayerByName(kRunPage);
  UI_Find(page, "RedTalents").setVisible(Event_RoguelikeMain_GetTalentPoint() > 0);
}

void Event_RoguelikeTalent_OnTalentListAck(Held<protocol::TalentListInfo> talents) {
  Answered(state.m_learnRequest);
  // The points are read before the list is moved away, and the list is stored before the page is
  // painted, which looks up the talents in it.
  Event_RoguelikeMain_SetTalentPoint(talents->talentpoint());
  state.m_talents = std::move(talents);
  if (Answered(state.m_listRequest)) Event_RoguelikeTalent_OpenPage();
  else Event_RoguelikeTalent_RefreshTalentList();
  Event_RoguelikeMain_RefreshTalentRedNode();
}

MODULE(Events, RunTalents) {
  state = {};
  HANDLE(ROUGE_DUNGEON_TALENT_LIST_ACK, Event_RoguelikeTalent_OnTalentListAck);
}
