/*
 * Declares the cell that shows one song, passes on its tap and times how long it is in view.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class GlobalItemRewardSongItem;

// One song to choose in RewardSongPopup2.
class RewardSongItem : public engine::Component {
public:
    engine::Ref<GlobalItemRewardSongItem> face;
    engine::Ref<engine::Entity> previewMark, selectedFrame;
    // Tints the cover while the song is chosen.
    engine::Color selectedColor{0.5f, 0.5f, 0.5f, 1};

    void Init(const SongPtr& model, engine::Delegate<void(const SongPtr&)> onClicked, int tempPos);
    void OnClick() const;
    void SetSelectedFrame(bool isSelected) const;
    DESCRIBED(RewardSongItem, face, previewMark, selectedFrame, selectedColor, OnClick)

private:
    // Time in view without a break before an impression is logged.
    static constexpr float kImpressionSeconds = 2;

    void OnFixedStep() override;
    bool IsVisible() const;

    engine::Delegate<void(const SongPtr&)> onClicked_;
    // Place in the list as Init was given it, used for the logged location.
    int tempPos_ = 0;
    float seenFor_ = 0;
};

}  // namespace game
