#pragma once
#include <string>

#include "host/Actor.h"
#include "host/MapManager.h"

namespace zgame {

// A building of the city, or a free building site.
class CMainCityBuilding : public CBaseActor {
 public:
  struct State;
  CMainCityBuilding() = default;
  explicit CMainCityBuilding(const std::shared_ptr<State>& state);

  int GetBuildType() const;
  int GetBuildPosId() const;
  int GetBuildLevel() const;  // from the account data; 0 until it is built
  int GetBuildShowState() const;

  void SetMainCityBuildingTouchWidget(const TouchWidgetInfo& area);
  Node GetTouchWidget() const;

  // The layers above the building. The floating layer shows one of the panels that are switched on (enMainCityTopFloat...).
  // The progress layer shows the progress bars of the queues.
  Node GetTopFloatLayerNode() const;
  void SetTopFloatLayer(const Node& layer);
  bool GetTopFloatState(int panel) const;
  void SetTopFloatState(int panel, bool on);
  void SetBuildingStateVisible(bool shown) const;  // shows or hides both layers
  Node GetProgressLayer() const;
  void SetProgressLayer(const Node& layer);

  // Effects
  void SetBuildingCanBuiltEffect(int value);
  void FinishBuildingCanBuiltEffect();  // from now on, the free building site is shown as a building
  void PlayInBuildingEffect();
  void StopInBuildingEffect();
  bool IsInBuildingEffect() const;
  void PlayBuildingFinishEffect();
  void ShowNumberWithAction(int64_t number, std::string_view kind);  // rises from the building; kind: such as "ActionPoint"
  void PlaySpecialParticle(std::string_view file);
  void PlayEmptyParticle(const std::string& file);  // shows that the building is idle or busy; replaces the previous effect
  void StopEmptyParticle();
  std::string GetEmptyParticle() const;
  void PlayBurnParticle(std::string_view file);
  void StopBurnParticle();
  bool IsBurning() const;

 private:
  State* get() const;
};

}  // namespace zgame
