/*
 * Shows the rewards for wounding the world boss and posts an extra gift for the hit that defeats
 * it. The steps of the damage rewards come from the event's general point rewards, while the kill
 * reward is one constant list that is both announced at login and sent by mail. PostKillReward
 * listens to the player's deeds and reads the map to tell the last hit from the others.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Text.h"
#include "practice/Mail.h"
#include "practice/Map.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"

// It takes several attacks to defeat the world boss. Each hit gives points, and the last one an extra reward.
namespace practice {
namespace {
void SendBossRewards(Session& session) {
  protocol::EventInfo event;
  event.set_type(SOLO_EVENT_MONSTER);
  DescribePoints(event);
  protocol::MonsterHurtList steps;
  for (int i = 0; i < event.rewards_size(); ++i) {
    protocol::MonsterHurtReward& step = *steps.add_reward();
    step.set_lowhp(event.rewards(i).score());
    // Each step ends where the next one begins. The last step has no next one, so its upper end
    // stays unset.
    if (i + 1 < event.rewards_size()) step.set_highhp(event.rewards(i + 1).score());
    *step.mutable_items() = event.rewards(i).items();
  }
  session.Send(MONSTER_HURT_REWARD_LIST_ACK, steps);
}

const ItemList kKillReward = {{1003, 3}, {304, 10}};
void SendKillReward(Session& session) {
  protocol::MonsterReward reward;
  AddItems(*reward.mutable_items(), kKillReward);
  session.Send(MONSTER_KILL_REWARD_NTF, reward);
}
void PostKillReward(Session& session, const Deed& deed) {
  // A wound counts as the last hit if the boss's tile no longer holds a rebel, so the tile must be
  // cleared before the deed is reported.
  const bool lives = TileAt(session.practice.world, ServerOf(session), kBoss).has_rebel();
  if (deed.kind != Deed::WoundBoss || lives || !RunsNow(session, SOLO_EVENT_MONSTER)) return;
  PostGift(session, GetGameTextChar("LC_EVENT_GVE_Mail_D4"), "The world boss is beaten.", kKillReward);
}
}  // namespace

ANSWERS(Boss) {
  EventKind& kind = EventOf(SOLO_EVENT_MONSTER);
  kind.ways = {{Deed::WoundBoss, 1}};
  kind.scale = 500;
  kind.describe = [](protocol::EventInfo& event) { event.clear_params(); };  // the page doesn't show what gives points
  answers.atLogin.push_back(&SendKillReward);
  answers.atDeed.push_back(&PostKillReward);
  answers.Add(MONSTER_HURT_REWARD_LIST_REQ, &SendBossRewards);
}

}  // namespace practice
