#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Particles;
class Slider;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

enum class ProgressPlace : int { Result = 0, UnlockPopup = 1 };

// What a result layout shows of song shards: a bar for each player, and the popup of an unlocked song.
struct ResultSongShardComponent {
    engine::Ref<engine::Entity> PopupUnlock, btnClaim;
    engine::Ref<engine::Image> imgShard, imgSongClaim;  // the second has a LoadWebImage beside it
    std::vector<engine::Ref<engine::Slider>> sliderSongShards;
    engine::Ref<engine::Slider> sldInUnlock;
    std::vector<engine::Ref<engine::Label>> txtProgress1st;
    engine::Ref<engine::Label> txtSongClaim, txtArtist;
    engine::Ref<engine::Particles> vfxBroken;
    DESCRIBED(ResultSongShardComponent, PopupUnlock, btnClaim, imgShard, imgSongClaim, sliderSongShards, sldInUnlock,
              txtProgress1st, txtSongClaim, txtArtist, vfxBroken)
};

// Turns enough shards into a song, and shows how far the player is. A layout calls SaveSong, then UpdateProgress.
// Unused in the game.
class ResultSongShardSystem {
public:
    ResultSongShardSystem(ResultSongShardComponent component, int index);
    ResultSongShardSystem(const ResultSongShardSystem&) = delete;
    ~ResultSongShardSystem();

    void SaveSong();
    void UpdateProgress(ProgressPlace place);
    void ShowUnlockPopup();
    void OnClickPlay() const;  // starts the song that was unlocked
    void LogSongPlayUnique() const;

    std::shared_ptr<ConfigSongDataItem> songData;  // the song that the last call of SaveSong has unlocked

private:
    void OnProgressUnlockDone() const;
    void ShowCount(int shards) const;
    engine::Slider& Row() const { return *view_.sliderSongShards.at(meIndex); }

    ResultSongShardComponent view_;
    std::size_t meIndex;
    int unlockShard;
};

}  // namespace game
