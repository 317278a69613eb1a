/*
 * Runs the song actions against the ISongActions that is current at that moment. Playing and
 * previewing first go through SongsWith, which logs a missing catalogue or an unknown id and
 * answers null; that null becomes the failure callback.
 */
#include "game/kit/actions/SongActions.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace game {
namespace {

// Null, with the reason in the log, when there is no such song.
ISongActions* SongsWith(const std::string& id) {
    ISongActions* songs = ISongActions::Current().get();
    if (!songs) engine::LogError("[AS] null config songdata");
    else if (!songs->HasSong(id)) engine::LogError("[AS] not found song with id:" + id);
    else return songs;
    return nullptr;
}

}  // namespace

std::shared_ptr<ISongActions>& ISongActions::Current() {
    static engine::PerRun<std::shared_ptr<ISongActions>> songs;
    return *songs;
}

void APlaySong::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    ISongActions* songs = SongsWith(data_.songID);
    // The && binds tighter than the ?:, so a missing song and a refused Play both end in onFail.
    songs && songs->Play(data_.songID, placement_) ? onSuccess() : onFail();
}

void APlaySongAndUnlock::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    APlaySong::Execute(std::move(onSuccess), std::move(onFail));
    // Looked up again without SongsWith, since the call above has already logged a missing song.
    ISongActions* songs = ISongActions::Current().get();
    if (songs && songs->HasSong(data_.songID)) songs->Unlock(data_.songID);
}

void APlaySongPreview::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    ISongActions* songs = SongsWith(data_.songId);
    if (!songs) return onFail();
    songs->Preview(data_.songId);
    onSuccess();
}

}  // namespace game
