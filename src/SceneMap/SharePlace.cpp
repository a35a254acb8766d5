/*
 * Lets the player share a place on the map in the chat. SharePlace_Open builds a page with a
 * button for each public channel and one for private chats. The place is fixed when the page
 * opens, but the player's words and the object on the tile are read only at the touch.
 * WorldmapBuilding_CreateShareInfoData turns that object into the description that is sent along.
 */
#include "SceneMap/SharePlace.h"

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "chat/ShareLimit.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/Chat.h"
#include "login/UserInfo.h"
#include "outside/Chat.h"
#include "protobuf/common.pb.h"
#include "protobuf/map2.pb.h"

using zgame::CWildMapBuilding;

namespace {
constexpr char kPage[] = "UI/wildbuilding_share";

// The special monsters have names of their own, the others are known by their kind.
void Describe(PosShareInfo& place, const protocol::ProRebelTile& monster) {
  // Holds for the special monsters; the default case below changes it to a single warrior, which
  // is described by its configuration ID instead of a text key.
  place.tileType = G_SHARE_POS_TYPE_GROUP_WARRIOR;
  switch (monster.stat()) {
    case BARBARIAN_REBEL: place.MultiTextKey = "LC_OTHER_Heretic_City_Name2"; break;
    case MONSTER_REBEL: place.MultiTextKey = "LC_EVENT_EVENT_World_BOSS_8"; break;
    case MONSTER_DRAGON: place.MultiTextKey = "LC_Event_Battle_map_npc_big_boss"; break;
    case INVASION_REBEL: place.MultiTextKey = "LC_EVENT_EVENT_Monster_siege_1"; break;
    default:
      place.tileType = G_SHARE_POS_TYPE_SINGLE_WARRIOR;
      place.EnemyID = monster.cfgid();
  }
}

int ResourceOf(const CWildMapBuilding& object) {
  // While rebels hold the tile, its resource comes from the game data of the monster, not from the
  // tile's own resource entry.
  if (!object.GetInRebelState()) return object.GetTile()->res().restype();
  return GetGameData(DataFileTypePVEEnemy, object.GetTile()->rebel().cfgid()).GetInt("ResTileType");
}

// The order matters only if a tile has several entries: the city comes before the resource, and
// the resource before the rebels. Without any of them, rebel() returns protobuf's default message
// and so the default level.
int LevelOf(const protocol::ProTile& tile) {
  if (tile.has_city()) return tile.city().level();
  return tile.has_res() ? tile.res().level() : tile.rebel().level();
}
}  // namespace

PosShareInfo WorldmapBuilding_CreateShareInfoData(const CWildMapBuilding& object) {
  PosShareInfo place = CreatePosShareInfo();
  // Also the answer for a tile without an object, so the caller can share an empty place.
  place.tileType = G_SHARE_POS_TYPE_EMPTY;
  if (!object) return place;
  const protocol::ProTile& tile = *object.GetTile();
  place.Level = LevelOf(tile);
  switch (object.GetType()) {
    case enActorType_WildLandBuilding: break;
    case enActorType_WildTempleBuilding: place.tileType = G_SHARE_POS_TYPE_TEMPLE; break;
    case enActorType_WildRoyalBuilding: place.tileType = G_SHARE_POS_TYPE_GROUP_ROYAL; break;
    case enActorType_WildCityBuilding: {
      const std::string& abbr = tile.city().allianceabbr();
      place.tileType = G_SHARE_POS_TYPE_CITY;
      // An owner Ann in the alliance ABC becomes "(ABC) Ann"; without an alliance it is just
      // "Ann".
      place.CityOwner = (abbr.empty() ? "" : "(" + abbr + ") ") + tile.city().ownername();
      break;
    }
    case enActorType_WildSingleWarrior:
    case enActorType_WildGroupWarrior: Describe(place, tile.rebel()); break;
    case enActorType_WildResBuilding:
      place.tileType = G_SHARE_POS_TYPE_RES;
      place.ResType = ResourceOf(object);
      break;
    default: place.tileType = G_SHARE_POS_TYPE_NONE;
  }
  return place;
}

void SharePlace_Open(int server, zgame::Tile tile) {
  const Page page = UI_OpenAnew(kPage);
  // For server 12 and the tile 300, 450 this is "12#300#450". The text on the page is written
  // separately in a readable form.
  const std::string place = std::to_string(server) + "#" + std::to_string(tile.x) + "#" + std::to_string(tile.y);
  UI_CloseOnTouch(page, "Back");
  Say(page, "Title", "LC_MAIL_Mail_button4");
  Write(page, "Place", "#:" + std::to_string(server) + " X:" + std::to_string(tile.x) + " Y:" + std::to_string(tile.y));
  // Both 0 and -1 count as having no god, which disables the parliament's button.
  const int god = GetAccountData().GetIntParam(Account::GodID);
  const struct {
    const char *button, *caption;
    int channel;
    bool enabled;
  } channels[] = {
      {"World", "LC_CHAT_Button_nations", CHAT_CHANNEL_TYPE_WORLD, true},
      {"Alliance", "LC_CHAT_Button_alliance", CHAT_CHANNEL_TYPE_CLUB, g_SimpleAllianceInfo->allianceid() != 0},
      {"Parliament", "LC_CHAT_ChatRoom_channel_11", CHAT_CHANNEL_TYPE_PARLIAMENT, god != 0 && god != -1},
  };
  // What stands there now, as the other players will see it.
  const auto words = [page] { return std::string(UI_GetTextField(page, "Words").getString()); };
  // Looks the object up at each call, so a city that has moved away since the page opened is no
  // longer described.
  const auto object = [tile] { return WorldmapBuilding_CreateShareInfoData(WildMap_GetMapActorByPos(tile.x, tile.y)); };
  for (const auto& [button, caption, channel, enabled] : channels) {
    Say(page, button, caption);
    UI_GetButton(page, button).setEnabled(enabled);
    // The touch comes after this function has returned, so the lambda needs copies. The channel is
    // a structured binding of the loop and gets a copy by name.
    OnTouch(page, button, [=, channel = channel] {
      // The limit is checked for the channel and the place together: channel 3 gives
      // "3#12#300#450". Sharing the same place in another channel is therefore a separate case.
      if (Gamelogic_CheckShare(SHARE_COORD, std::to_string(channel) + "#" + place))
        Chat_Helper_ShareMapInfo2PublicChannel(channel, place, words(), object());
      else TipsManager_ShowTips(GetGameTextChar("LC_COMMON_Share_limit_Tips"));
      // Closes the page after a refusal too, but only once the words have been read from it.
      UI_ClosePageLayerByName(kPage);
    });
  }
  Say(page, "Private", "LC_CHAT_ChatRoom_paging");
  const auto chats = zgame::CChatManager::GetInstance().GetChannels();
  // Without a private chat there is nobody to choose in the next window, so the button is
  // disabled.
  UI_GetButton(page, "Private").setEnabled(std::ranges::any_of(
      chats, [](const auto& chat) { return chat->GetType() == CHAT_CHANNEL_TYPE_PRIVATE; }));
  OnTouch(page, "Private", [=] {
    // The words and the object are taken before the page closes, because the text field belongs to
    // the page.
    const std::string text = words();
    const Share share{.kind = SHARE_POS_MESSAGE, .subject = place, .place = object()};
    UI_ClosePageLayerByName(kPage);
    // The window opens last and gets all it needs as values, so it doesn't depend on the closed
    // page.
    Chat_Share_OpenWindow(text, share);
  });
}
