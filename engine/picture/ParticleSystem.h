#pragma once
#include "engine/core/Curve.h"
#include "engine/picture/ShapeRenderer.h"

namespace engine {

// The shape of the area that emits particles. A sphere emits them away from its centre or, if their speed is negative,
// towards it. The other shapes emit them along the object's forward axis, and a cone also spreads them out.
ENUM(ParticleShape, Point, Cone, Sphere, Box)

// A range from which each particle gets a random value. In content files, a single number sets both ends.
struct Between {
  RECORD(Between, low, (high, "repeats"))
  float low = 0, high = 0;
};

// Emits particles, small images that face the camera. Times are in seconds and rotations in radians. The images scale
// with the object unless `isInWorld` is set.
class ParticleSystem final : public ShapeRenderer {
 public:
  COMPONENT(ParticleSystem, ShapeRenderer, duration, loops, playsAtOnce, rate, burst, most, startLifetime, startSpeed,
            startSize, startRotation, spin, startColour, endColour, sizeOverLife, gravity, shape, radius, angle, box,
            isInWorld, stretch, columns, rows, speed, play, stop, clear, emit, isPlaying, isAlive)
  float duration = 5;       // length of one emission cycle
  bool loops = true;        // whether a new cycle starts after `duration`
  bool playsAtOnce = true;  // whether emission starts whenever the component is enabled
  float rate = 10;          // particles per second
  int burst = 0;            // additional particles at the start of each cycle
  int most = 1000;          // maximum number of particles at the same time
  Between startLifetime{5, 5}, startSpeed{5, 5}, startSize{1, 1}, startRotation, spin;
  Colour startColour, endColour;  // colours at the start and the end of a particle's life
  Curve sizeOverLife;             // size factor over a particle's life (time 0 to 1); 1 if there are no keys
  float gravity = 0;              // downward acceleration in units/s²
  ParticleShape shape = ParticleShape::Cone;
  float radius = 1;           // radius of the sphere or of the base of the cone
  float angle = 25;           // angle between the axis and the side of the cone, in degrees
  Vec3 box{1, 1, 1};          // size of the area if `shape` is Box
  bool isInWorld = false;     // whether particles stay behind when the object moves
  float stretch = 0;          // seconds; lengthens each particle by the distance that it flies in this time
  int columns = 1, rows = 1;  // grid of animation frames in the texture; they are shown in order over a particle's life
  float speed = 1;            // playback speed; 1 is normal

  void play();
  void stop();   // stops emitting; existing particles remain until their lifetime ends
  void clear();  // removes all particles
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
  Bounds bounds_;      // encloses the particles; in world space if `isInWorld` is set, otherwise in local space
  uint32_t seed_ = 1;  // separate from the game's random numbers, so that effects don't change what happens in the game
  float time_ = 0;     // seconds since the start of the current emission cycle
  float emissionRemainder_ = 0;  // fraction of a particle that is carried over to the next frame
  bool isPlaying_ = false;
};

}  // namespace engine
