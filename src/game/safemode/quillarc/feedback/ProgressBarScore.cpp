/*
 * Measures progress as blocks hit against the notes in the song, slides the bar to that share and
 * lights stars on the way. A loaded song must come first, since it sets the total and clears the
 * count and the stars.
 */
#include "game/safemode/quillarc/feedback/ProgressBarScore.h"

#include "engine/ui/widgets/ProgressBar.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/feedback/StarUI.h"

namespace game::quillarc {

void ProgressBarScore::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &ProgressBarScore::InitSongData}));
    Listen(EventManager::SubscribeBlockOnCollision({this, &ProgressBarScore::UpdateProgressBar}));
}

void ProgressBarScore::InitSongData(const SongDataRef& songData) {
    _maxScore = static_cast<int>(songData->safeModeMidiData->allNotes.size());
    _currentScore = 0;
    _starActivated.assign(_stars.size(), false);
    for (const engine::Ref<StarUI>& star : _stars) star->Off();
    if (_progressValue) _progressValue->Set(0);
}

void ProgressBarScore::UpdateProgressBar(const CollisionEvent& collisionEvent) {
    constexpr double kSeconds = 0.25;
    // Red blocks do not count. A total of 0 means no song or one without notes, and would divide
    // by zero.
    if (collisionEvent.typeBlock == TypeBlock::Red || _maxScore == 0) return;
    const float part = static_cast<float>(++_currentScore) / static_cast<float>(_maxScore);
    if (_progressValue) _progressValue->SlideTo(part, kSeconds).SetEase(engine::Ease::OutQuad);
    // Stars without a threshold, and thresholds without a star, are passed over.
    for (std::size_t i = 0; i < std::min(_starActivated.size(), thresholds.size()); ++i) {
        // The flag lets each star pop once per song. With 10 notes the third hit gives 0.3 and
        // lights the first star; with a single note one hit passes all three default thresholds.
        if (_starActivated[i] || part < thresholds[i]) continue;
        _starActivated[i] = true;
        _stars[i]->Bubble();
        _stars[i]->On();
    }
}

}  // namespace game::quillarc
