/*
 * Builds what the skill pages share: a confirmation page that runs an action on Ok, the release
 * request for a skill and a tile, and coloured labels for its text.
 */
#include "Olympus/SkillConfirm.h"

#include "UISystem/RichTexts.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "protobuf/map2.pb.h"
#include "protobuf/temple3.pb.h"

void SkillConfirm_Open(const zgame::DataRow& skill, const std::string& text, Action cast) {
  const Page page = UI_OpenPage("UI/Olympus_SkillConfirm");
  Say(page, "Title", skill.GetChar("SkillName"));
  UI_GetImageView(page, "Icon").loadTexture(skill.GetChar("SkillIcon"));
  UI_ShowRichText(UI_GetNode(page, "Text"), text, {});
  UI_CloseOnTouch(page, "Cancel");
  Say(page, "Cancel", "LC_COMMON_Cancel");
  Say(page, "Ok", "LC_COMMON_Ok");
  OnTouch(page, "Ok", [cast = std::move(cast)] {
    const Action then = cast;  // a copy, because closing the page deletes this callback
    // The page closes first, so the action runs with the confirmation gone and can open or close
    // other pages.
    UI_ClosePageLayerByName("UI/Olympus_SkillConfirm");
    then();
  });
}

protocol::MonumentSkillRelease SkillRelease(int skillID, const MapTarget& target) {
  protocol::MonumentSkillRelease request;
  request.set_skillid(skillID);
  request.mutable_target()->set_serverid(target.server);
  request.mutable_target()->mutable_pos()->set_xpos(target.tile.x);
  request.mutable_target()->mutable_pos()->set_ypos(target.tile.y);
  return request;
}

// PlainText gets just the name, so the colour tag and the closing slash around it stay markup.
std::string TargetLabel(const std::string& name, bool friendly) {
  return (friendly ? "//[{8, 138, 38}]" : "//[{255, 0, 0}]") + PlainText(name) + "/";
}
// Reads the alliance from the tile's city, so the target must hold one; callers check this first.
std::string AllianceLabel(const MapTarget& target) {
  const bool own = target.object.GetAllianceId() == GetAccountData().GetPlayerAllianceID();
  return TargetLabel("(" + target.object.GetTile()->city().allianceabbr() + ")", own);
}
