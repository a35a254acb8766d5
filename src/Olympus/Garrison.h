#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include <google/protobuf/repeated_ptr_field.h>

#include "ProgManager/Marches.h"
#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class ProArmyInfo;
class SimpleTempleMonument;
class TroopGroupDetail;
class UserSimpleMarchGroup;
}  // namespace protocol

// Who garrisons the royal city, or a temple. While its page is open, the server tells of every change.
void Olympus_Garrison_OpenPage(int tileX, int tileY);  // the answer opens it
void Olympus_Garrison_OpenPageInner();
void Olympus_Garrison_RefreshPage();
void Olympus_Garrison_Close();
Layout Olympus_Garrison_GetCacheListItem();  // a row for a group
bool Olympus_Garrison_SortArmy_CompsArmyWidget(
    const protocol::UserSimpleMarchGroup& one,
    const protocol::UserSimpleMarchGroup& other);  // their order, after the captain

void Olympus_Garrison_SetGarrsionInfo(Held<protocol::SimpleTempleMonument> garrison);
void Olympus_Garrison_UpdateArmy(const protocol::SimpleTempleMonument& changes);
void Olympus_Garrison_SendCloseUpdateMsg();  // no more changes
const protocol::UserSimpleMarchGroup& Olympus_Garrison_GetArmyInfo(int groupID);
std::pair<bool, int> Olympus_Garrison_IsMeGattisoned();  // whether the player is there, and with which group
// The marches on their way there, from the list that is open.
std::optional<MarchTimes> Olympus_Garrison_GetMarchProgData(int marchID);

// What a group consists of; asked for once.
void Olympus_Garrison_SetGarrsionTroopDetail(Held<protocol::TroopGroupDetail> group);
Held<protocol::TroopGroupDetail> Olympus_Garrison_GetGarrsionDetailByID(int groupID);
void Olympus_Garrison_ClearGarrsionDetailData();
void Olympus_Garrison_SortArmyType(google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);  // the best first
void Olympus_Garrison_ChangeTroopDetailState(int groupID);  // unfolds its row, or folds it

void Olympus_Garrison_ArmyBackConfirm(int groupID);  // calls it home, or sends it there
