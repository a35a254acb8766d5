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

// The garrison of the royal city or a temple. While its page is open, the server sends a notification for each change.
// Olympus_Garrison_OpenPage requests the garrison, then opens its page or, if no army is stationed there, the page to send
// soldiers.
void Olympus_Garrison_OpenPage(int tileX, int tileY);
void Olympus_Garrison_OpenPageInner();
void Olympus_Garrison_RefreshPage();
void Olympus_Garrison_Close();
Layout Olympus_Garrison_GetCacheListItem();  // a new list row for an army
bool Olympus_Garrison_SortArmy_CompsArmyWidget(
    const protocol::UserSimpleMarchGroup& one,
    const protocol::UserSimpleMarchGroup& other);  // compares by ID; the page puts the captain's army first

void Olympus_Garrison_SetGarrsionInfo(Held<protocol::SimpleTempleMonument> garrison);
void Olympus_Garrison_UpdateArmy(const protocol::SimpleTempleMonument& changes);
void Olympus_Garrison_SendCloseUpdateMsg();  // ends the notifications and removes the stored garrison
const protocol::UserSimpleMarchGroup& Olympus_Garrison_GetArmyInfo(int groupID);
std::pair<bool, int> Olympus_Garrison_IsMeGattisoned();  // whether the player has an army there or on its way, and its ID
// Returns the start and end of a march to the garrison. Empty if the stored garrison doesn't contain the march.
std::optional<MarchTimes> Olympus_Garrison_GetMarchProgData(int marchID);

// The heroes, titans and soldiers of an army. They are requested when the player first opens the details, and then stored.
void Olympus_Garrison_SetGarrsionTroopDetail(Held<protocol::TroopGroupDetail> group);
Held<protocol::TroopGroupDetail> Olympus_Garrison_GetGarrsionDetailByID(int groupID);
void Olympus_Garrison_ClearGarrsionDetailData();
void Olympus_Garrison_SortArmyType(google::protobuf::RepeatedPtrField<protocol::ProArmyInfo>& troops);  // descending by type
void Olympus_Garrison_ChangeTroopDetailState(int groupID);  // opens or closes the details below this army's row

// Recalls the army. If it is the player's own and still on its way, opens the dialog for recalling a march instead.
void Olympus_Garrison_ArmyBackConfirm(int groupID);
