/*
 * Turns the marks of an older chart into note types. MergeGroups joins four neighbouring notes
 * into one or thins them to two, and Place then handles a single note as a slide, chain, support
 * mark or pair. The rules decide whether a special type is made or a plainer substitute. Both work
 * through the state inherited from NotePass: members that vanish go into removed_, and notes whose
 * position is settled go into placed_.
 */
#include "game/charts/older/MainTrack2Pass.h"

#include "engine/base/math/Numbers.h"
#include "game/charts/midi/LaneDraw.h"
#include "game/charts/midi/NoteChains.h"
#include "game/charts/midi/NoteCodes.h"
#include "game/charts/older/SlideSplit.h"

namespace game::midi {

// Only a reference to the rules is kept, so they must outlive the pass.
MainTrack2Pass::MainTrack2Pass(NoteList& notes, float tickPerTile, const ChartRules& rules)
    : NotePass(notes, tickPerTile), rules_(rules) {
    bigTiles_ = rules.BigTile;
    repeatedType_ = rules.LongDotTile ? NoteDataType::Multi_Sfx : NoteDataType::Multi;
}

// Each looks at the note where the one before has left off.
void MainTrack2Pass::MergeGroups() {
    // Three steps lead to the last member of the group, not past it.
    if (MergeStrong()) index_ += 3;
    if (MergeFlick()) index_ += 3;
    if (MergeSpam()) index_ += 3;
}

template <class F>
std::span<const NotePtr> MainTrack2Pass::Followers(F belongs) const {
    // An empty span means that fewer than three notes are left or that one of them does not
    // belong.
    if (After().size() < 3) return {};
    const auto next = After().first(3);
    return std::ranges::all_of(next, [&](const NotePtr& note) { return belongs(*note); }) ? next
                                                                                          : std::span<const NotePtr>();
}

bool MainTrack2Pass::Cover(std::span<const NotePtr> followers, NoteDataType type) {
    CoverAllLanes(*notes_[index_], type);
    for (const NotePtr& note : followers) removed_.insert(note.get());
    return true;
}

// Keeps the middle two of the four notes. The result is false so that MergeGroups does not step
// over the two that stay.
bool MainTrack2Pass::Thin(std::span<const NotePtr> followers) {
    removed_.insert({notes_[index_].get(), followers[2].get()});
    return false;
}

bool MainTrack2Pass::MergeStrong() {
    NoteData& first = *notes_[index_];
    if (first.velocity != kGroupVelocity || first.type != NoteDataType::Single) return false;
    // The distance is measured from the first note, not from neighbour to neighbour: at 240 ticks
    // per tile each follower may lie up to 120 ticks away.
    const auto followers = Followers([&](const NoteData& note) {
        return note.velocity == kGroupVelocity &&
               static_cast<float>(std::abs(note.midiTimeOn - first.midiTimeOn)) <= 0.5f * tickPerTile_;
    });
    if (followers.empty()) return false;
    if (!rules_.kinds.AllLaneStrongNote) return Thin(followers);
    Cover(followers, NoteDataType::All_Lane_Strong);
    // The followers are already marked as removed, so the group ends up as one tap, on another
    // lane than the note before it.
    if (rules_.kinds.ReplaceStrongNoteWithSingle) {
        first.type = NoteDataType::Single;
        first.laneIndex = index_ > 0 ? DrawLane({notes_[index_ - 1]->laneIndex}) : DrawLane({});
    }
    return true;
}

bool MainTrack2Pass::MergeFlick() {
    const NoteData& first = *notes_[index_];
    if (first.type != NoteDataType::Single || !HasFlickVelocity(first)) return false;
    const auto followers = Followers([&](const NoteData& note) {
        return note.type == NoteDataType::Single && engine::NearlyEqual(note.duration, first.duration) &&
               note.velocity == first.velocity && note.midiTimeOn == first.midiTimeOn;
    });
    if (followers.empty()) return false;
    if (rules_.kinds.AllLaneFlickNote) return Cover(followers, NoteDataType::All_Lane_Flick);
    // Only these two survive the thinning, and 98 keeps them within the flick velocities.
    followers[0]->velocity = followers[1]->velocity = 98;
    return Thin(followers);
}

bool MainTrack2Pass::MergeSpam() {
    const NoteData& first = *notes_[index_];
    if (first.type != NoteDataType::Multi) return false;
    const auto followers = Followers([&](const NoteData& note) {
        return note.type == NoteDataType::Multi && engine::NearlyEqual(note.duration, first.duration) &&
               note.velocity == kGroupVelocity;
    });
    if (followers.empty()) return false;
    return rules_.kinds.SpamNote ? Cover(followers, NoteDataType::Spam) : Thin(followers);
}

const NoteData* MainTrack2Pass::Place(const NotePtr& note) {
    int end = note->MidiTimeOff();
    if (note->type == NoteDataType::Multi && note->velocity == kSlideVelocity) {
        const NoteList chain = FindSlideChain(*note, end, kSlideVelocity);
        // Without slider tiles the slide is split into separate notes, and the early return keeps
        // them clear of the chain, support and pair steps.
        if (!chain.empty() && !rules_.SliderTile) {
            for (const NotePtr& kept : SplitSlide(note, chain, tickPerTile_, removed_)) placed_.insert(kept.get());
            return note.get();
        }
        if (!chain.empty()) CombineSegmentNote(chain, removed_, *note, NoteDataType::Slide);
    }
    // A combined slide passes through here unchanged, since its type is no longer Multi.
    MakeChains(note);
    if (IsSupportNote(*note) && Support(note, end)) return note.get();
    if (rules_.Intensity && HasPairVelocity(*note)) AddPartner(*note);
    return note.get();
}

// The type is tested anew on each call: once a wavy chain has been made the note is no longer
// Multi, so the trace search leaves it alone.
void MainTrack2Pass::MakeChains(const NotePtr& note) {
    const auto make = [&](bool enabled, auto find, NoteDataType type) {
        if (!enabled || note->type != NoteDataType::Multi || !HasChainVelocity(*note)) return;
        const NoteList chain = find(*note, After());
        if (!chain.empty()) CombineSegmentNote(chain, removed_, *note, type);
    };
    make(rules_.kinds.WavyAndFlickNote, &FindWavyChain, NoteDataType::Wavy);
    make(rules_.kinds.TraceNote, &FindTraceChain, NoteDataType::Trace_Tile);
}

bool MainTrack2Pass::Support(const NotePtr& note, int end) {
    const NoteList supported = FindSupported(*note, end);
    if (supported.empty()) return false;
    for (const NotePtr& found : supported) found->forceLanePos = true;
    // Without companion tiles the support note serves only to fix the lanes of the notes it
    // supports, and then goes.
    if (!rules_.CompanionTile) {
        removed_.insert(note.get());
        for (const NotePtr& found : supported) placed_.insert(found.get());
        return true;
    }
    note->forceLanePos = true;
    const auto accompany = [](NoteData& member) {
        member.inCompanionPhase = true;
        // The cap puts companions below the pair velocities, so Place gives them no partner: 110
        // becomes 99, while 95 stays.
        member.velocity = std::min(member.velocity, 99);
    };
    accompany(*note);
    for (const NotePtr& found : supported) accompany(*found);
    return false;
}

}  // namespace game::midi
