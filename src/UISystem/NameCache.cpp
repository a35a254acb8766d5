/*
 * Turns the IDs of players and alliances into requests to the server and writes the replies into
 * the account data. The request functions return nothing; their results arrive later in the two
 * reply handlers, which the module registers at the end. Each handler first stores all entries of
 * its reply and then has the waiting names filled in, because these can only be found once they
 * are stored.
 */
#include "UISystem/NameCache.h"

#include "Enum/Cmd.h"
#include "UISystem/PlayerNames.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "host/AccountData.h"
#include "protobuf/common.pb.h"

void worldmap_RequestSimpleUser(int64_t userID) {
  protocol::GetSimpleUserList request;
  request.add_users(userID);
  // The lookup is tied to the server in view, so this suits IDs that come from there. For mixed
  // lists, use the version below.
  request.set_serverid(GetAccountData().GetCurrentViewServerID());
  Packet_Full(REQUEST_SIMPLEUSER_LIST_REQ, request);
}
// Doesn't set a server ID: lists of external pages contain players from all kingdoms.
void worldmap_RequestSimpleUserByArray(const std::vector<int64_t>& userIDs) {
  protocol::GetSimpleUserList request;
  // An empty list isn't filtered out here: the request would still be sent, without users.
  request.mutable_users()->Add(userIDs.begin(), userIDs.end());
  Packet_Full(REQUEST_SIMPLEUSER_LIST_REQ, request);
}

// Wraps the ID in a list of one, so that the server ID is set in a single place.
void worldmap_RequestSimpleAlliance(int allianceID) { worldmap_RequestSimpleAllianceByArray({allianceID}); }
void worldmap_RequestSimpleAllianceByArray(const std::vector<int>& allianceIDs) {
  protocol::GetSimpleAllianceList request;
  request.mutable_list()->Add(allianceIDs.begin(), allianceIDs.end());
  request.set_serverid(GetAccountData().GetCurrentViewServerID());
  Packet_Full(REQUEST_SIMPLE_ALLIANCE_LIST_REQ, request);
}

void worldmap_RefreshSimpleUserInfoOnUI() { PlayerNames_FillWaiting(); }
void worldmap_RefreshSimpleAllianceInfoOnUI() { PlayerNames_FillWaiting(); }

void WorldMapMsg_OnREQUEST_SIMPLEUSER_LIST_ACK(const protocol::SimpleUserList& users) {
  for (const protocol::SimpleUserInfo& user : users.list()) {
    GetAccountData().SetSimpleUserInfoCach(user.userid(), user.name(), user.abbr(), user.power(), user.icon(), user.avatar(),
                                           user.homeserverid(), user.usericonframe());
  }
  // Runs once after the loop: a reply with 30 users causes one pass over the waiting names, not
  // 30.
  worldmap_RefreshSimpleUserInfoOnUI();
}

void WorldMapMsg_OnREQUEST_SIMPLE_ALLIANCE_LIST_ACK(const protocol::SimpleAllianceList& alliances) {
  for (const protocol::SimpleAlliance& alliance : alliances.list()) {
    GetAccountData().SetSimpleAllianceInfoCach(alliance.allianceid(), alliance.name(), alliance.abbr(), alliance.color(),
                                               alliance.logo(), alliance.glory(), alliance.rank(), alliance.title());
  }
  worldmap_RefreshSimpleAllianceInfoOnUI();
}

MODULE(Maps, NameCache) {
  HANDLE(REQUEST_SIMPLEUSER_LIST_ACK, WorldMapMsg_OnREQUEST_SIMPLEUSER_LIST_ACK);
  HANDLE(REQUEST_SIMPLE_ALLIANCE_LIST_ACK, WorldMapMsg_OnREQUEST_SIMPLE_ALLIANCE_LIST_ACK);
}
