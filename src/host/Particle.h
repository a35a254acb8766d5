#pragma once
#include "host/Action.h"
#include "host/Widget.h"

namespace zgame {

// A particle effect. The caller adds it to a widget, sets its position, and calls Play.
class Particle : public Node {
 public:
  ZGAME_WIDGET(Particle, Node)
  const std::string& GetName() const;  // the name of its file
  void Play(double fromSeconds = 0);
  void Stop();
  bool IsPlay() const;
  void AddParticleEndEvent(NodeHandler ended);  // the callback may take the effect as its argument
  void AddParticleHitEvent(NodeHandler hit);
  // The target tile on the world map. GetTargetTilePos returns it in the format of PackTile.
  void SetTargetTilePos(int x, int y);
  int64_t GetTargetTilePos() const;
  void setFocusScreenCenter(bool stays);
};

class CParticleManager {
 public:
  static CParticleManager& GetInstance();
  Particle CreateParticleEffect(std::string_view file, bool loop = false);
  void RemoveAllParticles();
  void LoadParticleRes();
};

}  // namespace zgame
