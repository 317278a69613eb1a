/*
 * Walks the song's list of moods with a counter and announces each on the message bus once its
 * time has come. At set-up it also ties moods to notes close by, lets a worker measure the
 * loudness around those notes, and draws collectable notes from the other taps. The loudness
 * getters read what the worker has brought back and answer 0 until then. Mood times are divided by
 * the current scale before they are compared with the play's time, whereas FindMoodRange gives
 * them unscaled.
 */
#include "game/gameplay/judging/SongMoods.h"

#include "engine/base/math/Random.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Clip.h"
#include "engine/time/Workers.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/DSPHelper.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr const char* kMoodChange = "moodChangeCode";
constexpr float kNear = 0.1f;  // seconds between a mood and its note
constexpr float kAround = 2;   // seconds measured before and after a note

}  // namespace

void SongMoods::OnEnabled() {
    core_ = GamePlayCore::Instance();
    Listen(*core_, core_->OnGameSetUp, {this, &SongMoods::OnGameSetUp});
    Listen(*core_, core_->OnGameStart, {this, &SongMoods::OnGameStart});
}

void SongMoods::OnDisabled() { StopListening(); }

// Announces one mood a frame, however many are due.
void SongMoods::CheckPlayMoodChangeAutomatically() {
    const auto& moods = core_->MoodMap();
    if (!core_->isPlaying || moodCounter_ >= moods.size()) return;
    const auto& [time, mood] = moods[moodCounter_];
    // At a scale of 1.5 a mood at 30 seconds is due when 20 have elapsed.
    if (core_->elapsedTime < time / core_->CurrentScale()) return;
    ++moodCounter_;
    MessageBus::Announce({MessageBusType::MoodChange, mood});
}

void SongMoods::OnGameSetUp() {
    moodCounter_ = 0;
    measured_.clear();
    first_ = 0;
    // Has to come before the draw below, which passes over notes that carry a mood.
    if (Singleton::FeatureConfig().MoodChangeVFX.IsEnabled()) SetupMoodChangeNotes();
    const NoteCollectionService* jar = NoteCollectionService::Find();
    if (!jar || !jar->IsEnabledTileOverlay() || !core_->isTutorialDone) return;
    LogV2::Log("NoteCollectionService: Setting up Note Collection overlay for tiles.");
    SetUpCollectNotes(jar->Config().MaximumNotes);
}

void SongMoods::SetupMoodChangeNotes() {
    std::vector<float> times;
    for (const auto& [time, mood] : core_->MoodMap()) {
        const auto& notes = core_->noteDatas();
        const float due = time / core_->CurrentScale();
        // Takes the first note in the list that is near enough, not the nearest: for a mood due at
        // 10, a note at 9.92 wins over a following one at 10.01.
        const auto note = std::find_if(notes.begin(), notes.end(),
                                       [due](const NotePtr& n) { return std::abs(n->timeAppear - due) <= kNear; });
        // A mood without a note nearby is still announced, but it marks nothing and nothing is
        // measured for it.
        if (note == notes.end()) continue;
        (*note)->dataDic[kMoodChange] = mood;
        times.push_back((*note)->timeAppearScaleApplied);
    }
    Start(Measure(std::move(times)));
}

engine::Routine SongMoods::Measure(std::vector<float> times) {
    const auto clip = core_->source->GetClip();
    // Without a clip the map stays empty and first_ stays 0, as OnGameSetUp left them.
    if (!clip) co_return;
    const float start = core_->Song().startTime;  // where the part that is played begins
    // Captures its inputs and not this component, so the work touches none of its members; the
    // results are stored after the await.
    const auto work = [sound = clip->Data(), length = static_cast<float>(clip->Length()), start, times] {
        std::vector<AudioAverageDecibelData> found;
        for (const float time : times) {
            // A note at 12 gives the range 10 to 14. If the played part starts at 30, seconds 40
            // to 44 of the clip are averaged, while the stored range stays on the play's own time.
            const Range range(time - kAround, time + kAround);
            found.push_back(
                {time, DSPHelper::CalculateAverageDB(*sound, start + range.first, start + range.second), range});
        }
        // If no mood found a note, the whole clip becomes the one entry, so that there is a front
        // to read below.
        if (found.empty()) found.push_back({0, DSPHelper::CalculateAverageDB(*sound, 0, length), {0, length}});
        return found;
    };
    const auto found = co_await engine::TheWorkers().Run(work);
    first_ = found.front().AverageDecibel;
    // Two moods can lead to the same note; emplace then keeps the first entry for that time.
    for (const AudioAverageDecibelData& one : found) measured_.emplace(one.TimeFrame, one);
}

float SongMoods::CurrengSongAVGdB() const { return first_; }

float SongMoods::GetBGMCurrentAvgdB() const {
    const auto now = static_cast<float>(core_->elapsedTime);
    // Ranges of notes less than four seconds apart overlap, and the earlier note wins there.
    for (const auto& [time, one] : measured_) {
        if (one.TimeSampleRange.first <= now && now <= one.TimeSampleRange.second) return one.AverageDecibel;
    }
    const auto next = measured_.lower_bound(now);
    const AudioAverageDecibelData before =
        next == measured_.begin() ? AudioAverageDecibelData() : std::prev(next)->second;
    // After the last note that one decides; with nothing measured yet it is the default entry's 0.
    if (next == measured_.end()) return before.AverageDecibel;
    // Between ranges the nearer note decides, and a tie goes to the later one: with notes at 10
    // and 20, time 14 takes the first and 15 the second.
    const bool nearerToNext = now - before.TimeFrame >= next->first - now;
    return nearerToNext ? next->second.AverageDecibel : before.AverageDecibel;
}

int SongMoods::GetNextMoodValue() const {
    const auto& moods = core_->MoodMap();
    if (moods.empty()) return 0;
    // Goes by the play's time and not by moodCounter_, so a mood that is due but still waiting to
    // be announced already counts as past.
    const auto next = std::find_if(moods.begin(), moods.end(), [this](const TimedMood& one) {
        return one.first / core_->CurrentScale() > core_->elapsedTime;
    });
    return next == moods.end() ? moods.front().second : next->second;
}

std::vector<SongMoods::Range> SongMoods::FindMoodRange(int mood) const {
    const auto& moods = core_->MoodMap();
    std::vector<Range> ranges;
    for (std::size_t i = 0; i < moods.size(); ++i) {
        if (moods[i].second != mood) continue;
        // The last mood has no successor to end it, so its range is left open.
        const float end = i + 1 < moods.size() ? moods[i + 1].first : std::numeric_limits<float>::max();
        // Joins neighbours of the same mood: with mood 1 at 0 and 10 and mood 2 at 20, asking for
        // 1 gives one range, 0 to 20. The entry before has already put a range in the list, so
        // back() exists.
        if (i > 0 && moods[i - 1].second == mood) ranges.back().second = end;
        else ranges.emplace_back(moods[i].first, end);
    }
    return ranges;
}

void SongMoods::SetUpCollectNotes(int maximumNotes) const {
    NoteList taps;
    for (const NotePtr& note : core_->noteDatas()) {
        // Wipes the marks of an earlier draw, also on notes that cannot be drawn now.
        note->canCollect = false;
        const bool isTap = note->type == NoteDataType::Single || note->type == NoteDataType::Dual_Single;
        if (isTap && !note->dataDic.contains(kMoodChange)) taps.push_back(note);
    }
    for (int i = 0; i < maximumNotes && !taps.empty(); ++i) {
        const auto drawn = taps.begin() + engine::TheRandom().Int(0, static_cast<int>(taps.size()));
        (*drawn)->canCollect = true;
        // Removed so that no note is drawn twice; if there are fewer taps than asked for, the loop
        // ends with all of them marked.
        taps.erase(drawn);
    }
}

}  // namespace game
