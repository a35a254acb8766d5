/*
 * Lets the player train one hero's attributes and then save or discard the result. The page offers
 * two kinds of training; a tap sends a request, and the hero's record then carries temporary
 * changes until they are confirmed. Refreshes are driven by change events and read the hero anew
 * by the ID in the shared state. For saved changes, Hero_Train_RunTrainSuccAction animates the
 * rows and holds back refreshes until the animation ends.
 */
#include "hero/Train.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/Item.h"
#include "Enum/Page.h"
#include "UISystem/Description.h"
#include "UISystem/Effect.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MessageBox.h"
#include "UISystem/NodeActions.h"
#include "UISystem/RichTexts.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "hero/AttrInfo.h"
#include "hero/Growth.h"
#include "hero/HeroCell.h"
#include "host/Actions.h"
#include "protobuf/hero2.pb.h"

using protocol::BaseHero;
using zgame::DataRow;

namespace {
constexpr char kPage[] = "UI/Hero_Train";
// The node names contain this number, as in "Train10" and "Cost10", and Hero_Train_Open writes
// "Train10" out. All must change together.
constexpr int kMany = 10;
enum : int { kCancel, kSave };

struct State {
  int m_hero = 0;
  bool m_isAnimating = false;  // during the animation of saved changes, the page doesn't refresh
} state;

Held<BaseHero> ShownHero() { return Hero_GetHeroByID(state.m_hero); }

// ---- Training

// The price of a training. The first choice is an item. If the player has too few for one training, the second choice is
// used.
struct Payment {
  int type = 0, item = 0;  // item 0 stands for diamonds
  int64_t price = 0;
  int64_t held() const { return Util_GetItemCount(item); }
  std::string picture() const { return item ? GetGameData(DataFileItem, item).GetChar("STR_PIC") : "ui_icon_diamond_1.png"; }
  // Diamonds count as enough here whatever the player holds, so those buttons stay enabled. For an
  // item with price 3, 29 pieces pay for one training but not for ten, which need 30.
  bool isEnough(int times) const { return !item || held() >= price * times; }
};
Payment NormalPayment() {
  const int own = GetGameData(DataFileHeroBase, state.m_hero).GetInt("Hero_TrainingItem");
  const Payment first{NORMAL_HERO_TRAIN_1, own, GetConstInt("Hero_Training_FirstUse")};
  // The test is for one training. With price 5 and 20 pieces held, the hero's own item is used,
  // and the button for ten is disabled instead of switching to the second item.
  if (first.item && first.isEnough(1)) return first;
  return {NORMAL_HERO_TRAIN_2, GetConstInt("Hero_Training_Item"), GetConstInt("Hero_Training_ItemNum")};
}
Payment SpecialPayment() {
  const Payment first{SPECIAL_HERO_TRAIN_1, GetConstInt("Hero_AdvTraining_Item"), GetConstInt("Hero_AdvTraining_ItemNum")};
  if (first.item && first.isEnough(1)) return first;
  return {SPECIAL_HERO_TRAIN_2, 0, GetConstInt("Hero_AdvTraining_Diamond")};
}

// The hero is a parameter because a message box can be answered after state.m_hero has changed.
void RequestTraining(int hero, int type, int times) {
  protocol::HeroTrainReq request;
  request.set_heroid(hero);
  request.set_type(type);
  request.set_cnt(times);
  Request(HERO_TRAIN_REQ, request, Hero_Grows(hero));
}
// Before the next training, the player must save or discard the last result.
bool HasUnsavedResult() { return ShownHero()->tmptrainproperties_size() > 0; }

void Hero_Train_EventTrain(const Payment& payment, int times) {
  if (HasUnsavedResult()) return Tip("LC_HERO_Hero_Reset_attribute_point");
  RequestTraining(state.m_hero, payment.type, times);
}
void Hero_Train_EventCostTrain(const Payment& payment, int times) {
  // Hero_Train_EventTrain already handles items and gives the tip about an unsaved result. Only
  // diamonds with no result pending reach the question, with the total price: 10 trainings at 20
  // ask for 200.
  if (payment.item || HasUnsavedResult()) return Hero_Train_EventTrain(payment, times);
  MessageBox_CreateDiamondConfirm(payment.price * times,
                                  [=, hero = state.m_hero] { RequestTraining(hero, payment.type, times); });
}

void ShowChoices(const Node& panel, const Payment& payment, void (*train)(const Payment&, int)) {
  panel.setVisible(true);
  Show(panel, "Held", payment.item != 0);
  Show(panel, "HeldIcon", payment.item != 0);
  Write(panel, "Held", Whole(payment.held()));
  UI_GetImageView(panel, "HeldIcon").loadTexture(payment.picture());
  for (const int times : {1, kMany}) {
    const std::string suffix = std::to_string(times);
    Write(panel, "Times" + suffix, GetGameTextChar("LC_COMMON_Train") + "x" + suffix);
    UI_GetImageView(panel, "CostIcon" + suffix).loadTexture(payment.picture());
    Write(panel, "Cost" + suffix, Whole(payment.price * times));
    UI_GetButton(panel, "Train" + suffix).setEnabled(payment.isEnough(times));
    OnTouch(panel, "Train" + suffix, [=] { train(payment, times); });
  }
}

// ---- Save or cancel

void SendConfirmation(int hero, int operation) {
  protocol::HeroTrainConfirm request;
  request.set_heroid(hero);
  request.set_optype(operation);
  Request(HERO_TRAIN_CONFIRM_REQ, request, Hero_Grows(hero));
}
void Hero_Train_SaveConfirm(int hero) { SendConfirmation(hero, kSave); }
void Hero_Train_CancelConfirm(int hero) { SendConfirmation(hero, kCancel); }
// The hero is copied when the question opens, so the answer applies to the hero it was asked
// about.
void AskThenConfirm(const char* question, void (*confirm)(int hero)) {
  MessageBox_Ask(GetGameTextChar(question), "LC_COMMON_Warning", "LC_COMMON_Ok",
                 [=, hero = state.m_hero] { confirm(hero); });
}

// Returns how many of the recommended attributes have increased or, without `up`, decreased.
int CountSuited(bool up) {
  // Counts attributes, not points: one recommended attribute at +5 and another at -3 give 1 for up
  // and 1 for down.
  return static_cast<int>(std::ranges::count_if(ShownHero()->tmptrainproperties(), [=](const auto& change) {
    return (up ? change.value() > 0 : change.value() < 0) && Hero_AttrInfo_IsRecommandAttr(state.m_hero, change.property());
  }));
}
void Hero_Train_EventSave() {
  // The animation shows changes that are already saved, so a tap during it must not send another
  // confirmation.
  if (state.m_isAnimating) return;
  // Asks only if recommended attributes would fall and none would rise. One rise is enough to save
  // without a question, even beside several falls.
  if (CountSuited(false) > 0 && CountSuited(true) == 0)
    return AskThenConfirm("LC_HERO_Hero_Training_Notice1", Hero_Train_SaveConfirm);
  Hero_Train_SaveConfirm(state.m_hero);
}
void Hero_Train_EventCancel() {
  // Here a single recommended rise is enough to ask, because cancelling would discard it.
  if (CountSuited(true) > 0) return AskThenConfirm("LC_HERO_Hero_Training_Notice", Hero_Train_CancelConfirm);
  Hero_Train_CancelConfirm(state.m_hero);
}

// ---- The page

void ShowChange(const Text& text, int change, bool highest) {
  constexpr Color kUp{43, 157, 67}, kDown{162, 35, 35};
  // A change of 5 shows "+ 5" and -3 shows "- 3". No change shows the text for the maximum if the
  // attribute has reached it; otherwise the field is hidden.
  text.setVisible(change != 0 || highest);
  text.setTextColor(change < 0 ? kDown : kUp);
  text.setString(change == 0 ? GetGameTextChar("LC_ALLIANCE_guild_boss_level_max")
                             : (change > 0 ? "+ " : "- ") + Whole(std::abs(change)));
}

void ShowAttributes(const Page& page, const BaseHero& hero) {
  const int troopKind = GetGameData(DataFileHeroBase, hero.id()).GetInt("Type");
  ListView list = UI_GetListView(page, "Attributes");
  list.removeAllItems();
  for (const int attribute : g_Hero_AttrInfo_tableShowType) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    // Hero_Train_RunTrainSuccAction reads the attribute back from the row to match it with its
    // change.
    row.setIntUserData(attribute);
    const int base = Hero_AttrInfo_GetAttrValByIndex(hero, attribute),
              trained = Hero_AttrInfo_GetTrainAttrValByIndex(hero, attribute);
    UI_GetImageView(row, "Icon").loadTexture(Hero_AttrInfo_GetAttrIconByType(attribute));
    Write(row, "Name", Hero_AttrInfo_GetAttrNameByType(attribute));
    Write(row, "Base", Whole(base));
    Write(row, "Trained", Whole(trained));
    ShowChange(UI_GetText(row, "Change"), Hero_AttrInfo_GetTrainTmpAttrValByIndex(hero, attribute),
               trained >= Hero_Train_GetTrainMaxPoint());
    Show(row, "Suits", Hero_AttrInfo_IsRecommandAttr(hero.id(), attribute));
    UI_ExplainAttributeOnTouch(UI_GetNode(row, "Info"), troopKind, attribute, base);
  }
}

std::string RankText(const BaseHero& hero) {
  constexpr int kMaster = 500, kMasterOfTwo = 550;
  int masters = 0, suited = 0;
  for (const protocol::BaseHeroProperty& trained : hero.trainproperties()) {
    masters += trained.value() >= kMaster;
    suited += trained.value() >= kMasterOfTwo && Hero_AttrInfo_IsRecommandAttr(hero.id(), trained.property());
  }
  // The stricter test must come first, because an attribute at 550 also counts in masters. Two
  // recommended attributes at 550 give the first text; one at 550 and the other at 549 give the
  // second.
  if (suited >= 2) return GetGameTextChar("LC_HERO_Hero_Training_Max2");
  if (masters) return GetGameTextChar("LC_HERO_Hero_Training_Max1");
  const int next = Hero_Hall_GetNextHeroTrainRankPoint(Hero_Hall_GetHeroTrainRank(hero));
  if (next < 0) return GetGameTextChar("LC_HERO_Hero_Training_Max");
  return GameTextStringReplace(GetGameTextChar("LC_HERO_Hero_Training_Description"), next, 1);
}

// Shows and fills the panel of one kind of training.
void Hero_Train_RefreshAndShowBotmPanel(const Page& page, bool normal) {
  if (normal) return ShowChoices(UI_GetNode(page, "Normal"), NormalPayment(), Hero_Train_EventTrain);
  ShowChoices(UI_GetNode(page, "Special"), SpecialPayment(), Hero_Train_EventCostTrain);
}

void Hero_Train_EventOpenDesc() {
  Util_ShowDescription(GetGameTextChar("LC_HERO_Hero_Training_HelpTitle"),
                       GetGameTextChar("LC_HERO_Hero_Training_HelpDescription"));
}
}  // namespace

void Hero_Train_Open(int heroID) {
  if (!Hero_IsHasHero(heroID)) return;
  // This also clears the animation flag, which would otherwise block the refresh below. It must
  // come before that refresh, which reads the hero from the state.
  state = {heroID};
  const Page page = UI_OpenFullPageAnew(kPage, "LC_HERO_Hero_Training_Title");
  OnTouch(page, "Help", Hero_Train_EventOpenDesc);
  Say(page, "AttributeTitle", "LC_HERO_Attribute_Title");
  Say(page, "TrainedTitle", "LC_HERO_Hero_Training_Title_1");
  Say(page, "ChangeTitle", "LC_HERO_Hero_Training_Title_2");
  for (const char* kind : {"Normal", "Special"}) {
    const char* const name = kind[0] == 'N' ? "LC_HERO_Hero_Training_Button1" : "LC_HERO_Hero_Training_Button2";
    const Node panel = UI_GetNode(page, kind), result = UI_GetNode(page, std::string(kind) + "Result");
    Say(panel, "Title", name);
    Say(panel, "Train1", name);
    Say(panel, "Train10", name);
    Say(result, "Save", "LC_MAIL_Mail_button11");
    Say(result, "Cancel", "LC_COMMON_Cancel");
    OnTouch(result, "Save", Hero_Train_EventSave);
    OnTouch(result, "Cancel", Hero_Train_EventCancel);
  }
  Hero_Train_RefreshPage();
  Heroes_Changed.on(page, Hero_Train_RefreshPage);
  Items_Changed.on(page, Hero_Train_RefreshPage);
  // A change of resources rewrites just the diamonds; the other two events redraw the whole page.
  Resources_Changed.on(page, Hero_Train_RefreshOtherInfo);
}

void Hero_Train_RefreshOtherInfo() {
  const double diamonds = static_cast<double>(CommUIFunc_GetResNumByResType(RES_DIAMOND));
  if (const Page page = UI_GetPageLayerByName(kPage)) Write(page, "Diamonds", Short(diamonds));
}

void Hero_Train_RefreshPage() {
  const Page page = UI_GetPageLayerByName(kPage);
  const Held<BaseHero> hero = ShownHero();
  // A refresh during the animation would rebuild the list and remove the rows that are moving. The
  // end of the animation makes up for it.
  if (!page || !hero || state.m_isAnimating) return;
  Hero_Train_RefreshOtherInfo();
  UI_ShowHero(UI_GetNode(page, "Hero"), *hero);
  UI_ShowRichText(UI_GetNode(page, "RankText"), RankText(*hero), {{108, 96, 86}});
  ShowAttributes(page, *hero);

  // The comparison needs the normal types to be numbered below the special ones.
  const bool pending = hero->tmptrainproperties_size() > 0, normal = hero->lasttraintype() <= NORMAL_HERO_TRAIN_2;
  for (const char* panel : {"Normal", "Special"}) Show(page, panel, false);
  Show(page, "NormalResult", pending && normal);
  Show(page, "SpecialResult", pending && !normal);
  // A pending result replaces the panel of its own kind. After a normal training, the page shows
  // NormalResult and the Special panel, whose buttons then give only the tip.
  if (!pending || !normal) Hero_Train_RefreshAndShowBotmPanel(page, true);
  if (!pending || normal) Hero_Train_RefreshAndShowBotmPanel(page, false);
}

// `before` is the record from before the save. Its temporary changes tell which rows to animate,
// while the new totals come from the current hero.
void Hero_Train_RunTrainSuccAction(const BaseHero& before) {
  using namespace zgame;
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page || before.id() != state.m_hero) return;
  const Action end = [] {
    // Each animated row ends here. The first one releases the page and refreshes it, which
    // rebuilds the list.
    state.m_isAnimating = false;
    Hero_Train_RefreshPage();
  };
  for (const Node& row : UI_GetListView(page, "Attributes").getItems()) {
    const int attribute = row.getIntUserData();
    if (!Hero_AttrInfo_GetTrainTmpAttrValByIndex(before, attribute)) continue;
    state.m_isAnimating = true;
    // The change moves 80 to the left, and only then is the new total written and the change
    // hidden.
    UI_GetNode(row, "Change").runAction(Sequence({MoveBy(0.2, {-80, 0}), CallFunc([=] {
                                                    Write(
                                                        row, "Trained",
                                                        Whole(Hero_AttrInfo_GetTrainAttrValByIndex(ShownHero(), attribute)));
                                                    Show(row, "Change", false);
                                                    CommonUIAction_Bubble(1.5, UI_GetNode(row, "Trained"), [=] { end(); });
                                                  })}));
  }
  // With no changed row, no animation will end, so the refresh must happen here.
  if (!state.m_isAnimating) Hero_Train_RefreshPage();
}

void Hero_Train_PlayLevelupEffect() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (page) UI_PlayEffect(UI_GetNode(page, "TrainRank"), "UI_Equip_lvup.bin");
}

int Hero_Train_GetTrainMaxPoint() { return GetConstInt("Max_Hero_Training_Point"); }

MODULE(Features, Hero_Train) { state = {}; }
