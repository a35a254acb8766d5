/*
 * Draws the map of a chapter and handles taps on its stages. generalbattle_setDungeonContentPanel
 * reads the chapter's stage IDs from the game data, picks the map made for that many stages, and
 * paints each button with its picture, lock, stars and focus ring. A button keeps its stage ID and
 * open state in its user data, where generalbattle_ClickDungeonPointButton reads them back. The
 * ring is found again by its tag, both when the map is redrawn and when
 * generalbattle_setDungeonFocusParticleType hides or shows it.
 */
#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "generalbattle/ChapterPage.h"
#include "protobuf/chapter2.pb.h"

using protocol::OneDungeon;
using zgame::DataRow;
using zgame::Particle;

// The map of a chapter. The page has one map for each number of stages that a chapter can have.
namespace {
struct Map {
  size_t stages;
  const char* name;
};
// A chapter whose number of stages is not in this table gets no map. Data with 8 stages, for
// example, would need a new entry and a control with that name on the page.
constexpr Map kMaps[] = {{12, "Map12"}, {4, "Map4"}, {6, "Map6"}, {2, "Map2"}};
// Controls of a stage: the highlight, and stars 1 to 6. Star 1 is shown for one star, 2 and 3 for two, 4 to 6 for three.
constexpr int kStars = 6, kFocus = 9;
// Stage IDs must stay below this number. An open stage 1203 is stored as 101203: the remainder
// gives 1203 again, and a value above 100000 means open. When closed, it is stored as 1203.
constexpr int kOpen = 100000;  // is added to the stage ID in the button of an open stage

std::vector<std::string> StagesOf(int chapter, bool elite) {
  const std::string& stages = GetGameData(DataFileChapter, chapter).GetChar(elite ? "EliteDungeonID" : "DungeonID");
  return stages.empty() ? std::vector<std::string>{} : Split(stages, '#');
}

// Before the event chapters, the next stage to fight counts as open too, even if the first check
// doesn't report it yet.
bool IsOpen(int stage, bool elite) {
  if (generalbattle_checkDungeonOpened(stage)) return true;
  return ChapterOf(stage) < kFirstEventChapter && stage == GeneralBattleChapterDungeon_GetNextDungeonID(elite);
}

void ShowBackground(const ImageView& image, int chapter, int focus) {
  constexpr int kSpecial = 2;
  const bool special = GetGameData(DataFileDungeon, focus).GetInt("Type") == kSpecial;
  const char* column = CheckDungeonIsEllite(focus) ? "BG_Ellite" : "BG_Normal";
  // The type of the focused stage can override the chapter's own background. White in the normal
  // case takes away a tint that an earlier special stage left on the image.
  const int number = special ? 101 : GetGameData(DataFileChapter, chapter).GetInt(column);
  image.loadTexture("generalFightUI/ui_Chapter_map_" + std::to_string(number) + ".png");
  image.setColor(special ? Color{0xf0, 0xff, 0xa8} : Color{255, 255, 255});
}

void ShowFocus(const Node& button, bool focused, double scale) {
  Particle ring(button.getChildByTag(kFocus));
  if (!focused) return ring.Stop();
  ring = UI_LastingEffect(button, "UI_yindaoquan.bin", scale);
  ring.setTag(kFocus);
  ring.setPosition(button.getContentSize().width / 2, button.getContentSize().height / 2);
}

// Scrolls the map so that the stage is at about a third of the screen's height. Only scrolls when the stage has changed,
// because the player may scroll, too.
void ScrollTo(const ScrollView& map, const Node& stages, int focus, double height) {
  constexpr double kHeight = 420;
  map.setInnerContainerSize(stages.getContentSize());
  if (map.getIntUserData() == focus) return;
  map.setIntUserData(focus);
  const double room = map.getInnerContainerSize().height - map.getContentSize().height;
  // Heights count from the bottom, while 0 percent is the top. With 1000 of room, a stage at
  // height 920 gives 500 and so 50 percent; one at 300 is clamped to 0 and gives 100 percent, the
  // bottom. Without room there is nothing to scroll, and the division would be by zero.
  if (room > 0) map.jumpToPercentVertical(100 - 100 * std::clamp(height - kHeight, 0.0, room) / room);
}
}  // namespace

void generalbattle_setDungeonContentPanel(const Page& page, int chapterId, int focusDungeonId) {
  const bool elite = CheckDungeonIsEllite(focusDungeonId);
  const std::vector<std::string> ids = StagesOf(chapterId, elite);
  ScrollView map;
  for (const auto& [stages, name] : kMaps) {
    const ScrollView one = UI_GetScrollView(page, name);
    one.setVisible(stages == ids.size());
    if (one.isVisible()) map = one;
  }
  // The maps that don't fit are already hidden here, so leaving early doesn't keep the map of
  // another chapter on the page.
  if (!map || !Chapters()) return;
  ShowBackground(UI_GetImageView(map, "Land"), chapterId, focusDungeonId);
  const Node stages = UI_GetNode(map, "Stages");
  stages.setIntUserData(static_cast<int>(ids.size()));
  double focusHeight = 0;
  for (int place = 1; place <= static_cast<int>(ids.size()); ++place) {
    const int stage = ToInt(ids[place - 1]);
    const bool open = IsOpen(stage, elite), boss = !elite && generalbattle_checkDungeonIsBoss(stage);
    const Button button = UI_GetButton(stages, "Stage" + std::to_string(place));
    const ImageView picture = UI_GetImageView(button, "Picture");
    picture.loadTexture(StagePicture(stage, place));
    UI_SetGray(picture, !open);
    Show(button, "Lock", !open);
    generalbattle_getDungeonButtonStarCount(button, GeneralBattleChapterDungeon_GetDungeonInfoById(stage)->score());
    ShowFocus(button, stage == focusDungeonId, boss ? 2 : 1);
    if (stage == focusDungeonId) focusHeight = button.getPositionY();
    button.setIntUserData(open ? stage + kOpen : stage);
    button.addTouchEventListener(generalbattle_ClickDungeonPointButton);
    // A line leads to the stage at this place from the one before, so the first stage has none,
    // and the look depends on whether the later stage is open.
    if (place > 1)
      UI_GetImageView(stages, "Line" + std::to_string(place - 1))
          .loadTexture(!open   ? "ui_Chapter_line_1.png"
                       : elite ? "ui_Chapter_line_3.png"
                               : "ui_Chapter_line_2.png");
  }
  ScrollTo(map, stages, focusDungeonId, focusHeight);
}

void generalbattle_getDungeonButtonStarCount(const Node& stage, int64_t stars) {
  // Each number of stars has its own group of controls: 1 starts at star 1, 2 at star 2, 3 at star
  // 4. For 0 the group is empty, so all six are hidden.
  const int count = static_cast<int>(std::clamp<int64_t>(stars, 0, 3)), first = count * (count - 1) / 2 + 1;
  for (int star = 1; star <= kStars; ++star) Show(stage, star, star >= first && star < first + count);
}

Held<OneDungeon> generalbattle_getDungeonInfoFromChapterInfo(int dungeonId, const Held<protocol::OneChapter>& chapter) {
  if (!chapter) return {};
  protocol::OneChapter& stages = *chapter.share();
  // Elite and normal stages are kept in separate lists, and the ID decides which one is searched.
  for (OneDungeon& stage : CheckDungeonIsEllite(dungeonId) ? *stages.mutable_elitelist() : *stages.mutable_list())
    if (stage.dungeonid() == dungeonId) return {chapter, stage};
  return {};
}

void generalbattle_ClickDungeonPointButton(const Node& stage) {
  const int id = stage.getIntUserData();
  if (id > 0) generalbattle_OpenDungeonDetailPage(id % kOpen, id > kOpen);
}

void generalbattle_setDungeonFocusParticleType(bool shown) {
  const Page page = UI_GetPageLayerByName(kChapterPage);
  for (const auto& [count, name] : kMaps) {
    const Node map = UI_Find(page, name);
    if (!map.isVisible()) continue;
    for (const Node& button : UI_GetNode(map, "Stages").getChildren()) {
      const Particle ring(button.getChildByTag(kFocus));
      if (ring.IsPlay()) ring.setVisible(shown);
    }
  }
}

bool IsChapterFinished(int chapterId) {
  // Elite stages don't count. A chapter without normal stages is finished, because all_of is true
  // for an empty list.
  return std::ranges::all_of(StagesOf(chapterId, false),
                             [](const std::string& stage) { return generalbattle_checkDungeonPassed(ToInt(stage)); });
}
