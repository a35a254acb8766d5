/*
 * Shows the quests of the Golden Age with the player's points and level. Paint runs for each
 * cause: it always refreshes the head, rebuilds the grid only if the quests may have changed, and
 * after a claim sends a trail of light from each claimed quest. When a trail reaches the bar,
 * Event_GoldenAge_PlayFinishQuestProg flashes it and refreshes the points.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "core/Host.h"
#include "event/QuestGrid.h"
#include "event/newcomer/GoldenAge.h"
#include "event/newcomer/GoldenAgePages.h"
#include "event/newcomer/GoldenAgePriority.h"
#include "host/Actions.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr Color kSenior{0xd0, 0xb2, 0x61}, kJunior{0x69, 0x88, 0xc6};

// Lets a trail of light fly from a claimed quest to the bar of points, once per quest.
void FlyTrail(const Page& page, const Node& cell) {
  const Node stamp = UI_Find(cell, "Stamp");
  // The stamp's integer remembers that the trail has flown. A cell without a stamp gets no trail.
  if (!stamp || stamp.getIntUserData()) return;
  stamp.setIntUserData(1);
  const zgame::Particle trail = GetParticleManager().CreateParticleEffect("UI_GoldenAge_trail.bin", true);
  page.addChild(trail);
  // The trail is a child of the page, while the picture and the bar may lie deeper, so both places
  // are converted to the page's coordinates.
  trail.setPosition(page.convertToNodeSpace(UI_GetNode(cell, "Picture").getWorldPosition()));
  zgame::Particle(trail).Play();
  // The steps run in this order: 0.4 seconds of flight, then the flash, and last the trail removes
  // itself.
  trail.runAction(zgame::Sequence({zgame::MoveTo(0.4, page.convertToNodeSpace(UI_GetNode(page, "Bar").getWorldPosition())),
                                   zgame::CallFunc(Event_GoldenAge_PlayFinishQuestProg), zgame::RemoveSelf()}));
}

void Paint(const EventPage& page) {
  const protocol::TurntableQuestList& record = *page.data().quests;
  const bool senior = record.senior() == 1;
  GoldenAge_ShowTabs(page, kGoldenQuests);
  Event_GoldenAge_RefreshTopProg(page);
  const Node banner = UI_GetNode(page, "Banner"), score = UI_GetNode(page, "Score");
  banner.setColor(senior ? kSenior : kJunior);
  // Without the button that sells the priority, the score moves to the banner's position. For
  // other players the position comes from the layout, which undoes an earlier move.
  score.setPositionX(senior ? banner.getPositionX() : score.getLayoutPosition().x);
  Show(page, "Priority", !senior);
  Say(page, "Priority", "LC_EVENT_Golden_age_8");
  OnTouch(page, "Priority", Event_GoldenAge_OpenSpecialPriority);
  Say(page, "Tip",
      !senior                                  ? "LC_EVENT_Golden_age_9"
      : record.curpoint() >= record.maxpoint() ? "LC_EVENT_Golden_age_36"
                                               : "LC_COMMON_Golden_age_six");
  // The head above is already up to date here, so only the grid is skipped.
  if (page.cause == TURNTABLE_QUEST_LIST_NTF && record.updatetype()) return;  // the quests haven't changed
  QuestGrid_Show(page, page);
  // Must follow QuestGrid_Show, because the trails start at the grid's cells.
  if (page.cause == TURNTABLE_QUEST_REWARD_ACK)
    for (int quest : page.data().claimed) FlyTrail(page, QuestGrid_Cell(page, quest));
}
}  // namespace

void Event_GoldenAge_OpenPage() {
  if (Event_HasEventByType(SOLO_GOLDEN_AGE) && Event_GoldenAge_GetMsg())
    EventPage_Open(kGoldenQuestPage, SOLO_GOLDEN_AGE, Paint);
}

void Event_GoldenAge_RefreshTopProg(const Page& given) {
  // Paint passes its page. With an empty page the open one is looked up by name, and if there is
  // none, nothing happens.
  const Page page = given ? given : UI_GetPageLayerByName(kGoldenQuestPage);
  if (!page) return;
  const Held<protocol::TurntableQuestList> record = Event_GoldenAge_GetMsg();
  UI_GetLoadingBar(page, "Bar").setPercent(Percent(record->curpoint(), record->maxpoint()));
  Write(page, "Points", std::to_string(record->curpoint()) + "/" + std::to_string(record->maxpoint()));
  Write(page, "Level", std::to_string(record->chestindex()));
}

void Event_GoldenAge_PlayFinishQuestProg() {
  const Page page = UI_GetPageLayerByName(kGoldenQuestPage);
  // The player may have closed the page since the trail set off.
  if (!page) return;
  UI_PlayEffect(UI_GetNode(page, "Flash"), "UI_GoldenAge_flash.bin").setScale(1.2, 1);
  Event_GoldenAge_RefreshTopProg(page);
}
