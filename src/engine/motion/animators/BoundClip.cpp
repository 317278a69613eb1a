/*
 * Ties the tracks and marks of a clip to live objects, so that playing it needs no more searching
 * by name. The constructor resolves tracks to what they move and marks to calls; then Show writes
 * the values for a place in the clip, and Pass calls the marks between two places. Remember and
 * Recall save and restore what the tracks move, apart from sprites. Targets that have died since
 * are passed over.
 */
#include "engine/motion/animators/BoundClip.h"

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Entity.h"
#include "engine/scene/reading/Calls.h"

namespace engine {
namespace {

// A record counts when it has floats alone and at most four of them, because Read and Write copy
// it whole into and out of a Vec4. An empty one also gives 0.
int NumbersOf(const Type& type) {  // 0: it has others than floats
    if (type.kind != TypeKind::Record) return type.kind <= TypeKind::Bool ? 1 : 0;
    const bool isPlain =
        std::ranges::all_of(type.fields, [](const Member& m) { return &m.type() == &TypeFor<float>::Get(); });
    return isPlain && type.fields.size() <= 4 ? static_cast<int>(type.fields.size()) : 0;
}
float ReadOne(const Type& type, const void* at) {
    if (type.kind == TypeKind::Bool) return *static_cast<const bool*>(at) ? 1.0f : 0.0f;
    if (type.kind == TypeKind::Int) return static_cast<float>(type.ReadInt(at));
    return type.size == sizeof(float) ? *static_cast<const float*>(at)
                                      : static_cast<float>(*static_cast<const double*>(at));
}
void WriteOne(const Type& type, void* at, float number) {
    if (type.kind == TypeKind::Bool) *static_cast<bool*>(at) = number > 0.5f;
    else if (type.kind == TypeKind::Int) type.WriteInt(at, std::lround(number));
    else if (type.size == sizeof(float)) *static_cast<float*>(at) = number;
    else *static_cast<double*>(at) = number;
}

}  // namespace

BoundClip::BoundClip(const AnimationClip& clip, Entity& root)
    : BoundClip(clip, root, [&](std::string_view path) { return root.Find(path); }) {}

BoundClip::BoundClip(const AnimationClip& clip, Entity& root, FindObject find) : loops(clip.loops), clip_(clip) {
    const auto report = [&](const std::string& where, const std::exception& e) {
        LogError("an animation of " + root.name + " cannot use " + where + ": " + e.what());
    };
    // A track or mark that cannot be resolved is logged and left out; the others still work.
    for (const MemberTrack& track : clip.tracks) {
        try {
            places_.push_back(Find(track, find));
        } catch (const std::invalid_argument& e) { report(track.member, e); }
    }
    for (const ClipMark& mark : clip.marks) {
        try {
            Binding call = ReadCall(root, mark.call);
            if (call.arguments.size() != call.method->arguments) throw std::invalid_argument("it takes arguments");
            calls_.push_back({mark.at, std::move(call)});
        } catch (const std::invalid_argument& e) { report(mark.call, e); }
    }
    // Pass relies on this order. Marks at the same time keep the order they have in the clip.
    std::ranges::stable_sort(calls_, {}, &Call::at);
}

// "arm:angles.z" is split into the object "arm" and the names "angles" and "z". The first name is
// taken as a component if another follows and the object has such a one; otherwise it is a member
// of the object itself or, failing that, of the first component that has it. Throws
// std::invalid_argument when something is not there or does not fit.
BoundClip::Place BoundClip::Find(const MemberTrack& track, FindObject find) const {
    const std::string_view text = track.member;
    const auto colon = PathEnd(text);
    Entity* object = find(colon == text.npos ? std::string_view() : text.substr(0, colon));
    if (!object) throw std::invalid_argument("there is no such object");
    std::vector<std::string> names = Split(text.substr(colon == text.npos ? 0 : colon + 1), ".");
    Place place{.track = &track, .target = {object, object->Slot(), object->Life()}};
    if (names[0] == "active") {
        place.type = &TypeFor<bool>::Get();
        return place;
    }

    // The member comes from the runtime type, so the address must be that of the whole object in
    // its own class; for components, dynamic_cast to void* gives it.
    const auto look = [&](const Type& type, Object& in, void* as) {
        place.member = type.Field(names[0]);
        if (place.member) place.target = {as, in.Slot(), in.Life()};
    };
    if (Component* component = names.size() > 1 ? FindComponent(*object, names[0]) : nullptr) {
        names.erase(names.begin());
        look(component->GetType(), *component, dynamic_cast<void*>(component));
    } else {
        look(TypeOf<Entity>(), *object, object);
        for (Component* c : object->Components()) {
            if (!place.member) look(c->GetType(), *c, dynamic_cast<void*>(c));
        }
    }
    if (!place.member) throw std::invalid_argument(object->name + " has no " + names[0]);
    place.type = &place.member->type();
    // Further names walk into nested records and add up their offsets, so that Read and Write can
    // reach the part from the start of the member's value.
    for (std::size_t i = 1; i < names.size(); ++i) {
        const Member* part = place.type->kind == TypeKind::Record ? place.type->Field(names[i]) : nullptr;
        if (!part || part->property) throw std::invalid_argument("there is no " + names[i] + " in it");
        place.inside += part->offset;
        place.type = &part->type();
    }
    const bool fits = !track.sprites.empty()         ? place.type == &TypeFor<Ref<Sprite>>::Get()
                      : !track.gradient.keys.empty() ? place.type == &TypeFor<Color>::Get()
                                                     : NumbersOf(*place.type) > 0;
    if (!fits) throw std::invalid_argument("it cannot be moved that way");
    return place;
}

Vec4 BoundClip::Read(const Place& place) {
    Vec4 numbers(0);
    if (!place.member) return Vec4(static_cast<Entity*>(place.target.target)->OwnActive() ? 1 : 0);
    place.member->Read(place.target.target, [&](const void* value) {
        const auto* at = static_cast<const char*>(value) + place.inside;
        if (place.type->kind == TypeKind::Record) std::memcpy(&numbers, at, place.type->size);
        else numbers.x = ReadOne(*place.type, at);
    });
    return numbers;
}
void BoundClip::Write(const Place& place, Vec4 numbers) {
    if (!place.member) return static_cast<Entity*>(place.target.target)->SetActive(numbers.x > 0.5f);
    place.member->Change(place.target.target, [&](void* value) {
        auto* at = static_cast<char*>(value) + place.inside;
        if (place.type->kind == TypeKind::Record) std::memcpy(at, &numbers, place.type->size);
        else WriteOne(*place.type, at, numbers.x);
    });
}

void BoundClip::Show(double part, float weight) const {
    // A looping clip keeps the fraction: 2.25 shows 0.25, and exactly 1 shows the start. Otherwise
    // the part stops at either end.
    const double within = loops ? part - std::floor(part) : std::clamp(part, 0.0, 1.0);
    const auto at = static_cast<float>(within);
    for (const Place& place : places_) {
        if (!place.target.Alive()) continue;
        const MemberTrack& track = *place.track;
        if (!track.sprites.empty()) {
            // The last key in the list that is due wins, and the first one shows before its time.
            // Sprites cannot be mixed, so up to half the weight the old one stays.
            const SpriteKey* shown = &track.sprites[0];
            for (const SpriteKey& key : track.sprites) {
                if (key.at <= at) shown = &key;
            }
            if (weight <= 0.5f) continue;
            place.member->Change(place.target.target, [&](void* value) {
                *reinterpret_cast<Ref<Sprite>*>(static_cast<char*>(value) + place.inside) = shown->sprite;
            });
            continue;
        }
        Vec4 numbers(track.curve.At(at));
        if (!track.gradient.keys.empty()) {
            const Color c = track.gradient.At(at);
            numbers = {c.r, c.g, c.b, c.a};
        }
        // Mixes with what is there now: 10 and 20 at a weight of 0.25 give 12.5. Whatever lies
        // beneath has to be written again before the next call, or the value creeps towards that
        // of the clip.
        if (weight < 1) {
            const Vec4 there = Read(place);
            numbers = there + (numbers - there) * weight;
        }
        Write(place, numbers);
    }
}

// Sprites do not fit into the numbers of `kept`. Recall needs this call first, as it would
// otherwise write zeros.
void BoundClip::Remember() {
    for (Place& place : places_) {
        if (place.target.Alive() && place.track->sprites.empty()) place.kept = Read(place);
    }
}
void BoundClip::Recall() const {
    for (const Place& place : places_) {
        if (place.target.Alive() && place.track->sprites.empty()) Write(place, place.kept);
    }
}

void BoundClip::Pass(double from, double to, bool first, FunctionRef<bool()> goesOn) const {
    if (calls_.empty() || (from == to && !first)) return;
    const bool forwards = to >= from;
    const double low = std::min(from, to), high = std::max(from, to);
    std::vector<const Call*> passed;
    const double lastRound = loops ? std::floor(high) : 0;
    // From 0.75 to 2.5, a looping mark at 0.5 is due at 1.5 and 2.5. Without `first` the start
    // itself is skipped, so that steps which meet at a mark do not both call it.
    for (double round = loops ? std::floor(low) : 0; round <= lastRound; ++round) {
        for (const Call& call : calls_) {
            const double at = round + call.at;
            if (at < low || at > high || (at == from && !first)) continue;
            passed.push_back(&call);
        }
    }
    if (!forwards) std::ranges::reverse(passed);
    for (const Call* call : passed) {
        const Binding& b = call->binding;
        if (!b.target.Alive()) continue;
        // An operation that throws does not keep later marks from being called.
        try {
            b.method->Call(b.target.target, {b.arguments.data(), b.arguments.size()});
        } catch (const std::exception& e) {
            LogError(std::string("the operation ") + b.method->name + " of an animation failed: " + e.what());
        }
        if (!goesOn()) return;
    }
}

}  // namespace engine
