/*
 * Turns a key into a clip and plays it on a source taken from a queue of reusable ones.
 * PlaySFXByName looks the key up in sfxConfig, checks the interval and gives the source
 * ReturnToPool as its callback, so the source comes back when its sound ends or is stopped. The
 * hit and miss methods build keys and go through it. The step of the hit scale lives in
 * GlobalConfig: PlaySfxHit raises it, and OnFrame sets it back to 0 once _currentTime has reached
 * _interval.
 */
#include "game/safemode/vellotap/audio/AudioManager.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/audio/PooledAudioSource.h"
#include "game/safemode/vellotap/audio/SFXConfigSO.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"

namespace game::vellotap {

using Keys = SFXNameConfig::Default;

// ---------------------------------------------------------------- sources
PooledAudioSource& AudioManager::AddSource(std::string name, bool isActive) {
    // The new entity is a child of the owner, which is where StopSFXByName looks for sources.
    engine::Entity& object = engine::Create(std::move(name), &Owner());
    auto& source = object.Add<PooledAudioSource>();
    object.SetActive(isActive);
    return source;
}
// With a poolSize of 0 the queue starts empty, and GetFromPool makes sources as they are needed.
void AudioManager::InitPool() {
    for (int i = 0; i < poolSize; ++i) _sfxPool.emplace_back(AddSource("SFX_" + std::to_string(i), false));
}
PooledAudioSource& AudioManager::GetFromPool() {
    // Drops sources that were destroyed while they waited, so the front can be dereferenced below.
    std::erase_if(_sfxPool, [](const auto& one) { return !one; });
    if (_sfxPool.empty()) return AddSource("SFX_Extra", true);  // an extra source, which joins the pool after its sound
    PooledAudioSource& source = *_sfxPool.front();
    _sfxPool.pop_front();
    source.Owner().SetActive(true);
    return source;
}

// ---------------------------------------------------------------- by key
void AudioManager::PlaySFXByName(const std::string& nameSfx, bool loop, float minPlayInterval, float volume,
                                 float pitch) {
    if (!sfxConfig) return engine::LogWarning("AudioManager: Missing SFXConfigSO.");
    engine::Clip* clip = sfxConfig->GetClipByName(nameSfx);
    if (!clip) return;
    const double now = engine::TheClock().unscaledTime;
    const auto [last, isFirst] = _lastPlayedTime.try_emplace(nameSfx, now);
    // A refused call leaves the time as it was. With an interval of 1, calls at 10, 10.5 and 11.1
    // seconds play, stay silent and play.
    if (!isFirst && now - last->second < minPlayInterval) return;
    last->second = now;
    GetFromPool().Play(*clip, volume, pitch, loop, {this, &AudioManager::ReturnToPool});
}

engine::Task<> AudioManager::PlaySFXByNameAsync(std::string nameSfx, bool loop, float minPlayInterval, float volume,
                                                float pitch) {
    if (!sfxConfig) {
        engine::LogWarning("AudioManager: Missing SFXConfigSO.");
        co_return;
    }
    // Looked up here for its length; an unknown key ends the task before PlaySFXByName would log
    // the same warning again.
    const engine::Clip* clip = sfxConfig->GetClipByName(nameSfx);
    if (!clip) co_return;
    PlaySFXByName(nameSfx, loop, minPlayInterval, volume, pitch);
    if (!loop) co_await engine::UnscaledSeconds(clip->Length() + 0.5);
}

void AudioManager::StopSFXByName(std::string_view nameSfx) {
    for (engine::Entity* child : Owner().Children()) {
        auto* source = child->Get<PooledAudioSource>();
        if (source && source->IsPlaying() && source->CurrentClipName == nameSfx) source->Stop();
    }
}

// ---------------------------------------------------------------- of notes
int AudioManager::GetCountSfxHit() { return SFXNameConfig::kHits; }

void AudioManager::PlaySfxHit(NoteType type) {
    const GlobalData& settings = CoreData::instanceSafe().globalData;
    if (!settings.EnableSfx) return;
    int& step = GlobalConfig::Instance().IdHit;
    switch (type) {
        case NoteType::Single: _currentTime = 0; [[fallthrough]];
        case NoteType::Rapid:
            PlaySFXByName(SFXNameConfig::Hitsound(step), false, 0, settings.VolumeSfx);
            // After hitsound_15 comes (15 + 1) % 16 = 0, so the scale starts over.
            step = (step + 1) % GetCountSfxHit();
            break;
        case NoteType::Long: PlaySFXByName(Keys::HIT_LONG_NOTE, false, 0, settings.VolumeSfx); break;
        case NoteType::Double: PlaySFXByName(Keys::DOUBLE_TAP, false, 0, settings.VolumeSfx); break;
    }
}

void AudioManager::OnFrame() {
    int& step = GlobalConfig::Instance().IdHit;
    if (step < 1) return;
    _currentTime += engine::TheClock().delta;
    // With frames of 0.06 seconds, three give 0.18 and return here; the fourth gives 0.24 and
    // resets the step.
    if (_currentTime < _interval) return;
    _currentTime = 0;
    step = 0;
}

void AudioManager::PlaySfxMiss() {
    PlaySFXByName(SFXNameConfig::Hurt(engine::TheRandom().Int(1, SFXNameConfig::kHurts + 1)));
}
void AudioManager::PlaySfxEndGame(bool isFullCombo) {
    PlaySFXByNameAsync(isFullCombo ? Keys::FULL_COMBO : Keys::AWESOME);
}

}  // namespace game::vellotap
