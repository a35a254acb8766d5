/*
 * Shows an event about scrolls that call monsters, and the page where the player uses them. The
 * event's page adds up the owned scrolls of each kind, and its buttons pass the kind's number to
 * Event_DefeatXerxes_OpenItemPage. That page lists scrolls, or else chests, or else a way to the
 * world map. Counts are read from the player's items whenever a page is built, and using an item
 * closes the page instead of updating it.
 */
#include "event/newcomer/ItemTrial.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "UISystem/CountChoice.h"
#include "UISystem/ItemRow.h"
#include "UISystem/ItemUse.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/WorldMapState.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"
#include "protobuf/event3.pb.h"
#include "shopbag/UseItem.h"

namespace {
constexpr char kPage[] = "UI/Event_DefeatXerxes", kUsePage[] = "UI/Event_DefeatXerxes_ItemUsePop";

struct Kind {
  std::string_view picture, name;
  int first;  // the first item ID; the others follow in steps of 2
};
constexpr Kind kKinds[] = {{"Icon__Xerxes_scroll_2.png", "LC_EVENT_XxsText_02", 17037},
                           {"Icon__Xerxes_scroll_1.png", "LC_EVENT_XxsText_01", 17036}};

// Walks from `first` to `last`, both included, and leaves out items that the player doesn't have.
// An empty result therefore means that none is owned.
ItemList Owned(int first, int last, int step) {
  ItemList items;
  for (int id = first; id <= last; id += step)
    if (const int64_t count = Util_GetItemCount(id); count > 0) items.push_back({id, count});
  return items;
}
// Each kind has six IDs, and the two kinds alternate: 17037, 17039 and so on to 17047 for the
// first, and 17036 to 17046 for the second. A step of 1 would mix them.
ItemList ScrollsOf(const Kind& kind) { return Owned(kind.first, kind.first + 10, 2); }
ItemList Chests() { return Owned(17000, 17020, 1); }

void ShowScrolls(const Page& page) {
  constexpr Color kNone{166, 33, 34}, kSome{61, 47, 36};
  for (int number = 1; const Kind& kind : kKinds) {
    const Node panel = UI_GetNode(page, "Scrolls" + std::to_string(number));
    int64_t owned = 0;
    for (const ItemCount& item : ScrollsOf(kind)) owned += item.count;
    UI_GetImageView(panel, "Picture").loadTexture(kind.picture);
    Say(panel, "Name", kind.name);
    Write(panel, "Count", "x" + Whole(owned));
    UI_GetText(panel, "Count").setTextColor(owned ? kSome : kNone);
    // Without scrolls the button changes its look and text but still works, because the page it
    // opens then offers chests or the map.
    UI_GetButton(panel, "Use").loadTextureNormal(owned ? "ui_button_3.png" : "ui_button_2.png");
    Say(panel, "Use", owned ? "LC_COMMON_Use" : "LC_EVENT_Servers_Vote_More");
    // Captures the number by value, before the loop raises it. It starts at 1, as the item page
    // expects.
    OnTouch(panel, "Use", [number] { Event_DefeatXerxes_OpenItemPage(number); });
    ++number;
  }
}

void Paint(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_XxsText_10");
  Say(page, "TimeTitle", "LC_EVENT_XxsText_13");
  Say(page, "Detail", "LC_EVENT_EVENT_title_detail");
  Say(page, "LootTitle", "LC_EVENT_EVENT_reward");
  Say(page, "ScrollsTitle", "LC_EVENT_XxsText_16");
  // AddText adds to the list, so without this each paint would repeat the description.
  UI_GetListView(page, "Text").removeAllItems();
  AddText(page, "Text", "Body", GetGameTextChar(page.row().GetChar("Desc")));
  UI_ShowFirstItems(UI_GetNode(page, "Loot"), page.data().items->items(), GetGameTextChar("LC_OTHER_PVE_Loot"));
  ShowScrolls(page);
}

// ---- The page where the player uses scrolls and chests

Layout AddItem(const Page& page, Control row, const ItemCount& item) {
  const Layout copy = UI_AddRow(UI_GetListView(page, "List"), UI_GetNode(page, row));
  UI_ShowItem(copy, item, {.icon = "Icon", .name = "Name"});
  Write(copy, "Count", "X" + std::to_string(item.count));
  Say(copy, "Use", "LC_COMMON_Use");
  return copy;
}

void AddScroll(const Page& page, const ItemCount& scroll) {
  // Copies the ID, because `scroll` refers to a list that is gone when the player touches the
  // button.
  OnTouch(AddItem(page, "Scroll", scroll), "Use", [id = scroll.id] {
    UI_ClosePageLayerByName(kUsePage);
    Shopbag_ConfirmUse(id);
  });
}

void AddChest(const Page& page, const ItemCount& chest) {
  const Layout row = AddItem(page, "Chest", chest);
  const int most = static_cast<int>(chest.count);
  // The choice starts at the whole stock: for 12 chests, the slider begins at 12. The row's
  // integer carries the chosen count to the button's handler, which reads it only when touched.
  UI_ChooseCount(row, {.slider = "Slider", .field = "Field", .first = most}, most,
                 [row](int count) { row.setIntUserData(count); });
  OnTouch(row, "Use", [row, id = chest.id] {
    Util_UseItem(id, row.getIntUserData());
    UI_ClosePageLayerByName(kUsePage);
  });
}

void GoToMap() {
  const Action tell = [] { Tip("LC_EVENT_XxsText_08"); };
  // On the world map it is enough to close the pages and show the tip. From elsewhere the tip must
  // wait for the map, so it is registered before the switch starts.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) {
    UI_CloseAllPageLayerByZOrder();
    return tell();
  }
  gamestate_worldmapstate_SetEnterFunc(tell);
  MainMenuBar_SwitchToWMState();
}
}  // namespace

// Shows the player's scrolls of a kind. Without scrolls it shows the chests that can contain them, and without chests a
// button that opens the world map, where monsters drop scrolls.
void Event_DefeatXerxes_OpenItemPage(int number) {
  // Numbers start at 1 while the table starts at 0, hence the subtraction below. Any other number
  // than 1 or 2 opens nothing.
  if (number < 1 || number > static_cast<int>(std::size(kKinds))) return;
  const Kind& kind = kKinds[number - 1];
  // Chests are looked up only if there are no scrolls of this kind. Scrolls of the other kind
  // don't count, so a player who owns only those still sees chests here.
  const ItemList scrolls = ScrollsOf(kind), chests = scrolls.empty() ? Chests() : ItemList();
  const Page page = UI_OpenAnew(kUsePage, scrolls.empty() ? "LC_EVENT_XxsText_07" : kind.name);
  Say(page, "Text", scrolls.empty() ? "LC_EVENT_XxsText_05" : "LC_EVENT_XxsText_06");
  // Items without a row in the item table are left out.
  for (const ItemCount& scroll : scrolls)
    if (GetGameData(DataFileItem, scroll.id)) AddScroll(page, scroll);
  for (const ItemCount& chest : chests)
    if (GetGameData(DataFileItem, chest.id)) AddChest(page, chest);
  const Node go = UI_GetNode(page, "Go");
  // The way to the map appears only if the player owns neither scrolls of this kind nor chests.
  go.setVisible(scrolls.empty() && chests.empty());
  Say(go, "Text", "LC_EVENT_XxsText_08");
  Say(go, "Map", "LC_COMMON_Position");
  OnTouch(go, "Map", GoToMap);
}

MODULE(Events, ItemTrial) {
  // The event's page needs the answer to this request, since Paint reads the loot from it.
  Event_Is({SOLO_EVENT_XUEXISI}, {.asks = {AskFor(REBEL_TO_RES_REQ, REBEL_TO_RES_ACK)}, .page = kPage, .paint = Paint});
}
