/*
 * Presents a newly received hero or item with an animation, each on its own page. A common helper
 * locks the background and hides the texts, and a callback at the end of each animation releases
 * them. When fragments come with a hero, their ID and number wait in the shared state while the
 * hero's page is open; closing that page takes them out and opens the item page. Recruiting is
 * switched off while the item page is open.
 */
#include "hero/EmployShow.h"

#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/Icon.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "hero/Employ.h"
#include "hero/HeroCard.h"
#include "hero/HeroLooks.h"
#include "host/Actions.h"
#include "host/Audio.h"

using zgame::CallFunc;
using zgame::DataRow;
using zgame::DelayTime;
using zgame::FadeIn;
using zgame::ScaleTo;
using zgame::Sequence;
using zgame::Spawn;

namespace {
constexpr char kHero[] = "UI/Hero_Employ_ShowHero", kItem[] = "UI/Hero_Employ_ShowItem";

struct State {
  int m_piece = 0, m_pieces = 0;  // ID and number of the fragments for a hero that the player already owned
} state;

// The exchange empties the state before the item page opens, so the same fragments can't be shown
// twice. With 1005 and 20 in the state, the item page shows 20 of item 1005; if either number is
// 0, nothing follows.
void CloseHero() {
  UI_ClosePageLayerByName(kHero);
  const auto [piece, pieces] = std::exchange(state, {});
  if (piece > 0 && pieces > 0) Hero_Employ_Show_OpenItem(piece, pieces);
}

void FadeInControl(const Node& node, double seconds = 0.2) {
  node.setVisible(true);
  // Starts fully transparent; otherwise the node would show at full strength before the fade.
  node.setOpacity(0);
  node.runAction(FadeIn(seconds));
}

// Opens one of the two pages. Until its animation ends, the texts are hidden and the player can't close it.
Page OpenShowPage(const char* name, const char* title) {
  const Page page = UI_OpenAnew(name);
  Say(page, "Title", title);
  Say(page, "Ok", "LC_COMMON_Ok");
  for (const char* later : {"Title", "Name", "Ok"}) Show(page, later, false);
  // The caller must enable Back again and show the texts in the last step of its animation, or the
  // player stays stuck on the page.
  UI_GetNode(page, "Back").setEnabled(false);
  return page;
}
void SetCloseAction(const Page& page, const Action& close) {
  UI_LeaveOnTouch(page, "Back", close);
  OnTouch(page, "Ok", close);
}
}  // namespace

void Hero_Employ_Show_OpenHero(int heroID, int quality, int pieceID, int pieces) {
  const DataRow hero = GetGameData(DataFileHeroBase, heroID);
  // An unknown hero or a quality of 0 opens no page and leaves the state as it was.
  if (!hero || !quality) return;
  const Page page = OpenShowPage(kHero, "LC_HERO_HeroRecruit_ShowTitle_1");
  const bool asPieces = pieceID > 0 && pieces > 0;
  state = {pieceID, pieces};
  Say(page, "Name", hero.GetChar("Name"));
  Say(page, "Pieces", "LC_HERO_HeroRecruit_Tips", {pieces});
  for (const char* later : {"NameBack", "Pieces"}) Show(page, later, false);
  UI_GetImageView(page, "Type").loadTexture(Hero_Hall_GetHeroTypeIcon(hero.GetInt("Type")));
  CommUIFunc_SetHeroBigCard(heroID, UI_GetNode(page, "Portrait"));
  UI_GetNode(page, "Border").setColor(Hero_Employ_Show_GetBorderColor(quality));
  SetCloseAction(page, CloseHero);

  zgame::PlayEffect("Sfx_NewHero.ogg");
  const Node card = UI_GetNode(page, "Card");
  card.setVisible(false);
  card.setScale(5);
  // The steps run one after another: the hidden card waits 0.3 seconds, appears at five times its
  // size, shrinks to normal size and shakes. The callback must stay last, because it unlocks the
  // page.
  card.runAction(Sequence({DelayTime(0.3), zgame::Show(), ScaleTo(0.1, 1), zgame::Shake(0.2, 7, 7), CallFunc([=] {
                             UI_GetNode(page, "Back").setEnabled(true);
                             // With fragments, the Pieces text appears and Ok stays hidden, so the
                             // player leaves through Back, which leads on to the fragments.
                             for (const char* control : {"Title", "Name", "NameBack", asPieces ? "Pieces" : "Ok"})
                               FadeInControl(UI_GetNode(page, control));
                             UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_GetHero.bin");
                           })}));
}

void Hero_Employ_Show_OpenItem(int itemID, int amount) {
  const DataRow item = GetGameData(DataFileItem, itemID);
  if (!item || !amount) return;
  const Page page = OpenShowPage(kItem, "LC_HERO_HeroRecruit_ShowTitle");
  Hero_Employ_SetCanEmploy(false);
  // Recruiting is allowed again by the close listener and not by the touch action, which only
  // closes the page.
  UI_SetCloseListener(page, [] { Hero_Employ_SetCanEmploy(true); });
  SetCloseAction(page, [] { UI_ClosePageLayerByName(kItem); });
  UI_PlayEffect(UI_GetNode(page, "Effect"), "UI_GetGift.bin");
  Util_SetIcon(UI_GetNode(page, "Icon"), item, amount);
  Say(page, "Name", item.GetChar("STR_LC_T"));
  const std::string& corner = item.GetChar("Icon_Small");
  UI_GetImageView(page, "Corner").loadTexture(corner);
  Show(page, "Corner", !corner.empty());

  const Node holder = UI_GetNode(page, "Holder");
  const Point place = holder.getPosition();
  // The layout position is read first, because the holder starts 200 units below it at scale 0,
  // then rises back to it while growing to full size.
  holder.setPosition(place.x, place.y - 200);
  holder.setScale(0);
  holder.runAction(Sequence({DelayTime(0.3), Spawn({zgame::MoveTo(0.3, place), ScaleTo(0.3, 1)}), CallFunc([=] {
                               UI_GetNode(page, "Back").setEnabled(true);
                               for (const char* control : {"Title", "Name", "Ok"}) FadeInControl(UI_GetNode(page, control));
                             })}));
}

zgame::Color Hero_Employ_Show_GetBorderColor(int quality) {
  constexpr Color kAwakened{255, 93, 68};
  // The last seven of the thirteen entries share one color. A quality outside the table gets the
  // first color, white.
  constexpr Numbered<Color, 13> kColors{{{255, 255, 255},
                                         {158, 237, 164},
                                         {135, 208, 255},
                                         {216, 140, 255},
                                         {255, 226, 109},
                                         {255, 109, 109},
                                         kAwakened,
                                         kAwakened,
                                         kAwakened,
                                         kAwakened,
                                         kAwakened,
                                         kAwakened,
                                         kAwakened}};
  return kColors.OrFirst(quality);
}

MODULE(Features, EmployShow) { state = {}; }
