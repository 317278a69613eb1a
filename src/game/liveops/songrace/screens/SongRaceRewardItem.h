#pragma once
#include "engine/scene/Component.h"
#include "game/liveops/songrace/SongRaceTables.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class MoveTextBox;
struct SongRaceRewardIcons;

// One prize: a picture, how much of it, and what it is.
class SongRaceRewardItem : public engine::Component {
public:
    engine::Ref<engine::Image> _iconImage;
    engine::Ref<engine::Label> _amountText;
    engine::Ref<MoveTextBox> _nameText;

    void SetData(engine::Ref<engine::Sprite> icon, std::string amountText, const std::string& name) const;
    void ApplyRewardConfig(const SongRaceRewardConfig& config, const SongRaceRewardIcons& icons) const;  // the best one
    DESCRIBED(SongRaceRewardItem, _iconImage, _amountText, _nameText)
};

}  // namespace game
