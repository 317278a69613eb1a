#include "game/session/audio/NoctaviaNativeAudio.h"

#include "engine/sound/SongPlayer.h"

namespace game {

void NoctaviaNativeAudio::OnCreated() { player_ = Owner().Add<engine::SongPlayer>(); }

bool NoctaviaNativeAudio::OpenAudio(const std::string& path) {
    if (path == path_ && !path.empty()) return true;
    if (path.empty() || !player_->Open(path)) return false;
    path_ = path;
    player_->SetPitch(1);
    return true;
}

void NoctaviaNativeAudio::CloseAudio() {
    player_->Close();
    path_.clear();
}

float NoctaviaNativeAudio::GetClipLength() const {
    const auto length = static_cast<float>(player_->Length());
    return length > 0 ? length : kUnknownLength;
}
float NoctaviaNativeAudio::GetCurrentTimeInClip() const { return static_cast<float>(player_->Time()); }
float NoctaviaNativeAudio::GetCurrentVolume() const { return player_->Volume(); }
bool NoctaviaNativeAudio::IsPlay() const { return player_->Playing(); }

void NoctaviaNativeAudio::SetPlayOrPause(bool isPlay) {
    if (isPlay) player_->Play();
    else player_->Pause();
}
void NoctaviaNativeAudio::PlayMuteAtStart() {
    Seek(0);
    player_->Pause();
}
void NoctaviaNativeAudio::PlayAtPostion(float second, float volume, float speed) {
    PlayChangeSpeedAndVolume(volume, speed);
    Seek(second);
    player_->Play();
}
void NoctaviaNativeAudio::PlayChangeSpeedAndVolume(float volume, float speed) {
    SetPlayingSpeed(speed);
    SetVolume(volume);
}
void NoctaviaNativeAudio::SetPlayingSpeed(float speed) { player_->SetSpeed(std::max(1.0f, speed)); }
void NoctaviaNativeAudio::SetChangePitch(bool value) { player_->SetKeepPitch(!value); }
void NoctaviaNativeAudio::SetVolume(float volume) { player_->SetVolume(std::clamp(volume, 0.0f, 1.0f)); }
void NoctaviaNativeAudio::Seek(float second) {
    player_->SetTime(std::clamp(second, 0.0f, static_cast<float>(player_->Length())));
}

}  // namespace game
