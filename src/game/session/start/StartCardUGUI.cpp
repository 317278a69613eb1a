#include "game/session/start/StartCardUGUI.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/reading/Needs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/progress/RollingScore.h"
#include "game/session/start/MascotStartingUI.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {

void StartCardUGUI::ExpectPictures() const {
    if (!engine::LoadsOverFrames()) return;
    for (const auto* image : Owner().GetAllBelow<engine::Image>(engine::Inactive::Include)) {
        engine::Texture* texture = image->sprite ? image->sprite->GetTexture() : nullptr;
        if (texture) engine::TexturePlaces::DecodeSoon(*texture);
    }
}

void StartCardUGUI::OnEnabled() { SetData(GlobalService::Instance().CurrentSongPlay()); }

void StartCardUGUI::SetData(const SongPtr& song) {
    if (!song) return;
    if (songName) songName->SetText(TitleOf(*song));
    if (artistName) artistName->SetText(ArtistOf(*song));
    if (visualState) visualState->SetState(song->difficulty);
    if (mascotStartingUI) mascotStartingUI->SetMascotUI(song->difficulty, DifficultyTag::NameOf(song->difficulty));
    if (coverImage) ShowCover(*song);
    ShowReached(*song);
    ExpectPictures();
}

void StartCardUGUI::ShowCover(const ConfigSongDataItem& song) {
    const std::string builtIn = "cached_songs/" + song.IdToString() + "_square";
    if (engine::TheResources().Find(builtIn, ".png")) {
        builtIn_ = engine::TheAssets().Keep(engine::NameOf<engine::Sprite>(), builtIn);
        return coverImage->SetSprite(dynamic_cast<engine::Sprite*>(builtIn_.get()));
    }
    if (song.squareCover.empty()) return;
    SongUtilities::LoadCoverUrl(song.squareCover, {*this, [this](engine::Ref<engine::Sprite> cover) {
                                                       if (cover) coverImage->SetSprite(cover);
                                                   }});
}

void StartCardUGUI::ShowReached(const ConfigSongDataItem& song) {
    const auto record = PlayerDataService::Instance().GetSongData(&song);
    if (highScoreText) {
        std::string score;
        RollingScore::AppendThousands(score, record ? std::max(record->score, 0) : 0);
        highScoreText->SetText(score);
    }
    if (starGroup) starGroup->SetupStarIcons(record ? record->star : 0, record ? record->crown : 0, song.difficulty);
}

}  // namespace game
