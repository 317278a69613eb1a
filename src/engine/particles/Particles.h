#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/particles/Amount.h"
#include "engine/particles/ParticleShape.h"
#include "engine/particles/Shade.h"
#include "engine/scene/Component.h"

namespace engine {

struct Particle {
    Vec2 at{0}, velocity{0};    // in the space of its effect
    float size = 1;             // of its longer side
    float angle = 0, turn = 0;  // degrees, and degrees a second
    float age = 0, life = 1;    // seconds
    float chance = 0;           // 0..1, its own: where it is between the least and the most
    float cell = 0;             // of the sheet, counted from the upper left
    std::uint32_t number = 0;   // how many came before it
    Tint color;
    Vec4 data{0};  // for the game
};

// Many at one moment.
struct Burst {
    float at = 0;  // seconds from the start
    Amount count{10};
    int times = 1;
    float every = 0.1f;  // seconds between them
    float chance = 1;    // of each to come at all
    DESCRIBED(Burst, at, count, times, every, chance)
};

// What a particle has when it begins. Curves are read at the effect's own time, gradients anywhere.
struct ParticleStart {
    Amount life{1}, speed{1}, size{1}, angle, turn;
    Shade color;
    DESCRIBED(ParticleStart, life, speed, size, angle, turn, color)
};
// What becomes of that while it lives: factors, read by its age.
struct ParticleCourse {
    Amount size{1}, speed{1}, turn{1};
    Shade color;
    DESCRIBED(ParticleCourse, size, speed, turn, color)
};

// Several pictures in one: the sprite is cut into equal cells.
struct ParticleSheet {
    int columns = 1, rows = 1;
    Amount cell{};        // the one it begins with
    float cycles = 0;     // how often it plays the whole sheet in a life
    bool byData = false;  // shows column data.x of row data.y
    DESCRIBED(ParticleSheet, columns, rows, cell, cycles, byData)
};

// Draws particles to itself. They reach it exactly when their lives end, wherever it has gone meanwhile.
struct Attractor {
    Ref<Entity> object;
    float from = 0.3f;  // the part of a life after which it begins to pull
    float power = 3;    // how late most of the way is made
    DESCRIBED(Attractor, object, from, power)
};

enum class ParticleSpace : std::uint8_t { Local, World };  // they go with the object, or stay where they are
DESCRIBED_ENUM(ParticleSpace, Local, World)

// An effect of many small lights, in the world or on a canvas: whichever it finds itself in. Lengths are those of its
// object, so that one scaled by 110 looks the same on a canvas as in the world.
//
//     "Particles": { "sprite": "pictures/light/spark", "bursts": [{ "count": "12..16" }],
//                    "start": { "life": "0.3..0.5", "speed": "2..5", "size": 0.3, "color": "cyan..cyanPale" },
//                    "course": { "size": "1 0" }, "force": [0, -6] }
//
// What it is told, those below it are told, too.
class Particles final : public Component {
public:
    Ref<Sprite> sprite;
    Blend blend = Blend::Normal;
    int sortingOrder = 0;     // in the world
    bool playsAtOnce = true;  // whenever its object becomes active
    bool loops = false;
    bool warm = false;   // a loop begins as if it had gone on for a while
    float duration = 1;  // how long it brings forth
    float delay = 0;
    float speed = 1;        // of all its time
    bool unscaled = false;  // goes on while the game's time stands still
    int limit = 1000;       // of those alive together
    ParticleSpace space = ParticleSpace::Local;
    Amount rate;      // a second
    Amount byLength;  // for each unit that its object moves
    std::vector<Burst> bursts;
    ParticleShape shape;
    ParticleStart start;
    ParticleCourse course;
    Vec2 force{0};            // changes their speed each second
    float radial = 0;         // speed away from the effect's middle, beside their own; below 0 towards it
    float drag = 0;           // the part of their speed that air would take in a second, if it stayed
    float wander = 0;         // how fast they stray
    float wanderSeconds = 2;  // how long a turn of that takes
    float stretch = 0;        // seconds of their way that they are longer; they then point where they fly
    ParticleSheet sheet;
    std::vector<Attractor> attractors;  // each draws its share

    Event<Entity&> arrived;  // for each particle that reaches an attractor
    Event<> ended;           // it is no longer alive

    void Play();     // goes on after a pause; does nothing while it plays
    void Restart();  // anew; what lives goes its way
    void Pause();
    void Stop();   // brings forth no more; what lives goes its way
    void Clear();  // all that live are gone at once; new ones may still come
    void Emit(int count);
    bool Playing() const { return playing_ && !paused_; }  // may bring forth more
    bool Paused() const { return paused_; }
    bool Alive() const;                   // it or one below plays, or something of them is still there
    float Time() const { return time_; }  // since it began, or since its last round did

    // The living ones, oldest first. What is written is seen in this frame.
    std::span<Particle> Live() { return live_; }
    std::span<const Particle> Live() const { return live_; }

    // Adds four corners for each, counter-clockwise; `place` leads from the object's own space to that of the corners.
    void Fill(std::vector<Vertex>& corners, const Mat4& place, Color tint) const;
    const Texture* Picture() const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Particles, sprite, blend, sortingOrder, playsAtOnce, loops, warm, duration, delay, speed, unscaled, limit,
              space, rate, byLength, bursts, shape, start, course, force, radial, drag, wander, wanderSeconds, stretch,
              sheet, attractors, arrived, ended, Play, Restart, Pause, Stop, Clear, Emit)

private:
    friend class AllParticles;
    struct Frame {  // where the object is while particles begin
        Vec2 origin{0}, x{1, 0}, y{0, 1};
        float unit = 1, angle = 0;
    };
    void Show();
    void Begin();
    void Step(float delta);
    void Advance(float seconds);
    void Move(float seconds);
    void EmergeUntil(float end, float ago, float seconds);
    void Emerge(int count, float ago, float seconds);
    Particle Make(const Frame& frame, float turn);
    Frame Here() const;
    void Tell();

    std::vector<Particle> live_;
    std::vector<Ref<Entity>> arrivals_;
    Vec2 lastOrigin_{0};
    float time_ = 0, passed_ = 0, wait_ = 0, owed_ = 0, chance_ = 0;
    std::uint32_t number_ = 0;
    std::uint64_t began_ = 0;  // in which frame
    bool playing_ = false, paused_ = false, wasAlive_ = false;
};

// All effects of the run, moved once a frame. Their chance is their own: the game's draws stay as they are.
class AllParticles {
public:
    AllParticles();
    Random chance{1};

private:
    friend class Particles;
    void Step();
    std::vector<Particles*> active_;
    std::vector<Ref<Particles>> now_;
};

AllParticles& TheParticles();

}  // namespace engine
