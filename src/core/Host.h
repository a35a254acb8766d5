#pragma once

// The host's objects. They always exist. Their classes are in src/host, mostly in a header of the same name.
namespace zgame {
class CAccountData;
class CActorManger;
class CChatManager;
class CDataManager;
class CGameLogic;
class CGearSystem;
class CMapManager;
class CParticleManager;
class CProgManager;
class CQLChatSdkHandler;
class CTimerManager;
class CTranslatePool;
class CUIManger;
}  // namespace zgame

zgame::CAccountData& GetAccountData();
zgame::CActorManger& GetActorManager();
zgame::CDataManager& GetDataManager();
zgame::CGameLogic& GetGameLogicManager();
zgame::CGearSystem& GetGearSystem();
zgame::CMapManager& GetMapManager();
zgame::CParticleManager& GetParticleManager();
zgame::CProgManager& GetProgManager();
zgame::CTimerManager& GetTimerManager();
zgame::CUIManger& GetUIManager();
zgame::CChatManager& Util_GetChatMananger();
zgame::CQLChatSdkHandler& Util_GetQLChatSDKHandler();
zgame::CTranslatePool& Util_GetTranslatePool();
