/*
 * Judges one note against the song's time and reports the result. Initialize readies it for a
 * flight, OnFrame follows the audio and declares a miss when the window has passed, and player
 * actions within the window go to HandleHit. A hit returns the note to the pool at once, a miss
 * some time later.
 */
#include "game/safemode/merrowin/notes/MerrowinNote.h"

#include "engine/scene/Entity.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"
#include "game/safemode/merrowin/PlayerInputType.h"

namespace game::merrowin {

using safemode::MerrowinLane;
using safemode::SafeModeEventID;
using safemode::SafeModeEventManager;
using safemode::SafeModeHitResult;

namespace {
constexpr float kPerfect = 0.1f, kGood = 0.15f;  // seconds
}

void MerrowinNote::OnCreated() { _gameplayCore = safemode::SafeModeGameplayCore::Instance(); }
void MerrowinNote::OnEnabled() {
    Listen(SafeModeEventManager::Subscribe(SafeModeEventID::OnPlayerAction, {this, &MerrowinNote::OnPlayerAction}));
}

void MerrowinNote::Initialize(const safemode::MerrowinNoteData& data) {
    noteData = data;
    _appearTime = data.appearTime;
    IsHit = _isDisappeared = false;
    _currentTime = 0;
}

void MerrowinNote::OnFrame() {
    if (!_gameplayCore || !_gameplayCore->IsPlaying || _isDisappeared) return;
    _currentTime = _gameplayCore->AudioTime;
    // A note due at 5.0 is missed after 5.15 and, with a hide time of 2, goes back to the pool
    // after 7.15.
    if (_currentTime > _appearTime + goodWindow && !IsHit) {
        IsHit = true;
        Tell(SafeModeHitResult::Miss);
        OnMiss();
    }
    if (_currentTime > _appearTime + goodWindow + _hideTimeAfterMiss) {
        _isDisappeared = true;
        ReturnToPool();
    }
}

void MerrowinNote::OnPlayerAction(const safemode::EventData& args) {
    if (IsHit || std::abs(_currentTime - _appearTime) > goodWindow) return;
    HandleHit(args);
    // Set whatever HandleHit decided. A note spoiled by the wrong action therefore raises no Miss
    // and stays until its hide time is over.
    IsHit = true;
}

void MerrowinNote::HandleHit(const safemode::EventData& args) {
    const auto* action = safemode::Payload<PlayerInputType>(args);
    const PlayerInputType wanted =
        noteData.lane == MerrowinLane::Up ? PlayerInputType::PressUp : PlayerInputType::PressDown;
    if (!action || *action != wanted || !_gameplayCore) return;
    // Until the song plays, the game's own time stands in for the audio time.
    const float now = _gameplayCore->IsPlaying ? _gameplayCore->AudioTime : _gameplayCore->GamePlayTime;
    const float distance = std::abs(now - _appearTime);
    if (distance >= kGood) return;
    // An action 0.08 s off is Perfect, one 0.12 s off is Good.
    Tell(distance < kPerfect ? SafeModeHitResult::Perfect : SafeModeHitResult::Good);
    // Comes after Tell, which reads the note's position and data.
    ReturnToPool();
}

void MerrowinNote::Tell(SafeModeHitResult result) const {
    const engine::Vec3 place = Owner().Position();
    SafeModeEventManager::RaiseEvent(SafeModeEventID::OnNoteHit,
                                     {safemode::SafeModeHitData(noteData, result, place.x, place.y)});
}
void MerrowinNote::ReturnToPool() {
    if (safemode::SafeModePoolSystem* pool = safemode::SafeModePoolSystem::Instance()) pool->Return(*this);
}

}  // namespace game::merrowin
