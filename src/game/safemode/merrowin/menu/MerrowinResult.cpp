/*
 * Stores the outcome of a play when the game ends, then dresses the result screen. The end event
 * brings the result data, from which the rank and so the pearls are worked out; the save is
 * written before the title is set and the unwanted objects are hidden.
 */
#include "game/safemode/merrowin/menu/MerrowinResult.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Label.h"
#include "game/safemode/kit/play/ResultData.h"
#include "game/safemode/kit/play/SafeModeResultUI.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"
#include "game/songs/SongTitle.h"

namespace game::merrowin {

using safemode::SafeModeEventID;
using safemode::SafeModeEventManager;

void MerrowinResult::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::OnGameEnd, {this, &MerrowinResult::OnGameEnd});
}

void MerrowinResult::OnGameEnd(const safemode::EventData& data) {
    const auto* result = safemode::Payload<safemode::ResultData>(data);
    if (!result) return;
    const std::string song = engine::KeyToText(safemode::SafeModeGlobalService::CurrentSongName());
    constexpr int kMostPearls = 4;
    // A lower rank value is worth more: 0 gives four pearls, 1 gives three, 4 gives none.
    const int pearls = kMostPearls - static_cast<int>(safemode::SafeModeResultUI::CalculateRank(*result));
    // The whole save is loaded, changed and written back, so that the rest of it is kept.
    safemode::SafeModeUserData saved = safemode::SafeModeUserDataManager::Load(kSaves);
    saved.firstOpen = false;
    // MerrowinSongView looks the stars up by the same text form of the song's name.
    saved.SetResultSong(song, {song, result->score, pearls});
    safemode::SafeModeUserDataManager::Save(saved, kSaves);

    const engine::Ref<safemode::SafeModeSongData> played = safemode::SafeModeGlobalService::CurrentSongData();
    if (title && played) title->text = TitleNamed(played->songName);
    for (const engine::Ref<engine::Entity>& object : hiddenAtEnd) {
        if (object) object->SetActive(false);
    }
}

}  // namespace game::merrowin
