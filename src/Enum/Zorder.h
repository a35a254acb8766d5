/*
 * The code fixes two stacking orders, one for pages and one for the layers inside the map, where a
 * layer's number is its position in the list.
 */
#pragma once

// The layers of pages, lowest first.
enum : int {
  enZorderBottom,
  enZorderMap,
  enZorderMainMenuBar,
  enZorderUI,
  enZorderLoading,
  enZorderAwardDrop,
  enZorderMsgBox,
  enZorderPopUp,
  enZorderSystem,
  enZorderMist,
  enZorderTouch,
  enZorderWaitingConnect,
  enZorderWarning,
  // Not a layer: as the last entry of a list that starts at 0, it equals the number of layers, 13.
  enZorderCount,
};

// The layers of the map, lowest first.
enum : int {
  enMapZorder_Bottom,
  enMapZorder_Decorate,
  enMapZorder_GroundParticle,
  enMapZorder_BulletOnGround,
  enMapZorder_Land,
  enMapZorder_LandBuilding,
  enMapZorder_City,
  enMapZorder_Cloud,
  enMapZorder_OnCloud,
  enMapZorder_MarchLine,
  enMapZorder_BloodDead,
  enMapZorder_ArmyDead,
  enMapZorder_Army,
  enMapZorder_Paricle,
  enMapZorder_NormalUI,
  enMapZorder_SmallUI,
  enMapZorder_Bullet,
  enMapZorder_Flag,
  enMapZorder_GeekGods,
  enMapZorder_BuffParicle,
  enMapZorder_Sky,
  enMapZorder_MapTop,
  enMapZorder_Count,
};
// Stops the build when an entry is added or removed before these two, which would shift the
// numbers of the layers after it.
static_assert(enZorderWarning == 12 && enMapZorder_MapTop == 21);
