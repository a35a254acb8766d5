/*
 * Fills the detail page of a temple on the world map with its bonus, its state with a countdown,
 * and its holder. WorldMap_OpenTempleDetail looks up the temple's data and the holder's record by
 * tile, and the helpers write one part of the page each. A subordinate temple shows a notice in
 * place of its bonus and hides its holder. The function that builds the description also serves
 * the temple list.
 */
#include "Enum/DataFile.h"
#include "Olympus/Temples.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerIcon.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "host/AccountData.h"
#include "host/MapManager.h"
#include "protobuf/temple3.pb.h"

namespace {
constexpr double kMargin = 10;  // below a text with several lines

void ShowBonus(const Page& page, const zgame::TempleInfo& temple, bool subordinate) {
  for (const char* name : {"BonusTitle", "Bonus"}) Show(page, name, !subordinate);
  Show(page, "Notice", subordinate);
  Say(page, "Notice", "LC_MAP_Temple_Subordinate_KVK");
  Say(page, "BonusTitle", "LC_MAP_Temple_bonus");
  const auto [text, lines] = WoldMapMsg_GetWildTempleDescription(temple, 1);
  const Text bonus = UI_GetText(page, "Bonus");
  bonus.setString(text);
  // One line fits the layout as it is. For more lines, the text and the owner panel grow by the
  // same amount: if the box is 30 high and the text 70, the box becomes 80 and the panel gains 50.
  if (lines < 2) return;
  const zgame::Size before = bonus.getContentSize();
  const double height = bonus.GetTextRealSize().height + kMargin;
  const Node owner = UI_GetNode(page, "Owner");
  bonus.setContentSize(before.width, height);
  owner.setContentSize(owner.getContentSize().width, owner.getContentSize().height + height - before.height);
}

void ShowOwner(const Node& panel, const protocol::SimpleTempleTile& record, bool subordinate) {
  const protocol::SimpleAlliance& alliance = record.alliance();
  const bool held = record.allianceownerid() > 0 && !subordinate;
  Write(panel, "Alliance", FullName(alliance.name(), alliance.abbr()));
  for (const char* name : {"Alliance", "Portrait", "PortraitBack"}) Show(panel, name, !subordinate);
  Show(panel, "NameBack", held);
  const ImageView portrait = UI_GetImageView(panel, "Portrait");
  // The neutral head is loaded first, so it stays when there is no leader to show.
  portrait.loadTexture("ui_icon_headNone.png");
  if (held)
    CommUIFunc_SetPlayerAvatar(record.allianceownerid(), record.allianceownericon(), record.allianceowneravatar(), portrait);
}
}  // namespace

std::pair<std::string, int> WoldMapMsg_GetWildTempleDescription(const zgame::TempleInfo& temple, int templesPerLine) {
  if (!temple) return {"", 1};
  const zgame::CAccountData& account = GetAccountData();
  const bool isGuest = account.GetCurrentViewServerID() != account.GetLocationServerID();
  std::string text = GetGameTextChar(temple.GetDesStr());
  int lines = 1;
  // Subordinate temples are added only if the viewed server is in a ZVZ. A player in his own
  // kingdom also needs his server's ZVZ to be running; a guest doesn't.
  if (!account.IsCurrViewServerInZVZ() || (!isGuest && !Util_IsMineServerRunningZVZ())) return {text, lines};
  // The temple's own text takes the first place on the first line. With two per line and
  // subordinates A, B and C, A joins the first line, and B and C share the second, so the result
  // has two lines.
  int onLine = 1;
  for (const std::string& id : Split(temple.GetSubordingStr(), '#')) {
    const zgame::DataRow row = GetGameData(DataFileMapTemple, ToNumber(id));
    if (!row) continue;
    const bool full = onLine == templesPerLine;
    text += (full ? "\n" : "    ") + GetGameTextChar(row.GetChar("Des_Big"));
    onLine = full ? 1 : onLine + 1;
    lines += full;
  }
  return {text, lines};
}

void WorldMap_OpenTempleDetail(const zgame::CWildMapBuilding& temple) {
  if (!temple) return;
  const Page page = TilePage_Open("UI/Temple_Detail");
  const int x = temple.GetTilePosX(), y = temple.GetTilePosY();
  const bool subordinate = temple.IsOuterTempleInKVK();
  if (const zgame::TempleInfo info = GetMapManager().GetMapTempleNumericInfoByPos(x, y)) {
    Say(page, "Title", info.GetNameStr());
    ShowBonus(page, info, subordinate);
  }
  const CityState war = TempleState(temple);
  const Node state = UI_GetNode(page, "State");
  Say(state, "Text", war.text);
  // An end time of 0 means that the state has no set end, so the countdown is hidden.
  Show(state, "TimeLeft", war.end != 0);
  UI_ShowPeriod(state, 0, war.end);
  ShowOwner(UI_GetNode(page, "Owner"), GetMapManager().GetMapTempleInfoByPosition({x, y}), subordinate);
}
