#pragma once
#include "host/Widget.h"

namespace zgame {

// A sprite with named animations, such as a portrait or a city on the map.
class COldSpriteInstance : public Node {
 public:
  ZGAME_WIDGET(COldSpriteInstance, Node)
  static COldSpriteInstance create(std::string_view file, int pool = 0);
  const std::string& GetName() const;  // the name of its file
  void Play(std::string_view animation, bool loop);
  void Stop();
  bool IsPlay() const;
  const std::string& GetAnimation() const;
  void ScheduleUpdate() {}          // no effect here: Scene_Update advances the animation
  void SetTestContentSize(bool) {}  // ignored here
  void AddAnimEndEvent(NodeHandler ended);
  Size GetFirstFrameSize(std::string_view animation) const;
};

class COldSpriteManager {
 public:
  static COldSpriteManager& GetInstance();
  void removeUnusedOldSprite();
  // The released game keeps the sprite in memory until DeleteDefautOldSprite.
  void AddDefaultOldSprite(std::string_view file);
  void DeleteDefautOldSprite(std::string_view file);
};

enum class MovementEvent { Start, Complete, LoopComplete };

// A skeletal figure with named movements. Some of their frames trigger events such as "hit".
class Armature : public Node {
 public:
  ZGAME_WIDGET(Armature, Node)
  static Armature create(std::string_view file);
  const std::string& GetName() const;
  void play(std::string_view movement, bool loop = false);
  const std::string& getMovement() const;  // "" when it stands still
  void setMovementEventCallFunc(std::function<void(Armature, MovementEvent, const std::string& movement)> moved);
  void setFrameEventCallFunc(std::function<void(Armature, const std::string& event)> reached);
};

}  // namespace zgame
