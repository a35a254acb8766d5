/*
 * Runs the cycle of a timed chest at a building of the city. OnLinePacket_Init reads the due time
 * from the account data, and starts a countdown or shows the ready figure. OnLinePacket_SendMsg
 * claims the chest, and the response passes through the animation and the reward to
 * OnLine_EndShowReward, which calls OnLinePacket_Init for the next round. While m_IsShowAnim is
 * true, the bubble stays away and a refresh after a lost connection is skipped.
 */
#include "event/gifts/OnLinePacket.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/MainCity.h"
#include "Enum/Zorder.h"
#include "ProgManager/Queues.h"
#include "UISystem/Changed.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "actor/Bubbles.h"
#include "core/Edition.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Time.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/OldSprite.h"
#include "host/Particle.h"
#include "host/ZGUtils.h"
#include "outside/Harvest.h"
#include "outside/Loading.h"
#include "outside/MainMenuBar.h"
#include "protobuf/reward.pb.h"

zgame::Point g_OnLineNpcPos;

namespace {
// The figure loops kWaits by default and kReady once the chest is due, and plays kKicks once after
// a claim.
constexpr char kKicks[] = "Npc_100", kReady[] = "Npc_101", kWaits[] = "Npc_102";

struct State {
  zgame::COldSpriteInstance g_OnLineNpcAnim;
  zgame::Particle g_OnLineParticle;
  bool m_IsShowAnim = false;  // true from the response until the reward has been shown
  Held<protocol::GetChestRewardAckInfo> m_OnLineReward;
  Wanted m_claimRequest;
} state;

zgame::CMainCityBuilding Cave() { return GetActorManager().FindMainCityBuildingByType(MainCity_Type_Hole); }
// Returns the server time in ms when the next chest is ready, or 0 if the server has announced none.
int64_t DueTime() { return GetAccountData().GetInt64Param(Account::NextOnlineChestTime); }

// The node may still have a parent from an earlier call. It is retained before it leaves that
// parent, whose reference may be the last one. An empty node is skipped, such as the particle that
// one edition doesn't create.
void AddToMap(const zgame::Node& node, int layer) {
  if (!node) return;
  node.retain();
  node.removeFromParent();
  node.setPosition(g_OnLineNpcPos);
  zgame::CZGUtils::AddInMap(node, layer);
}
}  // namespace

// Also undoes what the animation changed: the building is visible again and m_IsShowAnim is false.
// A due time of 10000 ms starts a countdown at 9999 and shows the ready figure at 10000. A due
// time of 0 leaves the figure waiting.
void OnLinePacket_Init() {
  Cave().SetBuildingStateVisible(true);
  state.m_IsShowAnim = false;
  OnLinePacket_InitNpc();
  if (DueTime() > GetCurrServerTime()) {
    AddProgByType(GetAccountData().GetInt64Param(Account::NextOnlineChestStart), DueTime(), enProgType_OnLine);
  } else {
    RemoveProgByType(enProgType_OnLine);
    if (DueTime()) OnLinePacket_CanGet();
  }
  MainMenu_RefreshBuildProgressBar(MainCity_Type_Hole);
}

void OnLinePacket_InitNpc() {
  if (!state.g_OnLineNpcAnim) state.g_OnLineNpcAnim = zgame::COldSpriteInstance::create("NpcAnimation.bsprite");
  if (!state.g_OnLineParticle && !Util_IsBanShuVersion())
    state.g_OnLineParticle = GetParticleManager().CreateParticleEffect("kickout.bin");
  state.g_OnLineParticle.setVisible(false);
  AddToMap(state.g_OnLineNpcAnim, enMapZorder_Paricle);
  AddToMap(state.g_OnLineParticle, enMapZorder_SmallUI);
  state.g_OnLineNpcAnim.Play(kWaits, true);
}

bool OnLinePacket_NeedShow() { return DueTime() > 0 && DueTime() <= GetCurrServerTime() && !state.m_IsShowAnim; }
void OnLinePacket_CanGet() { state.g_OnLineNpcAnim.Play(kReady, true); }

void OnLinePacket_SendMsg() {
  if (DueTime() > GetCurrServerTime()) return Tip("LC_ALERT_ERROR_SCHEDULE_TIME");
  Request(GET_CHEST_REWARD_REQ, state.m_claimRequest);
}

void OnLine_GetRewardAck(Held<protocol::GetChestRewardAckInfo> reward) {
  // Drops a response that no request is waiting for, so a repeated one doesn't play the animation
  // again.
  if (!Answered(state.m_claimRequest)) return;
  state.m_OnLineReward = reward;
  OnLinePacket_PlayAnim();
}

// Plays the animation and blocks touches during it, for 5 s at most. If the player has left the city, only shows the reward.
void OnLinePacket_PlayAnim() {
  constexpr double kLongest = 5, kZoom = 1.6, kZoomSeconds = 0.25;
  const zgame::CMainCityBuilding cave = Cave();
  if (!cave || GetGameLogicManager().GetCurrentStateType() != enGameState_MainCity)
    return RewardShowManager_ShowItemReward(state.m_OnLineReward->items(), state.m_OnLineReward->crit());
  // OnLine_EndShowReward ends this wait. The time limit frees the touches if the sequence never
  // gets that far.
  WaitingConnnect_Start(kLongest, {.hidden = true});
  cave.SetBuildingStateVisible(false);
  zgame::CZGUtils::FocusDesByScale(zgame::CZGUtils::GetScreenCenterPos(), cave.GetNode().getPosition(), kZoom, kZoomSeconds);
  state.m_IsShowAnim = true;
  // Without a figure no end event would come, so the next step is called directly.
  if (!state.g_OnLineNpcAnim) return OnLine_ShowReward();
  state.g_OnLineNpcAnim.AddAnimEndEvent(OnLine_ShowReward);
  state.g_OnLineNpcAnim.Play(kKicks, false);
  // Returns before the sound as well, so without the particle the kick is silent.
  if (!state.g_OnLineParticle) return;
  state.g_OnLineParticle.setVisible(true);
  state.g_OnLineParticle.Play();
  zgame::PlayEffect("UI_Select_Kick.ogg");
}

void OnLine_ShowReward() {
  constexpr double kShown = 2;
  if (state.m_OnLineReward) RewardShowManager_ShowItemReward(state.m_OnLineReward->items(), state.m_OnLineReward->crit());
  // Has to be removed before kWaits starts, or the end of a later movement could show the reward
  // again.
  state.g_OnLineNpcAnim.AddAnimEndEvent(nullptr);
  state.g_OnLineNpcAnim.Play(kWaits, true);
  AddSchedule(OnLine_EndShowReward, kShown, 0);
}

void OnLine_EndShowReward() {
  // On an early return, the wait that OnLinePacket_PlayAnim started isn't ended here but left to
  // its own limit.
  if (!state.m_IsShowAnim) return;  // the city was loaded again in the meantime, or the player has logged out
  constexpr double kZoomSeconds = 0.2;
  state.g_OnLineParticle.setVisible(false);
  Loading_PlayFirework();
  zgame::CZGUtils::FocusDesBack(kZoomSeconds);
  OnLinePacket_Init();
  WaitingConnnect_End();
}

// After a lost connection, the time of the next chest may be known although the response for the last one was lost.
static void RefreshOutdated() {
  // During the animation, OnLinePacket_Init would clear m_IsShowAnim, and OnLine_EndShowReward
  // would then return without zooming back.
  if (!state.m_IsShowAnim && GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) OnLinePacket_Init();
}

MODULE(Events, OnLinePacket) {
  state = {};
  Outdated.always(RefreshOutdated);
  Bubble_On(MainCity_Type_Hole,
            {.icon = "ui_button_Bubble_Tiren.png", .tap = Harvest_Res_EventOpenHole, .when = OnLinePacket_NeedShow});
  HANDLE(GET_CHEST_REWARD_ACK, OnLine_GetRewardAck);
}
