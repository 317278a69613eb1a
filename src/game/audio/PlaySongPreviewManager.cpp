/*
 * Loads a song's audio over several frames and hands the clip to the effect manager, while keeping
 * track of which song is wanted. Asking for a song first records its id, and the load compares
 * against that id when it finishes, so a late load can't replace a newer choice. An optional stop
 * condition is polled each frame and ends the preview when it no longer holds. Loads that are no
 * longer wanted run on to their end and still count towards the limit.
 */
#include "game/audio/PlaySongPreviewManager.h"

#include "engine/sound/Clip.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/MusicSetting.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/kit/bus/MessageBus.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

// Counts a load for as long as the coroutine's frame lives, so each co_return, an exception or a
// destroyed task gives the place back.
struct CountedLoad {
    explicit CountedLoad(int& count) : count_(count) { ++count_; }
    ~CountedLoad() { --count_; }
    CountedLoad(const CountedLoad&) = delete;
    CountedLoad& operator=(const CountedLoad&) = delete;

private:
    int& count_;
};

// Elsewhere nothing is tried out, least of all while a song is played.
bool IsPreviewScene() {
    // Scenes are matched by parts of their names: MergeSceneUI_3 counts because it contains
    // MergeSceneUI. Renaming a scene can therefore switch previews on or off there.
    const std::string scene = engine::TypeOf<Scenes>().Name(static_cast<int>(SceneManager::CurrentScene()));
    const auto isOf = [&](std::string_view kind) { return scene.find(kind) != std::string::npos; };
    constexpr std::array kKinds{"SongList", "MergeSceneUI", "SettingUI", "ResultUI", "OnBoarding"};
    return std::ranges::any_of(kKinds, isOf) || (isOf("Lobby") && AbTestNextEvolution::Current().isUsingCustomMatch);
}

}  // namespace

void PlaySongPreviewManager::PlayPreview(const SongPtr& song, Completed onComplete, Failed onFail) {
    if (!song) return;
    if (!onComplete) onComplete = {this, &PlaySongPreviewManager::defaultLoadComplete};
    if (!onFail) onFail = {this, &PlaySongPreviewManager::defaultLoadFail};
    MessageBus::Announce({MessageBusType::OnStopPreview, {}});
    // Both values must be read before SetID, which would make the new song look as if it were
    // heard already. The test is "more than", so with 10 loads under way one more may start, and
    // with 11 the request is refused.
    const bool isHeard = IsSongPlaying(song->id, song->zrmID), hasNoRoom = currSource_ > MAX_SOURCE_FOR_DOWNLOAD;
    // Only a refusal for lack of room marks the song as failed. Tapping a song to end it clears
    // the mark, although onFail is called in both cases.
    failed_ = hasNoRoom && !isHeard ? song->GetCorrectSongId() : "";
    if (hasNoRoom || isHeard) {
        // If the menus' music is what is heard, only the record of the song is dropped and no
        // sound is stopped here.
        isTriedOut_ ? StopPreview() : ResetSong();
        return onFail(song);
    }
    SetID(song->id, song->zrmID);
    // Must follow SetID, which clears this flag and the stop condition.
    isTriedOut_ = true;
    previewVolume_ = 1;
    LoadAndPlay(song, std::move(onComplete), std::move(onFail));
}

void PlaySongPreviewManager::PlayPreview(const SongPtr& song, CanStop canStop) {
    PlayPreview(song);
    // Attached only after PlayPreview, since SetID inside it drops the condition. If the call
    // ended the song instead, nothing is tried out and EndWith ignores it.
    EndWith(std::move(canStop));
}

void PlaySongPreviewManager::PlayUnasked(const SongPtr& song, CanStop canStop) {
    if (!song || !WantsMusic()) return;
    // PlayPreview would end a song that is heard already, so here such a song just gets the new
    // condition.
    if (!IsSongPlaying(song->id, song->zrmID)) PlayPreview(song);
    EndWith(std::move(canStop));
}

void PlaySongPreviewManager::EndWith(CanStop canStop) {
    canStop_.reset();
    if (isTriedOut_ && canStop) canStop_ = std::move(canStop);
}

PlaySongPreviewManager::CanStop PlaySongPreviewManager::WhileActive(const engine::Component& screen) {
    return {screen, [&screen] { return screen.Active(); }};
}

void PlaySongPreviewManager::OnFrame() {
    // The outer test asks whether there is a condition at all, the inner one whether its delegate
    // can still be called. Only then is it asked, and a no from either of the last two ends the
    // song.
    if (canStop_ && !(*canStop_ && (*canStop_)())) Reset();
}

engine::Task<> PlaySongPreviewManager::LoadAndPlay(SongPtr song, Completed onComplete, Failed onFail) {
    const CountedLoad counted(currSource_);
    const SongFile file = SongFile::AudioOf(*song);
    const auto request = engine::WebRequest::Get(file.url);
    request->Send();
    while (!request->Done()) {
        if (!IsPreviewScene()) {
            request->Abort();
            ResetSong();
            // Null tells the callback that the load was given up, so defaultLoadFail announces no
            // failure for it.
            onFail(nullptr);
            co_return;
        }
        MessageBus::Announce({MessageBusType::OnProgressPreview, PreviewTypeCallBack{song->id, request->Progress()}});
        co_await engine::NextFrame();
    }
    if (request->Succeeded()) co_await request->OpenClip();
    engine::Clip* clip = request->Succeeded() ? file.TakeClip(*request) : nullptr;
    const bool isWanted = IsSongPlaying(song->id, song->zrmID);  // false when the player has gone on to another song
    if (clip && isWanted) {
        onComplete(song, clip);
        co_return;
    }
    // Nobody has taken over a clip that arrives too late, so it is destroyed here.
    if (clip) clip->Destroy();
    if (isWanted) {
        // Set before ResetSong, whose OnStopPreview may lead a card to ask HasFailed. A song that
        // is no longer wanted leaves the mark alone, as it now belongs to a later request.
        failed_ = song->GetCorrectSongId();
        ResetSong();
        AudioEffectManager::Instance().WaitForPlayBGSong();
    }
    onFail(song);
}

void PlaySongPreviewManager::defaultLoadComplete(const SongPtr& song, engine::Ref<engine::Clip> clip) {
    MessageBus::Announce({MessageBusType::OnPlayPreview, {}});
    AnalyticsHelper::LogSongPreview(*song);
    // If the same clip is delivered again, clearing it would destroy the very sound about to be
    // played.
    if (currentPreviewClip_ != clip) ClearCurrentPreviewClip();
    currentPreviewClip_ = clip;
    AudioEffectManager::Instance().PlayPreviewSong(clip, previewVolume_);
}

void PlaySongPreviewManager::defaultLoadFail(const SongPtr& song) {
    if (song) MessageBus::Announce({MessageBusType::FailToLoadPreview, song->id});
}

void PlaySongPreviewManager::PlayFirstSongAsPreview() {
    const auto songs = ConfigManager::Instance().configSongData();
    if (songs && !songs->records.empty()) PlayUnasked(songs->records.front());
}

bool PlaySongPreviewManager::IsSongPlaying(int id, const std::string& zrmid) const {
    // Ids below 1 don't identify a song, so zrmid decides: (0, "abc") matches a stored "abc",
    // while (7, "abc") matches only a stored id of 7.
    return id < 1 ? zrmid == zrmid_ : id == idSongPlay_;
}

bool PlaySongPreviewManager::HasFailed(const ConfigSongDataItem& song) const {
    return failed_ == song.GetCorrectSongId();
}

void PlaySongPreviewManager::SetID(int id, std::string zrmid) {
    idSongPlay_ = id;
    zrmid_ = std::move(zrmid);
    isTriedOut_ = false;
    canStop_.reset();
}

void PlaySongPreviewManager::ResetSong() {
    if (!HasSong()) return;
    // After this HasSong is false, so a second call returns early and announces nothing.
    SetID(-1, {});
    MessageBus::Announce({MessageBusType::OnStopPreview, {}});  // its card shows it as stopped
}

void PlaySongPreviewManager::ClearCurrentPreviewClip() {
    if (currentPreviewClip_) currentPreviewClip_->Destroy();
}

void PlaySongPreviewManager::StopPreview() {
    AudioEffectManager& sound = AudioEffectManager::Instance();
    // Read before Forget, which clears both the song and the flag that this depends on.
    const bool isMusic = HasSong() && !isTriedOut_;
    Forget();
    if (isMusic) sound.SilenceBG();
    else sound.ForceStopPreviewSong();
}

void PlaySongPreviewManager::StopPreviewById(int id, const std::string& zrmid) {
    if (IsSongPlaying(id, zrmid)) StopPreview();
}

void PlaySongPreviewManager::Reset() {
    ResetSong();
    AudioEffectManager::Instance().StopPreviewSong();
    ClearCurrentPreviewClip();
}

void PlaySongPreviewManager::Forget() {
    ResetSong();
    ClearCurrentPreviewClip();
}

float PlaySongPreviewManager::SetPreviewVolume(float volume) {
    previewVolume_ = volume;
    AudioEffectManager::Instance().SetPreviewSongVolume(volume);
    return volume;
}

}  // namespace game
