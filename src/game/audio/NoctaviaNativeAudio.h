#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class SongPlayer;
}

namespace game {

// Plays a song from its file, at any speed. It stays open from one scene to the next, until another one is opened
// or the player leaves the result for home.
class NoctaviaNativeAudio : public MonoSingleton<NoctaviaNativeAudio> {
public:
    static constexpr float kUnknownLength = 1e-15f;

    bool OpenAudio(const std::string& path);  // paused; false, and the old one stays, when there is no such song
    engine::Task<bool> OpenAudioSoon(std::string path);  // without holding up a frame; the last one asked for counts
    void CloseAudio();
    float GetClipLength() const;  // seconds
    float GetCurrentTimeInClip() const;
    float GetCurrentVolume() const;
    bool IsPlay() const;

    void SetPlayOrPause(bool isPlay);
    void PlayMuteAtStart();  // plays unheard from the beginning
    void PlayAtPostion(float second, float volume, float speed);
    void PlayChangeSpeedAndVolume(float volume, float speed);
    void SetPlayingSpeed(float speed);  // 1 to 4
    void SetChangePitch(bool value);    // whether the pitch rises with the speed
    void SetVolume(float volume);
    void Seek(float second);  // within the song; it goes on playing, or stays paused

    engine::SongPlayer& Player() const { return *player_; }

    DESCRIBED(NoctaviaNativeAudio)

private:
    void OnCreated() override;
    void OnChangeScene(const Message& message);
    engine::Ref<engine::SongPlayer> player_;
    std::string path_;
    MessageSubscriptions messages_;
};

}  // namespace game
