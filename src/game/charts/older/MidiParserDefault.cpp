#include "game/charts/older/MidiParserDefault.h"

#include "engine/sound/midi/MidiFile.h"
#include "game/charts/ISongData.h"
#include "game/charts/midi/NoteChains.h"
#include "game/charts/midi/NoteCodes.h"
#include "game/charts/older/NotePass.h"

namespace game::midi {

namespace {

class DefaultNotePass : public NotePass {
public:
    using NotePass::NotePass;

private:
    void MergeGroups() override;
    const NoteData* Place(const NotePtr& note) override;
};

void DefaultNotePass::MergeGroups() {
    const NoteData& first = *notes_[index_];
    const auto belongs = [&](const NotePtr& note) {
        return note->velocity == kGroupVelocity &&
               static_cast<float>(std::abs(note->midiTimeOn - first.midiTimeOn)) <= 0.5f * tickPerTile_;
    };
    if (first.velocity != kGroupVelocity || After().size() < 3 || !std::ranges::all_of(After().first(3), belongs))
        return;
    CoverAllLanes(*notes_[index_], NoteDataType::All_Lane_Strong);
    for (const NotePtr& note : After().first(3)) removed_.insert(note.get());
    index_ += 3;
}

// Each part of such a slide reaches to the start of the note after next; it lies on the lane of the next.
void MakeSlide(const NoteList& chain, NoteSet& removed, NoteData& head) {
    std::vector<int> lanes, ticks;
    std::vector<float> durations;
    const NoteData* from = &head;
    for (std::size_t i = 0; i < chain.size(); i++) {
        const bool isLast = i + 1 == chain.size();
        const NoteData& to = *chain[isLast ? i : i + 1];
        const float end = isLast ? to.timeAppear + to.realDuration : to.timeAppear;
        lanes.push_back(chain[i]->laneIndex);
        durations.push_back((end - from->timeAppear) / head.speedBegin);
        ticks.push_back((isLast ? to.MidiTimeOff() : to.midiTimeOn) - from->midiTimeOn);
        removed.insert(chain[i].get());
        from = &to;
    }
    head.segmentLane = std::move(lanes);
    head.segmentMidi = std::move(ticks);
    head.segmentDurationScaled = std::move(durations);
    Span(head, *chain.back());
    head.type = NoteDataType::Slide;
    head.laneSlider = chain.back()->laneIndex;
}

const NoteData* DefaultNotePass::Place(const NotePtr& note) {
    int end = note->MidiTimeOff();
    if (note->type == NoteDataType::Multi) {
        const NoteList chain = FindSlideChain(*note, end, {});
        if (!chain.empty()) MakeSlide(chain, removed_, *note);
    }
    if (IsSupportNote(*note)) {
        const NoteList supported = FindSupported(*note, end);
        for (const NotePtr& found : supported) {
            found->forceLanePos = true;
            placed_.insert(found.get());
        }
        if (!supported.empty()) {
            removed_.insert(note.get());
            return supported.back().get();
        }
    }
    if (HasPairVelocity(*note)) AddPartner(*note);
    return note.get();
}

}  // namespace

void MidiParserDefault::ParseDataME(const ISongData& song, engine::MidiFile& file, const ChartTracks& tracks,
                                    const ChartCallbacks& callbacks) {
    const Reading reading = Read(song, file, tracks);
    std::vector<TimedMood> moods;
    if (tracks.relation) moods = ReadMoods(*tracks.relation, FirstNoteOn(reading.events), reading.tempo, song);
    Publish(moods);
    auto speeds = ReadSpeeds(reading.metaEvents, reading.tempo, reading.tickPerTile);

    std::unordered_set<int> motif;  // where notes keep their lanes
    if (tracks.motif)
        for (const engine::MidiEvent& event : tracks.motif->events)
            if (event.IsNoteOn()) motif.insert(static_cast<int>(event.tick));
    NoteList notes = PairNotes(reading.events, reading.tempo, reading.tickPerTile, song);
    for (const NotePtr& note : notes) note->forceLanePos = motif.contains(note->midiTimeOn);
    notes.back()->isLastNote = true;
    if (callbacks.OnProgress) callbacks.OnProgress(1, notes);

    SortByTick(notes);
    DefaultNotePass(notes, reading.tickPerTile).Run();
    GenerateNoteEvent(notes, song);
    RequireDistinctTimes(speeds);
    MidiNoteParserResult result;
    result.NotesList = std::move(notes);
    result.SpeedTempo = std::move(speeds);
    if (callbacks.OnComplete) callbacks.OnComplete(result);
}

}  // namespace game::midi
