#pragma once
#include "engine/sound/AudioSource.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace engine {
class BeatClock;
}  // namespace engine

namespace game::tabbyfray {

// All that the cat game sounds: one piece of music, whose place is the clock of all levels, and short sounds on pooled
// objects.
class MusicMgr : public BaseManager<MusicMgr> {
public:
    using Source = engine::Ref<engine::AudioSource>;
    MusicMgr();

    // --- music
    void PlayBKMusic(const std::string& name, bool isLoop);
    void PlayBKMusic();  // goes on with what was paused
    void PauseBKMusic();
    void StopBKMusic(bool clearMusic);
    void HoldBKMusic(bool on);  // for the pause panel: music that is asked for meanwhile plays after it
    void ChangeBKMusicValue(float v);
    float BkMusicValue() const { return bkMusicValue; }
    Source BkMusic() const { return bkMusic; }
    bool IsBKMusicPlaying() const { return bkMusic && bkMusic->Playing(); }
    double GetCurMusicTime() const { return bkMusic ? bkMusic->Time() : 0; }
    float GetCurMusicPercent() const;
    double GetMusicSeconds() const;  // the same, but it does not go back to 0 when the music loops

    // --- sounds
    // `multiple` of the usual volume; `callBack` gets the source that plays it.
    void PlaySound(const std::string& name, bool isLoop = false, float multiple = -1,
                   const engine::Delegate<void(Source)>& callBack = {});
    void StopSound(const Source& source);
    void PlayOrPauseSound(bool isPlay);
    void ClearSound();
    void ChangeSoundValue(float v);
    float SoundValue() const { return soundValue; }

private:
    void PlayClip(const engine::Ref<engine::Clip>& clip, bool isLoop, float multiple,
                  const engine::Delegate<void(Source)>& callBack);
    void ReturnWhatIsOver();
    static void Return(const Source& source);

    Source bkMusic;
    engine::Ref<engine::BeatClock> beats_;
    int request_ = 0;  // what was asked for last; music that arrives after it was stopped stays silent
    bool isHeld_ = false, playsAfterwards_ = false;
    float bkMusicValue = 0.36f, soundValue = 0.58f;
    bool soundIsPlay = true;
    std::vector<Source> soundList;
    std::map<std::string, engine::Ref<engine::Clip>> _soundCacheDic;
};

}  // namespace game::tabbyfray
