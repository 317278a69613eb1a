#pragma once
#include <deque>

#include "game/kit/singletons/SceneSingleton.h"
#include "game/safemode/vellotap/audio/PooledAudioSource.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace game::vellotap {

class SFXConfigSO;

// Plays short sounds by their keys. Blows that follow each other quickly climb a scale.
class AudioManager final : public MonoSingleton<AudioManager> {
public:
    engine::Ref<SFXConfigSO> sfxConfig;
    int poolSize = 10;

    // With an interval, the same key is silent until so many seconds have passed since it last began.
    void PlaySFXByName(const std::string& nameSfx, bool loop = false, float minPlayInterval = 0, float volume = 1,
                       float pitch = 1);
    // Ends when the sound has had time to finish.
    engine::Task<> PlaySFXByNameAsync(std::string nameSfx, bool loop = false, float minPlayInterval = 0,
                                      float volume = 1, float pitch = 1);
    void StopSFXByName(std::string_view nameSfx);

    void PlaySfxHit(NoteType type);
    void PlaySfxMiss();
    void PlaySfxEndGame(bool isFullCombo);
    static int GetCountSfxHit();
    DESCRIBED(AudioManager, sfxConfig, poolSize)

private:
    void OnCreated() override { InitPool(); }
    void OnFrame() override;
    void InitPool();
    PooledAudioSource& AddSource(std::string name, bool isActive);
    PooledAudioSource& GetFromPool();
    void ReturnToPool(PooledAudioSource& source) { _sfxPool.emplace_back(source); }

    std::deque<engine::Ref<PooledAudioSource>> _sfxPool;
    std::map<std::string, double> _lastPlayedTime;
    float _interval = 0.2f;  // seconds without a blow after which the scale begins anew
    float _currentTime = 0;
};

}  // namespace game::vellotap
