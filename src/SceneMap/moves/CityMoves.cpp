/*
 * Handles the ways to move the player's own city from the tile menu: to a random place, to the
 * lover's city, or as a ship in the sea battle. Each click checks its conditions, closes the panel
 * and then asks the player or sends the request. The move to the lover also records its reason,
 * which the acknowledgement handler clears again after a refusal. The sea battle move depends on a
 * cooldown that arrives with the server's news.
 */
#include "SceneMap/moves/CityMoves.h"

#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Login.h"
#include "Enum/March.h"
#include "Enum/Relocate.h"
#include "Enum/Tile.h"
#include "ProgManager/MarchRequest.h"
#include "SceneMap/moves/Relocate.h"
#include "SceneMap/moves/Relocated.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/ItemUse.h"
#include "UISystem/MessageBox.h"
#include "UISystem/ReasonPage.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/ZGUtils.h"
#include "message/CommMsg.h"
#include "protobuf/login.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/sea3.pb.h"

// Server time at which the next move in the sea battle is possible. 0 means that there is no wait.
int64_t m_SeaPVPMoveCD = 0;

void WorldmapBuilding_ClickToUseRandomTeleport(const MapTarget&, const TileChoice&) {
  // The random move is barred once the fight has begun, while WorldmapBuilding_ClickSeaPVPMove is
  // barred until then.
  if (Util_IsOnSeaBattleServer() && Event_SeaPVP_Mainmenubar_IsFightBegin()) return Tip("LC_EVENT_Sea_Sending_tips");
  MessageBoxItem_Create(TELEPORT_ITEM_RANDOM, WorldmapBuilding_ExcuteRandomTelportInSelfServer);
  StartClosePanel();
}

void WorldmapBuilding_ExcuteRandomTelportInSelfServer() { Util_UseAndBuyItem(TELEPORT_ITEM_RANDOM, 1); }

void WorldmapBuilding_ClickToLoveTeleport(const MapTarget&, const TileChoice&) {
  protocol::BatchSyncUserShowInfoReq request;
  request.set_type(SYNC_LOVER_RELOCATE_TARGET_INFO);
  CommMsg_AskForPlayers(request);
}

void WorldmapBuilding_StartToLoveTeleport(const protocol::TilePos& lover) {
  const std::string text = GetGameTextChar("LC_MAP_Flower_Vote_Titl_Trans_1");
  const std::string title = GetGameTextChar("LC_ALERT_CommonNoticeTitle");
  const int64_t cooldownEnd = GetAccountData().GetInt64Param(Account::FlowerRelocateTime);
  const bool inView = lover.serverid() == GetAccountData().GetCurrentViewServerID();
  // A warning is looked up just for a lover outside the kingdom in view. An empty one leads to the
  // plain question.
  const std::string warning = inView ? "" : RevengeWarning(lover.serverid());
  // The cooldown is tested first, so no question appears for a move that cannot happen yet. The
  // reason page gets the end time to show the remaining wait.
  if (cooldownEnd > GetCurrServerTime())
    CommUIFunc_PopupReasonParamErrorCodePage(text, GetGameTextChar("LC_MAP_Flower_Vote_Titl_Trans_5"), cooldownEnd);
  else if (!warning.empty())
    CommUIFunc_PopupTwoInfoMessageWindow(title, text, warning, WorldmapBuilding_ClickExcuteLoveTeleport);
  else MessageBox_Ask(text, "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok", WorldmapBuilding_ExcuteLoveTeleport);
  StartClosePanel();
}

void WorldmapBuilding_ClickExcuteLoveTeleport() { WorldmapBuilding_ExcuteLoveTeleport(); }
void WorldmapBuilding_ExcuteLoveTeleport() {
  Request(LOVER_RELOCATE_REQ, CityMove);
  // Recorded when the request goes out, not when it succeeds. A refusal must therefore reset it,
  // which the handler in the module below does.
  WorldMapMsg_SetRelocateType(RELOCATE_REASON_LOVETELEPORT);
  UI_ClosePageLayerByName("UI/ErrorCode_ReasonParam");
}

void WorldmapBuilding_ClickSeaPVPMove(const MapTarget& target, const TileChoice&) {
  if (!Event_SeaPVP_Mainmenubar_IsFightBegin()) return Tip("LC_EVENT_Sea_Waiting_tips");
  // The move is possible from the exact moment the cooldown ends, because equal times pass.
  if (m_SeaPVPMoveCD > GetCurrServerTime()) return Tip("LC_EVENT_Sea_Moving_tips");
  StartClosePanel();
  Packet_Full(MARCH_REQ, MarchRequest_To(target.tile.x, target.tile.y, SEA_PVP_MOVE));
}

void WorldMapMsg_SEA_MISC_INFO_NTF(const protocol::SeaMiscInfo& news) {
  const auto [x, y] = GetHome();
  // Must be tested before the new size is stored, since it asks whether the new edge lies outside
  // the old range. With the city at x = 100, an old range of 8 and a new one of 12, tile 112 is
  // still out of range, so the map needs more data.
  const bool seesFarther = !GetAccountData().CheckInSeaBattleVisibleRange(x + news.viewgrid(), y);
  GetAccountData().SetSeaBattleVisibleSize(news.viewgrid());
  m_SeaPVPMoveCD = news.movecd();
  // Asks for the newly visible part of the map just while the map is shown and the range has
  // grown.
  if (seesFarther && GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap)
    zgame::CZGUtils::CallSendWildMapViewRequest();
  Event_SeaPVP_Mainmenubar_SetMiscInfo(news);
}

MODULE(Maps, CityMoves) {
  m_SeaPVPMoveCD = 0;
  TileMenu_OnTouch(MENUFUNC_RandomTeleport, WorldmapBuilding_ClickToUseRandomTeleport);
  TileMenu_OnTouch(MENUFUNC_LoveTeleport, WorldmapBuilding_ClickToLoveTeleport);
  TileMenu_OnTouch(MENUFUNC_SeaPVPMove, WorldmapBuilding_ClickSeaPVPMove);
  HANDLE(SEA_MISC_INFO_NTF, WorldMapMsg_SEA_MISC_INFO_NTF);
  // After a refusal, the next relocation must not count as a visit to the lover.
  Ack_On(LOVER_RELOCATE_REQ, [](const protocol::CommonAckInfo& answer) {
    // Codes above 0 are refusals. With code 0 the reason stays, so that the relocation that
    // follows is still known as a visit.
    if (answer.code() > 0) WorldMapMsg_SetRelocateType(RELOCATE_REASON_NONE);
    return false;
  });
}
