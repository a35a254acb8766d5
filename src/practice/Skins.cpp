/*
 * Keeps the skins of a player's city, answers requests to list, wear and upgrade them, and
 * supplies the bonus of the worn skin. The requests get the player's wardrobe through
 * EnsureWardrobe, which fills it at first use. The worn skin is stored together with its level in
 * one number, so an upgrade has to update both this number and the table of levels. After a
 * change, the bonuses are sent again.
 */
#include "practice/Skins.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "practice/Bonuses.h"
#include "practice/Misc.h"
#include "practice/Purse.h"
#include "practice/Saved.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"
#include "protobuf/gear2.pb.h"

namespace practice {

// With skin 1 at level 3, inUse is 103. 0 means that the wardrobe hasn't been filled yet.
struct Wardrobe {
  int inUse = 0;              // 100 * skin ID + level
  std::map<int, int> levels;  // of the player's skins, by ID
};
void Keep(Saved& saved, Wardrobe& wardrobe) { KEEP_ALL(saved, wardrobe, inUse, levels); }

namespace {
using protocol::ProSkin;
using zgame::DataRow;

constexpr int kMaxLevel = 5;

// Creates the wardrobe at the first call. The player then has one skin, and receives skin fragments and dust. For a grown
// player, the skin has a higher level, and there are more fragments.
Wardrobe& EnsureWardrobe(Session& session) {
  auto& wardrobe = session.role->records.Of<Wardrobe>("Skins");
  // A filled wardrobe always has at least 100 here, even if the skin's level is 0.
  if (wardrobe.inUse) return wardrobe;
  const bool isGrown = session.practice.world.beginning == Beginning::Grown;
  wardrobe.levels[1] = isGrown ? 3 : 0;
  wardrobe.inUse = 100 + wardrobe.levels[1];
  for (const auto& [item, count] : {std::pair(6301, 20), {6302, 30}, {6321, 60}})
    GiveItem(session, item, isGrown ? count * 4 : count);
  return wardrobe;
}

// Rows are numbered like inUse: skin 2 at level 3 is row 203.
DataRow RowOf(int skin, int level) { return GetGameData(DataFileSkin, skin * 100 + level); }

void SendSkins(Session& session) {
  protocol::SkinList list;
  for (const auto& [skin, level] : EnsureWardrobe(session).levels) {
    ProSkin& entry = *list.add_skins();
    entry.set_skinid(skin);
    entry.set_skinlv(level);
  }
  session.Send(SKIN_LIST_ACK, list);
}

void UseSkin(Session& session, const ProSkin& skin) {
  Wardrobe& wardrobe = EnsureWardrobe(session);
  // Must come before the lookup with [], which would otherwise add the missing skin at level 0.
  if (!wardrobe.levels.contains(skin.skinid())) return session.Refuse(SET_SKIN_REQ, "You don't have this skin.");
  wardrobe.inUse = skin.skinid() * 100 + wardrobe.levels[skin.skinid()];
  session.Send(SET_SKIN_ACK, skin);
  SendBonuses(session);
}

// Only the skin in use gives a bonus.
double SkinBonus(const Role& role, int attribute) {
  return BonusIn(GetGameData(DataFileSkin, SkinInUse(role)).GetChar("Buff"), attribute);
}

// Takes either the full price or nothing. Without an item there is no price to pay, which counts
// as a failure.
bool PayFragments(Session& session, int item, int count) {
  if (!item || session.role->ItemAmount(item) < count) return false;
  GiveItem(session, item, -count);
  return true;
}

void LevelUpSkin(Session& session, const ProSkin& skin) {
  Wardrobe& wardrobe = EnsureWardrobe(session);
  // This is the level that the player wants to reach, and its row holds the price.
  const int id = skin.skinid(), level = skin.skinlv();
  const bool isOwn = wardrobe.levels.contains(id);
  const DataRow row = RowOf(id, level);
  // An owned skin rises by exactly one level: from 2, only 3 is accepted. A skin that isn't owned
  // starts at level 0, and only if it can be composed from fragments.
  const bool isNext =
      isOwn ? level == wardrobe.levels[id] + 1 && level <= kMaxLevel : level == 0 && row.GetInt("Get") == enumSkinCompose;
  if (!row || !isNext || (isOwn && session.role->SenateLevel() < row.GetInt("UpgradeLimit")))
    return session.Refuse(UPGRADE_SKIN_LEVEL_REQ, "This skin can't be upgraded now.");
  // Owned skins have two alternative prices; composing a new one always uses the first.
  const bool second = isOwn && skin.optype() == 1;
  if (!PayFragments(session, row.GetInt(second ? "Upgrade2" : "Upgrade"), row.GetInt(second ? "UpNumber2" : "UpNumber")))
    return session.Refuse(UPGRADE_SKIN_LEVEL_REQ, "You have too few fragments.");
  // Also adds a skin that has just been composed.
  wardrobe.levels[id] = level;
  // If the skin is worn, inUse must follow, for example from 102 to 103. Otherwise SkinBonus would
  // keep reading the row of the old level.
  if (isOwn && wardrobe.inUse == id * 100 + level - 1) wardrobe.inUse = id * 100 + level;
  session.Send(UPGRADE_SKIN_LEVEL_ACK, skin);
  SendBonuses(session);
}
}  // namespace

int SkinInUse(const Role& role) { return role.records.Of<Wardrobe>("Skins").inUse; }

ANSWERS(Skins) {
  // Fills the wardrobe if necessary, so the reported skin is never 0.
  Misc_On([](Session& session, protocol::SyncMisc& misc) { misc.set_skin(EnsureWardrobe(session).inUse); });
  Bonus_On(&SkinBonus);
  answers.Add(SKIN_LIST_REQ, &SendSkins);
  answers.Add(SET_SKIN_REQ, &UseSkin);
  answers.Add(UPGRADE_SKIN_LEVEL_REQ, &LevelUpSkin);
  // The game reports which event skins the player has seen. This server has none.
  answers.Add(SKIN_RED_REQ, [](Session&, std::string_view) {});
}

}  // namespace practice
