#pragma once
#include "host/Action.h"
#include "host/Widget.h"

namespace zgame {

class Particle;

// What an effect or an animated sprite calls by name: NAME(Module_Operation), with or without the effect itself.
template <class Caller>
class EffectEvent {
 public:
  EffectEvent() = default;
  EffectEvent(Name<Caller> name) : m_name(name.text), m_with(name.call) {}
  EffectEvent(Name<> name) : m_name(name.text), m_without(name.call) {}

  const char* name() const { return m_name; }
  void operator()(const Caller& caller) const {
    if (m_with) m_with(caller);
    if (m_without) m_without();
  }

 private:
  const char* m_name = "";
  void (*m_with)(Caller) = nullptr;
  void (*m_without)() = nullptr;
};

// A particle effect: a node that is added under a widget, placed, and started.
class Particle : public Node {
 public:
  ZGAME_WIDGET(Particle, Node)
  const std::string& GetName() const;  // its file
  void Play(double fromSeconds = 0);
  void Stop();
  bool IsPlay() const;
  void AddParticleEndEvent(EffectEvent<Particle> ended);
  void AddParticleHitEvent(EffectEvent<Particle> hit);
  // The map tile that the effect is meant for, packed as the map packs tiles.
  void SetTargetTilePos(int x, int y);
  int64_t GetTargetTilePos() const;
  void setFocusScreenCenter(bool stays);
  void MarkForDeletion();  // gone with the next frame
};

class CParticleManager {
 public:
  static CParticleManager& GetInstance();
  Particle CreateParticleEffect(std::string_view file, bool loop = false);
  void RemoveAllParticles();
};

}  // namespace zgame
