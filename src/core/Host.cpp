/*
 * Gives game code access to the host's singletons: each function returns the reference that
 * GetInstance of one class hands out, and keeps nothing itself. Calling GetInstance needs the
 * complete class, which is why the host headers are included here. Host.h only declares the
 * classes, so its users don't depend on these headers. A caller that uses a member of such an
 * object must include the header of its class too.
 */
#include "core/Host.h"

#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Chat.h"
#include "host/ChatService.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/GearSystem.h"
#include "host/MapManager.h"
#include "host/Particle.h"
#include "host/ProgManager.h"
#include "host/TimerManager.h"
#include "host/Translate.h"
#include "host/UIManager.h"

zgame::CAccountData& GetAccountData() { return zgame::CAccountData::GetInstance(); }
zgame::CActorManger& GetActorManager() { return zgame::CActorManger::GetInstance(); }
zgame::CDataManager& GetDataManager() { return zgame::CDataManager::GetInstance(); }
zgame::CGameLogic& GetGameLogicManager() { return zgame::CGameLogic::GetInstance(); }
zgame::CGearSystem& GetGearSystem() { return zgame::CGearSystem::GetInstance(); }
zgame::CMapManager& GetMapManager() { return zgame::CMapManager::GetInstance(); }
zgame::CParticleManager& GetParticleManager() { return zgame::CParticleManager::GetInstance(); }
zgame::CProgManager& GetProgManager() { return zgame::CProgManager::GetInstance(); }
zgame::CTimerManager& GetTimerManager() { return zgame::CTimerManager::GetInstance(); }
zgame::CUIManger& GetUIManager() { return zgame::CUIManger::GetInstance(); }
zgame::CChatManager& Util_GetChatMananger() { return zgame::CChatManager::GetInstance(); }
zgame::CQLChatSdkHandler& Util_GetQLChatSDKHandler() { return zgame::CQLChatSdkHandler::GetInstance(); }
zgame::CTranslatePool& Util_GetTranslatePool() { return zgame::CTranslatePool::GetInstance(); }
