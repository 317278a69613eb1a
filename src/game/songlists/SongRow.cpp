#include "game/songlists/SongRow.h"

#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "game/player/PlayerDataService.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/StarGroupUI.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

enum class Access : int { Open, Video, Locked };

Access AccessTo(const ConfigSongDataItem& song) {
    if (SongUtilities::IsSongUnlock(song)) return Access::Open;
    return static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::Video ? Access::Video : Access::Locked;
}

std::string NeedOf(const ConfigSongDataItem& song) {
    if (static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::Video) return LocalizationData::Get("songs.video");
    if (song.levelUnlock < 0) return LocalizationData::Get("songs.locked");
    return engine::Replace(LocalizationData::Get("songs.level"), "[level]", std::to_string(song.levelUnlock));
}

}  // namespace

void SongRow::Show(const Song& song) {
    song_ = song;
    if (title) title->SetText(song->songName);
    if (artist) artist->SetText(song->singerName);
    if (difficulty) {
        const std::string name = engine::TypeOf<SongDifficulty>().Name(static_cast<int>(song->songDifficulty));
        difficulty->SetText(LocalizationData::Get("songs.difficulty." + name));
        difficulty->SetColor(engine::TheStyle().GetColor(engine::ToLower(name)));
    }
    if (need) need->SetText(NeedOf(*song));
    if (cover) cover->Show(song);
    if (stars) {
        const auto record = PlayerDataService::Instance().GetSongData(song.get());
        stars->SetupStarIcons(record ? record->star : 0, record ? record->crown : 0);
    }
    if (look) look->SetStateWithoutTransition(static_cast<int>(AccessTo(*song)));
}

void SongRow::OnTap() {
    if (AccessTo(*song_) != Access::Locked) {
        if (onChosen) onChosen(Song(song_));
        return;
    }
    AudioEffectManager::Instance().PlayDemographicUnClicked();
    if (!need) return;
    need->Owner().SetLocalScale(engine::Vec3(1.2f));
    engine::ScaleTo(need->Owner(), engine::Vec3(1), 0.35).SetEase(engine::Ease::OutBack);
}

}  // namespace game
