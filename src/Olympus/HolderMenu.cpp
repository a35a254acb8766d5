/*
 * Draws the menu of a place on the map, while its callers supply the contents. HolderMenu_Open
 * stores the place, on which later calls rely: HolderMenu_Of compares its tile, and
 * HolderMenu_ShowChoices hands it to the buttons that run a command of the tile menu. The state,
 * the holder and the choices are painted separately, so each can be refreshed without opening the
 * menu again.
 */
#include "Olympus/HolderMenu.h"

#include "SceneMap/tile/TileFacts.h"
#include "SceneMap/tile/TileFoot.h"
#include "SceneMap/tile/TileMenu.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/UI.h"
#include "core/Module.h"

namespace {
constexpr char kPage[] = "UI/Olympus_PopMenu";
constexpr Color kBrown{61, 47, 36}, kRed{162, 35, 35};

struct State {
  MapTarget m_target;
} state;

void ShowLine(const Page& page, const char* name, const std::string& line) {
  Show(page, name, !line.empty());
  Write(page, name, line);
}
}  // namespace

Page HolderMenu_Open(const MapTarget& place, const std::string& title, Action introduce) {
  const Page page = TilePage_Open(kPage);
  WorldmapBuilding_InitBuildMenuParams(place.object);
  state.m_target = place;
  Write(page, "Title", title);
  OnTouch(page, "Introduce", std::move(introduce));
  Tile_ShowFoot(page, place.tile, title);
  return page;
}
// The place stays stored after the menu is closed, so a matching tile alone doesn't prove that the
// menu is open; the page lookup decides that.
Page HolderMenu_Of(zgame::Tile tile) { return state.m_target.tile == tile ? UI_GetPageLayerByName(kPage) : Page(); }
const MapTarget& HolderMenu_Place() { return state.m_target; }
void HolderMenu_Close() { UI_ClosePageLayerByName(kPage); }

void HolderMenu_ShowState(const Page& page, const CityState& war) {
  const Node panel = UI_GetNode(page, "State");
  UI_GetImageView(panel, "Sign").loadTexture(war.sign);
  Say(panel, "Text", war.text);
  Show(panel, "Clock", war.end != 0);
  Show(panel, "TimeLeft", war.end != 0);
  UI_ShowPeriod(panel, 0, war.end);
}

std::string HolderMenu_Line(const char* prefixKey, const std::string& name) {
  return GetGameTextChar(prefixKey) + (name.empty() ? GetGameTextChar("LC_COMMON_Unoccupied") : name);
}
void HolderMenu_ShowHolder(const Page& page, const Holder& holder) {
  ShowLine(page, "Alliance", holder.alliance);
  ShowLine(page, "Owner", holder.owner);
  UI_GetText(page, "Owner").setTextColor(holder.isEnemy ? kRed : kBrown);
  const ImageView portrait = UI_GetImageView(page, "Portrait");
  // The placeholder is loaded first, so that the portrait of an earlier holder doesn't stay when
  // there is no player to show.
  portrait.loadTexture("ui_icon_headNone.png");
  if (holder.user > 0) CommUIFunc_SetPlayerAvatar(holder.user, holder.icon, holder.avatar, portrait);
}

void HolderMenu_ShowChoices(const Page& page, const std::vector<HolderChoice>& choices) {
  // There are layouts for one, two and four buttons. Three choices use the one for four with its
  // last button hidden, and without choices none of the layouts is shown.
  const size_t slots = choices.size() > 2 ? 4 : choices.size();
  for (const size_t other : {1, 2, 4}) Show(page, "Choices" + std::to_string(other), other == slots);
  if (choices.empty()) return;
  const Node row = UI_GetNode(page, "Choices" + std::to_string(slots));
  for (size_t i = 0; i < slots; ++i) {
    const Button button = UI_GetButton(row, "Choice" + std::to_string(i + 1));
    button.setVisible(i < choices.size());
    if (i >= choices.size()) continue;
    const HolderChoice& choice = choices[i];
    // A command takes precedence: the caption, action and enabled flag of such a choice are
    // ignored.
    if (choice.function) {
      SetSingleButtonByFunctionIndex(button, choice.function, state.m_target);
      continue;
    }
    Say(row, button.getName(), choice.caption);
    button.setEnabled(choice.enabled);
    button.addTouchEventListener(choice.run);
  }
}

MODULE(Features, HolderMenu) { state = {}; }
