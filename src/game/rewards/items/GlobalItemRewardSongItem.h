#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

// A card that shows a rewarded song, and shines once whenever it appears. Every part is optional.
class GlobalItemRewardSongItem : public engine::Component {
public:
    engine::Ref<engine::Image> _coverImage;
    engine::Ref<engine::Label> _songName, _artistName;
    engine::Ref<engine::Label> _difficulty;  // in the style's colour of that difficulty; its parent is the tag
    engine::Ref<engine::Entity> _isDeluxeTile, _oneTimeEffect;
    engine::Ref<engine::Sprite> _defaultCoverSprite;  // none: the game's

    void SetData(int songId);
    void Show(const std::shared_ptr<ConfigSongDataItem>& song);
    const std::shared_ptr<ConfigSongDataItem>& Song() const { return song_; }
    DESCRIBED(GlobalItemRewardSongItem, _coverImage, _songName, _artistName, _difficulty, _isDeluxeTile, _oneTimeEffect,
              _defaultCoverSprite)

private:
    void OnEnabled() override;
    engine::Routine Shine();
    void LoadCover();

    std::shared_ptr<ConfigSongDataItem> song_;
};

}  // namespace game
