/*
 * Fills a card with a song's title, artist, difficulty and cover, and plays a short effect when
 * the card is enabled. SetData finds the song by its id and hands it to Show, which also accepts
 * null and then empties the card. The cover may arrive later, so song_ serves to tell whether it
 * still belongs to the card.
 */
#include "game/rewards/items/GlobalItemRewardSongItem.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr double kShineSeconds = 1.2;

}  // namespace

void GlobalItemRewardSongItem::SetData(int songId) {
    const auto& songs = ConfigManager::Instance().configSongData();
    // Show runs even when the song is not found, so a reused card does not keep the previous song.
    Show(songs ? songs->GetSongDataItemById(songId) : nullptr);
    if (!song_) LogV2::LogError(fmt::format("[GlobalItemRewardSongItem] Song data not found for songId: {}", songId));
}

void GlobalItemRewardSongItem::Show(const SongPtr& song) {
    song_ = song;
    if (_songName) _songName->SetText(song ? TitleOf(*song) : "");
    if (_artistName) _artistName->SetText(song ? ArtistOf(*song) : "");
    if (_isDeluxeTile) _isDeluxeTile->SetActive(song && song->IsDeluxeSong);
    if (_difficulty) {
        const std::string key = song ? engine::ToLower(song->difficulty) : "";
        // The colour is looked up in lower case but the text key keeps the song's spelling: "Hard"
        // looks for the colour "hard" and the text "songs.difficulty.Hard".
        const std::optional<engine::Color> color = engine::TheStyle().FindColor(key);
        // A difficulty that has no colour in the style hides the whole tag, not just its label.
        _difficulty->Owner().Parent()->SetActive(color.has_value());
        if (color) {
            _difficulty->color = *color;
            _difficulty->SetText(LocalizationData::Get("songs.difficulty." + song->difficulty, song->difficulty));
        }
    }
    if (_coverImage) LoadCover();
}

void GlobalItemRewardSongItem::LoadCover() {
    // The default goes in first, so something is shown if neither a built-in nor a loaded cover
    // turns up.
    _coverImage->sprite = _defaultCoverSprite ? _defaultCoverSprite : Singleton::GameInfo().DefaultSongCover();
    if (!song_) return;
    if (const auto builtIn = SongCover::BuiltIn(*song_)) _coverImage->sprite = builtIn;
    if (song_->squareCover.empty()) return;
    SongUtilities::LoadSquareCover(song_, {*this, [this, asked = song_](engine::Ref<engine::Sprite> cover) {
                                               // The card may have been given another song while
                                               // this cover was loading; a late cover is then
                                               // ignored.
                                               if (cover && asked == song_) _coverImage->sprite = cover;
                                           }});
}

void GlobalItemRewardSongItem::OnEnabled() {
    if (_oneTimeEffect) Start(Shine());
}

engine::Routine GlobalItemRewardSongItem::Shine() {
    // The effect is off for a frame before it is switched on, so that it starts afresh even if it
    // was left on.
    _oneTimeEffect->SetActive(false);
    co_await engine::NextFrame();
    _oneTimeEffect->SetActive(true);
    co_await engine::Seconds(kShineSeconds);
    _oneTimeEffect->SetActive(false);
}

}  // namespace game
