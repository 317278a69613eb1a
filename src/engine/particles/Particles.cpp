/*
 * Gives out, moves and draws the particles of emitters, and steps the active ones from the frame
 * loop. AllParticles::Step first advances them all and then lets them Tell, so that handlers run
 * when none is being moved. Within a step, Advance moves the living particles before new ones
 * emerge, since new ones are aged separately by the time since their birth. Fill turns live_ into
 * quads for the ParticleRenderer or ParticleGraphic that Show has put beside it.
 */
#include "engine/particles/Particles.h"

#include "engine/particles/ParticleGraphic.h"
#include "engine/particles/ParticleRenderer.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

constexpr float kTurn = 6.2831853f;

// Multiplies with 255 as 1, rounded and without a division: 255 and 128 give 32768, then (32768 +
// 128) >> 8 = 128.
std::uint8_t Times(std::uint8_t a, std::uint8_t b) {
    const unsigned product = a * b + 128u;
    return static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
}
Tint Times(Tint a, Tint b) {
    a.r = Times(a.r, b.r), a.g = Times(a.g, b.g), a.b = Times(a.b, b.b), a.a = Times(a.a, b.a);
    return a;
}

}  // namespace

// ---------------------------------------------------------------- what it is told
void Particles::OnEnabled() {
    TheParticles().active_.push_back(this);
    Show();
    if (playsAtOnce) Begin();
}
void Particles::OnDisabled() {
    std::erase(TheParticles().active_, this);
    live_.clear();
    // With wasAlive_ off as well, Tell will not report an end for it.
    playing_ = paused_ = wasAlive_ = false;
}

// On a canvas or in the world: its object may have been moved from one to the other.
void Particles::Show() {
    const bool onCanvas = Canvas::Of(Owner()) != nullptr;
    // The one for the other place is switched off rather than removed, so it is still there if the
    // object moves back.
    if (Component* other = onCanvas ? static_cast<Component*>(Owner().Get<ParticleRenderer>())
                                    : static_cast<Component*>(Owner().Get<ParticleGraphic>())) {
        other->SetEnabled(false);
    }
    if (onCanvas) {
        const Vec3 place = Owner().LocalPosition();  // which a new box would not keep
        const bool hasBox = Owner().Placement();
        auto& graphic = Owner().GetOrAdd<ParticleGraphic>();
        if (!hasBox) Owner().SetLocalPosition(place);
        graphic.blend = blend;
        graphic.SetEnabled(true);
    } else {
        auto& renderer = Owner().GetOrAdd<ParticleRenderer>();
        renderer.sortingOrder = sortingOrder;
        renderer.SetEnabled(true);
    }
}

void Particles::Begin() {
    playing_ = wasAlive_ = true;
    paused_ = false;
    time_ = owed_ = 0;
    // Below 0, so that a burst at 0 counts as still to come.
    passed_ = -1;
    wait_ = delay;
    // Step advances by 0 in this frame, so an effect shows its very beginning, however long the
    // frame was.
    began_ = TheClock().frame;
    chance_ = TheParticles().chance.Float();
    lastOrigin_ = Here().origin;
    if (!warm || !loops) return;
    constexpr float kStep = 1 / 30.0f;
    // A warm loop starts as if it had long been running: with a duration of 5 and lives up to 2 it
    // goes through 7 s ahead, at most 60. Arrivals from that time are dropped and not told.
    const float past = std::min(duration + start.life.Most(), 60.0f);
    for (float t = 0; t < past; t += kStep) Advance(kStep);
    arrivals_.clear();
}

template <class F>
static void EachBelow(const Entity& top, F act) {
    for (Particles* one : top.GetAllBelow<Particles>()) {
        if (one->Active()) act(*one);
    }
}
void Particles::Play() {
    EachBelow(Owner(), [](Particles& p) {
        // A paused one goes on from where it was, and one that plays is left alone; the rest begin
        // anew.
        if (!std::exchange(p.paused_, false) && !p.playing_) p.Begin();
    });
}
void Particles::Restart() {
    EachBelow(Owner(), [](Particles& p) { p.Begin(); });
}
void Particles::Pause() {
    // One with nothing to hold is not paused, or the next Play would merely lift the pause instead
    // of beginning.
    EachBelow(Owner(), [](Particles& p) { p.paused_ = p.playing_ || !p.live_.empty(); });
}
void Particles::Stop() {
    // Those already alive live out their time, after which Tell reports the end.
    EachBelow(Owner(), [](Particles& p) { p.playing_ = p.paused_ = false; });
}
void Particles::Clear() {
    EachBelow(Owner(), [](Particles& p) { p.live_.clear(); });
}
void Particles::Emit(int count) {
    if (!Active()) return;
    // Lets Step move these and Tell report their end even if the emitter itself does not play.
    wasAlive_ = true;
    Emerge(count, 0, 0);
}
bool Particles::Alive() const {
    bool alive = false;
    EachBelow(Owner(), [&](const Particles& p) { alive |= p.playing_ || !p.live_.empty(); });
    return alive;
}

// ---------------------------------------------------------------- their lives
void Particles::Step(float delta) {
    if (!wasAlive_ || paused_) return;
    Advance(began_ == TheClock().frame ? 0 : delta * speed);
}

void Particles::Advance(float seconds) {
    Move(seconds);
    float left = seconds;
    if (playing_ && wait_ > 0) {
        wait_ -= left;
        // Follows the object during the delay, so that its way until then brings forth no
        // particles.
        lastOrigin_ = Here().origin;
        if (wait_ > 0) return;
        // The rest of the step counts already: a wait of 0.1 and a step of 0.25 leave 0.15.
        left = -wait_;
        wait_ = 0;
    }
    while (playing_) {
        // Cuts the step where a round ends. With a duration of 1, a time of 0.9 and 0.3 left, it
        // goes to 1 and then, if it loops, from 0 to 0.2.
        const float end = std::min(time_ + left, duration);
        left -= end - time_;
        EmergeUntil(end, left, seconds);
        if (end < duration) break;
        // A duration of 0 must not loop, as no time would be used up and the loop would not end.
        playing_ = loops && duration > 0;
        time_ = 0;
        passed_ = -1;
        chance_ = TheParticles().chance.Float();
        if (left <= 0) break;
    }
    lastOrigin_ = Here().origin;
}

void Particles::Move(float seconds) {
    const bool slows = !course.speed.Is(1), turns = !course.turn.Is(1), strays = wander != 0;
    // The exponential makes drag independent of the frame rate: two half steps slow as much as a
    // whole one.
    const float unit = Here().unit, keep = std::exp(-drag * seconds);
    const Vec2 push = force * (unit * seconds), middle = Here().origin;
    struct Pull {
        const Attractor* by;
        Vec2 to;
    };
    std::vector<Pull> pulls;
    for (const Attractor& a : attractors) {
        if (!a.object) continue;
        const Vec3 at = a.object->Position();
        pulls.push_back({&a, Vec2(space == ParticleSpace::World ? at : Owner().ToLocal(at))});
    }

    std::size_t kept = 0;
    for (Particle& p : live_) {
        const Pull* pull = pulls.empty() ? nullptr : &pulls[p.number % pulls.size()];
        const float before = p.age / p.life;
        p.age += seconds;
        if (p.age >= p.life) {
            // Kept for Tell, because a handler called here could change live_ during the loop.
            if (pull) arrivals_.push_back(pull->by->object);
            continue;
        }
        const float t = p.age / p.life;
        p.velocity = p.velocity * keep + push;
        p.at += p.velocity * (slows ? seconds * course.speed.At(t, p.chance) : seconds);
        if (radial != 0) {
            const Vec2 away = p.at - middle;
            const float distance = glm::length(away);  // what flies inwards stops in the middle
            if (distance > 0) p.at += away / distance * std::max(radial * unit * seconds, -distance);
        }
        if (strays) {
            const float phase = p.age / wanderSeconds * kTurn;
            // Its own chance shifts the phase, so that particles of the same age do not sway
            // together.
            const float turn = p.chance * 2 * kTurn;
            p.at += Vec2(std::sin(phase + turn * 7), std::cos(phase * 0.83f + turn * 3)) * (wander * unit * seconds);
        }
        p.angle += p.turn * (turns ? seconds * course.turn.At(t, p.chance) : seconds);
        if (pull) {  // the part of the way that is still ahead shrinks to nothing
            const auto way = [&](float time) {
                const float from = pull->by->from;
                return time <= from ? 0 : std::pow((time - from) / (1 - from), pull->by->power);
            };
            const float was = way(before), is = way(t);
            // With a power of 1 and a start at 0, going from 0.5 to 0.75 covers 0.25 / 0.5, half
            // of what is left. This works from the present place, so other movements still have
            // their effect.
            p.at += (pull->to - p.at) * ((is - was) / (1 - was));
        }
        // Closes the gaps of the dead in place and keeps the order; `kept` cannot overtake the
        // particle being read.
        if (&live_[kept] != &p) live_[kept] = p;
        ++kept;
    }
    live_.resize(kept);
}

// All that comes between `time_` and `end`; `ago` is how long that end has passed, of the `seconds` of this step.
void Particles::EmergeUntil(float end, float ago, float seconds) {
    for (const Burst& b : bursts) {
        for (int i = 0; b.times == 0 || i < b.times; ++i) {
            const float at = b.at + static_cast<float>(i) * b.every;
            // Bursts without a limit end here, once they lie beyond the piece. One without an
            // interval comes a single time, which also keeps the loop finite.
            if (at > end || (i && b.every <= 0)) break;
            Random& chance = TheParticles().chance;
            // passed_ keeps a burst exactly on the border of two pieces from coming twice.
            if (at <= passed_ || !chance.Chance(b.chance)) continue;
            const float count = b.count.At(duration > 0 ? at / duration : 0, chance.Float());
            Emerge(static_cast<int>(count + 0.5f), ago + end - at, seconds);
        }
    }
    const float past = end - time_;
    time_ = passed_ = end;
    if (past <= 0) return;
    const float part = duration > 0 ? end / duration : 0;
    float more = rate.At(part, chance_) * past;
    if (!byLength.Is(0)) {
        const Frame here = Here();
        // The distance is that of the whole step, so a piece takes its share: 0.05 s of 0.2 s
        // counts a quarter of it.
        more += byLength.At(part, chance_) * glm::distance(here.origin, lastOrigin_) / here.unit * past / seconds;
    }
    // Fractions are carried over: 10 a second at 0.025 s a step makes 0.25, so one comes in every
    // fourth step.
    owed_ += more;
    const int count = static_cast<int>(owed_);
    owed_ -= static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        // Births are spread over the piece instead of coming in clumps: two in 0.1 s are 0.025 and
        // 0.075 s older than its end.
        Emerge(1, ago + past * (static_cast<float>(i) + 0.5f) / static_cast<float>(count), seconds);
    }
}

Particles::Frame Particles::Here() const {
    if (space == ParticleSpace::Local) return {};
    const Mat4& world = Owner().WorldMatrix();
    Frame frame{Vec2(world[3]), Vec2(world[0]), Vec2(world[1])};
    frame.unit = glm::length(frame.x);
    frame.angle = glm::degrees(std::atan2(frame.x.y, frame.x.x));
    return frame;
}

void Particles::Emerge(int count, float ago, float seconds) {
    // What goes beyond the limit is lost and not made up for later.
    count = std::min(count, limit - static_cast<int>(live_.size()));
    if (count <= 0) return;
    Frame frame = Here();
    if (space == ParticleSpace::World && seconds > 0) {  // along the way that the object has made
        // Born half a step ago, a particle starts halfway between the last origin and the present
        // one, which leaves an even trail behind a fast object.
        frame.origin += (lastOrigin_ - frame.origin) * std::min(ago / seconds, 1.0f);
    }
    for (int i = 0; i < count; ++i) {
        Particle p = Make(frame, (static_cast<float>(i) + 0.5f) / static_cast<float>(count));
        p.age = ago;
        // This first stretch is straight; drag, forces and curves take hold with the next Move.
        p.at += p.velocity * ago;
        if (p.age < p.life) live_.push_back(p);
    }
}

Particle Particles::Make(const Frame& frame, float turn) {
    Random& chance = TheParticles().chance;
    const float t = duration > 0 ? time_ / duration : 0;
    const auto draw = [&](const Amount& amount) { return amount.At(t, chance.Float()); };
    const ParticleShape::Start from = shape.Draw(chance, turn);
    Particle p;
    p.at = frame.origin + frame.x * from.at.x + frame.y * from.at.y;
    p.velocity = (frame.x * from.way.x + frame.y * from.way.y) * draw(start.speed);
    // Ages are divided by the life, so it must stay above 0.
    p.life = std::max(draw(start.life), 1e-4f);
    p.size = draw(start.size) * frame.unit;
    p.angle = draw(start.angle) + frame.angle;
    p.turn = draw(start.turn);
    p.color = start.color.At(chance.Float());
    p.cell = std::floor(draw(sheet.cell));
    // Drawn once and kept, so that a particle stays at the same place between two curves as long
    // as it lives.
    p.chance = chance.Float();
    p.number = number_++;
    return p;
}

void Particles::Tell() {
    const Ref<Particles> self(*this);
    // Taken out first, as a handler may end this component or cause new arrivals; `self` is tested
    // before each call for the same reason.
    const std::vector<Ref<Entity>> there = std::exchange(arrivals_, {});
    for (const Ref<Entity>& object : there) {
        if (object && self) arrived(*object);
    }
    // Alive asks those below too, so the end is told when the whole effect is over. wasAlive_ goes
    // off before the call, which keeps it from being told twice.
    if (!self || !wasAlive_ || playing_ || !live_.empty() || Alive()) return;
    wasAlive_ = false;
    ended();
}

// ---------------------------------------------------------------- their looks
const Texture* Particles::Picture() const { return sprite ? sprite->GetTexture() : nullptr; }

void Particles::Fill(std::vector<Vertex>& corners, const Mat4& place, Color tint) const {
    if (live_.empty()) return;
    const Rect all = sprite ? sprite->Uv() : Rect{0, 0, 1, 1};
    const Vec2 cells(static_cast<float>(std::max(sheet.columns, 1)), static_cast<float>(std::max(sheet.rows, 1)));
    const Vec2 uvSize = Vec2(all.width, all.height) / cells;
    const bool isSheet = cells != Vec2(1);
    Vec2 half(0.5f);
    if (sprite) {
        const Vec2 size = sprite->Size() / cells;
        // The longer side of a cell becomes 1: a cell of 20 by 10 gives halves of 0.5 and 0.25,
        // and a particle's size is its longer side.
        half = size / (2 * std::max(size.x, size.y));
    }
    const bool grows = !course.size.Is(1), fades = !course.color.Is({}), isTinted = tint != Color{};
    const Tint all4(tint);
    const Vec3 x(place[0]), y(place[1]), origin(place[3]);

    const std::size_t first = corners.size();
    corners.resize(first + live_.size() * 4);
    // Points into the vector, which therefore must not grow again within the loop.
    Vertex* to = corners.data() + first;
    for (const Particle& p : live_) {
        const float t = p.age / p.life;
        Vec2 side = half * (grows ? p.size * course.size.At(t, p.chance) : p.size);
        Vec2 way(1, 0);  // of its lower edge
        if (stretch != 0) {
            const float speed = glm::length(p.velocity);
            // At a right angle to the flight, so that the upper edge leads; the particle's own
            // angle is not used here.
            if (speed > 0) way = Vec2(p.velocity.y, -p.velocity.x) / speed;
            side.y += speed * stretch / 2;
        } else if (p.angle != 0) {
            const float angle = p.angle * (kTurn / 360);
            way = {std::cos(angle), std::sin(angle)};
        }
        const Vec2 right = way * side.x, up = Vec2(-way.y, way.x) * side.y;
        const Vec3 middle = origin + x * p.at.x + y * p.at.y;
        const Vec3 r = x * right.x + y * right.y, u = x * up.x + y * up.y;

        Vec2 uv(all.x, all.y);
        if (isSheet) {
            float cell = p.cell + std::floor(t * sheet.cycles * cells.x * cells.y);
            if (sheet.byData) cell = std::floor(p.data.x) + std::floor(p.data.y) * cells.x;
            // Wraps around after the last cell. In a sheet of 4 by 2, cell 5 is the second in the
            // second row; rows count from the top but uv from below, so it is moved by (1, 0)
            // cells.
            cell = std::fmod(std::max(cell, 0.0f), cells.x * cells.y);
            const float row = std::floor(cell / cells.x);
            uv += uvSize * Vec2(cell - row * cells.x, cells.y - 1 - row);
        }
        Tint color = p.color;
        if (fades) color = Times(color, course.color.At(t));
        if (isTinted) color = Times(color, all4);
        to[0] = {middle - r - u, uv, color};
        to[1] = {middle + r - u, {uv.x + uvSize.x, uv.y}, color};
        to[2] = {middle + r + u, uv + uvSize, color};
        to[3] = {middle - r + u, {uv.x, uv.y + uvSize.y}, color};
        to += 4;
    }
}

// ---------------------------------------------------------------- all of them
AllParticles& TheParticles() {
    static PerRun<AllParticles> all;
    return *all;
}
AllParticles::AllParticles() { TheFrameLoop().Add(Phase::Particles, {this, &AllParticles::Step}); }

void AllParticles::Step() {
    const Clock& clock = TheClock();
    now_.assign(active_.begin(), active_.end());  // handlers may end any of them
    for (const Ref<Particles>& one : now_) { one->Step(one->unscaled ? clock.unscaledDelta : clock.delta); }
    for (const Ref<Particles>& one : now_) {
        if (one && one->Active()) one->Tell();
    }
}

}  // namespace engine
