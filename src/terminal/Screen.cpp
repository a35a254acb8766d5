#include "terminal/Screen.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "Enum/DataFile.h"
#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "UISystem/Icon.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Text.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/Particle.h"
#include "host/Screen.h"
#include "host/Stage.h"
#include "host/UIManager.h"

namespace terminal {
namespace {
using zgame::Node;

constexpr int kLeastColumn = 26;    // in cells
constexpr int kLeastList = 3;       // lines that stay when a long list is shortened
constexpr size_t kMostThings = 99;  // on the world map; a player can't use more
constexpr int kGap = 2;
constexpr int kTextWidth = 80;
// At most this many lines are reserved below the picture for a message, so that the picture doesn't move. A longer message
// covers the picture.
constexpr int kMessageLines = 2;
constexpr int kStep = 8;  // lines, or tiles of the world map
constexpr char kMore[] = " Page Up, Page Down ";
constexpr int kPale = 200;  // opacity, of 255; less opaque buildings don't exist yet

std::vector<OnMap> ThingsOnMap() {
  if (IsWorldInView()) return LookAtWorld();
  std::vector<OnMap> things;
  for (const Node& layer : zgame::CGameLogic::GetInstance().GetCurGameMapLevel().GetRootNode().getChildren())
    for (const Node& thing : layer.getChildren()) things.push_back({thing, {}});
  // A city is read from back to front, so that a new building doesn't change the order of the others.
  if (zgame::CGameLogic::GetInstance().GetCurrentStateType() == enGameState_MainCity)
    std::ranges::stable_sort(things, {},
                             [](const OnMap& it) { return std::pair(-it.node.getPositionY(), it.node.getPositionX()); });
  return things;
}

// Returns the names of the soldiers in the city that the player can't train.
std::set<std::string> Invaders() {
  std::set<std::string> names;
  if (zgame::CGameLogic::GetInstance().GetCurrentStateType() != enGameState_MainCity) return names;
  for (const auto& [id, army] : zgame::CStage::GetInstance().GetArmies()) {
    for (const zgame::StageTeam& team : army.teams) {
      const zgame::DataRow soldiers = GetGameData(DataFileWarriorData, team.warriorResID);
      if (team.isVisible && team.IsActive() && !soldiers.GetInt("INT_PreBuildType"))
        names.insert(GetGameTextChar(soldiers.GetChar("STR_LC_T")));
    }
  }
  return names;
}

// Returns whether a lesson has marked the hero.
bool IsMarked(const Node& hero) {
  const Node ground = zgame::CGameLogic::GetInstance().GetCurGameMapLevel().GetRootNode();
  const auto isMark = [&](const Node& node) {
    return node.getPosition() == hero.getPosition() && zgame::Particle(node).GetName() == "Battle_SelectedTarget.bin";
  };
  return std::ranges::any_of(ground.getChildren(),
                             [&](const Node& layer) { return std::ranges::any_of(layer.getChildren(), isMark); });
}

// Returns whether this is the background of other controls, or an empty area. Both only catch touches.
bool IsBackground(const Node& node) {
  return node.getKind() == zgame::WidgetKind::Layout && IsControl(node) && (HoldsControls(node) || ReadRow(node).empty());
}
bool HasBackground(const Node& node) {
  const std::vector<Node> children = node.getChildren();
  return node.isVisible() && (IsBackground(node) || std::any_of(children.begin(), children.end(), HasBackground));
}
bool FillsScreen(const Node& node) {
  const auto [width, height] = node.getContentSize();
  const zgame::Size screen = zgame::Screen_GetVisibleSize();
  const std::vector<Node> children = node.getChildren();
  return node.isVisible() && ((IsControl(node) && width * height > screen.width * screen.height / 2) ||
                              std::any_of(children.begin(), children.end(), FillsScreen));
}

// Returns whether items are shown, such as rewards that fly into the bag.
bool ShowsItems(const Node& node) {
  return node.isVisible() && (node.getTag() == kItemIcon || std::ranges::any_of(node.getChildren(), ShowsItems));
}

// In a hero battle, the finger of a lesson points at a hero.
bool IsFinger(const Node& thing) { return zgame::Sprite(thing).getTexture() == "ui_sign_hand.png"; }
void PointAt(const Node& finger, std::vector<Thing>& things, const std::vector<zgame::Point>& places) {
  if (!finger || things.empty()) return;
  const auto distance = [at = finger.getPosition()](zgame::Point place) {
    return std::hypot(place.x - at.x, place.y - at.y);
  };
  things[std::ranges::min_element(places, {}, distance) - places.begin()].row.front().isMeant = true;
}

// Reads a menu on the map. Its "X" is the empty area behind it, because a tap there closes the menu.
std::vector<Section> ReadMenu(const Node& menu) {
  std::vector<Section> sections = ReadPage(menu);
  const std::vector<Node> children = menu.getChildren();
  const auto behind = std::ranges::find_if(
      children, [](const Node& child) { return child.isVisible() && IsBackground(child) && zgame::Screen_Answers(child); });
  if (behind != children.end() && !sections.empty()) sections.back().rows.push_back({{"X", Look::Touch, *behind}});
  return sections;
}

template <class Test>
bool AnyPiece(const std::vector<Section>& sections, Test test) {
  for (const Section& section : sections)
    for (const Row& row : section.rows)
      if (std::ranges::any_of(row, test)) return true;
  return false;
}
bool IsTouchable(const std::vector<Section>& sections) {
  return AnyPiece(sections, [](const Piece& piece) { return bool(piece.control); });
}
bool OnlyButtons(const std::vector<Section>& sections) {
  return !AnyPiece(sections, [](const Piece& piece) { return !piece.control; });
}

std::string Join(const std::vector<Section>& sections) {
  std::string text;
  for (const Section& section : sections)
    for (const Row& row : section.rows) text += (text.empty() ? "" : " ") + Join(row);
  return text;
}

bool HasTitle(const Node& node, const std::string& text) {
  const bool isTitle = node.getName() == "Title" || node.getName() == "PageTitle";
  return node.isVisible() &&
         ((isTitle && zgame::Text(node).getString() == text) ||
          std::ranges::any_of(node.getChildren(), [&](const Node& child) { return HasTitle(child, text); }));
}
// Removes the title from the first row of a page and returns it. It is shown on the frame instead.
std::string TakeTitle(const Node& page, std::vector<Section>& sections) {
  const auto section = std::ranges::find_if(sections, [](const Section& section) { return !section.list; });
  if (section == sections.end()) return "";
  Row& first = section->rows.front();
  const auto title =
      std::ranges::find_if(first, [&](const Piece& piece) { return !piece.control && HasTitle(page, piece.text); });
  if (title == first.end()) return "";
  const std::string text = title->text;
  first.erase(title);
  if (first.empty()) section->rows.erase(section->rows.begin());
  if (section->rows.empty()) sections.erase(section);
  return text;
}

bool IsEnabled(const Node& control) { return control.isEnabled(); }
bool IsNever(const Node&) { return false; }

// Shortens an amount: "Food 12,345,678" becomes "Food 12.3M".
std::string InShort(const std::string& amount) {
  const size_t number = amount.rfind(' ') + 1;
  if (number == amount.size() || amount.find_first_not_of("0123456789,", number) != std::string::npos) return amount;
  return amount.substr(0, number) + Short(ToNumber(amount.substr(number)));
}
std::string WithoutDigits(std::string text) {
  std::erase_if(text, [](unsigned char letter) { return std::isdigit(letter); });
  return text;
}

// Returns the caption without what changes: the value of a field or slider, and the selection mark.
std::string WithoutValue(const Piece& piece) {
  const bool isFilledIn = Target{.number = 0, .label = "", .row = "", .node = piece.control}.takesText();
  return isFilledIn ? piece.text.substr(0, piece.text.find(':')) : WithoutTick(piece.text);
}

Canvas PaintRows(const std::vector<Row>& rows, int width, int* widest = nullptr) {
  Canvas canvas(width);
  Flow flow(canvas, width);
  for (const Row& row : rows) {
    Write(row, flow);
    flow.endLine();
  }
  if (widest) *widest = std::max(*widest, flow.width());
  return canvas;
}

// Returns the first of the shown lines. Moves it if the control that a guide points at wouldn't be shown otherwise.
int KeepInSight(const Canvas& canvas, int first, int shown) {
  if (!IsGuided()) return first;
  for (int y = 0; y < canvas.height(); ++y)
    for (int x = 0; x < canvas.width(); ++x)
      if (canvas.at(x, y).text == kMeant) return std::clamp(first, std::max(y + 1 - shown, 0), y);
  return first;
}

std::string Repeat(const char* sign, int times) {
  std::string text;
  for (int i = 0; i < times; ++i) text += sign;
  return text;
}
}  // namespace

bool Target::takesText() const {
  return node.getKind() == zgame::WidgetKind::EditBox || node.getKind() == zgame::WidgetKind::Slider;
}

void Screen::Update() {
  LookAtMap();
  LookAtPages();
  FindTargets();
}

void Screen::LookAtMap() {
  m_things.clear();
  m_boxes.clear();
  const bool inBattle = zgame::CGameLogic::GetInstance().GetCurrentStateType() == enGameState_GeneralBattle;
  if (!IsWorldInView()) m_holders.Forget();
  Node finger;
  std::vector<zgame::Point> places;
  for (const auto& [thing, actor] : ThingsOnMap()) {
    if (IsFinger(thing)) finger = thing;
    if (IsWorldInView() && m_things.size() == kMostThings) break;
    Row row = ReadRow(thing);
    if (row.empty()) continue;
    if (thing.getOpacity() < kPale) row.insert(row.begin() + 1, {"to build", Look::Good});
    if (HasBackground(thing)) {
      m_boxes.push_back({thing.getName(), "", ReadMenu(thing)});
      continue;
    }
    if (inBattle && IsMarked(thing)) row.front().isMeant = true;
    places.push_back(thing.getPosition());
    m_things.push_back({std::move(row), zgame::GetTilePosFromMapPos(places.back())});
    if (actor) m_holders.Tell(actor, m_things.back());
  }
  PointAt(finger, m_things, places);
  for (const std::string& name : Invaders()) m_things.push_back({{{name, Look::Missing}}});
}

void Screen::LookAtPages() {
  m_top.clear();
  m_bar.clear();
  bool hasMenu = false;
  std::map<std::string, std::string> said;
  for (const zgame::Page& page : zgame::CUIManger::GetInstance().GetPages()) {
    if (!page.isVisible()) continue;
    std::vector<Section> sections = ReadPage(page);
    if (sections.empty()) continue;
    // Without the main menu bar, as in a battle, the first page that doesn't cover the map takes its place.
    const bool around = m_bar.empty() && m_boxes.empty() && !m_things.empty() && page.isShown() && IsTouchable(sections) &&
                        !HasBackground(page);
    hasMenu |= page.getZorder() <= enZorderMainMenuBar;
    if (page.getZorder() <= enZorderMainMenuBar || around) {
      for (Section& section : sections) std::ranges::move(section.rows, std::back_inserter(m_bar));
    } else if (!page.isShown()) {
      continue;
    } else if (OnlyButtons(sections) && !m_boxes.empty() && !HasBackground(page)) {
      std::ranges::move(sections, std::back_inserter(m_boxes.back().sections));  // such as the button that skips a story
    } else if (IsTouchable(sections) || FillsScreen(page)) {
      const std::string title = TakeTitle(page, sections);
      m_boxes.push_back({page.getName(), title, std::move(sections)});
      // Rewards that fly into the bag were already shown.
    } else if (page.getZorder() != enZorderAwardDrop || !ShowsItems(page)) {
      // If a story grows line by line, only the new line is shown.
      const std::string text = Join(sections), &before = m_said[page.getName()];
      if (text != before) {
        const std::string line = text.starts_with(before) ? text.substr(before.empty() ? 0 : before.size() + 1) : text;
        // A tip closes before the player has read it, so its text stays.
        const bool isTip = page.getZorder() > enZorderUI || ShowsItems(page);
        Say(isTip ? line : "");
        if (!isTip) {
          m_story = line;
          m_storyPage = page.getName();
        }
      }
      said[page.getName()] = text;
    }
  }
  m_said = std::move(said);
  if (!m_said.contains(m_storyPage)) m_story.clear();
  m_isStoryInPage = !m_story.empty() && !m_boxes.empty() && OnlyButtons(m_boxes.back().sections);
  if (m_isStoryInPage) m_boxes.back().sections.insert(m_boxes.back().sections.begin(), Section{.rows = {{{m_story}}}});
  const std::string onTop = m_boxes.empty() ? "" : m_boxes.back().name;
  if (std::exchange(m_onTop, onTop) != onTop) m_line = 0;
  if (m_bar.empty() || !hasMenu) return;  // the main menu bar begins with the resources
  m_top = std::move(m_bar.front());
  m_bar.erase(m_bar.begin());
}

void Screen::FindTargets() {
  m_targets.clear();
  m_outOfReach.clear();
  // A page that is just opening doesn't cover the controls below yet, but the player already sees it.
  const bool opens = std::ranges::any_of(zgame::CUIManger::GetInstance().GetPages(),
                                         [](const zgame::Page& page) { return page.hasSubFlag(EUIWidgetFlag_HasUIAction); });
  std::vector<Numbered> found;
  std::vector<Piece*> within;  // the texts of controls that can be tapped
  std::map<std::string, int> alike;
  std::string where = m_onTop + std::to_string(zgame::CGameLogic::GetInstance().GetCurrentStateType());
  const auto addTargets = [&](const std::string& place, Row& row, bool (*isWithinReach)(const Node&)) {
    const std::string beside = Join(row);
    bool isNew = false;  // a red dot before a control belongs to it
    for (Piece& piece : row) {
      isNew |= piece.look == Look::New && !piece.isMeant;
      if (!piece.control) continue;
      const std::string label = WithoutTick(piece.text);
      if (label != piece.text) where += piece.text;  // each tab has its own numbers
      const std::string what = place + "|" + WithoutDigits(WithoutValue(row.front()) + "|" + WithoutValue(piece));
      const bool isWithin = !opens && isWithinReach(piece.control);
      found.push_back({place, what + "|" + std::to_string(alike[what]++), piece.link, piece.control, 0, isWithin});
      if (!isWithin) {
        m_outOfReach.push_back(label);
        continue;
      }
      within.push_back(&piece);
      m_targets.push_back({0, label, beside, piece.control, piece.link, piece.isMeant, std::exchange(isNew, false)});
    }
  };
  // Tests an area once for all controls in it, unless a guide runs: it may have locked all but one of them.
  const bool isGuided = IsGuided();
  const auto testInside = [=](const Node& area) {
    return isGuided ? &zgame::Screen_CanTap : zgame::Screen_IsAtHand(area) ? &IsEnabled : &IsNever;
  };
  const bool isTrailer = zgame::CGameLogic::GetInstance().GetCurrentStateType() == enGameState_MapTrailer;
  const auto onMap = isTrailer ? &IsNever : IsWorldInView() ? testInside(zgame::Screen_GetMapNode()) : zgame::Screen_CanTap;
  for (Thing& thing : m_things) addTargets("", thing.row, onMap);
  for (Row& row : m_bar) addTargets("", row, zgame::Screen_CanTap);
  addTargets("", m_top, zgame::Screen_CanTap);
  for (Box& box : m_boxes) {
    for (Section& section : box.sections) {
      const auto inSection = section.list ? testInside(section.list) : zgame::Screen_CanTap;
      for (Row& row : section.rows) addTargets(box.name, row, inSection);
    }
  }
  // Nothing can be tapped, for example during a request; afterwards the controls have the same numbers.
  if (within.empty()) return;
  AssignNumbers(std::move(found), where);
  size_t i = 0;
  for (const Numbered& control : m_numbers) {
    if (!control.isWithin) continue;
    within[i]->number = m_targets[i].number = control.number;
    ++i;
  }
}

// Controls keep their numbers when they are covered or their captions change. A control that returns later gets its old
// number again if that is free. A number that was just used for something else isn't reused, unless the player has gone to
// another scene, page or tab.
void Screen::AssignNumbers(std::vector<Numbered> found, const std::string& where) {
  std::map<std::string, Numbered*> byText;
  std::map<std::pair<const void*, std::string>, Numbered*> byNode;
  for (Numbered& known : m_numbers) {
    byText.emplace(known.what, &known);
    byNode.emplace(std::pair(known.node.widget(), known.link), &known);
  }
  std::vector<Numbered*> before(found.size());
  const auto recall = [&](const auto& knownBy, auto key) {
    for (size_t i = 0; i < found.size(); ++i) {
      const auto known = knownBy.find(key(found[i]));
      if (before[i] || known == knownBy.end() || !known->second->number) continue;
      before[i] = known->second;
      found[i].number = std::exchange(known->second->number, 0);
    }
  };
  recall(byText, [](const Numbered& control) { return control.what; });
  recall(byNode,
         [](const Numbered& control) { return std::pair<const void*, std::string>(control.node.widget(), control.link); });

  std::set<int> taken, shown;
  for (size_t i = 0; i < found.size(); ++i)
    if (found[i].isWithin && before[i] && before[i]->isWithin) taken.insert(found[i].number);
  const bool isSamePlace = std::exchange(m_numberedWhere, where) == where;
  if (isSamePlace && !taken.empty()) shown = m_shown;
  for (size_t i = 0; i < found.size(); ++i) {  // controls that were covered, unless their number is in use
    if (!found[i].isWithin || !before[i] || before[i]->isWithin) continue;
    const bool isTaken = !taken.insert(found[i].number).second;
    if (isTaken) found[i].number = 0;
  }
  const auto isFree = [&](int number) { return !taken.contains(number) && !shown.contains(number); };
  for (Numbered& control : found) {  // controls that were gone for some time
    const auto first = m_firstNumbers.find(control.what);
    if (!control.isWithin || control.number || first == m_firstNumbers.end() || !isFree(first->second)) continue;
    taken.insert(control.number = first->second);
  }
  int next = 1;
  for (Numbered& control : found) {
    if (!control.isWithin || control.number) continue;
    while (!isFree(next)) ++next;
    m_firstNumbers.try_emplace(control.what, control.number = next++);
  }
  m_shown.clear();
  for (const Numbered& control : found)
    if (control.isWithin) m_shown.insert(control.number);
  // Keep the numbers of pages that are hidden by another one.
  for (Numbered& known : m_numbers) {
    const zgame::Page page = zgame::CUIManger::GetInstance().GetPageLayerByName(known.place);
    if (!known.number || !page || page.isShown()) continue;
    found.push_back({known.place, known.what, known.link, {}, known.number, false});
  }
  m_numbers = std::move(found);
}

Node Screen::OnlyField() const {
  const auto isField = [](const Target& target) { return target.node.getKind() == zgame::WidgetKind::EditBox; };
  const auto field = std::ranges::find_if(m_targets, isField);
  return std::ranges::count_if(m_targets, isField) == 1 ? field->node : Node();
}

bool Screen::Shows(const std::string& text) const {
  const auto holds = [&](const Row& row) { return Join(row).find(text) != std::string::npos; };
  const auto has = [&](const std::vector<Row>& rows) { return std::ranges::any_of(rows, holds); };
  return std::ranges::any_of(m_things, holds, &Thing::row) || has(m_bar) || holds(m_top) || holds(MessageRow()) ||
         std::ranges::any_of(m_boxes, [&](const Box& box) {
           return box.title.find(text) != std::string::npos || std::ranges::any_of(box.sections, has, &Section::rows);
         });
}

void Screen::Say(const std::string& message, Look look) {
  m_message = message;
  m_messageLook = look;
}
Row Screen::MessageRow() const {
  return {m_message.empty() && !m_isStoryInPage ? Piece{m_story} : Piece{m_message, m_messageLook}};
}

// Paints the resources and, on the right, the countdowns that end next. Shortens the amounts if there isn't enough room.
Canvas Screen::PaintTop(int width) const {
  Canvas canvas(width);
  canvas.grow(1);
  int all = 0, x = 0;
  for (const Piece& piece : m_top) all += WidthOf(piece.text) + kGap;
  for (const Piece& piece : m_top) {
    // Resources need no number: the player can type their names.
    const bool isButton = piece.number && WithoutDigits(piece.text) == piece.text;
    const std::string text = MarkOf(piece) + (isButton ? "[" + std::to_string(piece.number) + "]" : "") +
                             (all - kGap > width ? InShort(piece.text) : piece.text);
    canvas.put(x, 0, text, piece.control && !piece.number ? Look::Faint : piece.look, piece.number);
    x += WidthOf(text) + kGap;
  }
  std::vector<std::tuple<double, std::string, std::string>> times;
  for (const Thing& thing : m_things)
    for (const Piece& piece : thing.row)
      if (piece.seconds > 0) times.emplace_back(piece.seconds, thing.row.front().text + " ", WithoutHours(piece.text));
  std::sort(times.begin(), times.end());
  int right = width;
  for (const auto& [seconds, name, time] : times) {
    const auto fits = [&](const std::string& text) { return right - WidthOf(text) > x - kGap; };  // one blank is enough
    const std::string text = right < width || fits(name + time) ? name + time : time;
    if (!fits(text)) break;
    right -= WidthOf(text);
    canvas.put(right, 0, text);
    right -= kGap;
  }
  return canvas;
}

// Paints the map: the world map, or a list of the objects in a city or battle, in as few columns as possible.
Canvas Screen::PaintMap(int width, int height) {
  if (IsWorldInView()) return PaintWorld(m_things, width, height, m_middleLine, m_corner);
  std::vector<Row> rows;
  for (const Thing& thing : m_things) rows.push_back(thing.row);
  const int most = std::max(1, width / kLeastColumn);
  for (int columns = 1;; ++columns) {
    const int across = width / columns;
    const Canvas all = PaintRows(rows, across - 1);
    const int lines = (all.height() + columns - 1) / columns;
    if (lines > height && columns < most) continue;
    Canvas canvas(width);
    for (int i = 0; i < columns; ++i) canvas.copy(all, i * lines, lines, i * across, 0);
    return canvas;
  }
}

std::string Screen::At(const Canvas& picture, int x, int y) const {
  if (x >= picture.width() || y >= picture.height()) return "";
  const int control = picture.at(x, y).control;
  if (control == kGround) return NameOf(zgame::Tile{m_corner.x + x / kTileCells, m_corner.y + y - 1});
  return control ? std::to_string(control) : "";
}

Canvas Screen::PaintBar(int width) const {
  Canvas canvas(width);
  Flow flow(canvas, width);
  Row all;
  for (const Row& row : m_bar) all.insert(all.end(), row.begin(), row.end());
  Write(all, flow);
  return canvas;
}

Canvas Screen::PaintBox(const Box& box, int width, int height) {
  std::vector<Canvas> parts;
  int widest = WidthOf(box.title) + 4, lines = 0, longest = -1;
  for (const Section& section : box.sections) {
    parts.push_back(PaintRows(section.rows, width - 4, &widest));
    lines += parts.back().height();
    if (section.list && (longest < 0 || parts.back().height() > parts[longest].height())) longest = parts.size() - 1;
  }
  // If the page is too long, its longest list is shortened first. If that isn't enough, the whole page scrolls.
  m_list = {};
  Canvas inside(widest);
  for (int i = 0; i < static_cast<int>(parts.size()); ++i) {
    int shown = parts[i].height(), first = 0;
    if (i == longest && lines > height - 2) {
      m_list = box.sections[i].list;
      m_listLines = shown;
      m_listShown = shown = std::clamp(height - 2 - (lines - shown), std::min(kLeastList, shown), shown);
      first = static_cast<int>(std::lround(m_list.getPercentVertical() / 100 * (m_listLines - shown)));
      first = KeepInSight(parts[i], first, shown);
    }
    inside.copy(parts[i], first, shown, 0, inside.height());
  }
  const int rows = std::min(inside.height(), height - 2);
  const int first = KeepInSight(inside, &box == &m_boxes.back() ? ScrollTo(inside.height() - rows) : 0, rows);

  Canvas canvas(widest + 4);
  const std::string title = box.title.empty() ? "" : " " + box.title + " ";
  const std::string hint = m_list || inside.height() > rows ? kMore : "";
  canvas.put(0, 0, "┌─" + title + Repeat("─", widest + 1 - WidthOf(title)) + "┐", Look::Faint);
  for (int y = 1; y <= rows; ++y) {
    canvas.put(0, y, "│", Look::Faint);
    canvas.put(widest + 3, y, "│", Look::Faint);
  }
  canvas.put(0, rows + 1, "└" + Repeat("─", widest + 2 - WidthOf(hint)) + hint + "┘", Look::Faint);
  canvas.copy(inside, first, rows, 2, 1);
  return canvas;
}

Canvas Screen::Paint(int width, int height) {
  Canvas canvas(width);
  canvas.grow(height);
  if (height < 4 || width < 20) return canvas;
  canvas.copy(PaintTop(width), 0, 1, 0, 0);
  const Canvas message = PaintRows({MessageRow()}, width);
  const int room = height - 1 - std::clamp(height / 10, 1, kMessageLines);
  const Canvas bar = PaintBar(width);
  const int below = std::min(bar.height(), room / 3);
  canvas.copy(bar, KeepInSight(bar, 0, below), below, 0, 1 + room - below);

  // Doesn't depend on the height of the bar, so that the world map doesn't move when pages open and close.
  m_middleLine = room * 2 / 5;
  const Canvas map = PaintMap(width, room - below);
  m_list = {};
  const int first = m_boxes.empty() ? ScrollTo(map.height() - (room - below)) : 0;
  canvas.copy(map, KeepInSight(map, first, room - below), room - below, 0, 1);
  if (map.height() > room - below) canvas.put(width - WidthOf(kMore), room - below, kMore, Look::Faint);
  const int told = std::clamp(message.height(), 1, height - 1);
  // A message that would cover the bar is shown above it, because the bar may show what a character says.
  const bool coversBar = told > height - 1 - room && m_boxes.empty();
  const int end = coversBar ? std::max(1 + room - below, 1 + told) : height;
  std::vector<Canvas> pages;
  for (const Box& box : m_boxes) pages.push_back(PaintBox(box, width, room));
  for (auto page = pages.begin(); page != pages.end(); ++page) {
    const auto hides = [&](const Canvas& above) {  // pages are centered, so only an edge of a hidden one could be seen
      return std::min(above.width(), page->width()) * std::min(above.height(), page->height()) * 2 >
             page->width() * page->height();
    };
    if (std::any_of(page + 1, pages.end(), hides)) continue;
    const int middle = 1 + (room - page->height()) / 2, above = height - told - page->height();
    canvas.cover(*page, (width - page->width()) / 2, std::clamp(above, 1, middle));  // a long message must not hide buttons
  }
  canvas.copy(message, 0, told, 0, end - told);
  return canvas;
}

std::string Screen::Text() {
  std::string text;
  const auto add = [&](const Canvas& canvas) {
    for (int y = 0; y < canvas.height(); ++y) text += canvas.line(y) + "\n";
  };
  add(PaintTop(kTextWidth));
  if (m_boxes.empty()) {
    add(PaintMap(kTextWidth, 20));
    add(PaintBar(kTextWidth));
  } else {
    const Box& box = m_boxes.back();
    add(PaintRows({{{box.title.empty() ? "==" : "== " + box.title}}}, kTextWidth));
    for (const Section& section : box.sections) add(PaintRows(section.rows, kTextWidth));
  }
  if (const Row told = MessageRow(); !Join(told).empty()) add(PaintRows({told}, kTextWidth));
  return text;
}

int Screen::ScrollTo(int last) {
  m_lastLine = std::max(last, 0);
  return m_line = std::clamp(m_line, 0, m_lastLine);
}

void Screen::Scroll(int right, int down) {
  if (IsGuided()) return;  // the guide locks everything except one control
  if (m_boxes.empty() && IsWorldInView()) return MoveWorld(right * kStep, down * kStep);
  const int before = m_line;
  m_line = std::clamp(m_line + down * kStep, 0, m_lastLine);
  if (m_line != before || !m_list) return;
  const double step = 100.0 * m_listShown / std::max(1, m_listLines - m_listShown);
  zgame::Screen_Scroll(m_list, std::clamp(m_list.getPercentVertical() + down * step, 0.0, 100.0));
}

bool IsGuided() { return zgame::CUIManger::GetInstance().GetPageLayerByName("UI/ui_guide_FocusLock").isShown(); }
bool IsPageOpen(const std::string& name) {
  return static_cast<bool>(zgame::CUIManger::GetInstance().GetPageLayerByName(name));
}

}  // namespace terminal
