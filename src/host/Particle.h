#pragma once
#include "host/Action.h"
#include "host/Widget.h"

namespace zgame {

// A particle effect: a node that is added under a widget, placed, and started.
class Particle : public Node {
 public:
  ZGAME_WIDGET(Particle, Node)
  const std::string& GetName() const;  // its file
  void Play(double fromSeconds = 0);
  void Stop();
  bool IsPlay() const;
  void AddParticleEndEvent(NodeHandler ended);  // NAME(Module_Operation), with or without the effect as its argument
  void AddParticleHitEvent(NodeHandler hit);
  // The map tile that the effect is meant for, packed as the map packs tiles.
  void SetTargetTilePos(int x, int y);
  int64_t GetTargetTilePos() const;
  void setFocusScreenCenter(bool stays);
};

class CParticleManager {
 public:
  static CParticleManager& GetInstance();
  Particle CreateParticleEffect(std::string_view file, bool loop = false);
  void RemoveAllParticles();
  void LoadParticleRes();  // reads the files of all effects
};

}  // namespace zgame
