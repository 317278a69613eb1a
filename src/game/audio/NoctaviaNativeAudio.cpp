/*
 * Wraps one engine song player and remembers the path it has open, so that asking for the same
 * song again costs nothing. Opening, whether at once or over several frames, records the path only
 * after the player has taken the file. Speed and volume pass through a clamp and a comparison
 * before they reach the player, and a scene message closes the song on the way home.
 */
#include "game/audio/NoctaviaNativeAudio.h"

#include "engine/scene/reading/Needs.h"
#include "engine/sound/SongPlayer.h"
#include "game/app/SceneManager.h"
#include "game/charts/imported/AudioNoteGenerator.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

// Each change of speed begins the sound anew, so those that nobody could hear are passed over.
bool Differs(float a, float b) { return std::abs(a - b) >= 0.001f; }

// Stands in when the player knows no length: a generated song takes it from its note data, other
// songs and no song give 0.
float LengthOfOwnSong() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    return song && song->Types_S() == SongTypes::AUTO_GENERATED ? AudioNoteGenerator::CurrentNoteData().duration : 0;
}

}  // namespace

void NoctaviaNativeAudio::OnCreated() {
    player_ = Owner().Add<engine::SongPlayer>();
    messages_.Add(MessageBusType::OnChangeScene, {this, &NoctaviaNativeAudio::OnChangeScene});
}
void NoctaviaNativeAudio::OnChangeScene(const Message& message) {
    // A message without a scene counts as IntroScene, so it closes nothing.
    const bool isGoingHome = message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3;
    if (isGoingHome && !SceneManager::IsPlayScene()) CloseAudio();  // 15 MB; a play still tells its length
}

bool NoctaviaNativeAudio::OpenAudio(const std::string& path) {
    // The early return leaves position, speed and pitch as they are; only a newly opened song has
    // its pitch set to 1.
    if (path == path_ && !path.empty()) return true;
    if (path.empty() || !player_->Open(path)) return false;
    path_ = path;
    player_->SetPitch(1);
    return true;
}

// The path is taken by value, because the coroutine still needs it after the caller's string may
// be gone.
engine::Task<bool> NoctaviaNativeAudio::OpenAudioSoon(std::string path) {
    if (!engine::LoadsOverFrames() || path == path_ || path.empty()) co_return OpenAudio(path);
    if (!co_await player_->OpenSoon(path)) co_return false;
    path_ = path;
    player_->SetPitch(1);
    co_return true;
}

void NoctaviaNativeAudio::CloseAudio() {
    player_->Close();
    path_.clear();
}

float NoctaviaNativeAudio::GetClipLength() const {
    const float length = player_->Length() > 0 ? static_cast<float>(player_->Length()) : LengthOfOwnSong();
    // The result stays above zero even for an unknown length, so a caller can divide by it.
    return length > 0 ? length : kUnknownLength;
}
float NoctaviaNativeAudio::GetCurrentTimeInClip() const { return static_cast<float>(player_->Time()); }
float NoctaviaNativeAudio::GetCurrentVolume() const { return player_->Volume(); }
bool NoctaviaNativeAudio::IsPlay() const { return player_->Playing(); }

void NoctaviaNativeAudio::SetPlayOrPause(bool isPlay) {
    if (!isPlay) player_->Pause();
    else if (!IsPlay()) player_->Play();  // Play would begin a song anew that is heard already
}
void NoctaviaNativeAudio::PlayMuteAtStart() {
    Seek(0);
    player_->Pause();
}
void NoctaviaNativeAudio::PlayAtPostion(float second, float volume, float speed) {
    // Speed comes first because changing it begins the sound anew; the seek then sets the final
    // position before anything is started.
    PlayChangeSpeedAndVolume(volume, speed);
    Seek(second);
    SetPlayOrPause(true);
}
void NoctaviaNativeAudio::PlayChangeSpeedAndVolume(float volume, float speed) {
    SetPlayingSpeed(speed);
    SetVolume(volume);
}
void NoctaviaNativeAudio::SetPlayingSpeed(float speed) {
    // A speed of 0.5 becomes 1 here, so songs are not slowed down.
    speed = std::clamp(speed, 1.0f, engine::SongPlayer::kFastest);
    if (Differs(speed, player_->Speed())) player_->SetSpeed(speed);
}
void NoctaviaNativeAudio::SetChangePitch(bool value) { player_->SetKeepPitch(!value); }
void NoctaviaNativeAudio::SetVolume(float volume) {
    volume = std::clamp(volume, 0.0f, 1.0f);
    if (Differs(volume, player_->Volume())) player_->SetVolume(volume);
}
void NoctaviaNativeAudio::Seek(float second) { player_->SetTime(second); }

}  // namespace game
