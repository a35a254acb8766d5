/*
 * Plays animations as a matter of time alone: Start puts the state of the animation into the
 * widget's extras, and StepEffect advances it and calls the handlers. The three classes of handles
 * share this state and differ in how they start: a particle remembers whether it loops, while
 * sprites and figures are told each time they play. The handlers are in the extras too, and Start
 * leaves them as they are, so they also apply to the next animation.
 */
#include "host/Kept.h"
#include "host/Log.h"
#include "host/MapLevel.h"
#include "host/OldSprite.h"
#include "host/Particle.h"
#include "host/WidgetData.h"

// Effects, animated sprites and skeletal figures all play the same way here: for one second, with a hit event in the middle.
namespace zgame {
namespace {
constexpr double kLength = 1, kHit = 0.5;
const std::string kHitEvent = "hit";

template <class Kind>
Kind Create(WidgetKind kind, std::string_view file) {
  // Without a file name no widget is made, and the caller gets an empty handle.
  if (file.empty()) return {};
  Widget* widget = new Widget(kind);
  widget->m_image = file;
  return Kind(Node(widget));
}

void Start(const Node& node, std::string_view animation, bool loop, double from) {
  Widget* widget = node.widget();
  if (!widget) return;
  WidgetExtras& extras = widget->extras();
  extras.m_animation = animation;
  extras.m_loops = loop;
  // From 0.5 on, the first pass has no hit, because StepEffect reports it only when the time
  // crosses that point.
  extras.m_played = from;
  extras.m_playing = true;
  StartMoving(*widget);
}
}  // namespace

// A long step can reach both events: 1.2 seconds from 0 call the hit handlers and then those for
// the end. The 0.2 seconds beyond the end are dropped, and a loop begins again at 0.
void StepEffect(Widget& widget, double seconds) {
  if (!widget.m_extras || !widget.m_extras->m_playing) return;
  WidgetExtras& extras = *widget.m_extras;
  const Node self(&widget);
  const double before = extras.m_played;
  extras.m_played += seconds;
  const std::string animation = extras.m_animation;
  // The tolerance absorbs rounding errors: ten steps of 0.1 add up to slightly less than 1, but
  // have to complete the animation.
  if (before < kHit && extras.m_played >= kHit - 1e-9) {
    // A time just below 0.5 would trigger the hit again in the next step, so it is raised to
    // exactly 0.5.
    extras.m_played = std::max(extras.m_played, kHit);
    // Copies are called, because a handler may replace the stored ones while it runs.
    const NodeHandler hit = extras.m_playHit;
    const auto reached = extras.m_frameReached;
    hit(self);
    if (self && reached) reached(Armature(self), kHitEvent);
  }
  // The callback for the hit may have closed the page, stopped the effect or played another one.
  if (!self || !extras.m_playing || extras.m_animation != animation || extras.m_played < kLength - 1e-9) return;
  // The state changes before the handlers run, so that an animation started by one of them isn't
  // reset afterwards.
  extras.m_played = 0;
  extras.m_playing = extras.m_loops;
  const NodeHandler ended = extras.m_playEnded;
  const auto moved = extras.m_moved;
  const MovementEvent event = extras.m_loops ? MovementEvent::LoopComplete : MovementEvent::Complete;
  ended(self);
  if (self && moved) moved(Armature(self), event, animation);
}

// ---- Particles

Particle Particle::create() { return Particle(Node(new Widget(WidgetKind::Particle))); }
const std::string& Particle::GetName() const { return Read(*this).m_image; }
void Particle::Play(double fromSeconds) { Start(*this, "", ReadExtras(*this).m_loops, fromSeconds); }
void Particle::Stop() { Set(*this, &WidgetExtras::m_playing, false); }
bool Particle::IsPlay() const { return ReadExtras(*this).m_playing; }
void Particle::AddParticleEndEvent(NodeHandler ended) { Set(*this, &WidgetExtras::m_playEnded, std::move(ended)); }
void Particle::AddParticleHitEvent(NodeHandler hit) { Set(*this, &WidgetExtras::m_playHit, std::move(hit)); }
void Particle::SetTargetTilePos(int x, int y) { Set(*this, &WidgetExtras::m_targetTile, PackTile({x, y})); }
int64_t Particle::GetTargetTilePos() const { return ReadExtras(*this).m_targetTile; }
void Particle::setFocusScreenCenter(bool stays) { Note("setFocusScreenCenter " + GetName()); }

CParticleManager& CParticleManager::GetInstance() {
  static CParticleManager manager;
  return manager;
}
Particle CParticleManager::CreateParticleEffect(std::string_view file, bool loop) {
  const Particle particle = Create<Particle>(WidgetKind::Particle, file);
  Set(particle, &WidgetExtras::m_loops, loop);
  return particle;
}
void CParticleManager::LoadParticleRes() { Note(__func__); }
void CParticleManager::RemoveAllParticles() {
  for (const Node& particle : MovingNodes(WidgetKind::Particle)) {
    // StepEffect skips stopped widgets, so the handlers stay silent even if a handle to the
    // particle remains in use.
    Particle(particle).Stop();
    Node(particle).removeFromParent();
  }
}

// ---- Animated sprites

COldSpriteInstance COldSpriteInstance::create() { return COldSpriteInstance(Node(new Widget(WidgetKind::OldSprite))); }
COldSpriteInstance COldSpriteInstance::create(std::string_view file, int pool) {
  return Create<COldSpriteInstance>(WidgetKind::OldSprite, file);
}
const std::string& COldSpriteInstance::GetName() const { return Read(*this).m_image; }
void COldSpriteInstance::Play(std::string_view animation, bool loop) { Start(*this, animation, loop, 0); }
void COldSpriteInstance::Stop() { Set(*this, &WidgetExtras::m_playing, false); }
bool COldSpriteInstance::IsPlay() const { return ReadExtras(*this).m_playing; }
const std::string& COldSpriteInstance::GetAnimation() const { return ReadExtras(*this).m_animation; }
Size COldSpriteInstance::GetFirstFrameSize(std::string_view) const { return getContentSize(); }  // images aren't loaded here
void COldSpriteInstance::AddAnimEndEvent(NodeHandler ended) { Set(*this, &WidgetExtras::m_playEnded, std::move(ended)); }

// ---- Skeletal figures

Armature Armature::create() { return Armature(Node(new Widget(WidgetKind::Armature))); }
Armature Armature::create(std::string_view file) { return Create<Armature>(WidgetKind::Armature, file); }
const std::string& Armature::GetName() const { return Read(*this).m_image; }
void Armature::play(std::string_view movement, bool loop) {
  Start(*this, movement, loop, 0);
  // The start is reported at once, from within this call; the other events follow from StepEffect.
  const auto moved = ReadExtras(*this).m_moved;
  if (widget() && moved) moved(*this, MovementEvent::Start, std::string(movement));
}
const std::string& Armature::getMovement() const {
  // The result is a reference, so the text for a figure that isn't playing has to outlive the
  // call.
  static const std::string none;
  return ReadExtras(*this).m_playing ? ReadExtras(*this).m_animation : none;
}
void Armature::setMovementEventCallFunc(std::function<void(Armature, MovementEvent, const std::string&)> moved) {
  Set(*this, &WidgetExtras::m_moved, std::move(moved));
}
void Armature::setFrameEventCallFunc(std::function<void(Armature, const std::string&)> reached) {
  Set(*this, &WidgetExtras::m_frameReached, std::move(reached));
}

}  // namespace zgame
