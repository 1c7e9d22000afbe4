#pragma once
#include "engine/core/Curve.h"
#include "engine/picture/ShapeRenderer.h"

namespace engine {

ENUM(ParticleShape, Point, Cone, Sphere, Box)  // where particles start and fly: a cone opens along forward

struct Between {  // each particle takes a value of its own; one number in a text is both ends
  RECORD(Between, low, (high, "repeats"))
  float low = 0, high = 0;
};

// Small pictures that face the camera. Sizes are in world units, times in seconds, the rotation in radians.
class ParticleSystem final : public ShapeRenderer {
 public:
  COMPONENT(ParticleSystem, ShapeRenderer, duration, loops, playsAtOnce, rate, burst, most, startLifetime, startSpeed,
            startSize, startRotation, spin, startColour, endColour, sizeOverLife, gravity, shape, radius, angle, box,
            isInWorld, stretch, columns, rows, speed, play, stop, clear, emit, isPlaying, isAlive)
  float duration = 5;                     // of one round of emission
  bool loops = true, playsAtOnce = true;  // playsAtOnce: each time it is enabled
  float rate = 10;                        // particles a second
  int burst = 0;                          // particles at the start of each round
  int most = 1000;                        // alive at a time
  Between startLifetime{5, 5}, startSpeed{5, 5}, startSize{1, 1}, startRotation, spin;
  Colour startColour, endColour;  // over a particle's life
  Curve sizeOverLife;             // a factor over 0 to 1; without keys: 1
  float gravity = 0;              // downwards, units a second squared
  ParticleShape shape = ParticleShape::Cone;
  float radius = 1, angle = 25;  // the sphere's; the cone's foot and opening, in degrees
  Vec3 box{1, 1, 1};
  bool isInWorld = false;     // particles stay behind when the object moves
  float stretch = 0;          // along the flight, in seconds of it; 0: round
  int columns = 1, rows = 1;  // pictures in the texture, shown over the life
  float speed = 1;

  void play();
  void stop();  // emits no more; what is alive lives on
  void clear();
  void emit(int count);
  bool isPlaying() const { return isPlaying_; }
  bool isAlive() const { return isPlaying_ || !particles_.empty(); }
  int count() const { return int(particles_.size()); }

  Bounds bounds() const override;
  void draw(Shapes&, const Lens&) override;
  void onEnable() override;
  void onDisable() override;
  void onLateFrame() override;

 private:
  struct Particle {
    Vec3 position, velocity;
    float age, lifetime, size, rotation, spin;
  };
  float chance(float low, float high);
  float chance(Between b) { return chance(b.low, b.high); }
  void move(float seconds);
  void start(Particle&);

  std::vector<Particle> particles_;
  Bounds bounds_;      // of the particles, in their own space
  uint32_t seed_ = 1;  // of its own: effects leave the game's random source alone
  float time_ = 0, owed_ = 0;
  bool isPlaying_ = false;
};

}  // namespace engine
