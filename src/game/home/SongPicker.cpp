#include "game/home/SongPicker.h"

#include "engine/base/PerRun.h"
#include "engine/ui/list/VirtualList.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/SongRow.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/play/SongPlayService.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

constexpr const char* kLocation = "home";

// Whoever comes back from a song finds the list where it was.
struct ListPlace {
    engine::Vec2 scroll{0};
};
engine::PerRun<ListPlace> leftAt;

}  // namespace

void SongPicker::OnFirstFrame() {
    AudioEffectManager::Instance().PlayBGwithCache(nullptr, 0);
    MessageBus::Instance().Subscribe(MessageBusType::SongListChanged, {this, &SongPicker::OnSongListChanged});
    MessageBus::Instance().Subscribe(MessageBusType::UnlockSongWithVideo, {this, &SongPicker::OnVideoWatched});
    ShowSongs();
    list->View().moved += {*this, [](engine::Vec2 scroll) { leftAt->scroll = scroll; }};
}

void SongPicker::OnDestroyed() {
    MessageBus* bus = MessageBus::GetInstance(false);
    if (!bus) return;
    bus->Unsubscribe(MessageBusType::SongListChanged, {this, &SongPicker::OnSongListChanged});
    bus->Unsubscribe(MessageBusType::UnlockSongWithVideo, {this, &SongPicker::OnVideoWatched});
}

void SongPicker::ShowSongs() {
    const engine::Vec2 scroll = leftAt->scroll;
    songs_ = DefaultSongFilterStrategy().GetSongConfigs({});
    list->Show(static_cast<int>(songs_.size()), {this, &SongPicker::FillRow});
    list->View().ScrollTo(scroll);
}

engine::ListCell* SongPicker::FillRow(engine::VirtualList& rows, int index) {
    const SongPtr& song = songs_[static_cast<std::size_t>(index)];
    engine::ListCell& cell = rows.Take();
    cell.Owner().name = song->songName;
    SongRow& row = *cell.Owner().Get<SongRow>();
    row.onChosen = {*this, [this, index](const SongPtr& tapped) { Choose(tapped, index); }};
    row.Show(song);
    return &cell;
}

void SongPicker::Choose(const SongPtr& song, int place) {
    AudioEffectManager::Instance().PlayGoToGame();
    chosenPlace_ = place;
    songPlay_->CheckPlaySongDirectly(song, place, kLocation,
                                     {*this, [this](const SongPtr& meant) { chosen_ = meant; }});
}

void SongPicker::OnVideoWatched(const Message&) {
    list->Refill();
    if (!chosen_ || !SongUtilities::IsSongUnlock(*chosen_)) return;
    AudioEffectManager::Instance().PlayUnlockSongSound();
    songPlay_->PlaySong(std::exchange(chosen_, nullptr), chosenPlace_, kLocation, {});
}

}  // namespace game
