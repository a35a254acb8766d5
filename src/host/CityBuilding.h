#pragma once
#include <string>

#include "host/Actor.h"
#include "host/MapManager.h"

namespace zgame {

// A building of the city, or the place where one can be built.
class CMainCityBuilding : public CBaseActor {
 public:
  struct State;
  CMainCityBuilding() = default;
  explicit CMainCityBuilding(const std::shared_ptr<State>& state);

  int GetBuildType() const;
  int GetBuildPosId() const;
  int GetBuildLevel() const;  // as the account has it, 0 while it isn't built
  int GetBuildShowState() const;

  void SetMainCityBuildingTouchWidget(const TouchWidgetInfo& area);
  Node GetTouchWidget() const;

  // What floats above it: a layer with three panels, each with its state, and the bars of its queues.
  Node GetTopFloatLayerNode() const;
  void SetTopFloatLayer(const Node& layer);
  bool GetTopFloatState(int panel) const;
  void SetTopFloatState(int panel, bool on);
  void SetBuildingStateVisible(bool shown) const;  // all of that, such as while a page looks at the building
  Node GetProgressLayer() const;
  void SetProgressLayer(const Node& layer);

  // Effects
  void SetBuildingCanBuiltEffect(int value);
  void FinishBuildingCanBuiltEffect();  // the place has become a building
  void PlayInBuildingEffect();
  void StopInBuildingEffect();
  bool IsInBuildingEffect() const;
  void PlayBuildingFinishEffect();
  void ShowNumberWithAction(int64_t number, std::string_view kind);  // rises from the building: "ActionPoint"
  void PlaySpecialParticle(std::string_view file);
  void PlayEmptyParticle(const std::string& file);  // one at a time: it shows a busy or an idle building
  void StopEmptyParticle();
  std::string GetEmptyParticle() const;
  void PlayBurnParticle(std::string_view file);
  void StopBurnParticle();
  bool IsBurning() const;

 private:
  State* get() const;
};

}  // namespace zgame
