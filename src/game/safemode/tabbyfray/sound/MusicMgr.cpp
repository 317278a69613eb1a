#include "game/safemode/tabbyfray/sound/MusicMgr.h"

#include "engine/sound/BeatClock.h"
#include "game/safemode/tabbyfray/assets/ABMgr.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/core/MonoMgr.h"

namespace game::tabbyfray {

static constexpr const char* kSoundObject = "Sound/soundObj";

MusicMgr::MusicMgr() { MonoMgr::Instance().AddFixedUpdateListener({this, &MusicMgr::ReturnWhatIsOver}); }

// ---------------------------------------------------------------- music
void MusicMgr::PlayBKMusic(const std::string& name, bool isLoop) {
    if (!bkMusic) {
        engine::Entity& object = engine::Create("BKMusic");
        engine::TheWorld().MakePersistent(object);
        bkMusic = object.Add<engine::AudioSource>();
        beats_ = object.Add<engine::BeatClock>();
        beats_->source = bkMusic;
    }
    const int request = ++request_;
    ABResMgr::Instance().LoadResAsync<engine::Clip>("music", name, [=, this](engine::Ref<engine::Clip> clip) {
        if (request != request_ || !bkMusic || !clip) return;
        bkMusic->Stop();
        bkMusic->SetClip(clip);
        bkMusic->SetLoop(isLoop);
        bkMusic->SetVolume(bkMusicValue);
        PlayBKMusic();
        beats_->Restart();
    });
}
void MusicMgr::PlayBKMusic() {
    if (isHeld_) playsAfterwards_ = true;
    else if (bkMusic && !bkMusic->Playing()) bkMusic->Play();
}
void MusicMgr::PauseBKMusic() {
    playsAfterwards_ = false;
    if (bkMusic) bkMusic->Pause();
}
void MusicMgr::StopBKMusic(bool clearMusic) {
    ++request_;
    playsAfterwards_ = false;
    if (!bkMusic) return;
    bkMusic->Stop();
    if (clearMusic) bkMusic->SetClip(nullptr);
    beats_->Restart();
}
void MusicMgr::HoldBKMusic(bool on) {
    if (std::exchange(isHeld_, on) == on) return;
    if (on) {
        const bool wasPlaying = IsBKMusicPlaying();
        PauseBKMusic();
        playsAfterwards_ = wasPlaying;
    } else if (playsAfterwards_) {
        PlayBKMusic();
    }
}
void MusicMgr::ChangeBKMusicValue(float v) {
    bkMusicValue = v;
    if (bkMusic) bkMusic->SetVolume(v);
}
float MusicMgr::GetCurMusicPercent() const {
    return bkMusic && bkMusic->Length() > 0 ? static_cast<float>(bkMusic->Time() / bkMusic->Length()) : 0;
}
double MusicMgr::GetMusicSeconds() const { return beats_ ? beats_->Seconds() : 0; }

// ---------------------------------------------------------------- sounds
void MusicMgr::PlaySound(const std::string& name, bool isLoop, float multiple,
                         const engine::Delegate<void(Source)>& callBack) {
    if (const auto known = _soundCacheDic.find(name); known != _soundCacheDic.end() && known->second) {
        return PlayClip(known->second, isLoop, multiple, callBack);
    }
    ABResMgr::Instance().LoadResAsync<engine::Clip>("sound", name, [=, this](engine::Ref<engine::Clip> clip) {
        if (!clip) return;
        _soundCacheDic[name] = clip;
        PlayClip(clip, isLoop, multiple, callBack);
    });
}
void MusicMgr::PlayClip(const engine::Ref<engine::Clip>& clip, bool isLoop, float multiple,
                        const engine::Delegate<void(Source)>& callBack) {
    const Source source = PoolMgr::Instance().GetObj(kSoundObject).Get<engine::AudioSource>();
    source->Stop();
    source->SetClip(clip);
    source->SetLoop(isLoop);
    source->SetVolume(multiple < 0 ? soundValue : std::clamp(multiple * soundValue, 0.0f, 1.0f));
    source->Play();
    if (std::ranges::find(soundList, source) == soundList.end()) soundList.push_back(source);
    if (callBack) callBack(source);
}

void MusicMgr::Return(const Source& source) {
    if (!source) return;
    source->Stop();
    source->SetClip(nullptr);
    PoolMgr::Instance().PushObj(source->Owner());
}
void MusicMgr::ReturnWhatIsOver() {
    if (!soundIsPlay) return;
    std::erase_if(soundList, [](const Source& source) {
        if (source && source->Playing()) return false;
        Return(source);
        return true;
    });
}
void MusicMgr::StopSound(const Source& source) {
    if (std::erase(soundList, source) > 0) Return(source);
}
void MusicMgr::ClearSound() {
    for (const Source& source : std::exchange(soundList, {})) Return(source);
}
void MusicMgr::PlayOrPauseSound(bool isPlay) {
    soundIsPlay = isPlay;
    for (const Source& source : soundList) {
        if (!source) continue;
        if (isPlay) source->Resume();
        else source->Pause();
    }
}
void MusicMgr::ChangeSoundValue(float v) {
    soundValue = v;
    for (const Source& source : soundList) {
        if (source) source->SetVolume(v);
    }
}

}  // namespace game::tabbyfray
